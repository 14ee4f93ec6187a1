namespace Glyphora.Client.Ui;

/// <summary>Shrinks what would reach beyond the screen.</summary>
public sealed class FitScreen : Component
{
    const float Margin = 130; // a ribbon above, a shadow below

    protected override void OnEnable()
    {
        Stage.Screen.Resized += Shrink;
        Shrink();
    }

    protected override void OnDisable() => Stage.Screen.Resized -= Shrink;

    protected override void OnSizeChanged() => Shrink();

    void Shrink()
    {
        var room = Stage.Screen.Canvas.Y - Margin;
        if (Object.Height > 0)
            Object.Scale = new(Math.Min(1, room / Object.Height));
    }
}
