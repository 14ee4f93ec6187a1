namespace Glyphora.Client;

/// <summary>Plays everything that the player hears. It exists as long as the game does.</summary>
public sealed class TZAudioController : MonoSingleton<TZAudioController>
{
    public TZSoundController Sound { get; private set; } = null!;

    public TZMusicController Music { get; private set; } = null!;

    public static TZAudioDefinition GetDefinition() => App.Configuration.AudioDefinition;

    public static void Play(GeneralClip clip) => Instance?.Sound.PlayGeneralSound(clip);

    public static void Play(ButtonClip clip) => Instance?.Sound.PlayButtonSound(clip);

    /// <summary>Plays a sound that belongs to a single feature, by its name.</summary>
    public static void Play(string id) => Instance?.Sound.PlayGameSpecificSound(id, randomIndex: false);

    /// <inheritdoc cref="TZSoundController.PlayStep"/>
    public static void Play(string id, int step) => Instance?.Sound.PlayStep(id, step);

    public bool IsSoundEnabled() => Sound.IsEnabled();

    public bool IsMusicEnabled() => Music.IsEnabled();

    public bool IsMusicPlaying() => Music.IsPlaying();

    /// <summary>Mutes everything while something else has to be heard, such as a film.</summary>
    public void ToggleMute(bool mute)
    {
        Music.ToggleMute(mute);
        Sound.ToggleMute(mute);
    }

    protected override void InitMonoSingleton()
    {
        Sound = Object.Add<TZSoundController>();
        Music = Object.Add<TZMusicController>();
        Facts.Tell("music", () => IsMusicPlaying() ? $"{Music.CurrentType}" : "none");
        Facts.Tell("sounds", () => IsSoundEnabled() ? "on" : "off");
    }
}

/// <summary>
/// The product's settings for sounds and music. The sounds themselves are files, named as in the lists below; a file's
/// takes are its variants.
/// </summary>
public sealed record TZAudioDefinition
{
    /// <summary>Whether one piece of music fades out before the next one begins.</summary>
    public bool FadeBetweenTracks { get; init; } = true;

    public float DefaultMusicVolume { get; init; } = 1;
}

public enum GeneralClip
{
    LevelComplete,
    ChapterComplete,
    CoinDeposit,
    CoinCollect,
    WordFound,
    WordIncorrect,
    WordExist,
    ExtraWordFound,
    ExtraWordExist,
    UseHint,
    ShuffleWords,
    SelectLevel,
    ShowChapters,
    GoldenApplesCollect,
}

public enum ButtonClip
{
    Default,
    Back,
    Forward,
}

public enum MusicType
{
    Menu,
    Gameplay,
    None,
    SpellingBee,
}
