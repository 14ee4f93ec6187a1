/*
 * Builds two sounds that end on glass: it follows the paper at 0.22, and the mallet's three notes
 * at 0.27.
 */
using static Glyphora.Sound.Recipes.Mix;
using static Glyphora.Sound.Recipes.Orchestra;

namespace Glyphora.Sound.Recipes;

public static class RestoreSounds
{
    public static IEnumerable<Recipe> All =>
    [
        new("LetterArrives", Asides, [Paper.Play("F5", hold: 0.2, bend: 5), Glass.Play("C6", at: 0.22, level: -6)]),
        new("ProgressRestored", Rewards, [Mallet.Play("F4 A4 C5", step: 0.09), Glass.Play("F5+A5", at: 0.27)]),
    ];
}
