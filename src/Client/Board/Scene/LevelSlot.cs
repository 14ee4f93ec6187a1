using System.Numerics;

namespace Glyphora.Client;

/// <summary>
/// Holds one entry of the level's screen. The screen moves and fades this slot; the object in it belongs to the
/// feature.
/// </summary>
sealed class LevelSlot
{
    const float GlideSeconds = 0.25f;

    /// <summary>For so long, nothing glides: what appears with the level comes within some frames.</summary>
    const double Settling = 0.2;

    readonly SceneObject slot;
    readonly Courtesy courtesy;
    Tween? gliding;
    float? goal;
    double since;

    public LevelSlot(LevelEntry entry, Vector2 size, SceneObject parent)
    {
        slot = new SceneObject($"Place of {entry}", parent) { Anchor = new(0.5f, 1), Size = size };
        courtesy = new(slot);
        Thing = new SceneObject($"{entry}", slot) { Size = size };
    }

    public SceneObject Thing { get; }

    /// <summary>Whether something that appears for a moment lies there now.</summary>
    public bool IsCovered => Momentary.Covers(slot);

    public bool IsFilled => Thing is { IsOn: true, IsDestroyed: false };

    /// <summary>Moves the entry along its row. One that has just appeared is in its place at once.</summary>
    public void StandAt(float x, float y)
    {
        slot.Y = y;
        if (goal == x)
            return;

        var now = slot.Stage.Clock.RealNow;
        if (goal == null)
            since = now;
        gliding?.Stop();
        if (now - since < Settling)
            slot.X = x;
        else
            gliding = slot.MoveX(x, GlideSeconds, Ease.OutCubic).InRealTime();
        goal = x;
    }

    public void LeaveRow() => goal = null;

    public void ComeToFront() => slot.SiblingIndex = slot.Parent!.Children.Count - 1;

    /// <summary>Fades the entry while something else takes its place.</summary>
    public void MakeWay(bool isInTheWay) => courtesy.MakeWay(isInTheWay || IsCovered);
}
