using Glyphora.Client.Features.Nimbrel;

namespace Glyphora.Client.Tests;

sealed class LevelEndSamples : IPopupSamples
{
    public IEnumerable<Sample> Samples =>
    [
        Sample.Of<NBRLevelCompletePopup>(popup => popup.ShowWithEffects(skip: false)) with { Before = Win, IsEnglishOnly = true },
        Sample.Of<NBRGiftRewardPopup>(popup => popup.Setup(Treasure)) with { Before = Begin, IsEnglishOnly = true },
        Sample.Of<NBRLevelFailPopup>() with { Before = Lose, IsEnglishOnly = true },
        Sample.Of<NBRCollectionLossPopup>() with { Before = Lose, IsEnglishOnly = true },
        Sample.Of<NBRLevelCompleteFailPopup>(popup => popup.SetupStars(46)) with { Before = Lose, IsEnglishOnly = true },
    ];

    static GiftReward[] Treasure =>
    [
        new(GiftRewardType.COINS, 60), new(GiftRewardType.COINS, 20),
        new(GiftRewardType.COLLECTION, 1, CollectionItem: new(ImageSet: 2, ItemIndex: 5, IsCompleted: false)),
    ];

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
