using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Glyphora.Engine;

/// <summary>The machine's sound device. It mixes everything that is bound to it by itself.</summary>
sealed unsafe class SdlSpeaker : ISpeaker, IDisposable
{
    /// <summary>How much music is decoded in advance, so that a long frame doesn't interrupt it.</summary>
    const int SecondsAhead = 3;

    readonly SDL_AudioDeviceID device;
    readonly List<Voice> voices = [];

    SdlSpeaker(SDL_AudioDeviceID device) => this.device = device;

    /// <returns>Null when there is no sound device; <see cref="SDL_GetError()"/> says why.</returns>
    public static SdlSpeaker? TryOpen()
    {
        HushAlsa();
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
            return null;

        var format = new SDL_AudioSpec { format = SDL_AudioFormat.SDL_AUDIO_F32LE, channels = 2, freq = 48_000 };
        var device = SDL_OpenAudioDevice(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format);
        return device == 0 ? null : new(device);
    }

    public IVoice Play(SoundFile sound, bool loops, float volume, float pitch)
    {
        var format = new SDL_AudioSpec
        {
            format = SDL_AudioFormat.SDL_AUDIO_S16LE,
            channels = sound.Channels,
            freq = sound.Rate,
        };
        var voice = new Voice(sound, loops, SDL_CreateAudioStream(&format, null));
        voice.Tune(volume, pitch);
        SDL_BindAudioStream(device, voice.Stream); // only then does it take samples
        voice.Feed();
        voices.Add(voice);
        return voice;
    }

    /// <summary>Gives the device what will be heard next, and removes what is over. Called once a frame.</summary>
    public void Feed()
    {
        for (var i = voices.Count - 1; i >= 0; i--)
        {
            if (voices[i].Feed())
                continue;

            voices[i].Stop();
            voices.RemoveAt(i);
        }
    }

    public void Pause(bool paused)
    {
        if (paused)
            SDL_PauseAudioDevice(device);
        else
            SDL_ResumeAudioDevice(device);
    }

    /// <summary>Ends all sounds.</summary>
    public void Hush()
    {
        foreach (var voice in voices)
            voice.Stop();
        voices.Clear();
    }

    public void Dispose()
    {
        Hush();
        SDL_CloseAudioDevice(device);
    }

    /// <summary>
    /// Silences Linux's sound library, which fills the terminal where there is no sound card. The game logs that once.
    /// </summary>
    static void HushAlsa()
    {
        if (NativeLibrary.TryLoad("libasound.so.2", out var alsa) &&
            NativeLibrary.TryGetExport(alsa, "snd_lib_error_set_handler", out var setHandler))
            ((delegate* unmanaged<delegate* unmanaged<byte*, int, byte*, int, byte*, void>, int>)setHandler)(&Ignore);
    }

    [UnmanagedCallersOnly]
    static void Ignore(byte* file, int line, byte* function, int error, byte* format)
    {
    }

    sealed class Voice(SoundFile sound, bool loops, SDL_AudioStream* stream) : IVoice
    {
        IEnumerator<ReadOnlyMemory<byte>> pieces = sound.Read().GetEnumerator();
        Task<bool>? coming;
        bool isComplete;

        public SDL_AudioStream* Stream { get; private set; } = stream;

        public void Tune(float volume, float pitch)
        {
            if (Stream == null)
                return;

            SDL_SetAudioStreamGain(Stream, volume);
            SDL_SetAudioStreamFrequencyRatio(Stream, pitch);
        }

        public void Stop()
        {
            SDL_DestroyAudioStream(Stream);
            Stream = null;
        }

        /// <returns>Whether there is more to hear.</returns>
        public bool Feed()
        {
            if (Stream == null)
                return false;

            var wanted = sound.Length / sound.Seconds * SecondsAhead;
            while (!isComplete && SDL_GetAudioStreamQueued(Stream) < wanted)
            {
                coming ??= sound.IsCompressed ? Task.Run(Advance) : Task.FromResult(Advance());
                if (!coming.IsCompleted)
                    break;

                isComplete = !coming.Result || !Put(pieces.Current.Span);
                coming = null;
                if (isComplete)
                    SDL_FlushAudioStream(Stream);
            }

            return !isComplete || SDL_GetAudioStreamAvailable(Stream) > 0;
        }

        /// <returns>Whether there is another piece.</returns>
        bool Advance()
        {
            var hasMore = false;
            Log.Try(
                () => hasMore = pieces.MoveNext() || loops && (pieces = sound.Read().GetEnumerator()).MoveNext(),
                $"The sound {sound.Name} can't be played");
            return hasMore;
        }

        bool Put(ReadOnlySpan<byte> samples)
        {
            fixed (byte* first = samples)
                return SDL_PutAudioStreamData(Stream, (nint)first, samples.Length);
        }
    }
}
