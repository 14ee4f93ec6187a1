/*
 * Declares a single sound, one bent note on paper for a page.
 */
using static Glyphora.Sound.Recipes.Mix;
using static Glyphora.Sound.Recipes.Orchestra;

namespace Glyphora.Sound.Recipes;

public static class HelpSounds
{
    public static IEnumerable<Recipe> All => [new("PageTurn", Asides, [Paper.Play("G5", hold: 0.16, bend: 7)])];
}
