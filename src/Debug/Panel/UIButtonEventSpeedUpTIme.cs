using System.Collections;

namespace Glyphora.Debug;

public enum TimeEffect
{
    SpeedUp = 0,
    SlowDown = 1,
    Pause = 2,
}

/// <summary>
/// Changes how fast the game's time runs while the button beside it is held. A pause lasts until any of these buttons
/// is pressed again.
/// </summary>
public sealed class UIButtonEventSpeedUpTIme : Component, IPress, IHover
{
    const float FastTimeScale = 8, SlowTimeScale = 0.2f, PauseTimeScale = 0;
    const double Delay = 0.01;

    bool isHeld;

    public required TimeEffect TimeEffect { get; init; }

    public void OnPress(Pointer pointer)
    {
        StopRoutines();
        isHeld = TimeEffect != TimeEffect.Pause && Stage.Clock.Scale != 0;
        Stage.Clock.Scale = Stage.Clock.Scale == 0 ? 1 : TimeEffect switch
        {
            TimeEffect.SpeedUp => FastTimeScale,
            TimeEffect.SlowDown => SlowTimeScale,
            _ => PauseTimeScale,
        };
    }

    public void OnRelease(Pointer pointer) => LetGo();

    public void OnEnter(Pointer pointer)
    {
    }

    public void OnExit(Pointer pointer) => LetGo();

    /// <summary>The panel may close while the button is still held.</summary>
    protected override void OnDisable()
    {
        if (isHeld)
            Stage.Clock.Scale = 1;
        isHeld = false;
    }

    void LetGo()
    {
        if (!isHeld)
            return;

        StopRoutines();
        Run(ResetTimeScale());
    }

    IEnumerator ResetTimeScale()
    {
        yield return Wait.RealSeconds(Delay);
        isHeld = false;
        Stage.Clock.Scale = 1;
    }
}
