namespace Glyphora.Engine;

/// <summary>The game's own time, in seconds. It stands still while nobody calls for frames.</summary>
public sealed class Clock
{
    double stepsDue;

    /// <summary>The seconds since the game started, slowed down and stopped by <see cref="Scale"/>.</summary>
    public double Now { get; private set; }

    /// <summary>The seconds since the game started, whatever the scale.</summary>
    public double RealNow { get; private set; }

    /// <summary>How long this frame is, in seconds.</summary>
    public float Delta { get; private set; }

    public float RealDelta { get; private set; }

    public int Frame { get; private set; }

    /// <summary>1 is normal, 0 stops everything but what runs in real time.</summary>
    public float Scale { get; set; } = 1;

    /// <summary>How long a fixed step is. It can't be 0: a frame would never finish its steps.</summary>
    public float FixedStep
    {
        get;
        set
        {
            ArgumentOutOfRangeException.ThrowIfNegativeOrZero(value);
            field = value;
        }
    } = 0.02f;

    /// <param name="isHeld">Whether only real time passes.</param>
    internal void Advance(double seconds, bool isHeld = false)
    {
        var scale = isHeld ? 0 : Scale;
        Frame++;
        RealDelta = (float)seconds;
        RealNow += seconds;
        Delta = RealDelta * scale;
        Now += seconds * scale;
        stepsDue += seconds * scale;
    }

    internal bool TakeFixedStep()
    {
        if (stepsDue < FixedStep)
            return false;

        stepsDue -= FixedStep;
        return true;
    }
}
