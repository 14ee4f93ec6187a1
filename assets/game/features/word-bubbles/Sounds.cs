/*
 * Declares one recipe with eight variants: for i from 0 to 7, a drop on Tone(i + 2) and a quieter
 * one on Tone(i + 6).
 */
using static Glyphora.Sound.Layer;
using static Glyphora.Sound.Recipes.Mix;
using static Glyphora.Sound.Recipes.Orchestra;

namespace Glyphora.Sound.Recipes;

public static class WordBubblesSounds
{
    public static IEnumerable<Recipe> All =>
    [
        new("Bubble", Interface, [.. Enumerable.Range(0, 8).Select(i => new[]
        {
            Drop.Play(Tone(i + 2), bend: 9), Drop.Play(Tone(i + 6), at: 0.04, level: -9, bend: 7),
        })]),
    ];
}
