using System.Numerics;

namespace Glyphora.Client;

/// <summary>
/// Holds one entry of the level's screen. The screen moves and fades this slot; the object in it belongs to the
/// feature.
/// </summary>
sealed class LevelSlot
{
    const float GlideSeconds = 0.25f, LeaveSeconds = 0.1f, ReturnSeconds = 0.2f;

    /// <summary>The wait before the entry returns, so that it doesn't blink between a word and its praise.</summary>
    const float ReturnsAfter = 0.3f;

    readonly SceneObject slot;
    readonly Group group;
    Tween? gliding, fading;
    float? goal;
    bool isNew = true;

    public LevelSlot(LevelEntry entry, Vector2 size, SceneObject parent)
    {
        slot = new SceneObject($"Place of {entry}", parent) { Anchor = new(0.5f, 1), Size = size };
        group = slot.Add(new Group());
        Thing = new SceneObject($"{entry}", slot) { Size = size };
    }

    public SceneObject Thing { get; }

    public bool IsFilled => Thing is { IsOn: true, IsDestroyed: false };

    /// <summary>Moves the entry along its row. One that has just appeared is in its place at once.</summary>
    public void StandAt(float x, float y)
    {
        slot.Y = y;
        if (goal == x)
            return;

        gliding?.Stop();
        if (goal == null)
            slot.X = x;
        else
            gliding = slot.MoveX(x, GlideSeconds, Ease.OutCubic).InRealTime();
        goal = x;
    }

    public void LeaveRow() => goal = null;

    public void ComeToFront() => slot.SiblingIndex = slot.Parent!.Children.Count - 1;

    public void MakeWay(bool isInTheWay)
    {
        if (group.ReceivesTouches == isInTheWay)
        {
            group.ReceivesTouches = !isInTheWay;
            fading?.Stop();
            if (isNew)
                group.Alpha = 0;
            else if (isInTheWay)
                fading = slot.Fade(0, LeaveSeconds).InRealTime();
            else
                fading = slot.Fade(1, ReturnSeconds).After(ReturnsAfter).InRealTime();
        }

        isNew = false;
    }
}
