/*
 * Builds the library's sounds, in which paper moves first and other instruments answer it.
 */
using static Glyphora.Sound.Recipes.Mix;
using static Glyphora.Sound.Recipes.Orchestra;

namespace Glyphora.Sound.Recipes;

public static class LibrarySounds
{
    /// <summary>
    /// The knock of BookShelved is timed to the paper's end, at 0.18. BookAward's harp plays its
    /// last note at 0.5, so the glass at 0.6 follows it.
    /// </summary>
    public static IEnumerable<Recipe> All =>
    [
        // It slides onto its shelf, and knocks against the back.
        new("BookShelved", Asides, [
            Paper.Play("F4", hold: 0.18, level: -6, bend: 4),
            Wood.Play("D4", at: 0.18),
            Harp.Play("F5 A5 C6", at: 0.22, step: 0.07, level: -4)]),

        new("ParcelTear", Asides, [Paper.Play("A5 C6", step: 0.08, hold: 0.14, bend: 7)]),

        new("BookAward", Rewards, [
            Paper.Play("C5", hold: 0.4, level: -8, bend: 9),
            Harp.Play("F4 A4 C5 F5 A5 C6", at: 0.1, step: 0.08),
            Glass.Play("F6", at: 0.6, level: -6)]),
    ];
}
