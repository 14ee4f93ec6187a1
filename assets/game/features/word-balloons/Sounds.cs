using static Glyphora.Sound.Recipes.Mix;
using static Glyphora.Sound.Recipes.Orchestra;

namespace Glyphora.Sound.Recipes;

public static class WordBalloonsSounds
{
    public static IEnumerable<Recipe> All =>
    [
        new("BalloonBurst", Asides,
            [Paper.Play("C6", hold: 0.05, bend: -12), Drop.Play("F4", bend: -7), Kalimba.Play("F5", level: -8)]),
    ];
}
