using System.Collections;
using System.Numerics;

namespace Glyphora.Client;

/// <summary>The side from which a window comes, or to which it leaves.</summary>
public enum Direction
{
    Left,
    Right,
    Up,
    Down,

    /// <summary>The window grows in its place.</summary>
    Scale,
    None = 99,
}

/// <summary>
/// Animates a window, or a part of one, when it appears and disappears. While it moves, it can't be touched. Popups
/// without their own settings use those of the whole product, see <see cref="EffectsConfig"/>.
/// </summary>
public sealed class WindowTransitionTween : Component
{
    const float SurpriseSeconds = 0.7f;

    Group windowCanvasGroup = null!;
    Vector2 originalPos;
    Routine? entry;
    Tween? move, fade;
    int presses; // until the window came
    double start;

    public bool Fade { get; init; } = true;

    public Direction EnterDirection { get; init; } = Direction.Scale;

    /// <summary>Whether it leaves to the other side when another window waits.</summary>
    public bool OutOppsiteDirection { get; init; }

    /// <summary>
    /// How far the window moves: 1 is well outside the screen. For a window that grows, 1 means the following scales.
    /// </summary>
    public float OffsetPortion { get; init; } = 1;

    public float Delay { get; init; }

    /// <summary>
    /// Whether the player doesn't expect the window. Who clicks while it comes meant what was there before, so nothing
    /// in it can be touched for a moment longer.
    /// </summary>
    public bool IsSurprise { get; init; }

    /// <summary>For how many seconds nothing in it can be touched, though it may stand before that.</summary>
    public double UntilSeen { get; init; }

    /// <summary>Whether the window slides to its original place. Otherwise it slides to the middle.</summary>
    public bool MoveOriginalPos { get; init; }

    /// <summary>Whether the window moves with the following curves. Otherwise it moves gently.</summary>
    public bool TweenBounce { get; init; } = true;

    public Vector2 EaseInFromScale { get; set; } = new(0.95f);
    public Vector2 EaseOutToScale { get; set; } = new(0.95f);
    public float EaseInDuration { get; set; } = 0.5f;
    public float EaseOutDuration { get; set; } = 0.3f;
    public Ease EaseInType { get; set; } = Ease.OutBack;
    public Ease EaseOutType { get; set; } = Ease.InBack;

    bool Slides => EnterDirection is Direction.Left or Direction.Right or Direction.Up or Direction.Down;

    /// <summary>Moves the window off the screen.</summary>
    /// <param name="onTweenComplete">Called when it has gone.</param>
    public void TweenOffScreenAndDisable(Action? onTweenComplete)
    {
        StopMoving();
        windowCanvasGroup.ReceivesTouches = false;

        var direction = EnterDirection;
        if (OutOppsiteDirection && TZWindowManager.Instance?.GetActiveAndQueuedWindowCount() >= 2)
            direction = Opposite(direction);
        if (Fade)
            fade = Object.Fade(0, EaseOutDuration, Ease.InOutSine).InRealTime();

        var ease = TweenBounce ? EaseOutType : Ease.InOutSine;
        move = direction switch
        {
            Direction.None => fade,
            Direction.Scale => Object.Grow(EaseOutToScale * (1 - OffsetPortion), EaseOutDuration, ease).InRealTime(),
            _ => Object.Move(GetPosition(direction), EaseOutDuration, ease).InRealTime(),
        };
        if (move == null)
            onTweenComplete?.Invoke();
        else if (onTweenComplete != null)
            move.Then(onTweenComplete);
    }

    /// <summary>Lets the window be touched from now on.</summary>
    public void SetInteractable() => windowCanvasGroup.ReceivesTouches = true;

    protected override void OnCreate()
    {
        windowCanvasGroup = Object.GetOrAdd<Group>();
        windowCanvasGroup.FadesAsOne = true;
        originalPos = Object.Position;
        GetEffectsParameters();
    }

    protected override void OnEnable()
    {
        windowCanvasGroup.ReceivesTouches = false;
        presses = Stage.Input.Pointer.Presses;
        start = Stage.Clock.RealNow;
        SetInitialPosition();
        entry = Run(EnableLate());
    }

    protected override void OnDisable() => StopMoving();

    IEnumerator EnableLate()
    {
        yield return null;
        if (Delay != 0)
            yield return Wait.RealSeconds(Math.Abs(Delay));

        SetInitialPosition();
        if (Fade)
            fade = Object.Fade(1, EaseInDuration, Ease.InOutSine).InRealTime();

        if (EnterDirection == Direction.None)
        {
            yield return Wait.RealSeconds(0.25);
            Arrive();
            yield break;
        }

        var ease = TweenBounce ? EaseInType : Ease.InOutSine;
        move = Slides
            ? Object.Move(MoveOriginalPos ? originalPos : default, EaseInDuration, ease)
            : Object.Grow(1, EaseInDuration, ease);
        move.InRealTime().Then(Arrive);
    }

    void Arrive()
    {
        var isClicked = IsSurprise && Stage.Input.Pointer.Presses > presses;
        var rest = isClicked ? SurpriseSeconds : start + UntilSeen - Stage.Clock.RealNow;
        if (rest > 0)
            entry = Run(ArriveLate(rest));
        else
            SetInteractable();
    }

    IEnumerator ArriveLate(double rest)
    {
        yield return Wait.RealSeconds(rest);
        SetInteractable();
    }

    void SetInitialPosition()
    {
        if (Slides)
            Object.Position = GetPosition(EnterDirection);
        else if (EnterDirection == Direction.Scale)
        {
            Object.Position = default;
            Object.Scale = OffsetPortion * EaseInFromScale;
        }

        if (Fade)
            windowCanvasGroup.Alpha = 0;
    }

    /// <summary>A position outside the screen, on the given side.</summary>
    Vector2 GetPosition(Direction direction)
    {
        var way = 2 * OffsetPortion * Stage.Screen.View;
        var at = Object.Position;
        return direction switch
        {
            Direction.Left => at with { X = -way.X },
            Direction.Right => at with { X = way.X },
            Direction.Up => at with { Y = way.Y },
            Direction.Down => at with { Y = -way.Y },
            _ => default,
        };
    }

    static Direction Opposite(Direction direction) => direction switch
    {
        Direction.Left => Direction.Right,
        Direction.Right => Direction.Left,
        Direction.Up => Direction.Down,
        Direction.Down => Direction.Up,
        _ => direction,
    };

    void GetEffectsParameters()
    {
        if (App.Configuration.EffectsConfig is not { OverridePopupTransitions: true } effects)
            return;

        EaseInFromScale = effects.PopupEaseInFromScale;
        EaseOutToScale = effects.PopupEaseOutToScale;
        EaseInDuration = effects.PopupEaseInDuration;
        EaseOutDuration = effects.PopupEaseOutDuration;
        EaseInType = effects.PopupEaseInType;
        EaseOutType = effects.PopupEaseOutType;
    }

    void StopMoving()
    {
        entry?.Stop();
        move?.Stop();
        fade?.Stop();
    }
}
