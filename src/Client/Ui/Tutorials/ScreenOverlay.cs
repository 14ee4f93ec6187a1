using Glyphora.Client.Ui.Painters;
using SkiaSharp;

namespace Glyphora.Client.Ui;

/// <summary>A colour over the whole screen, while something great happens or what lies below has to wait.</summary>
public sealed class ScreenOverlay : MonoSingleton<ScreenOverlay>
{
    /// <summary>Above the scene and its popups, below tutorials.</summary>
    const int Order = 50;

    Sheet screenBlocker = null!;
    Tween? change;

    /// <summary>What flies across screens belongs here: nothing covers it.</summary>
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
            change = Layer.Animate(0, 1, duration, part => screenBlocker.Color = start.Towards(endColor, part), Ease.OutQuad);
        else
            screenBlocker.Color = endColor;
    }

    public void SetColor(SKColor endColor) => ChangeColor(endColor, animated: false, duration: 0);

    protected override void InitMonoSingleton()
    {
        Object.Fill();
        var layer = new SceneObject("Blocker", Object);
        layer.Add(new Raised { Order = Order });
        screenBlocker = layer.Add(new Sheet(SKColors.Transparent));
        Stage.Screen.Resized += Fit;
        Fit();
    }

    protected override void OnDestroy() => Stage.Screen.Resized -= Fit;

    void Fit() => Layer.Size = Stage.Screen.View;

    void Toggle(bool blocks, SKColor color, bool animated, float duration)
    {
        screenBlocker.IsTouchable = blocks;
        ChangeColor(color, animated, duration);
    }
}

/// <summary>Blurs what lies behind its object, as behind a pause.</summary>
public sealed class BlurCanvas : Component
{
    Blur translucentImageSource = null!;

    /// <summary>How far a point is smeared, in design units.</summary>
    public float BlurStrength { get; init; } = 36;

    public void DoBlur()
    {
        translucentImageSource.Refresh();
        translucentImageSource.Enabled = true;
    }

    public void StopBlur() => translucentImageSource.Enabled = false;

    protected override void OnCreate() =>
        translucentImageSource = Object.Add(new Blur { Strength = BlurStrength, Enabled = false });
}

/// <summary>Lights one thing of a list at a time, in its place.</summary>
public sealed class UGUIMonolithTutorialHighlights : Component
{
    Raised? current;

    public required IReadOnlyList<SceneObject> Highlights { get; init; }

    /// <param name="stage">What is lit stands above this.</param>
    public SceneObject HighlightByIndex(int index, Raised stage)
    {
        UnhighlightCurrent();
        current = Highlights[index].Add(new Raised { Order = stage.Order + 1 });
        return Highlights[index];
    }

    public void UnhighlightCurrent()
    {
        current?.Remove();
        current = null;
    }
}
