namespace Glyphora.Engine;

/// <summary>
/// A sound that was started. Its time is the game's own, so it ends at the same moment whether or not anybody hears it.
/// </summary>
public sealed class Playing : IAwaited
{
    /// <summary>If two equal sounds begin within this many seconds, they are heard as one.</summary>
    const double JustNow = 0.15;

    readonly SoundChannel channel;
    readonly SoundFile? file;
    readonly bool loops;
    IVoice? voice;
    double delay, age, left;
    float fadeTo, fadeSpeed;
    bool endsSilent;

    /// <param name="delay">In seconds.</param>
    internal Playing(SoundChannel channel, SoundFile? file, bool loops, float volume, float pitch, double delay)
    {
        this.channel = channel;
        this.file = file;
        this.loops = loops;
        this.delay = delay;
        Volume = volume;
        Pitch = pitch;
        left = file?.Seconds ?? 0;
        IsOver = file == null;
        if (delay <= 0)
            Start();
    }

    public bool IsOver { get; private set; }

    public float Volume
    {
        get;
        set
        {
            field = Math.Clamp(value, 0, 1);
            Tune();
        }
    }

    public float Pitch
    {
        get;
        set
        {
            field = Math.Clamp(value, 0.1f, 10);
            Tune();
        }
    }

    /// <summary>Whether the sound has only just begun, or is still to begin.</summary>
    internal bool IsNew => age < JustNow;

    public void Stop()
    {
        IsOver = true;
        voice?.Stop();
    }

    /// <summary>Moves the volume evenly, in real time.</summary>
    public void Fade(float to, float seconds)
    {
        endsSilent = false;
        fadeTo = Math.Clamp(to, 0, 1);
        fadeSpeed = seconds > 0 ? Math.Abs(fadeTo - Volume) / seconds : 0;
        if (fadeSpeed == 0)
            Volume = fadeTo;
    }

    /// <summary>Fades to silence and stops. Yield what it returns to wait for that.</summary>
    public Playing FadeOut(float seconds)
    {
        Fade(0, seconds);
        endsSilent = true;
        return this;
    }

    internal void Tune() => voice?.Tune(Volume * channel.Gain, Pitch);

    /// <summary>Whether this is the file that plays, and not another take of the same sound.</summary>
    internal bool Sounds(SoundFile? other) => file == other;

    internal void Advance(float seconds)
    {
        if (delay > 0)
        {
            delay -= seconds;
            if (delay > 0 || IsOver)
                return;
            Start();
        }

        age += seconds;
        if (fadeSpeed > 0)
        {
            var way = fadeTo - Volume;
            var step = fadeSpeed * seconds;
            Volume = Math.Abs(way) <= step ? fadeTo : Volume + Math.Sign(way) * step;
            if (Volume == fadeTo)
                fadeSpeed = 0;
        }

        if (endsSilent && Volume == 0)
            Stop();

        left -= seconds * Pitch;
        IsOver |= !loops && left <= 0;
    }

    void Start()
    {
        if (file != null)
            voice = Stage.Current.Host.Speaker?.Play(file, loops, Volume * channel.Gain, Pitch);
    }
}
