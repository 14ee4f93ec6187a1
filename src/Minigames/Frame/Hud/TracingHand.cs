using System.Numerics;

namespace Glyphora.Minigames;

/// <summary>A hand that shows a drag: it presses, moves along a way, lets go, and begins again.</summary>
public sealed class TracingHand : Component
{
    const float Size = 170, FadeSeconds = 0.4f;

    /// <summary>From the hand's middle to its fingertip.</summary>
    static readonly Vector2 Fingertip = new(-16, 74);

    readonly IReadOnlyList<SceneObject> way;
    readonly float seconds;
    float time;

    TracingHand(IReadOnlyList<SceneObject> way, float seconds) => (this.way, this.seconds) = (way, seconds);

    /// <param name="way">The objects along which the hand moves. It must be destroyed before them.</param>
    /// <param name="seconds">How long the hand takes from the first to the last.</param>
    public static SceneObject Add(SceneObject parent, IReadOnlyList<SceneObject> way, float seconds)
    {
        var hand = new SceneObject("Hand", parent) { Size = new(Size) };
        hand.Add(new Group { Alpha = 0 });
        hand.Add(new Artwork { Name = "hand" });
        hand.Add(new TracingHand(way, seconds));
        return hand;
    }

    protected override void OnUpdate()
    {
        time = (time + Stage.Clock.Delta) % (seconds + 2 * FadeSeconds);
        var along = Math.Clamp((time - FadeSeconds) / seconds, 0, 1) * (way.Count - 1);
        var from = Math.Min((int)along, way.Count - 2);
        var lifted = Math.Clamp(Math.Max(FadeSeconds - time, time - FadeSeconds - seconds) / FadeSeconds, 0, 1);

        Object.Position =
            Vector2.Lerp(Object.PositionOn(way[from]), Object.PositionOn(way[from + 1]), along - from) - Fingertip;
        Object.Scale = new(1 + 0.4f * lifted);
        Get<Group>()!.Alpha = 1 - 0.8f * lifted;
    }
}
