using System.Collections;

namespace Glyphora.Client;

/// <summary>Plays one piece of music at a time, and fades from one to the next.</summary>
public sealed class TZMusicController : Component
{
    const string Setting = "music_enabled";
    const float FadeSeconds = 1;

    Playing? source;
    Routine? change;
    bool isLeaving;

    /// <summary>The music that is playing, or would be if the player had not switched off music.</summary>
    public MusicType CurrentType { get; private set; } = MusicType.None;

    public int CurrentTrack { get; private set; }

    static TZAudioDefinition Definition => TZAudioController.GetDefinition();

    /// <summary>Changes the music. The last call counts, even while an older change is still running.</summary>
    /// <param name="trackIndex">After the last track comes the first again.</param>
    public void Play(MusicType type, int trackIndex)
    {
        var isStaying = IsPlaying() && change is not { IsOver: false };
        if (type == MusicType.None || isStaying && (type, trackIndex) == (CurrentType, CurrentTrack))
            return;

        change?.Stop();
        change = Run(Change(type, trackIndex));
    }

    public void PlayRandomMusicTrack(MusicType type)
    {
        if (type is MusicType.Gameplay or MusicType.Menu && CountTracks(type) is var count and > 0)
            Play(type, Stage.Dice.Next(count));
    }

    /// <summary>Plays the next piece of the same type.</summary>
    public void PlayNextTrack() => Play(CurrentType, CurrentTrack + 1);

    public void FadeOutMusic()
    {
        change?.Stop();
        Leave();
    }

    /// <summary>Whether music is playing. Music that is fading out doesn't count.</summary>
    public bool IsPlaying() => !isLeaving && source is { IsOver: false };

    public bool IsEnabled() => CPlayerPrefs.GetBool(Setting, defaultValue: true);

    public void SetEnabled(bool enabled, bool updateMusic)
    {
        CPlayerPrefs.SetBool(Setting, enabled);
        if (updateMusic)
            UpdateSetting();
    }

    /// <summary>Starts or stops the music after the player has changed the setting.</summary>
    public void UpdateSetting()
    {
        if (!IsEnabled())
            Leave();
        else if (!IsPlaying())
            PlaySource();
    }

    public void ToggleMute(bool mute) => Sound.Music.IsMuted = mute;

    public void StopSource() => source?.Stop();

    public void PlaySource()
    {
        if (CurrentType == MusicType.None)
            return;

        source?.FadeOut(FadeSeconds); // it may be fading out already
        isLeaving = false;
        var volume = Definition.DefaultMusicVolume;
        source = Sound.Music.Play(
            $"{CurrentType}", CurrentTrack + 1, Definition.FadeBetweenTracks ? 0 : volume, loops: true);
        source.Fade(volume, FadeSeconds);
    }

    void Leave()
    {
        source?.FadeOut(FadeSeconds);
        isLeaving = true;
    }

    int CountTracks(MusicType type) => Stage.Sounds.CountTakes($"{type}");

    IEnumerator Change(MusicType type, int trackIndex)
    {
        if (CountTracks(type) is not (var count and > 0))
            yield break;

        if (source is { IsOver: false } && Definition.FadeBetweenTracks)
            yield return source.FadeOut(FadeSeconds);

        StopSource();
        CurrentType = type;
        CurrentTrack = trackIndex % count;
        if (IsEnabled())
            PlaySource();
    }
}
