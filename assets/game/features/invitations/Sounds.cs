/*
 * Declares the sounds of the invitations, both built on four rising harp notes; the chest's starts
 * with a knock on wood.
 */
using static Glyphora.Sound.Recipes.Mix;
using static Glyphora.Sound.Recipes.Orchestra;

namespace Glyphora.Sound.Recipes;

public static class InvitationsSounds
{
    public static IEnumerable<Recipe> All =>
    [
        new("InvitationSent", Asides, [Harp.Play("C5 E5 G5 C6", step: 0.07, level: -5)]),
        new("InviteChestLeaps", Rewards, [Wood.Play("D4"), Harp.Play("C5 F5 A5 C6", at: 0.08, step: 0.09, level: -4)]),
    ];
}
