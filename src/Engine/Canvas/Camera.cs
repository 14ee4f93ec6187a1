using System.Numerics;

namespace Glyphora.Engine;

/// <summary>
/// Shows certain layers, from where its object stands. Without any camera everything is shown as it lies on the
/// canvas. Later cameras draw above earlier ones.
/// </summary>
public sealed class Camera : Component
{
    public const uint AllLayers = uint.MaxValue;

    public float Depth { get; init; }

    /// <summary>The layers that the camera shows, with one bit for each.</summary>
    public uint Layers
    {
        get;
        set
        {
            field = value;
            Redraw();
        }
    } = AllLayers;

    public float Zoom
    {
        get;
        set
        {
            field = value;
            Redraw();
        }
    } = 1;

    /// <summary>
    /// Turns a point of the scenes into the point of the canvas where this camera shows it. Both are in design units.
    /// </summary>
    internal Matrix3x2 FromCanvas => Matrix3x2.Invert(Object.ToWorld, out var inverse)
        ? inverse * Matrix3x2.CreateScale(Zoom)
        : Matrix3x2.Identity;

    /// <summary>Where a point of the world, in world units, appears in the window, in pixels.</summary>
    public Vector2 ToPixels(Vector2 world) =>
        Stage.Screen.ToPixels(Vector2.Transform(world * SceneObject.WorldUnit, FromCanvas));

    public Vector2 FromPixels(Vector2 pixels) =>
        Matrix3x2.Invert(FromCanvas, out var inverse)
            ? Vector2.Transform(Stage.Screen.FromPixels(pixels), inverse) / SceneObject.WorldUnit
            : default;

    protected internal override void OnEnable() => Stage.Screen.Add(this);

    protected internal override void OnDisable() => Stage.Screen.Remove(this);
}
