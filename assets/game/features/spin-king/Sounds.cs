/*
 * Builds the press's sounds: a turn in three layers, and a rising marimba run for when it lingers.
 */
using static Glyphora.Sound.Recipes.Mix;
using static Glyphora.Sound.Recipes.Orchestra;

namespace Glyphora.Sound.Recipes;

public static class SpinKingSounds
{
    /// <summary>
    /// The ratchet's twelve knocks last until 0.715, about as long as the paper, which ends at 0.7.
    /// The drops fall within them, from 0.45.
    /// </summary>
    public static IEnumerable<Recipe> All =>
    [
        new("PressTurn", Asides, [ // a ratchet, and the apples give way
            Wood.Play("C5 D5 C5 D5 C5 D5 C5 D5 C5 D5 C5 D5", step: 0.065, level: -3, grow: -6),
            Paper.Play("F4", at: 0.1, hold: 0.6, level: -9, bend: 7),
            Drop.Play("F4 A4 C5", at: 0.45, step: 0.06, level: -7, bend: 9)]),

        new("PressLinger", Asides, [Marimba.Play("F4 G4 A4 C5 D5 F5 G5 A5", step: 0.085, grow: 5)]),
    ];
}
