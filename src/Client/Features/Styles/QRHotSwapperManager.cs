using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Styles;

/// <summary>Manages the styles of a scene, and applies the current one to everything that has a marker.</summary>
public sealed class QRHotSwapperManager : MonoSingleton<QRHotSwapperManager>
{
    int currentIndex = -1;

    public IReadOnlyList<QRHotSwapLookup> Lookups { get; init; } = [];

    QRHotSwapLookup? Current => Lookups.ElementAtOrDefault(currentIndex);

    /// <returns>The index of the current style; -1 if there is none.</returns>
    public int GetStyleIndex() => currentIndex;

    /// <param name="index">The index of the style. Beyond either end, it goes on at the other.</param>
    public void SetStyle(int index)
    {
        if (Lookups.Count == 0)
            return;

        if (index != currentIndex)
            Current?.ReleaseResources();
        currentIndex = (index % Lookups.Count + Lookups.Count) % Lookups.Count;
        SwapExistingSwappables();
    }

    public void ChooseNextStyle() => SetStyle(currentIndex + 1);

    public string? GetSpriteForCurrentStyleByType(HotSwapSpriteType type) => Current?.GetSprite(type);

    public SKImage? GetTextureForCurrentStyleByType(HotSwapSpriteType type) => Current?.GetTexture(type);

    public SKColor GetColorForType(HotSwapSpriteType type, SKColor defaultColor) =>
        Current?.GetColor(type) ?? defaultColor;

    public bool GetBoolForType(HotSwapSpriteType type, bool defaultBool) => Current?.GetBool(type) ?? defaultBool;

    public void SwapExistingSwappables()
    {
        foreach (var marker in Stage.Scenes.FindAll<QRHotSwappedSprite>().ToList())
            marker.SpriteSwap();
        foreach (var marker in Stage.Scenes.FindAll<QRHotSwappedColor>().ToList())
            marker.ColorSwap();
    }

    protected override void OnStart()
    {
        SetStyle(Current == null ? App.GetBehavior().MetaGameBehavior.GetHotSwapperIndex : currentIndex);
        foreach (var style in Lookups)
            style.DoBeginLogic();
    }
}

/// <summary>A marker. The picture or text on the same object follows the style.</summary>
public sealed class QRHotSwappedSprite(HotSwapSpriteType myType) : Component
{
    /// <summary>How far the shadow of a text falls, as a fraction of the letters' size.</summary>
    const float Shadow = 0.06f;

    public void SpriteSwap()
    {
        if (QRHotSwapperManager.Instance is not { } styles)
            return;

        switch (myType, Get<Label>())
        {
            case (HotSwapSpriteType.questionTextColor, { Style: var style } text):
                text.Style = style with { Color = styles.GetColorForType(myType, style.Color) };
                break;
            case (HotSwapSpriteType.questionTextShadow, { Style: var style } text):
                var hasShadow = styles.GetBoolForType(myType, style.Drop > 0);
                text.Style = style with { Drop = hasShadow ? style.Size * Shadow : 0 };
                break;
            case (HotSwapSpriteType.chapterBackground, _):
                if (styles.GetTextureForCurrentStyleByType(myType) is { } texture)
                    Get<ChapterBackdrop>()?.Texture = texture;
                break;
            default:
                if (styles.GetSpriteForCurrentStyleByType(myType) is { } name)
                    Get<Picture>()?.Name = name;
                break;
        }
    }
}

/// <summary>A marker that gives a picture one of the style's colours.</summary>
public sealed class QRHotSwappedColor(HotSwapSpriteType myType, Painted target) : Component
{
    public void ColorSwap() =>
        target.Tint = QRHotSwapperManager.Instance?.GetColorForType(myType, target.Tint) ?? target.Tint;

    protected override void OnStart() => ColorSwap();
}

/// <summary>Shows the downloaded picture of a style, set into the paper.</summary>
public sealed class ChapterBackdrop : Painting
{
    public SKImage? Texture
    {
        get;
        set => Change(ref field, value);
    }

    protected override void Paint(SKCanvas canvas, Look look, SKRect box)
    {
        if (Texture is not { } texture)
            return;

        using var window = Shapes.Rounded(box, look.Skin.Corners.Row);
        canvas.Within(window, () => canvas.DrawImage(texture, box, new SKSamplingOptions(SKFilterMode.Linear)));
        canvas.EdgeInside(window, look.Skin.Shadow.Opacity(0.5f), y: 5, blur: 12);
    }
}
