/*
 * Builds the rating stars' climbing sounds, with the glass three steps above the harp.
 */
using static Glyphora.Sound.Layer;
using static Glyphora.Sound.Recipes.Orchestra;

namespace Glyphora.Sound.Recipes;

public static class RatingSounds
{
    public static IEnumerable<Recipe> All =>
    [
        Effects.Climb("RatingStar", 5, i => [Harp.Play(Tone(5 + i)), Glass.Play(Tone(8 + i), level: -10)]),
    ];
}
