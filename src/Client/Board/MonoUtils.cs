namespace Glyphora.Client;

/// <summary>What the parts of a level share.</summary>
public sealed class MonoUtils : MonoSingleton<MonoUtils>
{
    /// <summary>The layer above board and wheel, in which letters and words fly.</summary>
    public required SceneObject TextFlyTransform { get; init; }
}
