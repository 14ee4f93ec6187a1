/*
 * Declares the four recipes of bingo. BingoRoll takes a copy of Asides with a Loudness of -28, so
 * BingoBall still gets Asides unchanged. BingoDaub is built through Effects.Climb from a function
 * of i, which moves the kalimba to Tone(5 + i) while the drop stays on F4.
 */
using static Glyphora.Sound.Layer;
using static Glyphora.Sound.Recipes.Mix;
using static Glyphora.Sound.Recipes.Orchestra;

namespace Glyphora.Sound.Recipes;

public static class WordBingoSounds
{
    public static IEnumerable<Recipe> All =>
    [
        new("BingoRoll", Asides with { Loudness = -28 }, [
            Wood.Play("F4 G4 F4 A4 G4 F4", step: 0.06, grow: -6),
            Paper.Play("F3", hold: 0.35, level: -6, bend: -3)]),

        new("BingoBall", Asides, [Wood.Play("C5 . F5", step: 0.05), Marimba.Play("C5", at: 0.1, level: -4)]),

        Effects.Climb("BingoDaub", 5, i => [Drop.Play("F4", bend: -5), Kalimba.Play(Tone(5 + i), at: 0.02, level: -2)]),

        // A note for each of the five letters.
        new("Bingo", Rewards, [
            Kalimba.Play("A4 C5 D5 G5 F5", step: 0.12),
            Marimba.Play("F4 A4 A4 D5 C5", step: 0.12, level: -5),
            Harp.Play("F3+C4 . . . F4+A4+C5", step: 0.12, level: -3),
            Glass.Play("A5 C6 F6 . A6", at: 0.55, step: 0.08, level: -12)]),
    ];
}
