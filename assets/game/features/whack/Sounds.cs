/*
 * Declares two recipes, a hit of wood and marimba and a run of five drops, for the whack game.
 */
using static Glyphora.Sound.Recipes.Mix;
using static Glyphora.Sound.Recipes.Orchestra;

namespace Glyphora.Sound.Recipes;

public static class WhackSounds
{
    public static IEnumerable<Recipe> All =>
    [
        new("Whack", Feedback, [Wood.Play("F4 C5", step: 0.012), Marimba.Play("F4", level: -3)]),
        new("MelonsUp", Interface, [Drop.Play("F4 A4 C5 D5 F5", step: 0.04, bend: 7)]),
    ];
}
