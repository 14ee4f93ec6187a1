using Glyphora.Client.Features.DailyChest;

namespace Glyphora.Client.Features.Styles;

/// <summary>In some products, the level looks different after each chest.</summary>
public sealed class StylesFeature : Feature
{
    public const string StoredIndex = "UMR_swapper_index";

    /// <summary>The styles that belong to the product's skins.</summary>
    static QRHotSwapLookup[] Styles =>
    [
        Style("moonlit", title: "#DCE6FF", border: "#F0F2FF"),
        Style("dawn", title: "#FFE9EE", border: "#FFF0F4"),
        Style("mist", title: "#F0FFFC", border: "#EEFAFF"),
        Style("golden", title: "#FFE9B8", border: "#FFF8E8"),
    ];

    protected override void Register()
    {
        LevelScreen.AddOverlay("Styles", Dress);
        GameFlow.Current.OnLevelCounted.Add(_ => MoveOnAfterChest());
    }

    static QRHotSwapLookup Style(string name, string title, string border) => new()
    {
        ChapterBackground = $"moor-{name}.png",
        QuestionTextColor = title,
        QuestionTextShadow = true,
        BackgroundBoarderColor = border,
    };

    static void Dress(SceneObject place)
    {
        if (!Meta.SupportChapterHotSwapper)
            return;

        place.Add(new QRHotSwapperManager { Lookups = Styles });
        if (WordRegion.Instance?.SafeArea.Get<Painting>() is { } tray)
            tray.Object.Add(new QRHotSwappedColor(HotSwapSpriteType.backgroundBoarderColor, tray));
        var title = LevelScreen.Instance?.Find(LevelEntry.Title);
        title?.Add(new QRHotSwappedSprite(HotSwapSpriteType.questionTextColor));
        title?.Add(new QRHotSwappedSprite(HotSwapSpriteType.questionTextShadow));
    }

    /// <summary>Stores the next style when a level has opened a chest. The next scene uses it.</summary>
    static void MoveOnAfterChest()
    {
        if (Meta.InNormalGameMode && QRHotSwapperManager.Instance is { } styles &&
            TZDailyChestRewardManager.Instance.LastLevel is { } level && level.After >= level.Chest.LevelsRequired)
            Stage.Settings.SetInt(StoredIndex, styles.GetStyleIndex() + 1);
    }
}
