/*
 * Builds Nimbrel's climbing star sounds, its stamp and its unfolding, the first from a function of
 * the step `i`.
 */
using static Glyphora.Sound.Layer;
using static Glyphora.Sound.Recipes.Mix;
using static Glyphora.Sound.Recipes.Orchestra;

namespace Glyphora.Sound.Recipes;

public static class NimbrelSounds
{
    /// <summary>
    /// The two kalimba tones stay five steps apart. The glass stops at 12, which it reaches when
    /// `i` is 4, while the kalimbas climb on. NimbrelUnfold's choir enters at 0.35, before the
    /// harp's last note at 0.52.
    /// </summary>
    public static IEnumerable<Recipe> All =>
    [
        // A star for every cell of a line: the longer the line, the higher it rings.
        Effects.Climb("NimbrelStar", 10, i => [
            Kalimba.Play(Tone(3 + i), level: -3),
            Kalimba.Play(Tone(i - 2), level: -8),
            Glass.Play(Tone(Math.Min(8 + i, 12)), level: -13)]),

        new("NimbrelStamp", Asides, [
            Paper.Play("C5", hold: 0.06, level: -5),
            Wood.Play("F4", at: 0.03, level: -4),
            Kalimba.Play("A4 D5", at: 0.07, step: 0.07, level: -5)]),

        new("NimbrelUnfold", Rewards, [
            Paper.Play("F4", hold: 0.5, level: -6, bend: 9),
            Harp.Play("F4 A4 C5 F5 A5 C6 F6", at: 0.1, step: 0.07),
            Choir.Play("F4+A4+C5", at: 0.35, hold: 1.3, level: -12)]),
    ];
}
