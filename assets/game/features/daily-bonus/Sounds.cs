/*
 * Composes three short asides for the calendar and its chest from wood, drop and marimba notes,
 * built anew whenever All is read.
 */
using static Glyphora.Sound.Recipes.Mix;
using static Glyphora.Sound.Recipes.Orchestra;

namespace Glyphora.Sound.Recipes;

public static class DailyBonusSounds
{
    public static IEnumerable<Recipe> All =>
    [
        new("CalendarChestLeaps", Asides, [Wood.Play("C4"), Drop.Play("F4", at: 0.08, level: -3, bend: 12)]),
        new("CalendarChestLands", Asides, [Wood.Play("F3 C4 A3", step: 0.09, grow: -10)]),
        new("CalendarTick", Asides, [Marimba.Play("C5 F5+A5", at: 0.1, step: 0.09)]),
    ];
}
