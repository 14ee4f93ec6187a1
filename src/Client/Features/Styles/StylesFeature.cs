namespace Glyphora.Client.Features.Styles;

/// <summary>In some products, the level takes on other colours from chapter to chapter.</summary>
public sealed class StylesFeature : Feature
{
    static QRHotSwapLookup[] Styles =>
    [
        new() { QuestionTextColor = "#FFD9A0", BackgroundBoarderColor = "#FFE9CC", QuestionTextShadow = true },
        new() { QuestionTextColor = "#BFE8FF", BackgroundBoarderColor = "#CFE2FF", QuestionTextShadow = true },
        new() { QuestionTextColor = "#F3C8FF", BackgroundBoarderColor = "#F0D4F5" },
    ];

    protected override void Register() => LevelScreen.AddOverlay("Styles", place =>
    {
        if (!Meta.SupportChapterHotSwapper)
            return;

        place.Add(new QRHotSwapperManager { Lookups = Styles });
        if (WordRegion.Instance?.SafeArea.Get<Painting>() is { } tray)
            tray.Object.Add(new QRHotSwappedColor(HotSwapSpriteType.backgroundBoarderColor, tray));
        var title = LevelScreen.Instance?.Find(LevelEntry.Title);
        title?.Add(new QRHotSwappedSprite(HotSwapSpriteType.questionTextColor));
        title?.Add(new QRHotSwappedSprite(HotSwapSpriteType.questionTextShadow));
    });
}
