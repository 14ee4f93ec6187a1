/*
 * Declares two recipes, one mixing wood with glass and one of paper alone; each read of All builds
 * them anew.
 */
using static Glyphora.Sound.Recipes.Mix;
using static Glyphora.Sound.Recipes.Orchestra;

namespace Glyphora.Sound.Recipes;

public static class TicketsSounds
{
    public static IEnumerable<Recipe> All =>
    [
        new("TicketStamp", Rewards, [Wood.Play("F4"), Glass.Play("F5 A5 C6 F6", at: 0.1, step: 0.07, level: -3)]),
        new("TicketTear", Feedback, [Paper.Play("C5 F5 G5 C6", step: 0.05, hold: 0.06, bend: 5)]),
    ];
}
