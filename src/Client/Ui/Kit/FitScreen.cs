namespace Glyphora.Client;

/// <summary>
/// Keeps a card on a low screen, and clear of the balances: one that would reach them stands lower, and shrinks if it
/// has to.
/// </summary>
public sealed class FitScreen : Component
{
    const float Overhang = 70; // of the ribbon
    const float Below = 20;

    float footHeight;
    float foot;

    /// <summary>The room to keep free at the upper edge.</summary>
    public float Above { get; set; } = 104;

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
        var (screen, height) = (Stage.Screen.Canvas.Y, Object.Height);
        if (height <= 0)
            return;

        var rise = height - footHeight + Overhang;
        var scale = Math.Min(1, (screen - (foot > 0 ? foot : Below) - Above) / rise);
        var lower = Math.Max(0, Above + (height / 2 + Overhang) * scale - screen / 2); // than in the middle
        Object.Pivot = new(0.5f, foot > 0 ? footHeight / height : 0.5f + lower / (height * scale));
        Object.Scale = new(scale);
    }
}
