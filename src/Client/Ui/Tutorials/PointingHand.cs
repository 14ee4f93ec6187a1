using System.Numerics;

namespace Glyphora.Client;

/// <summary>A hand that taps again and again on what the player should try, and follows it.</summary>
public sealed class PointingHand : Component
{
    const float Size = 150, Reach = 34, Seconds = 0.45f;

    readonly SceneObject target, hand;
    readonly int side;
    readonly float overlap;
    readonly bool isSecond;

    PointingHand(SceneObject place, SceneObject target, bool fromBelow, float overlap, bool isSecond)
    {
        this.target = target;
        side = fromBelow ? -1 : 1;
        this.overlap = overlap;
        this.isSecond = isSecond;
        hand = new SceneObject("Picture", place) { Size = new(Size), IsCalm = true };
        hand.Add(new Artwork { Name = fromBelow ? "hand" : "hand-down" });
    }

    /// <param name="parent">The parent of the hand.</param>
    /// <param name="target">The object on which the hand taps.</param>
    /// <param name="fromBelow">
    /// Whether the hand comes from below, for a target that has something to read above it.
    /// </param>
    /// <param name="overlap">How far the fingertip lies on the target, as a part of its height.</param>
    /// <param name="isSecond">The second of two hands taps when the first one doesn't.</param>
    public static SceneObject Add(
        SceneObject parent, SceneObject target, bool fromBelow = false, float overlap = 0, bool isSecond = false)
    {
        var place = new SceneObject("Hand", parent) { Size = new(Size) };
        place.Add(new LayoutItem { IsIgnored = true });
        place.Add(new PointingHand(place, target, fromBelow, overlap, isSecond)).OnLateUpdate();
        return place;
    }

    protected override void OnStart()
    {
        var away = side * Reach;
        hand.MoveY(isSecond ? 0 : away, Seconds, Ease.InOutSine, from: isSecond ? away : 0).Yoyo();
    }

    protected override void OnLateUpdate()
    {
        if (!target.IsDestroyed)
            Object.Position = Object.PositionOn(target) + new Vector2(
                0, side * ((Size + target.Height) / 2 - overlap * target.Height));
    }
}
