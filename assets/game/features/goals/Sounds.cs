/*
 * Declares the one sound of the goals: a D4 on wood, then two rising harp notes.
 */
using static Glyphora.Sound.Recipes.Mix;
using static Glyphora.Sound.Recipes.Orchestra;

namespace Glyphora.Sound.Recipes;

public static class GoalsSounds
{
    public static IEnumerable<Recipe> All =>
    [
        new("GoalStamp", Asides, [Wood.Play("D4"), Harp.Play("A4 D5", at: 0.06, step: 0.08, level: -4)]),
    ];
}
