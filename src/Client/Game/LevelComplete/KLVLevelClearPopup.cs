namespace Glyphora.Client;

/// <summary>After a level of Glyphora, which may be one of a category pack, and may lead to the lobby.</summary>
public sealed class KLVLevelClearPopup(LevelCompletePopup host) : TZLevelClearPopup(host)
{
    bool isGiftCollected;

    protected override string Title => Pack switch
    {
        { IsPackNewlyCompleted: true } => Texts.Say("category_complete_e_upper", "CATEGORY COMPLETE!"),
        not null => Texts.Say("level_complete_upper", "LEVEL COMPLETE"),
        null => base.Title,
    };

    protected override string NextStep => Pack switch
    {
        { IsPackNewlyCompleted: true } => Texts.Say("continue_upper", "CONTINUE"),
        { IsChapterCompleted: true } => Texts.Say("collect_upper", "COLLECT"),
        not null => Texts.Say("play_title_uppe", "PLAY"),
        null => base.NextStep,
    };

    static ICategoryPacks? Pack => LevelContext.Current.PackInPlay;

    static GameNeighbours Neighbours => GameNeighbours.Current;

    public override void ResetLevelClearAfterGiftReward()
    {
        if (Pack == null)
            OnClick_TapToContinue();
        else
            ContinueButton.Text = Texts.Say("play_title_uppe", "PLAY");
    }

    protected override void OnClick_TapToContinue()
    {
        if (Pack is { IsPackNewlyCompleted: true })
        {
            Neighbours.Categories?.ShowMainScreen(fromLevelComplete: true);
            LevelCompletePopup.Close();
        }
        else if (Pack is { IsChapterCompleted: true } && !isGiftCollected)
            OpenChapterGift();
        else
        {
            AmplitudePluginHelper.LastFeatureAccessPoint = FeatureAccessPoints.next_level_lc_button;
            CloseAndGoToScene(Pack == null ? NextScene() : SceneType.Game);
        }
    }

    void OpenChapterGift()
    {
        isGiftCollected = true;
        var popup = LevelCompletePopup.OpenStackingMonolith<TZGiftRewardPopup>();
        var gift = new GiftReward(GiftRewardType.COINS, App.GetGameEcon().CategoryChapterReward);
        popup?.Setup([gift], GiftRewardSource.ChapterReward);
        popup?.OnPopupClosed += ResetLevelClearAfterGiftReward;
    }
}
