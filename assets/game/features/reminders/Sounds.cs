using static Glyphora.Sound.Recipes.Mix;
using static Glyphora.Sound.Recipes.Orchestra;

namespace Glyphora.Sound.Recipes;

public static class RemindersSounds
{
    public static IEnumerable<Recipe> All =>
    [
        // A little brass bell on the twine, and the paper that it hangs with.
        new("ReminderRings", Asides, [
            Coin.Play("A5 C6", step: 0.13, level: -5),
            Glass.Play("A6 C7", step: 0.13, level: -12),
            Paper.Play("C5", hold: 0.3, level: -14, bend: 5)]),
    ];
}
