/*
 * Plays a kalimba tune over two harp chords; the dots hold the second chord until the G5, at 0.4.
 */
using static Glyphora.Sound.Recipes.Mix;
using static Glyphora.Sound.Recipes.Orchestra;

namespace Glyphora.Sound.Recipes;

public static class LiveEventsSounds
{
    public static IEnumerable<Recipe> All =>
    [
        new("EventWon", Rewards,
            [Kalimba.Play("A4 C5 D5 . G5 F5", step: 0.1), Harp.Play("F3+C4 . . . F4+A4+C5", step: 0.1, level: -4)]),
    ];
}
