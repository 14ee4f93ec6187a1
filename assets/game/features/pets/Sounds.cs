/*
 * Builds the pets' voices and the sounds of their bowl, their meals and their new levels. The
 * voices are computed here: a `Voice` holds the settings of a throat, and a recipe plays notes on
 * it with their own pitch, length and bend. For each note, `Sound` hands the clip a function that
 * computes one sample at a time.
 */
using static Glyphora.Sound.Recipes.Mix;
using static Glyphora.Sound.Recipes.Orchestra;

namespace Glyphora.Sound.Recipes;

public static class PetsSounds
{
    /// <summary>
    /// One instrument serves any number of notes, as what changes while a note sounds is kept
    /// inside `Sound`.
    /// </summary>
    static readonly Instrument
        Bark = new Voice(Arch: 4, From: 700, To: 1300, Softness: 1.0),
        Mew = new Voice(Arch: 3, From: 2600, To: 1000, Softness: 1.1),
        Yip = new Voice(Arch: 3, From: 1500, To: 2400, Softness: 1.3),
        Howl = new Voice(Arch: 3, From: 1000, To: 520, Softness: 1.7),
        Squeak = new Voice(Arch: 2, From: 2200, To: 2600, Softness: 2.2);

    /// <summary>
    /// Where `step` is longer than `hold`, a voice pauses between its notes: GOLDIE's barks last
    /// 0.12 and start 0.2 apart, which leaves 0.08.
    /// </summary>
    public static IEnumerable<Recipe> All =>
    [
        new("PetVoiceGOLDIE", Asides, [Bark.Play("F4 A4", step: 0.2, hold: 0.12, bend: -3)]),
        new("PetVoicePERSIA", Asides, [Mew.Play("D5", hold: 0.46, bend: -2)]),
        new("PetVoiceZAVE", Asides, [Yip.Play("D5 D5 G5", step: 0.12, hold: 0.08, bend: 2)]),
        new("PetVoiceHUSKY", Asides,
            [Howl.Play("F4", hold: 0.14, bend: 4), Howl.Play("C5", at: 0.15, hold: 0.55, bend: -1)]),
        new("PetVoiceHAMMER", Asides, [Squeak.Play("F6 G6 F6 A6", step: 0.08, hold: 0.055, bend: 2)]),
        new("PetVoiceSIMON", Asides, [ // two thumps, and a chirp
            Wood.Play("F3 F3", step: 0.13),
                Squeak.Play("A5 C6", at: 0.26, step: 0.11, hold: 0.09, level: -4, bend: 3)]),

        new("PetBowl", Asides,
            [Paper.Play("F4", hold: 0.3, level: -4, bend: 5), Wood.Play("C5 A4", at: 0.3, step: 0.05)]),
        new("PetMunch", Asides, [
            Paper.Play("C6 A5 D6 A5 C6", at: 0.25, step: 0.28, hold: 0.07),
            Wood.Play("F4 D4 G4 D4 F4", at: 0.25, step: 0.28, level: -6)]),
        new("PetLevelUp", Asides, [Marimba.Play("F4 A4 C5 F5 A5+C6", step: 0.075, grow: 4)]),
    ];
}

/// <summary>
/// A small throat: the note rises and falls in an arch, while the mouth goes from one vowel to another.
/// </summary>
/// <param name="Arch">In semitones.</param>
/// <param name="From">With <paramref name="To"/>: where the mouth rings, in hertz.</param>
/// <param name="Softness">How fast the overtones fall off.</param>
public sealed record Voice(double Arch, double From, double To, double Softness) : Instrument
{
    /// <summary>
    /// The first is the note itself, so the highest lies at nine times its pitch.
    /// </summary>
    const int Overtones = 9;

    public override void Sound(Clip clip, Note note)
    {
        // Belongs to one note and grows with each sample, so the samples must be computed once
        // each and in order.
        var phase = 0.0;
        clip.Add(note.At, note.Seconds, note.Pan, sample =>
        {
            var part = Math.Min(sample / (note.Seconds * Clip.Rate), 1);
            // The power moves the top of the arch forward, to about 37% of the note.
            var swell = Math.Sin(Math.PI * Math.Pow(part, 0.7));
            // Starts `Arch` semitones below the note and ends there too, plus the bend. With an
            // arch of 4 and a bend of -3, a bark ends 7 semitones below its note.
            var hz = note.Hz * Math.Pow(2, (Arch * (swell - 1) + note.Bend * part) / 12);
            var mouth = From + (To - From) * part;
            // Adding up small steps keeps the wave unbroken while the pitch glides; multiplying
            // the current pitch by the time would make it jump.
            phase += Math.Tau * hz / Clip.Rate;

            var sum = 0.0;
            for (var n = 1; n <= Overtones; n++)
            {
                // An overtone right where the mouth rings gets 1.3, and one an octave away about
                // 0.32. The 0.3 keeps the distant ones audible.
                var ring = 0.3 + Math.Exp(-8 * Math.Pow(Math.Log(n * hz / mouth), 2));
                sum += Math.Sin(n * phase) * ring / Math.Pow(n, Softness);
            }

            // The swell is zero at the start, so the note fades in without a click. Below zero,
            // the fractional power would give NaN, hence the floor.
            return note.Level * Math.Pow(Math.Max(swell, 0), 0.8) * sum;
        });
    }
}
