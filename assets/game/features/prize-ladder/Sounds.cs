using static Glyphora.Sound.Recipes.Mix;
using static Glyphora.Sound.Recipes.Orchestra;

namespace Glyphora.Sound.Recipes;

public static class PrizeLadderSounds
{
    /// <summary>Two feet on a rung, and a coin.</summary>
    public static IEnumerable<Recipe> All =>
        [new("LadderStep", Feedback, [Wood.Play("F4 C5", step: 0.14), Coin.Play("F6", at: 0.3, level: -9)])];
}
