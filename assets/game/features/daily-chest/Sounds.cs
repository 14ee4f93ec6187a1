/*
 * Offers a single reward recipe, whose five rising notes go through Chest.
 */
using static Glyphora.Sound.Recipes.Effects;
using static Glyphora.Sound.Recipes.Mix;

namespace Glyphora.Sound.Recipes;

public static class DailyChestSounds
{
    public static IEnumerable<Recipe> All => [new("ProgressEndOpenReward", Rewards, Chest("F4 A4 C5 F5 A5"))];
}
