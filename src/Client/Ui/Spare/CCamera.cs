namespace Glyphora.Client.Spare;

/// <summary>
/// Makes the camera on the same object show what a scene was designed for, whatever the shape of the window.
/// </summary>
public class CCamera : Component
{
    /// <summary>How many design units correspond to half the screen in world units.</summary>
    const float Half = 2 * SceneObject.WorldUnit;

    Camera cam = null!;
    float aspect;

    public bool Landscape { get; init; }

    // What the design allows, in design units. With a single width, that width always fills the screen.
    public float MinWidth { get; init; } = Screen.CanvasWidth;
    public float MaxWidth { get; init; } = Screen.CanvasWidth;
    public float MinHeight { get; init; } = Screen.SquattestHeight;
    public float MaxHeight { get; init; } = 2400;

    public Action? OnScreenSizeChanged { get; set; }

    // What shows, in design units
    public float VirtualWidth { get; private set; }
    public float VirtualHeight { get; private set; }

    /// <summary>The distance from the middle of the designed area to its edge, in world units.</summary>
    public float Width { get; private set; }

    /// <inheritdoc cref="Width"/>
    public float Height { get; private set; }

    bool MatchWidth => MinWidth == MaxWidth;

    protected override void OnCreate()
    {
        cam = Object.GetOrAdd<Camera>();
        Stage.Screen.Resized += UpdateCamera;
        UpdateCamera();
    }

    protected override void OnDestroy() => Stage.Screen.Resized -= UpdateCamera;

    void UpdateCamera()
    {
        var view = Stage.Screen.View;
        aspect = Landscape ? view.X / view.Y : view.Y / view.X;
        var size = Landscape ? FitLandscape() : FitPortrait();

        cam.Zoom = view.Y / (Half * size);
        VirtualHeight = size * Half;
        VirtualWidth = Landscape ? VirtualHeight * aspect : VirtualHeight / aspect;
        OnScreenSizeChanged?.Invoke();
    }

    /// <returns>Half the height that shows, in world units.</returns>
    float FitLandscape()
    {
        var (least, most) = (MinWidth / Math.Min(MinHeight, MaxHeight), MaxWidth / Math.Max(MinHeight, MaxHeight));
        var within = Within(least, most);
        (Width, Height) = MatchWidth
            ? (MinWidth / Half, MinWidth / Half / within)
            : (within * MinHeight / Half, MinHeight / Half);
        return aspect < least ? Width / aspect : Height;
    }

    /// <inheritdoc cref="FitLandscape"/>
    float FitPortrait()
    {
        var (least, most) = (MinHeight / Math.Max(MinWidth, MaxWidth), MaxHeight / Math.Min(MinWidth, MaxWidth));
        var within = Within(least, most);
        (Width, Height) = MatchWidth
            ? (MinWidth / Half, within * MinWidth / Half)
            : (MinHeight / Half / within, MinHeight / Half);
        return aspect < most ? Height : aspect * Width;
    }

    float Within(float least, float most) => Math.Clamp(aspect, Math.Min(least, most), Math.Max(least, most));
}
