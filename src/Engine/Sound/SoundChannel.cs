namespace Glyphora.Engine;

/// <summary>Sounds that are turned down, muted and stopped together. Any number of them overlap.</summary>
public sealed class SoundChannel
{
    readonly SoundBoard board;
    readonly List<Playing> playing = [];

    internal SoundChannel(SoundBoard board) => this.board = board;

    /// <summary>From 0 to 1.</summary>
    public float Volume
    {
        get;
        set
        {
            field = Math.Clamp(value, 0, 1);
            Tune();
        }
    } = 1;

    /// <summary>Whether the channel is silent. Its sounds go on unheard.</summary>
    public bool IsMuted
    {
        get;
        set
        {
            field = value;
            Tune();
        }
    }

    public bool IsPlaying => playing.Count > 0;

    internal float Gain => IsMuted ? 0 : Volume;

    /// <summary>
    /// Starts a sound. A name that doesn't exist is logged once, and stays silent. The same sound, asked for again at
    /// the same moment, is heard once: several would only be too loud. Its other takes follow one after the other.
    /// </summary>
    /// <param name="take">
    /// The number of the take, from 1. If it is left out, a sound with several takes climbs through them or plays a
    /// random one.
    /// </param>
    /// <param name="volume">From 0 to 1; more counts as 1.</param>
    /// <param name="pitch">2 is an octave higher, and twice as fast.</param>
    /// <param name="loops">Whether the sound repeats until it is stopped, as music does.</param>
    public Playing Play(string name, int? take = null, float volume = 1, float pitch = 1, bool loops = false)
    {
        var file = board.Find(name, take, out var delay);
        if (playing.Find(other => other is { IsNew: true, IsOver: false } && other.Sounds(file)) is { } same)
        {
            same.Volume = Math.Max(same.Volume, volume);
            return same;
        }

        var started = new Playing(this, file, loops, volume, pitch, delay);
        if (!started.IsOver)
            playing.Add(started);
        return started;
    }

    internal void Advance(float seconds)
    {
        for (var i = playing.Count - 1; i >= 0; i--)
        {
            playing[i].Advance(seconds);
            if (playing[i].IsOver)
                playing.RemoveAt(i);
        }
    }

    void Tune()
    {
        foreach (var sound in playing)
            sound.Tune();
    }
}
