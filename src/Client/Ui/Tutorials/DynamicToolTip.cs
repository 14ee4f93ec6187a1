using System.Collections;
using System.Numerics;

namespace Glyphora.Client;

/// <summary>
/// The area in which a bubble may be placed, in fractions of the screen; (0, 0) is its lower left corner.
/// </summary>
public sealed record PopupViewportSettings(float MinX, float MaxX, float MinY, float MaxY);

/// <summary>
/// A short tip for a control. It points at the control, moves with it, and disappears after a while, or when something
/// else comes over the control. One with a callback is a lesson, and waits for the player's answer:
/// <c>UGUIDynamicPlacementManager.Instance?.PlaceGameObject&lt;DynamicToolTip&gt;()?.ShowToolTip(Lock, text);</c>
/// </summary>
public sealed class DynamicToolTip : Component
{
    /// <summary>The drawing order: above popups and tutorials.</summary>
    const int Immediate = 2000;

    const float Width = 620, Narrowest = 360, TailRoom = 34, Edge = 24, FadeIn = 0.1f, FadeOut = 0.2f;

    /// <summary>
    /// How far the tail can be from the bubble's middle, as a fraction of its width. Farther out, the bubble has a
    /// round corner in place of a tail.
    /// </summary>
    const float MostLean = 0.38f;

    Tween? fade;
    SceneObject? reached;
    Action? gotItButtonAction;

    public required SpeechBubble Box { get; init; }

    public required PushButton GotItButton { get; init; }

    /// <summary>
    /// Whether the tip stands beside its target, towards the middle, if the screen is wide enough. So it doesn't cover
    /// what is below the target.
    /// </summary>
    public bool StandsBeside { get; set; }

    /// <summary>Called just before the tip is removed.</summary>
    public Action? OnDestroyAction { get; set; }

    /// <param name="topToolTip">Whether the tip is above the target. Otherwise it is below.</param>
    /// <param name="displayDuration">Then it leaves. 0 stays, and so does one with a callback.</param>
    /// <param name="width">0 for the usual width.</param>
    /// <param name="height">0 for what the text needs.</param>
    public void ShowToolTip(
        SceneObject objToToolTip, string text, bool topToolTip = true, float displayDuration = 3.5f,
        float width = 0, float height = 0, Vector2 offset = default, PopupViewportSettings? viewportSettings = null,
        bool showGotItButton = false, Action? gotItCallback = null)
    {
        Object.MoveTo(objToToolTip);
        Object.ResetLocal();
        Box.Text = text;
        Object.Width = width > 0 ? width : Width;
        Object.Height = height > 0 ? height : Box.NeededHeight;
        Object.KeepBeside(objToToolTip, _ => Place(objToToolTip, topToolTip, offset, viewportSettings));
        GotItButton.Object.IsOn = showGotItButton;
        gotItButtonAction = gotItCallback;

        // The tip of another lesson points at what lies below that.
        reached = gotItCallback == null && Sight.Reaches(objToToolTip) ? objToToolTip : null;
        Object.IsOn = true;
        fade = Object.Fade(1, FadeIn, from: 0);
        if (displayDuration > 0 && gotItCallback == null)
            Run(Leave(displayDuration));
    }

    /// <summary>
    /// Places the bubble, which moves towards the middle of the screen while its tail stays on the target.
    /// </summary>
    public void Place(SceneObject target, bool above, Vector2 offset, PopupViewportSettings? viewport = null)
    {
        var view = Stage.Screen.View;
        var at = target.AtWorld(default);
        var scale = Object.ToWorld.M11; // the target's scale
        var lean = -Math.Clamp(at.X / view.X * 0.9f, -MostLean, MostLean) * Object.Width * scale;
        var rise = ((target.Height + Object.Height) / 2 + TailRoom) * scale;
        var place = at + offset + new Vector2(lean, above ? rise : -rise);
        var room = Room();
        var beside = at.X - MathF.Sign(at.X) * ((target.Width + Object.Width) / 2 + TailRoom) * scale;
        if (LevelScreen.Instance?.TrayBeside(target) is { } tray)
            StandBesideBoard(tray + TailRoom);
        else if (StandsBeside && Math.Abs(beside) <= room)
            place = new Vector2(beside, at.Y) + offset;
        else if (LevelScreen.Instance?.FloorBelow(target) is { } floor && place.Y - Object.Height * scale / 2 < floor)
            StandAboveBoard(floor);
        if (viewport is { } bounds)
        {
            place = Vector2.Clamp(place,
                (new Vector2(bounds.MinX, bounds.MinY) - new Vector2(0.5f)) * view,
                (new Vector2(bounds.MaxX, bounds.MaxY) - new Vector2(0.5f)) * view);
        }

        place.X = Math.Clamp(place.X, -room, room);
        Object.WorldPosition = place / SceneObject.WorldUnit;
        Box.Target = (at - place) / scale;
        Box.Hold(GotItButton.Object);

        float Room() => Math.Max(0, (view.X - Object.Width * scale) / 2 - Edge);

        // Below or above the target, and no wider than what is free between the window's edge and the letters.
        void StandBesideBoard(float clear)
        {
            var outer = view.X / 2 - Edge;
            if (outer - clear < Narrowest * scale)
                return;

            Object.Width = Math.Min(Object.Width, (outer - clear) / scale);
            Object.Height = Box.NeededHeight;
            var half = new Vector2(Object.Width, Object.Height) * scale / 2;
            rise = target.Height * scale / 2 + half.Y + TailRoom * scale;
            place = at + offset + new Vector2(0, above ? rise : -rise);
            place.X = MathF.Sign(at.X) * Math.Clamp(Math.Abs(place.X), clear + half.X, outer - half.X);
            room = Room();
        }

        // Beside the target, in more lines if need be, since the letters lie below. Where there is no room at its
        // sides, below it in as few lines as possible.
        void StandAboveBoard(float floor)
        {
            var side = at.X > 0 ? -1 : 1;
            var distance = (target.Width / 2 + TailRoom) * scale;
            var free = view.X / 2 - Edge - side * at.X - distance;
            var isBeside = free >= Narrowest * scale;
            Object.Width = isBeside
                ? Math.Min(Object.Width, free / scale)
                : Math.Min(Box.NeededWidth, view.X / scale - 2 * Edge);
            Object.Height = Box.NeededHeight;
            place = isBeside
                ? new(at.X + side * (distance + Object.Width * scale / 2), at.Y)
                : new(at.X, at.Y - ((target.Height + Object.Height) / 2 + TailRoom) * scale);
            place.Y = Math.Max(place.Y, floor + Object.Height * scale / 2);
            room = Room();
        }
    }

    public void Dismiss()
    {
        reached = null;
        fade?.Stop();
        fade = Object.Fade(0, FadeOut).Then(DestroyMe);
    }

    public void DestroyMe()
    {
        OnDestroyAction?.Invoke();
        Object.Destroy();
    }

    internal static void Furnish(SceneObject tip)
    {
        tip.Add(new Raised { Order = Immediate });
        tip.Add(new LayoutItem { IsIgnored = true });
        tip.Add(new Momentary(Moment.Tip, tip));
        var button = new SceneObject("Got it", tip, active: false) { Size = new(300, 116) };
        tip.Add(new DynamicToolTip
        {
            Box = tip.Add<SpeechBubble>(),
            GotItButton = button.Add(new PushButton { Text = Texts.Say("gotit_upper", "GOT IT") }),
        });
    }

    protected override void OnCreate() => GotItButton.Clicked += () => gotItButtonAction?.Invoke();

    protected override void OnUpdate()
    {
        if (reached != null && !Stage.IsPaused && !Sight.Reaches(reached))
            Dismiss();
    }

    IEnumerator Leave(float after)
    {
        yield return Wait.Seconds(after);
        Dismiss();
    }
}
