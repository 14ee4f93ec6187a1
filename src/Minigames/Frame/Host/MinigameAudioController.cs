namespace Glyphora.Minigames;

/// <summary>Plays the sounds and the music of the minigames, as far as the player has them switched on.</summary>
public static class MinigameAudioController
{
    static TZAudioController? Audio => TZAudioController.Instance;

    /// <param name="clipIndex">The number of the piece. After the last one, the first follows.</param>
    public static void StartMusic(int clipIndex) => Audio?.Music.Play(MusicType.Gameplay, clipIndex);

    /// <param name="clipIndex">0 is a plain tap, 1 something put down, 2 something taken back, 3 a hint.</param>
    public static void PlayButtonSound(int clipIndex = 0) =>
        Audio?.Sound.PlayGameSpecificSound("FairButton", clipIndex);

    public static void PlayGameSpecificSound(string id, bool randomIndex = false, float volume = 1) =>
        Audio?.Sound.PlayGameSpecificSound(id, randomIndex, volume);

    /// <inheritdoc cref="TZSoundController.PlayStep"/>
    public static void PlayStep(string id, int step) => Audio?.Sound.PlayStep(id, step);
}
