namespace Glyphora.Client;

/// <summary>Gives all parts of a level access to the layer in which things fly.</summary>
public sealed class MonoUtils : MonoSingleton<MonoUtils>
{
    /// <summary>The layer above board and wheel, in which letters and words fly.</summary>
    public required SceneObject TextFlyTransform { get; init; }
}
