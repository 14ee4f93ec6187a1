namespace Glyphora.Engine;

/// <summary>
/// A sound that was started. Its time is the game's own, so it ends at the same moment whether or not anybody hears it.
/// </summary>
public sealed class Playing : IAwaited
{
    readonly SoundChannel channel;
    readonly IVoice? voice;
    readonly bool loops;
    double left;
    float fadeTo, fadeSpeed;
    bool endsSilent;

    internal Playing(SoundChannel channel, SoundFile? file, bool loops, float volume, float pitch)
    {
        this.channel = channel;
        this.loops = loops;
        Volume = volume;
        Pitch = pitch;
        left = file?.Seconds ?? 0;
        IsOver = file == null;
        if (file != null)
            voice = Stage.Current.Host.Speaker?.Play(file, loops, Volume * channel.Gain, Pitch);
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

    internal void Advance(float seconds)
    {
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
}
