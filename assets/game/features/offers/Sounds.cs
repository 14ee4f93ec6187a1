/*
 * Builds the sounds of the offers: gift, puff, quick finish and padlock.
 */
using static Glyphora.Sound.Recipes.Mix;
using static Glyphora.Sound.Recipes.Orchestra;

namespace Glyphora.Sound.Recipes;

public static class OffersSounds
{
    /// <summary>
    /// The gift's harp plays its last note at 0.28, and the glass closes at 0.38. The padlock
    /// rattles until 0.14, then waits until 0.5 before the coins ring.
    /// </summary>
    public static IEnumerable<Recipe> All =>
    [
        new("OfferGift", Rewards, [
            Harp.Play("F4 A4 C5 F5 A5", step: 0.07),
            Glass.Play("C6+F6", at: 0.38, level: -6)]),

        // Leaves rustle, and something is there.
        new("OfferPuff", Asides, [
            Paper.Play("C5", hold: 0.25, bend: 9),
            Kalimba.Play("C5 F5", at: 0.12, step: 0.08, level: -4)]),

        new("FastFinish", Rewards, [Marimba.Play("F4 G4 A4 C5 D5 F5", step: 0.05)]),
        new("PadlockSprings", Asides, [Wood.Play("D5 D5 D5", step: 0.07), Coin.Play("A5 F6", at: 0.5, step: 0.06)]),
    ];
}
