namespace Glyphora.Client;

/// <summary>Shrinks a card that would reach beyond the screen.</summary>
public sealed class FitScreen : Component
{
    const float Overhang = 70; // the ribbon above, and as much below, since a card stands in the middle

    /// <summary>What it leaves free at the upper and the lower edge.</summary>
    public float Edge { get; set; } = 20;

    protected override void OnEnable()
    {
        Stage.Screen.Resized += Shrink;
        Shrink();
    }

    protected override void OnDisable() => Stage.Screen.Resized -= Shrink;

    protected override void OnSizeChanged() => Shrink();

    void Shrink() => Object.Scale = new(Math.Min(1,
        (Stage.Screen.Canvas.Y - 2 * Edge) / (Object.Height + 2 * Overhang)));
}
