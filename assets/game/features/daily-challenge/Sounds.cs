/*
 * Composes the sounds of a moving marker, three stars and a tile, mostly by layering instruments
 * that start at their own offsets. The stars share one helper, so they differ just in name and
 * pitch.
 */
using static Glyphora.Sound.Recipes.Mix;
using static Glyphora.Sound.Recipes.Orchestra;

namespace Glyphora.Sound.Recipes;

public static class DailyChallengeSounds
{
    /// <summary>
    /// Star builds the names, so Star(2, ...) becomes ChallengeStar2. Its chords climb from F4+F5
    /// to C5+C6, each star higher than the last.
    /// </summary>
    public static IEnumerable<Recipe> All =>
    [
        new("MarkerHop", Asides, [Drop.Play("A5", level: -4, bend: 5), Wood.Play("F5", level: -9)]),
        new("MarkerComet", Asides, [
            Paper.Play("C5", at: 0.2, hold: 0.55, level: -7, bend: 14),
            Glass.Play("F5 A5 C6 D6 F6", at: 0.25, step: 0.1, level: -9, grow: 5)]),
        Star(1, "F4+F5", "C6"),
        Star(2, "A4+A5", "F6"),
        Star(3, "C5+C6", "A6"),
        new("ZooTile", Rewards, [
            Kalimba.Play("F4 A4 C5 . A4 C5 F5", step: 0.1),
            Mallet.Play("F4+C5+A5", at: 0.6, level: -3),
            Glass.Play("F6 A6", at: 0.7, step: 0.09, level: -10)]),
    ];

    /// <summary>A stamp, and a glint after it.</summary>
    static Recipe Star(int number, string chord, string glint) => new($"ChallengeStar{number}", Feedback,
        [Wood.Play("F4", level: -5), Mallet.Play(chord), Glass.Play(glint, at: 0.07, level: -8)]);
}
