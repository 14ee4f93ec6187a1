namespace Glyphora.Minigames;

/// <summary>What the minigames let be heard. It follows the game's own switches for sound and music.</summary>
public static class MinigameAudioController
{
    static TZAudioController? Audio => TZAudioController.Instance;

    /// <param name="clipIndex">Beyond the last piece they begin again.</param>
    public static void StartMusic(int clipIndex) => Audio?.Music.Play(MusicType.Gameplay, clipIndex);

    /// <param name="clipIndex">0 is a plain tap, 1 something put down, 2 something taken back, 3 a hint.</param>
    public static void PlayButtonSound(int clipIndex = 0) =>
        Audio?.Sound.PlayGameSpecificSound("FairButton", clipIndex);

    public static void PlayGameSpecificSound(string id, bool randomIndex = false, float volume = 1) =>
        Audio?.Sound.PlayGameSpecificSound(id, randomIndex, volume);

    /// <inheritdoc cref="TZSoundController.PlayStep"/>
    public static void PlayStep(string id, int step) => Audio?.Sound.PlayStep(id, step);
}
