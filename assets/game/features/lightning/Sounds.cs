/*
 * Builds the sounds of the lightning's seal and of its storm leaving, each opened by a sweep of
 * paper.
 */
using static Glyphora.Sound.Recipes.Mix;
using static Glyphora.Sound.Recipes.Orchestra;

namespace Glyphora.Sound.Recipes;

public static class LightningSounds
{
    /// <summary>
    /// The seal's paper ends at 0.25, then wood and mallet strike together at 0.28. The dot delays
    /// the bounce to 0.46.
    /// </summary>
    public static IEnumerable<Recipe> All =>
    [
        // The seal comes down with a thud, bounces, and rings.
        new("LightningSeal", Feedback, [
            Paper.Play("F5", hold: 0.25, level: -12, bend: -12),
            Wood.Play("F3 . F4", at: 0.28, step: 0.09, grow: -8),
            Mallet.Play("F4+C5", at: 0.28, level: -3),
            Glass.Play("A5 C6 F6", at: 0.36, step: 0.07, level: -9)]),

        // The storm rolls away.
        new("LightningGone", Asides, [
            Paper.Play("F3", hold: 0.9, bend: -7),
            Marimba.Play("A4 F4 D4", step: 0.16, level: -5, grow: -4)]),
    ];
}
