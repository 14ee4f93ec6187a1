namespace Glyphora.Client.Spare;

/// <summary>Grows or shrinks its object with the shape of the window.</summary>
public sealed class ScaleBasedOnAspectRatio : Component
{
    /// <summary>
    /// The ratio of width to height at which <see cref="ScaleToAtMin"/> applies. It also applies to lower ratios.
    /// </summary>
    public float AspectRatioMin { get; init; } = 1;

    public float AspectRatioMax { get; init; } = 1.33f;

    public float ScaleToAtMin { get; init; } = 1;

    public float ScaleToAtMax { get; init; } = 1.2f;

    /// <summary>Whether to ignore later changes of the window.</summary>
    public bool OnlyUpdateOnce { get; init; }

    protected override void OnEnable()
    {
        if (!OnlyUpdateOnce)
            Stage.Screen.Resized += Scale;
        Scale();
    }

    protected override void OnDisable() => Stage.Screen.Resized -= Scale;

    void Scale()
    {
        var view = Stage.Screen.View;
        var part = Math.Clamp((view.X / view.Y - AspectRatioMin) / (AspectRatioMax - AspectRatioMin), 0, 1);
        Object.Scale = new(float.Lerp(ScaleToAtMin, ScaleToAtMax, part));
    }
}

/// <summary>Adjusts something once for the kind of screen.</summary>
public abstract class BasedOnResolution : Component
{
    /// <summary>The ratio of width to height, with two decimals.</summary>
    protected float CurrentResolution { get; private set; }

    protected override void OnStart()
    {
        var view = Stage.Screen.View;
        CurrentResolution = MathF.Truncate(100 * view.X / view.Y) / 100;
        Modify();
    }

    protected virtual void Modify()
    {
        Action apply = CurrentResolution switch
        {
            > 1.7f => Apply16x9,
            > 1.6f => Apply17x10,
            > 1.5f => Apply16x10,
            > 1.333f => Apply3x2,
            _ => Apply4x3,
        };
        apply();
    }

    protected abstract void Apply17x10();

    protected abstract void Apply16x9();

    protected abstract void Apply16x10();

    protected abstract void Apply3x2();

    protected abstract void Apply4x3();
}
