/*
 * Declares one recipe with twelve variants: paper and drop stay the same, while the kalimba goes
 * from Tone(3) to Tone(14).
 */
using static Glyphora.Sound.Layer;
using static Glyphora.Sound.Recipes.Mix;
using static Glyphora.Sound.Recipes.Orchestra;

namespace Glyphora.Sound.Recipes;

public static class WordBalloonsSounds
{
    public static IEnumerable<Recipe> All =>
    [
        new("BalloonBurst", Asides, [.. Enumerable.Range(0, 12).Select(i => new[]
        {
            Paper.Play("C6", hold: 0.05, bend: -12), Drop.Play("F4", bend: -7), Kalimba.Play(Tone(i + 3), level: -8),
        })]),
    ];
}
