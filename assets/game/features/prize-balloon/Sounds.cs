/*
 * Builds the balloon's two sounds: a slow harp rise as it comes, and a knock with quick coins when
 * tapped.
 */
using static Glyphora.Sound.Recipes.Mix;
using static Glyphora.Sound.Recipes.Orchestra;

namespace Glyphora.Sound.Recipes;

public static class PrizeBalloonSounds
{
    public static IEnumerable<Recipe> All =>
    [
        new("BalloonComes", Asides, [Harp.Play("F4 A4 C5 F5", step: 0.16, level: -6)]),
        new("BalloonTapped", Rewards, [Wood.Play("A4"), Coin.Play("A5 D6 F6", at: 0.05, step: 0.07, level: -4)]),
    ];
}
