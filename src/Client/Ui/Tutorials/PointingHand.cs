using System.Numerics;

namespace Glyphora.Client;

/// <summary>A hand that taps again and again on what the player should try, and follows it.</summary>
public sealed class PointingHand : Component
{
    const float Size = 150, Reach = 34, Seconds = 0.45f;

    readonly SceneObject hand;
    readonly bool isSecond;
    float away;

    PointingHand(SceneObject place, SceneObject target, Func<bool> comesFromBelow, float overlap, bool isSecond)
    {
        this.isSecond = isSecond;
        away = isSecond ? 0 : Reach;
        hand = new SceneObject("Picture", place) { Size = new(Size), IsCalm = true };
        var picture = hand.Add<Artwork>();
        place.KeepBeside(target, at =>
        {
            var isBelow = comesFromBelow();
            var side = isBelow ? -1 : 1;
            picture.Name = isBelow ? "hand" : "hand-down";
            hand.Y = side * away;
            place.Position = at + new Vector2(0, side * ((Size + target.Height) / 2 - overlap * target.Height));
        });
    }

    /// <param name="parent">The parent of the hand.</param>
    /// <param name="target">The object on which the hand taps.</param>
    /// <param name="fromBelow">
    /// Whether the hand comes from below, for a target that has something to read above it.
    /// </param>
    /// <param name="overlap">How far the fingertip lies on the target, as a part of its height.</param>
    /// <param name="isSecond">The second of two hands taps when the first one doesn't.</param>
    public static SceneObject Add(
        SceneObject parent, SceneObject target, bool fromBelow = false, float overlap = 0, bool isSecond = false) =>
        Add(parent, target, () => fromBelow, overlap, isSecond);

    /// <param name="comesFromBelow">
    /// For a hand that changes sides with the window's shape: whether it comes from below now.
    /// </param>
    public static SceneObject Add(
        SceneObject parent, SceneObject target, Func<bool> comesFromBelow, float overlap = 0, bool isSecond = false)
    {
        var place = new SceneObject("Hand", parent) { Size = new(Size) };
        place.Add(new LayoutItem { IsIgnored = true });
        place.Add(new PointingHand(place, target, comesFromBelow, overlap, isSecond));
        return place;
    }

    protected override void OnStart() =>
        hand.Animate(away, Reach - away, Seconds, lift => away = lift, Ease.InOutSine).Yoyo();
}
