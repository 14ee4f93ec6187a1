/*
 * Rewards a star with a knock and a harp run; the coin doubles the run's last D6, at 0.25.
 */
using static Glyphora.Sound.Recipes.Mix;
using static Glyphora.Sound.Recipes.Orchestra;

namespace Glyphora.Sound.Recipes;

public static class MilestonesSounds
{
    public static IEnumerable<Recipe> All =>
    [
        new("MilestoneStar", Rewards, [
            Wood.Play("D4"),
            Harp.Play("D5 F5 A5 D6", at: 0.04, step: 0.07, level: -2),
            Coin.Play("D6", at: 0.25, level: -6)]),
    ];
}
