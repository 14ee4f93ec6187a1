using System.Numerics;

namespace Glyphora.Client;

/// <summary>A speech bubble that stays inside its parent and points at something in the world.</summary>
public class FtuxTooltip : Component
{
    /// <summary>How far the tail can be from the bubble's middle, as a fraction of the bubble's width.</summary>
    const float TailReach = 0.4f;

    SpeechBubble bubble = null!;
    PushButton button = null!;
    Action? buttonAction;

    /// <summary>The room between the bubble and the edges of its parent.</summary>
    public Edges PaddingForSpeechBubble { get; init; } = 40;

    public void SetText(string description)
    {
        bubble.Text = description;
        Object.Height = bubble.NeededHeight;
    }

    /// <param name="action">Replaces an earlier action; null keeps that.</param>
    public void SetupButton(string text, Action? action)
    {
        button.Text = text;
        button.Object.IsOn = true;
        buttonAction = action ?? buttonAction;
    }

    /// <summary>Points the bubble at another place.</summary>
    /// <param name="worldPos">The place in world units.</param>
    /// <param name="anchoredOffset">Moves the bubble, even out of its parent.</param>
    public void Reposition(Vector2 worldPos, Vector2 anchoredOffset = default)
    {
        var parent = Object.Parent!;
        var target = parent.FromWorld(worldPos * SceneObject.WorldUnit);
        var room = parent.Box;
        var pad = PaddingForSpeechBubble;
        var half = Object.Size / 2;

        // What is too wide sticks to the right and upper edges.
        var place = Vector2.Min(
            Vector2.Max(target, new Vector2(room.Left + pad.Left, room.Top + pad.Bottom) + half),
            new Vector2(room.Right - pad.Right, room.Bottom - pad.Top) - half) + anchoredOffset;
        Object.LocalPosition = place;

        var isBeside = Math.Abs(anchoredOffset.X) > half.X;
        var reach = isBeside ? float.MaxValue : TailReach * Object.Width;
        bubble.Target = new(Math.Clamp(target.X - place.X, -reach, reach), target.Y - place.Y);
        bubble.Hold(button.Object);
    }

    protected override void OnCreate()
    {
        bubble = Object.Add<SpeechBubble>();
        button = new SceneObject("Button", Object, active: false) { Size = new(300, 116) }.Add<PushButton>();
        button.Clicked += () => buttonAction?.Invoke();
    }
}
