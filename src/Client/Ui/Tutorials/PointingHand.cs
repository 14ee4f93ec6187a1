using System.Numerics;

namespace Glyphora.Client;

/// <summary>A hand that taps again and again on what the player should try, wherever that goes.</summary>
public sealed class PointingHand : Component
{
    const float Size = 150, Reach = 34, Seconds = 0.45f;

    readonly SceneObject target, hand;
    readonly int side;

    PointingHand(SceneObject place, SceneObject target, bool fromBelow)
    {
        (this.target, side) = (target, fromBelow ? -1 : 1);
        hand = new SceneObject("Picture", place) { Size = new(Size), IsCalm = true };
        hand.Add(new Artwork { Name = fromBelow ? "hand" : "hand-down" });
    }

    /// <param name="parent">Where the hand lives.</param>
    /// <param name="target">Stays at its fingertip.</param>
    /// <param name="fromBelow">For a target that has something to read above it.</param>
    public static SceneObject Add(SceneObject parent, SceneObject target, bool fromBelow = false)
    {
        var place = new SceneObject("Hand", parent) { Size = new(Size) };
        place.Add(new LayoutItem { IsIgnored = true });
        place.Add(new PointingHand(place, target, fromBelow)).OnLateUpdate();
        return place;
    }

    protected override void OnStart() => hand.Rise(side * Reach, Seconds, Ease.InOutSine).Yoyo();

    protected override void OnLateUpdate()
    {
        if (!target.IsDestroyed)
            Object.Position = Object.PositionOn(target) + new Vector2(0, side * (Size + target.Height) / 2);
    }
}
