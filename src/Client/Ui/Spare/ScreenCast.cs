using System.Numerics;

namespace Glyphora.Client.Spare;

public enum ScreenCastMode
{
    PopupToGame,
    GameToPopup,
}

/// <summary>Finds the place that looks the same through another camera.</summary>
public static class ScreenCast
{
    /// <param name="objectPosition">The position in world units, like the result.</param>
    public static Vector2 GetObjectPosition(ScreenCastMode mode, Vector2 objectPosition)
    {
        var (game, popup) = (WindowAreas.GameplayCamera, WindowAreas.MonolithPopupCamera);
        return mode switch
        {
            ScreenCastMode.GameToPopup => FromPixels(popup, ToPixels(game, objectPosition)),
            ScreenCastMode.PopupToGame => FromPixels(game, ToPixels(popup, objectPosition)),
            _ => default,
        };
    }

    /// <param name="camera">Null for things that are drawn on the canvas without a camera.</param>
    internal static Vector2 ToPixels(Camera? camera, Vector2 world) =>
        camera?.ToPixels(world) ?? Stage.Current.Screen.ToPixels(world * SceneObject.WorldUnit);

    static Vector2 FromPixels(Camera? camera, Vector2 pixels) =>
        camera?.FromPixels(pixels) ?? Stage.Current.Screen.FromPixels(pixels) / SceneObject.WorldUnit;
}

/// <summary>Whether a rectangle can be seen.</summary>
public static class RendererExtension
{
    public static bool IsFullyVisibleFrom(this SceneObject rectTransform, Camera? camera) =>
        CountCornersVisibleFrom(rectTransform, camera) == 4;

    /// <summary>Whether at least one corner can be seen.</summary>
    public static bool IsVisibleFrom(this SceneObject rectTransform, Camera? camera) =>
        CountCornersVisibleFrom(rectTransform, camera) > 0;

    static int CountCornersVisibleFrom(SceneObject thing, Camera? camera)
    {
        var box = thing.Box;
        var screen = thing.Stage.Host.Size;
        return new Vector2[]
            { new(box.Left, box.Top), new(box.Right, box.Top), new(box.Left, box.Bottom), new(box.Right, box.Bottom) }
            .Select(corner => ScreenCast.ToPixels(camera, thing.AtWorld(corner) / SceneObject.WorldUnit))
            .Count(at => at.X >= 0 && at.Y >= 0 && at.X <= screen.Width && at.Y <= screen.Height);
    }
}
