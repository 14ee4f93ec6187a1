using System.Numerics;

namespace Glyphora.Client.Spare;

/// <summary>Lets its object grow a moment after it first appears.</summary>
public class TZDelayShow : Component
{
    const float Seconds = 0.5f;

    Vector2 originalScale;
    Tween? pop;

    public float Delay { get; init; } = 0.2f;

    public Ease ScaleEase { get; init; } = Ease.OutBack;

    public void ShowUp()
    {
        Settle();
        originalScale = Object.Scale;
        Object.Scale = default;
        pop = Object.Grow(originalScale, Seconds, ScaleEase).After(Delay);
    }

    protected override void OnStart() => ShowUp();

    /// <summary>Sets the full size at once if the object is hidden while it grows.</summary>
    protected override void OnDisable() => Settle();

    void Settle()
    {
        if (pop is not { IsOver: false })
            return;

        pop.Stop();
        Object.Scale = originalScale;
    }
}

/// <summary>Lets its object grow each time that it appears.</summary>
public sealed class TZButtonDelayShow : TZDelayShow
{
    protected override void OnEnable() => ShowUp();

    protected override void OnStart()
    {
    }
}
