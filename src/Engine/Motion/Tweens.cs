namespace Glyphora.Engine;

public sealed class Tweens
{
    internal void StopAll(SceneObject owner)
    {
    }

    internal void Advance(Clock clock)
    {
    }
}
