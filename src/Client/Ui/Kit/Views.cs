using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>A popup's hero in a landscape of its own. What moves there is pinned on it.</summary>
public static class Views
{
    public const float Height = 440;

    /// <param name="name">Tells it from the views of other popups.</param>
    public static T View<T>(
        this T flow, out SceneObject view, string name, Action<SKCanvas, Look, SKRect> painter, float height = Height)
        where T : Flow
    {
        view = flow.Put(name, 0, height);
        view.Add(new Painting(painter, margin: 6, state: ("view", name)));
        return flow;
    }

    /// <summary>Light that swells and fades, as a lamp's does.</summary>
    public static SceneObject Shimmer(this SceneObject light, float seconds = 0.9f, float least = 0.55f)
    {
        light.IsCalm = true;
        light.Fade(1, seconds, Ease.InOutSine, from: least).Yoyo();
        return light;
    }
}
