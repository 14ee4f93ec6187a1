/*
 * Builds the sounds of a heart that cracks or mends, and of a letter that opens.
 */
using static Glyphora.Sound.Recipes.Mix;
using static Glyphora.Sound.Recipes.Orchestra;

namespace Glyphora.Sound.Recipes;

public static class LoveStoriesSounds
{
    /// <summary>
    /// In HeartCracks the wood at 0.1 comes just before the glass at 0.12.
    /// </summary>
    public static IEnumerable<Recipe> All =>
    [
        // Quiet: the wrong word has a sound of its own.
        new("HeartCracks", Asides, [Glass.Play("A5 F5", at: 0.12, step: 0.09, level: -6), Wood.Play("D5", at: 0.1)]),
        new("HeartMends", Asides, [Glass.Play("F5 A5 C6", step: 0.07)]),

        new("LetterOpens", Asides, [
            Paper.Play("C5", hold: 0.2, level: -6, bend: 7),
            Harp.Play("F4 C5 F5 A5", at: 0.1, step: 0.09)]),
    ];
}
