/*
 * Gives the jigsaw one sound: a paper slide of 0.5 seconds, with a wood knock starting as it ends.
 */
using static Glyphora.Sound.Recipes.Mix;
using static Glyphora.Sound.Recipes.Orchestra;

namespace Glyphora.Sound.Recipes;

public static class JigsawSounds
{
    public static IEnumerable<Recipe> All =>
    [
        new("JigsawScroll", Asides, [
            Paper.Play("A4", hold: 0.5, level: -2, bend: 7),
            Wood.Play("D5", at: 0.5, level: -6)]),
    ];
}
