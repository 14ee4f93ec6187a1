using Glyphora.Client.Features.Nimbrel;

namespace Glyphora.Client.Tests;

sealed class LevelEndSamples : IPopupSamples
{
    public IEnumerable<Sample> Samples =>
    [
        Show<NBRLevelCompletePopup>(Win, popup => popup.ShowWithEffects(skip: false)),
        Show<NBRGiftRewardPopup>(Begin, popup => popup.Setup(Treasure)),
        Show<NBRLevelFailPopup>(Lose),
        Show<NBRCollectionLossPopup>(Lose),
        Show<NBRLevelCompleteFailPopup>(Lose, popup => popup.SetupStars(46)),
    ];

    static GiftReward[] Treasure =>
    [
        new(GiftRewardType.COINS, 60), new(GiftRewardType.COINS, 20),
        new(GiftRewardType.COLLECTION, 1, CollectionItem: new(ImageSet: 2, ItemIndex: 5, IsCompleted: false)),
    ];

    static Sample Show<T>(Action before, Action<T>? setUp = null) where T : Popup, new() =>
        Sample.Of(setUp) with { Before = before, IsEnglishOnly = true };

    static void Win()
    {
        Begin();
        var level = NBRGameplayController.Instance!.CurrentLevel;
        (level.TotalStars, level.CollectedChestRewards) = (46, 1);
        NBRTreasureChestController.Instance!.Bank(level);
    }

    static void Lose()
    {
        Begin();
        var level = NBRGameplayController.Instance!;
        level.QA_HACK_ExplodeBomb();
        level.Object.IsOn = false; // it doesn't call the popup by itself
        level.Object.IsOn = true;
    }

    /// <summary>Nimbrel's managers, and a level that nobody sees.</summary>
    static void Begin()
    {
        if (NBRGameplayController.Instance != null)
            return;

        var product = App.Game;
        App.Game = GameNames.Nimbrel;
        Feature.PlugIn([new NimbrelFeature()]);
        App.Game = product;

        new SceneObject("Data").Add<NBRDataController>();
        if (NBRCollectionsManager.Instance == null)
            new SceneObject("Collections").Add<NBRCollectionsManager>();
        new SceneObject("Star chest").Add<NBRTreasureChestController>().AddStarProgress(520);

        var level = new SceneObject("Level") { Size = new(1000), Scale = default };
        var board = level.Add(new NBRBoardController(level));
        level.Add(new NBRGameplayController(board, level.Add(new NBRUIController(level, board))));
        Stage.Current.Frame(0.1);
    }
}
