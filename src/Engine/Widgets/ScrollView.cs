using System.Numerics;

namespace Glyphora.Engine;

/// <summary>
/// A view on something longer, which follows the finger and the wheel. A <see cref="Clip"/> beside it cuts what
/// reaches out. Buttons inside can be clicked, and give way when the finger begins to drag.
/// </summary>
public class ScrollView : Component, IDrag, IWheel, ILayout
{
    const float WheelStep = 180;

    /// <summary>The part of its speed that the view still has after a second.</summary>
    const float Glide = 0.135f;

    /// <summary>How fast the view returns from beyond its ends, and goes where it is sent.</summary>
    const float Pull = 14;

    const float Still = 4;

    /// <summary>Nobody aims at what glides faster than this. A press only stops it.</summary>
    const float TooFast = 500;

    SceneObject? content;
    float offset, grabbedOffset, lastOffset, speed;
    float? goal;
    Vector2 grabbedAt;
    bool isDragged;

    /// <summary>Raised when the view shows another part, moved by the player or by the game.</summary>
    public event Action? Scrolled;

    public bool IsHorizontal { get; init; }

    /// <summary>
    /// What moves: put everything here. It is as wide as the view (or as high, in a horizontal one); give it its
    /// length, or a <see cref="Fit"/>.
    /// </summary>
    public SceneObject Content => content ??= new SceneObject("Content", Object)
    {
        AnchorMin = new(0, IsHorizontal ? 0 : 1),
        AnchorMax = new(IsHorizontal ? 0 : 1, 1),
        Pivot = IsHorizontal ? new(0, 0.5f) : new(0.5f, 1),
    };

    /// <summary>How far it is scrolled, in design units. 0 shows the beginning.</summary>
    public float Offset
    {
        get => offset;
        set
        {
            (speed, goal) = (0, null);
            Move(Math.Clamp(value, 0, MostOffset));
        }
    }

    public float MostOffset => Math.Max(0, Along(Content.Size) - Along(Object.Size));

    /// <summary>How far it is scrolled, from 0 at the beginning to 1 at the end.</summary>
    public float Progress
    {
        get => MostOffset > 0 ? offset / MostOffset : 0;
        set => Offset = value * MostOffset;
    }

    /// <summary>Whether it glides on after a drag, too fast for a click on something inside.</summary>
    internal bool IsRushing => !isDragged && MathF.Abs(speed) > TooFast;

    /// <summary>Moves until something inside stands in the middle, as far as the ends allow.</summary>
    public void ScrollTo(SceneObject thing, bool atOnce = false)
    {
        var middle = Object.FromWorld(thing.AtWorld(new(thing.Box.MidX, thing.Box.MidY)));
        var way = middle - new Vector2(Object.Box.MidX, Object.Box.MidY);
        ScrollTo(offset + (IsHorizontal ? way.X : -way.Y), atOnce);
    }

    public void ScrollTo(float target, bool atOnce = false)
    {
        if (atOnce)
            Offset = target;
        else
            goal = Math.Clamp(target, 0, MostOffset);
    }

    public bool Wants(Vector2 way) => MostOffset > 0 && MathF.Abs(way.X) > MathF.Abs(way.Y) == IsHorizontal;

    public void OnDragBegin(Pointer pointer)
    {
        isDragged = true;
        goal = null;
        grabbedAt = Object.FromWorld(pointer.At);
        grabbedOffset = offset;
    }

    public void OnDrag(Pointer pointer)
    {
        var way = Object.FromWorld(pointer.At) - grabbedAt;
        Move(Stretch(grabbedOffset - (IsHorizontal ? way.X : -way.Y)));
    }

    public void OnDragEnd(Pointer pointer) => isDragged = false;

    public void OnWheel(Pointer pointer, float amount) => ScrollTo((goal ?? offset) - amount * WheelStep);

    void ILayout.Arrange() => Place();

    protected internal override void OnDisable()
    {
        isDragged = false;
        speed = 0;
    }

    protected internal override void OnLateUpdate()
    {
        var seconds = Stage.Clock.RealDelta;
        if (seconds <= 0)
            return;

        if (isDragged)
        {
            // The speed to go on with is that of the last moments, not that of one jerky frame.
            speed += ((offset - lastOffset) / seconds - speed) * Math.Min(1, seconds * 20);
            lastOffset = offset;
            return;
        }

        if (IsHeld())
            (speed, goal) = (0, null);
        Move(Next(seconds));
        lastOffset = offset;
    }

    private protected virtual void OnScrolled()
    {
    }

    /// <summary>The offset for the next frame while no finger drags the view.</summary>
    float Next(float seconds)
    {
        if (goal is { } target)
        {
            var left = (target - offset) * MathF.Exp(-Pull * seconds);
            if (MathF.Abs(left) > 0.5f)
                return target - left;

            (speed, goal) = (0, null);
            return target;
        }

        var end = Math.Clamp(offset, 0, MostOffset);
        if (end != offset)
        {
            // A spring without any bounce.
            var beyond = offset - end;
            var fade = MathF.Exp(-Pull * seconds);
            var drive = (speed + Pull * beyond) * seconds;
            speed = (speed - Pull * drive) * fade;
            var next = (beyond + drive) * fade;
            return MathF.Abs(next) > 0.5f || MathF.Abs(speed) > Still ? end + next : end;
        }

        speed = MathF.Abs(speed) > Still ? speed * MathF.Pow(Glide, seconds) : 0;
        return offset + speed * seconds;
    }

    /// <summary>Whether a finger rests on the moving view, which stops it.</summary>
    bool IsHeld() => (speed != 0 || goal != null) && Stage.Input.Pointer is { IsDown: true, Over: { } over } &&
        (over == Object || over.IsBelow(Object));

    /// <summary>The offset that a drag leads to. Beyond the ends, the view follows the finger less and less.</summary>
    float Stretch(float wanted)
    {
        var end = Math.Clamp(wanted, 0, MostOffset);
        var beyond = wanted - end;
        var room = Along(Object.Size);
        return end + beyond * room / (room + 2 * MathF.Abs(beyond));
    }

    void Move(float to)
    {
        if (to == offset)
            return;

        offset = to;
        Place();
        OnScrolled();
        Scrolled?.Invoke();
    }

    void Place()
    {
        var box = Object.Box;
        var thing = Content;
        var at = thing.LocalPosition;
        thing.LocalPosition = IsHorizontal
            ? at with { X = box.Left + thing.Pivot.X * thing.Width - offset }
            : at with { Y = box.Bottom - (1 - thing.Pivot.Y) * thing.Height + offset };
    }

    float Along(Vector2 size) => IsHorizontal ? size.X : size.Y;
}
