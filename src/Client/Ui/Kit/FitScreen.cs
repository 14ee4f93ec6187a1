namespace Glyphora.Client;

/// <summary>Shrinks a card that would reach beyond the screen.</summary>
public sealed class FitScreen : Component
{
    const float Overhang = 70; // the ribbon above, and as much below, since a card stands in the middle

    float footHeight;
    float foot;

    /// <summary>What it leaves free at the upper and the lower edge.</summary>
    public float Edge { get; set; } = 20;

    /// <summary>
    /// The card grows upwards from what lies so high above its lower edge: a button that has one place on the screen.
    /// </summary>
    /// <param name="height">Above the card's edge.</param>
    /// <param name="place">Above the screen's lower edge.</param>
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
