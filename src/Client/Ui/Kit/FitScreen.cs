namespace Glyphora.Client;

/// <summary>Shrinks a card that is larger than the screen.</summary>
public sealed class FitScreen : Component
{
    const float Overhang = 70; // the ribbon above, and as much below, since a card stands in the middle

    float footHeight;
    float foot;

    /// <summary>The room to keep free at the upper and lower edge.</summary>
    public float Edge { get; set; } = 20;

    /// <summary>
    /// Places the card so that a part of it, such as a button, is always at the same height on the screen. The card
    /// then grows upwards.
    /// </summary>
    /// <param name="height">The height of this part above the card's lower edge.</param>
    /// <param name="place">Its height above the screen's lower edge.</param>
    public void StandOn(float height, Func<Shape, float> place)
    {
        footHeight = height;
        Object.Anchor = new(0.5f, 0);
        Object.Add(new Shaped(shape =>
        {
            foot = Object.Y = place(shape);
            Shrink();
        }));
    }

    protected override void OnEnable()
    {
        Stage.Screen.Resized += Shrink;
        Shrink();
    }

    protected override void OnDisable() => Stage.Screen.Resized -= Shrink;

    protected override void OnSizeChanged() => Shrink();

    void Shrink()
    {
        if (foot == 0)
        {
            Object.Scale = new(Math.Min(1, (Stage.Screen.Canvas.Y - 2 * Edge) / (Object.Height + 2 * Overhang)));
            return;
        }

        var above = Object.Height - footHeight;
        Object.Pivot = new(0.5f, Object.Height > 0 ? footHeight / Object.Height : 0);
        Object.Scale = new(Math.Min(1, (Stage.Screen.Canvas.Y - foot - Edge) / (above + Overhang)));
    }
}
