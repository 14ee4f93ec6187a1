namespace Glyphora.Engine;

/// <summary>
/// What can be said about a tween while it is made: <c>Card.Fade(to: 0, seconds: 0.2f).After(1).Then(Close)</c>.
/// </summary>
public static class TweenSettings
{
    /// <summary>
    /// Starts the tween later. Only then does it note where it starts, and take over from other tweens.
    /// </summary>
    public static T After<T>(this T tween, float seconds) where T : Tween
    {
        tween.Delay = Math.Max(seconds, 0);
        return tween;
    }

    /// <param name="times">How many turns it has; 0 never ends.</param>
    public static T Loop<T>(this T tween, int times = 0, LoopKind kind = LoopKind.Restart) where T : Tween
    {
        tween.Loops = times;
        tween.LoopKind = kind;
        return tween;
    }

    /// <summary>Lets the tween run there and back. Each way is one turn.</summary>
    public static T Yoyo<T>(this T tween, int times = 0) where T : Tween => tween.Loop(times, LoopKind.Yoyo);

    /// <summary>Lets the tween move on while the game's time is slowed down or stopped.</summary>
    public static T InRealTime<T>(this T tween) where T : Tween
    {
        tween.IsUnscaled = true;
        return tween;
    }

    /// <summary>Adds an action that is called when the delay is over.</summary>
    public static T AtStart<T>(this T tween, Action action) where T : Tween
    {
        tween.Started += action;
        return tween;
    }

    /// <summary>Adds an action that is called after every step, the last one included.</summary>
    public static T EachStep<T>(this T tween, Action action) where T : Tween
    {
        tween.Stepped += action;
        return tween;
    }

    /// <summary>Adds an action that is called when the tween has arrived, but not when it was stopped.</summary>
    public static T Then<T>(this T tween, Action action) where T : Tween
    {
        tween.Arrived += action;
        return tween;
    }
}
