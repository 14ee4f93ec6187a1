/*
 * Declares four recipes, each of two parts. Three go to the Feedback mix, and Wheel alone to
 * Asides. All is computed on each read, so enumerating it again builds the recipes again.
 */
using static Glyphora.Sound.Recipes.Mix;
using static Glyphora.Sound.Recipes.Orchestra;

namespace Glyphora.Sound.Recipes;

public static class TwistyArrowSounds
{
    public static IEnumerable<Recipe> All =>
    [
        new("Bow", Feedback, [Harp.Play("F3", bend: -1), Paper.Play("C6", hold: 0.12, level: -5, bend: -9)]),
        new("Wheel", Asides, [Wood.Play("A3"), Wood.Play("C4 C4 C4", at: 0.05, step: 0.04, level: -10, grow: -9)]),
        new("ArrowHitArrow", Feedback, [Wood.Play("D6 A5 F5", step: 0.035), Marimba.Play("D4", at: 0.1, level: -4)]),
        new("WrongWord", Feedback, [Marimba.Play("D5 C5 A4", step: 0.11), Wood.Play("D5", level: -6)]),
    ];
}
