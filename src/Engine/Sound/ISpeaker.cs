namespace Glyphora.Engine;

/// <summary>Plays several sounds at the same time. What is played, and when, the game decides.</summary>
public interface ISpeaker
{
    IVoice Play(SoundFile sound, bool loops, float volume, float pitch);
}

/// <summary>A sound that is being played. When it is over, calls to it do nothing.</summary>
public interface IVoice
{
    void Tune(float volume, float pitch);

    void Stop();
}
