namespace Glyphora.Engine;

/// <summary>Something that arranges an object's children.</summary>
public interface ILayout
{
    void Arrange();
}

/// <summary>Arranges once a frame what has changed, from the inside out.</summary>
public sealed class Layouts
{
    internal void Changed(SceneObject thing)
    {
    }

    internal void Arrange()
    {
    }
}
