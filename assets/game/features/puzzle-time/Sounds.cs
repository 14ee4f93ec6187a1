/*
 * Builds two sounds for puzzle pieces. In PieceSnap the kalimba enters at 0.08, one step after the
 * wood's second knock.
 */
using static Glyphora.Sound.Recipes.Mix;
using static Glyphora.Sound.Recipes.Orchestra;

namespace Glyphora.Sound.Recipes;

public static class PuzzleTimeSounds
{
    public static IEnumerable<Recipe> All =>
    [
        new("PieceRiffle", Asides, [Wood.Play("A5", level: -8), Paper.Play("C6", hold: 0.05, level: -8)]),
        new("PieceSnap", Asides, [Wood.Play("C5 F4", step: 0.04), Kalimba.Play("F5 A5 C6", at: 0.08, step: 0.07)]),
    ];
}
