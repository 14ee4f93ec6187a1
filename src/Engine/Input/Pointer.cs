using System.Numerics;

namespace Glyphora.Engine;

/// <summary>The mouse or the finger that plays. One plays at a time: more fingers change nothing.</summary>
public sealed class Pointer
{
    /// <summary>
    /// Where the pointer is, in design units of the canvas, as <see cref="SceneObject.Covers"/> takes them.
    /// </summary>
    public Vector2 At { get; internal set; }

    /// <summary>Where the pointer last went down.</summary>
    public Vector2 PressedAt { get; internal set; }

    public bool IsDown { get; internal set; }

    /// <summary>
    /// How often the pointer has gone down. This tells of a quick click too, which begins and ends within one frame.
    /// </summary>
    public int Presses { get; internal set; }

    public bool IsDragging { get; internal set; }

    /// <summary>
    /// Whether its press or drag ends because it was taken away, as when the window loses the focus. What was begun is
    /// given up then: the player has decided nothing.
    /// </summary>
    public bool IsCancelled { get; internal set; }

    /// <summary>The topmost thing under the pointer.</summary>
    public SceneObject? Over { get; internal set; }
}
