/*
 * Declares the fair's sounds as data: each recipe joins a name and a layer to one or more lists of
 * notes. Where a name has several lists, their order carries meaning, as the four of FairButton
 * show, so a new list belongs at the end.
 */
using static Glyphora.Sound.Layer;
using static Glyphora.Sound.Recipes.Mix;
using static Glyphora.Sound.Recipes.Orchestra;

namespace Glyphora.Sound.Recipes;

public static class FairSounds
{
    /// <summary>
    /// Builds the recipes anew at each read. PlaceLetter gets twelve lists, for i from 0 to 11,
    /// which share the F5 on wood and differ only in Tone(i).
    /// </summary>
    public static IEnumerable<Recipe> All =>
    [
        // A tap, something put down, something taken back, a hint.
        new("FairButton", Interface,
            [Wood.Play("A4"), Drop.Play("F4", level: -8, bend: -3)],
            [Wood.Play("C5"), Kalimba.Play("F5", level: -9)],
            [Wood.Play("F4"), Drop.Play("D4", level: -7, bend: -5)],
            [Wood.Play("A4", level: -4), Glass.Play("C6 F6", step: 0.06, level: -6)]),

        new("PlaceLetter", Interface, [.. Enumerable.Range(0, 12).Select(i => new[]
        {
            Wood.Play("F5"), Marimba.Play(Tone(i), level: -6),
        })]),
        new("Correct", Feedback, [Kalimba.Play("F5 A5 C6", step: 0.06), Mallet.Play("F4+C5", level: -4)]),
        new("Wrong", Asides, [Marimba.Play("C5 A4", step: 0.1), Wood.Play("D5", level: -6)]),

        new("CardTurn", Interface,
            [Paper.Play("F5", hold: 0.1, bend: 7), Wood.Play("C5", at: 0.12, level: -9)],
            [Paper.Play("A5", hold: 0.1, bend: 5), Wood.Play("D5", at: 0.12, level: -9)]),

        new("FlagPlanted", Rewards, [
            Wood.Play("F4"),
            Mallet.Play("F4 A4 C5 F5", at: 0.06, step: 0.08),
            Glass.Play("A6 C7", at: 0.36, step: 0.08, level: -11)]),
    ];
}
