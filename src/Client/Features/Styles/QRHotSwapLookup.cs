using SkiaSharp;

namespace Glyphora.Client.Features.Styles;

/// <summary>The parts of a style that a marker can use.</summary>
public enum HotSwapSpriteType
{
    background,
    backgroundBoarderColor,
    popupBackground,
    popupBanner,
    chapterBackground,
    answerBGSpriteRegular,
    answerBGSpritePress,
    questionDarkenSprite,
    questionTextColor,
    questionTextShadow,
    questionTextHighlightColor,
}

/// <summary>One style: the names of some pictures, and colours as designers write them.</summary>
public sealed class QRHotSwapLookup
{
    SKImage? preloadedTexture;

    public string? LobbyBackground { get; init; }
    public string? GameplayBackground { get; init; }
    public string? PopupBackground { get; init; }
    public string? PopupBanner { get; init; }
    public string? AnswerBGSpriteRegular { get; init; }
    public string? AnswerBGSpritePress { get; init; }
    public string? DarkQuestionBG { get; init; }
    public string BackgroundBoarderColor { get; init; } = "#FFFFFF";
    public string QuestionTextColor { get; init; } = "#FFFFFF";
    public string QuestionTextHighlightColor { get; init; } = "#FFFFFF";
    public bool QuestionTextShadow { get; init; }

    /// <summary>The name of a file among the product's pictures on the server; empty for none.</summary>
    public string ChapterBackground { get; init; } = "";

    public string? GetSprite(HotSwapSpriteType type) => type switch
    {
        HotSwapSpriteType.background => SceneDictator.IsInGameScene ? GameplayBackground : LobbyBackground,
        HotSwapSpriteType.popupBackground => PopupBackground,
        HotSwapSpriteType.popupBanner => PopupBanner,
        HotSwapSpriteType.answerBGSpriteRegular => AnswerBGSpriteRegular,
        HotSwapSpriteType.answerBGSpritePress => AnswerBGSpritePress,
        HotSwapSpriteType.questionDarkenSprite => DarkQuestionBG,
        _ => null,
    };

    public SKColor GetColor(HotSwapSpriteType type) => SKColor.Parse(type switch
    {
        HotSwapSpriteType.backgroundBoarderColor => BackgroundBoarderColor,
        HotSwapSpriteType.questionTextColor => QuestionTextColor,
        HotSwapSpriteType.questionTextHighlightColor => QuestionTextHighlightColor,
        _ => Lack("color", type, "#FFFFFF"),
    });

    public bool GetBool(HotSwapSpriteType type) =>
        type == HotSwapSpriteType.questionTextShadow ? QuestionTextShadow : Lack("bool", type, false);

    /// <summary>The downloaded picture. It is null until it has arrived; asking for it starts the download.</summary>
    public SKImage? GetTexture(HotSwapSpriteType type)
    {
        if (type != HotSwapSpriteType.chapterBackground)
            return Lack<SKImage?>("texture", type, null);

        if (preloadedTexture == null)
            DoBeginLogic();
        return ChapterBackground == "" ? null : preloadedTexture ??= ImageRequest.LoadLocally(ChapterBackground);
    }

    /// <summary>Downloads the chapter's background, unless it is already here.</summary>
    public void DoBeginLogic()
    {
        if (ChapterBackground != "" && !ImageRequest.ImageInLocal(ChapterBackground))
        {
            QueuedResourceDownloader.Instance.DownloadAsset(
                ChapterBackground, App.GetBehavior().MetaGameBehavior.RemoteAssetsURL, callback: null);
        }
    }

    public void ReleaseResources() => preloadedTexture = null;

    static T Lack<T>(string what, HotSwapSpriteType type, T instead)
    {
        Log.Error($"QRHotSwapLookup: no {what} for type: {type}");
        return instead;
    }
}
