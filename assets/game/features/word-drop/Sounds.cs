/*
 * Declares two recipes, each a drop followed by a second instrument: a kalimba for Scoop, a
 * marimba for ScoopLost.
 */
using static Glyphora.Sound.Recipes.Mix;
using static Glyphora.Sound.Recipes.Orchestra;

namespace Glyphora.Sound.Recipes;

public static class WordDropSounds
{
    public static IEnumerable<Recipe> All =>
    [
        new("Scoop", Feedback, [Drop.Play("F4", bend: -5), Kalimba.Play("C5 F5", at: 0.03, step: 0.07, level: -2)]),
        new("ScoopLost", Asides, [Drop.Play("C5 A4 F4 D4", step: 0.08, bend: -5), Marimba.Play("A3", at: 0.3)]),
    ];
}
