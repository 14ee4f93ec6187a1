namespace Glyphora.Client.Spare;

/// <summary>Shakes its object some time after it appears, to draw the eye to it, or when asked to.</summary>
public sealed class ShakeEffect : Component
{
    Tween? position, rotation;

    public bool ShakePosition { get; init; }

    /// <summary>How far <see cref="ShakeNow"/> goes.</summary>
    public float PositionMagnitude { get; init; }

    public bool ShakeRotate { get; init; }

    /// <summary>How far the object turns, in degrees.</summary>
    public float RotationMagnitude { get; init; }

    public bool ShakeOnEnable { get; init; } = true;

    public int Iterations { get; init; } = 1;

    public float Duration { get; init; } = 1;

    public float StartDelay { get; init; } = 1;

    /// <summary>Whether to wait for a random time between the next two numbers instead.</summary>
    public bool RandomDelay { get; init; }

    public (float Least, float Most) MinMaxDelay { get; init; } = (12, 35);

    public float ShakeNowDuration { get; init; } = 2;

    public event Action? PositionFinished;

    public event Action? RotationFinished;

    public void Shake()
    {
        Stop();
        var delay = RandomDelay
            ? float.Lerp(MinMaxDelay.Least, MinMaxDelay.Most, Stage.Dice.NextSingle())
            : StartDelay;
        if (ShakeRotate)
            rotation = Object.ShakeRotation(Duration, RotationMagnitude, vibrato: 100, randomness: 100);
        if (ShakePosition)
            position = Object.Shake(Duration, strength: 10, vibrato: 100, randomness: 100);
        rotation?.After(delay).Loop(Iterations).Then(() => RotationFinished?.Invoke());
        position?.After(delay).Loop(Iterations).Then(() => PositionFinished?.Invoke());
    }

    public void ShakeNow()
    {
        Stop();
        if (ShakeRotate)
            rotation = Object.ShakeRotation(ShakeNowDuration, RotationMagnitude, 50, randomness: 100, fades: false);
        if (ShakePosition)
            position = Object.Shake(ShakeNowDuration, PositionMagnitude, vibrato: 150, fades: false);
        rotation?.Then(() => RotationFinished?.Invoke());
        position?.Then(() => PositionFinished?.Invoke());
    }

    /// <summary>Stops the shaking and puts the object back in its place.</summary>
    public void Stop()
    {
        position?.Stop();
        rotation?.Stop();
        position = rotation = null;
    }

    protected override void OnEnable()
    {
        if (ShakeOnEnable)
            Shake();
    }

    protected override void OnDisable() => Stop();
}
