namespace Glyphora.Client;

/// <summary>Plays sounds by their purpose, and stores whether the player wants to hear them.</summary>
public sealed class TZSoundController : Component
{
    const string Setting = "sound_enabled";

    (ButtonClip, double) lastOfButtons;
    string priorityName = "";
    Playing? priority;

    /// <param name="oneshot">
    /// Whether the sound leaves others alone. Otherwise it replaces the last one that was played in this way.
    /// </param>
    public void PlayGeneralSound(GeneralClip clip, bool oneshot = true, float pitch = 1, float volume = 1)
    {
        if (oneshot)
            Sound.Play($"{clip}", volume: volume, pitch: pitch);
        else
            PlayPriority($"{clip}", volume, pitch);
    }

    /// <summary>
    /// Plays the sound of a button. Windows that close at the same time make only one sound, because two would be twice
    /// as loud.
    /// </summary>
    public void PlayButtonSound(ButtonClip clip, float pitch = 1, float volume = 1)
    {
        var now = (clip, Stage.Clock.RealNow);
        if (now != lastOfButtons)
            Sound.Play($"{clip}", volume: volume, pitch: pitch);
        lastOfButtons = now;
    }

    /// <param name="clipIndex">Counts from 0; nothing is heard beyond the last.</param>
    public void PlayGameSpecificSound(string id, int clipIndex) => Sound.Play(id, take: clipIndex + 1);

    /// <param name="randomIndex">
    /// Whether to play any of the sound's variants. Otherwise the first one is played.
    /// </param>
    public void PlayGameSpecificSound(string id, bool randomIndex, float vol = 1) =>
        Sound.Play(id, FirstTake(id, randomIndex), vol);

    /// <summary>
    /// Plays a sound whose variants get higher step by step, as words and streaks grow. Changing the pitch instead
    /// would sound out of tune with what is still heard.
    /// </summary>
    /// <param name="step">Counts from 0; beyond the last take it stays up there.</param>
    public void PlayStep(string id, int step) =>
        Sound.Play(id, Math.Clamp(step + 1, 1, Math.Max(1, Stage.Sounds.CountTakes(id))));

    /// <summary>Repeats a sound until <see cref="StopLoopingSound"/> is called.</summary>
    public void PlayLoopGameSpecificSound(string id) => PlayPriority(id, loops: true);

    public void StopLoopingSound() => priority?.Stop();

    public bool IsSoundPlaying() => Sound.Effects.IsPlaying;

    public bool IsSoundPlaying(GeneralClip clip) => priority is { IsOver: false } && priorityName == $"{clip}";

    public bool IsEnabled() => CPlayerPrefs.GetBool(Setting, defaultValue: true);

    public bool IsMuted() => !IsEnabled();

    public void SetEnabled(bool enabled, bool isTracking)
    {
        if (isTracking)
            TrackerManager.Instance.Track(enabled ? "sound_on" : "sound_off");
        CPlayerPrefs.SetBool(Setting, enabled);
        UpdateSetting();
    }

    public void UpdateSetting() => Sound.Effects.IsMuted = IsMuted();

    /// <summary>Mutes the sounds for a while. If the player has switched them off, they stay off.</summary>
    public void ToggleMute(bool mute) => Sound.Effects.IsMuted = mute || IsMuted();

    protected override void OnCreate() => UpdateSetting();

    void PlayPriority(string name, float volume = 1, float pitch = 1, bool loops = false)
    {
        priority?.Stop();
        priorityName = name;
        priority = Sound.Effects.Play(name, volume: volume, pitch: pitch, loops: loops);
    }

    /// <summary>
    /// The variant to play, or null for any. A sound that gets higher with each repetition is a single variant: it
    /// finds its take by itself.
    /// </summary>
    int? FirstTake(string id, bool isRandom) => isRandom || Stage.Sounds.Climbs(id) ? null : 1;
}
