namespace Glyphora.Engine;

/// <summary>Something that arranges an object's children.</summary>
public interface ILayout
{
    void Arrange();
}

/// <summary>Arranges once a frame what has changed, from the inside out.</summary>
public sealed class Layouts
{
    /// <summary>The object, or what it prefers, has another size; or its children have changed.</summary>
    public void Changed(SceneObject thing)
    {
    }

    internal void Arrange()
    {
    }
}
