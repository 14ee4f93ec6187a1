using static Glyphora.Sound.Recipes.Mix;
using static Glyphora.Sound.Recipes.Orchestra;

namespace Glyphora.Sound.Recipes;

public static class StoreSounds
{
    /// <summary>The drawer of the till, and the bell on the counter.</summary>
    public static IEnumerable<Recipe> All =>
    [
        new("StoreBell", Rewards,
        [
            Wood.Play("F4 A4", step: 0.05),
            Glass.Play("C6 F6+A6", at: 0.1, step: 0.11, level: -3),
            Coin.Play("A5 C6 F6", at: 0.26, step: 0.06, level: -10, grow: -6),
        ]),
    ];
}
