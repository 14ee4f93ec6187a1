namespace Glyphora.Engine;

/// <summary>The short way to the running game's sounds.</summary>
public static class Sound
{
    /// <summary>Everything that is heard once: letters, words, buttons, prizes.</summary>
    public static SoundChannel Effects => Stage.Current.Sounds.Effects;

    public static SoundChannel Music => Stage.Current.Sounds.Music;

    /// <inheritdoc cref="SoundChannel.Play"/>
    public static Playing Play(string name, int? take = null, float volume = 1, float pitch = 1) =>
        Effects.Play(name, take, volume, pitch);
}
