using static Glyphora.Sound.Recipes.Mix;
using static Glyphora.Sound.Recipes.Orchestra;

namespace Glyphora.Sound.Recipes;

public static class LiveEventsSounds
{
    public static IEnumerable<Recipe> All =>
    [
        new("EventWon", Rewards,
            [Wood.Play("F4 A4 C5 F5", step: 0.08), Glass.Play("A5+C6+F6", at: 0.32, level: -3)]),
    ];
}
