/*
 * Checks that the sounds of the game, added together, stay within full scale. A Mixer takes the
 * loudspeaker's place on the headless host and hands out a Voice for each sound played. Its Listen
 * runs as a routine of the stage and mixes a frame's worth of samples at each step, while a Solver
 * plays levels until enough time has been heard. The Mixer keeps the highest peak.
 */
using System.Collections;
using System.Runtime.InteropServices;
using Glyphora.Engine;
using Glyphora.Player;

namespace Glyphora.Bench;

/// <summary>Listens to all that a player hears in ten minutes of levels, mixed as a loudspeaker gets it.</summary>
static class SoundFigures
{
    const double Minutes = 10;

    public static void Measure(Figures figures)
    {
        using var game = new PlayedGame();
        game.Do("given level 30", "start");
        var mixer = new Mixer();
        ((HeadlessHost)game.Session.Stage.Host).Listener = mixer;
        game.Session.Stage.Routines.Run(mixer.Listen());

        var solver = new Solver(game.Session);
        // These are seconds of the game's time, counted by Listen. The check comes between levels,
        // so the last one may run past ten minutes.
        while (mixer.Seconds < Minutes * 60)
            solver.Play(levels: 1);
        figures.Add("The highest peak of all that is heard, of full scale", mixer.Peak, most: 1);
    }

    /// <summary>Adds up what is played, sample by sample.</summary>
    sealed class Mixer : ISpeaker
    {
        const int Rate = 48_000, FrameLength = Rate / 60;

        readonly List<Voice> voices = [];
        /// <summary>
        /// Left and right alternate: 48,000 / 60 = 800 pairs a frame, which makes 1,600 numbers.
        /// </summary>
        readonly float[] mix = new float[2 * FrameLength];

        public float Peak { get; private set; }

        public double Seconds { get; private set; }

        public IVoice Play(SoundFile sound, bool loops, float volume, float pitch)
        {
            var voice = new Voice(sound, loops) { Volume = volume, Pitch = pitch };
            voices.Add(voice);
            return voice;
        }

        public IEnumerator Listen()
        {
            while (true)
            {
                Array.Clear(mix);
                // The predicate does the mixing too: AddTo adds the voice's samples, and its
                // result decides whether the voice stays.
                voices.RemoveAll(voice => !voice.AddTo(mix));
                // The sum is not clipped, so a peak above 1 shows up as such.
                Peak = Math.Max(Peak, mix.Max(MathF.Abs));
                Seconds += Session.FrameLength;
                yield return null;
            }
        }
    }

    sealed class Voice(SoundFile sound, bool loops) : IVoice
    {
        readonly short[] samples =
            [.. sound.Read().SelectMany(piece => MemoryMarshal.Cast<byte, short>(piece.Span).ToArray())];

        /// <summary>
        /// Counted in sample frames of the sound, with a fraction, whatever its number of channels.
        /// </summary>
        double place;
        bool isOver;

        public float Volume { get; set; }

        public float Pitch { get; set; }

        public void Tune(float volume, float pitch)
        {
            Volume = volume;
            Pitch = pitch;
        }

        public void Stop() => isOver = true;

        /// <returns>Whether more is to come.</returns>
        public bool AddTo(float[] mix)
        {
            for (var i = 0; i < mix.Length && !isOver; i += 2)
            {
                // In stereo, place 10.5 gives index 20 for the left and 21 for the right. In mono
                // both sides read index 10.
                var at = (int)place * sound.Channels;
                mix[i] += samples[at] * Volume / short.MaxValue;
                mix[i + 1] += samples[at + sound.Channels - 1] * Volume / short.MaxValue;
                // A sound of 44,100 Hz at pitch 1 moves on by 0.91875 for each pair, and at pitch
                // 2 by twice that.
                place += Pitch * sound.Rate / 48_000;
                if ((int)place * sound.Channels < samples.Length)
                    continue;

                // At its end a looping sound goes on from the start within the same frame; another
                // one ends the loop and is removed by the mixer.
                place = 0;
                isOver = !loops;
            }

            return !isOver;
        }
    }
}
