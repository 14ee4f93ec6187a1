/*
 * Builds the key's and the chests' sounds from instrument lines that share one clock: `at` delays
 * a line, and `step` spaces its notes.
 */
using static Glyphora.Sound.Recipes.Effects;
using static Glyphora.Sound.Recipes.Mix;
using static Glyphora.Sound.Recipes.Orchestra;

namespace Glyphora.Sound.Recipes;

public static class KeyToRichesSounds
{
    /// <summary>
    /// In KeyTurn the dots keep time: the coin's C5 falls in the fourth place, at 0.21, together
    /// with the wood's A4.
    /// </summary>
    public static IEnumerable<Recipe> All =>
    [
        new("KeyFly", Asides, [
            Coin.Play("A5 D6", step: 0.07, level: -4),
            Paper.Play("C5", at: 0.3, hold: 0.6, level: -8, bend: 9)]),

        new("KeyTurn", Asides, [Wood.Play("D5 F5 . A4", step: 0.07), Coin.Play("F5 . . C5", step: 0.07, level: -8)]),
        new("KeyChestOpen", Rewards, Chest("A4 C5 D5 F5 A5")),

        // The chests that stayed shut: a sigh, not a fanfare.
        new("KeyChestsReveal", Asides, [
            Wood.Play("F4 A4 G4 C5 A4", step: 0.06, level: -4),
            Harp.Play("F5 D5 C5 A4", at: 0.05, step: 0.09, level: -3)]),
    ];
}
