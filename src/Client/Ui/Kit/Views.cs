using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>Adds a landscape as the main picture of a popup. Objects that move are pinned on it.</summary>
public static class Views
{
    public const float Height = 440;

    /// <param name="name">A name that no other popup uses for its view.</param>
    public static T View<T>(
        this T flow, out SceneObject view, string name, Action<SKCanvas, Look, SKRect> painter, float height = Height)
        where T : Flow
    {
        view = flow.Put(name, 0, height);
        view.Add(new Painting(painter, margin: 6, state: ("view", name)));
        return flow;
    }

    /// <summary>Lets a light get brighter and darker, like a lamp.</summary>
    public static SceneObject Shimmer(this SceneObject light, float seconds = 0.9f, float least = 0.55f)
    {
        light.IsCalm = true;
        light.Fade(1, seconds, Ease.InOutSine, from: least).Yoyo();
        return light;
    }
}
