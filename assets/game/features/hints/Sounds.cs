/*
 * Declares the sounds of the hints: one for picking a cell, and a rising series for the wand, made
 * from a string of notes.
 */
using static Glyphora.Sound.Recipes.Mix;
using static Glyphora.Sound.Recipes.Orchestra;

namespace Glyphora.Sound.Recipes;

public static class HintsSounds
{
    /// <summary>
    /// Names count from 1: F5 becomes WandLetter1 and F6 WandLetter5.
    /// </summary>
    public static IEnumerable<Recipe> All =>
    [
        new("PickCell", Asides, [Wood.Play("C5", level: -4), Glass.Play("F5", level: -8)]),

        // The wand's five letters, each a note higher.
        .. "F5 G5 A5 C6 F6".Split().Select((note, letter) => new Recipe($"WandLetter{letter + 1}", Feedback, [
            Glass.Play(note, level: -2),
            Mallet.Play(note, level: -8)])),
    ];
}
