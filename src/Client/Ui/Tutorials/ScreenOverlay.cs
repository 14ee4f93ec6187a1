using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>
/// Covers the whole screen with a colour, while something great happens or what lies below has to wait.
/// </summary>
public sealed class ScreenOverlay : MonoSingleton<ScreenOverlay>
{
    /// <summary>The drawing order: above the scene and its popups, below tutorials.</summary>
    const int Order = 50;

    Sheet screenBlocker = null!;
    Tween? change;

    /// <summary>The layer for things that fly across screens, because nothing covers it.</summary>
    public SceneObject Layer => screenBlocker.Object;

    public void ToggleDarkener(bool state, bool animated, float duration) =>
        Toggle(state, state ? SKColors.Black.WithAlpha(199) : SKColors.Transparent, animated, duration);

    public void ToggleWhiteout(bool state, bool animated, float duration) =>
        Toggle(state, state ? SKColors.White : SKColors.White.WithAlpha(0), animated, duration);

    public void ChangeColor(SKColor endColor, bool animated, float duration)
    {
        change?.Stop();
        var start = screenBlocker.Color;
        if (animated)
            change = Layer.Animate(0, 1, duration, Change, Ease.OutQuad);
        else
            screenBlocker.Color = endColor;

        void Change(float part) => screenBlocker.Color = start.Towards(endColor, part);
    }

    public void SetColor(SKColor endColor) => ChangeColor(endColor, animated: false, duration: 0);

    protected override void InitMonoSingleton()
    {
        Object.Fill();
        var layer = new SceneObject("Blocker", Object).CoverScreen();
        layer.Add(new Raised { Order = Order });
        screenBlocker = layer.Add(new Sheet(SKColors.Transparent));
    }

    void Toggle(bool blocks, SKColor color, bool animated, float duration)
    {
        screenBlocker.IsTouchable = blocks;
        ChangeColor(color, animated, duration);
    }
}
