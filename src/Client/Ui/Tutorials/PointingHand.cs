namespace Glyphora.Client;

/// <summary>A hand that taps again and again on what the player should try.</summary>
public sealed class PointingHand : Component
{
    const float Size = 150, Reach = 34, Seconds = 0.45f;

    /// <param name="parent">Where the hand lives.</param>
    /// <param name="target">Stays below its fingertip.</param>
    public static SceneObject Add(SceneObject parent, SceneObject target)
    {
        var hand = new SceneObject("Hand", parent) { Size = new(Size) };
        hand.Add(new LayoutItem { IsIgnored = true });
        hand.Add(new Artwork { Name = "hand-down" });
        hand.WorldPosition = target.WorldPosition;
        hand.Y += (Size + target.Height) / 2;
        hand.Add<PointingHand>();
        return hand;
    }

    protected override void OnStart() => Object.Rise(Reach, Seconds, Ease.InOutSine).Yoyo();
}
