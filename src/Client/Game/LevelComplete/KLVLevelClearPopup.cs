using System.Collections;
using Glyphora.Client.Features.CategoryPacks;
using Glyphora.Client.Features.SpellingBee;

namespace Glyphora.Client;

/// <summary>
/// The window after a level of Glyphora, which may be a level of a category pack. On the way to the next level, the
/// spelling bee may wait.
/// </summary>
public class KLVLevelClearPopup(LevelCompletePopup host) : TZLevelClearPopup(host)
{
    SceneObject? perchedBee;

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
        null when Bee is { Available: true } => Texts.Say("next_upper", "NEXT"),
        null => base.NextStep,
    };

    static CategoryPacksManager? Pack => LevelContext.Current.PackInPlay;

    static CorrectSpellingManager? Bee => CorrectSpellingManager.Instance;

    public override void ResetLevelClearAfterGiftReward()
    {
        if (Pack is { CurrentPackId: { } pack } packs)
        {
            ContinueButton.Text = Texts.Say("play_title_uppe", "PLAY");
            BarView.Show(LevelBar.OfPack(packs.GetPackProgress(pack) + 1)); // shows the next chapter
        }
        else
        {
            IsGiftCollected = true;
            GoToBeeOrOn();
        }
    }

    protected override void OnStart()
    {
        Bee?.LeavingMinigame += HandleLeavingMinigame;
        if (Pack != null)
            return;

        ContinueButton.Object.Add(new KLVChallengeLevelSwap(ContinueButton.Object.Tag("")));
        if (CorrectSpellingManager.AvailableNoData)
            Object.Add(new CorrectSpellingLevelSwap(ShowBee));
    }

    protected override void OnDestroy() => Bee?.LeavingMinigame -= HandleLeavingMinigame;

    protected override void OnClick_TapToContinue()
    {
        if (Pack is { IsPackNewlyCompleted: true })
        {
            CategoryPacksMenuUI.ShowMainScreen(fromLevelComplete: true);
            LevelCompletePopup.Close();
        }
        else if (Pack is { IsChapterCompleted: true } && !IsGiftCollected)
            OpenChapterGift();
        else if (LevelCompletePopup.IsChapterCleared)
            GoOn(); // to the chapter's gift, which comes before the bee
        else
            GoToBeeOrOn();
    }

    void ShowBee(bool isReady)
    {
        perchedBee ??= CorrectSpellingPlayButton.Perch(ContinueButton.Object, size: 150);
        perchedBee.IsOn = isReady && !LevelCompletePopup.IsChapterCleared;
        ContinueButton.Text = NextStep;
    }

    void GoToBeeOrOn()
    {
        if (Bee is { Available: true } bee)
            bee.StartMiniGame(fromLevelComplete: true);
        else
            GoOn();
    }

    void GoOn()
    {
        if (LevelCompletePopup.SceneToLoadOnClosed is { } chosen) // before the chapter's gift
        {
            CloseAndGoToScene(chosen);
            return;
        }

        AmplitudePluginHelper.LastFeatureAccessPoint = FeatureAccessPoints.next_level_lc_button;
        CloseAndGoToScene(Pack == null ? NextScene() : SceneType.Game);
    }

    /// <summary>
    /// Goes on after the spelling bee. A player who left it without playing stays on this window, unless they have
    /// already collected its gift.
    /// </summary>
    void HandleLeavingMinigame(bool wasPlayed)
    {
        if (wasPlayed || IsGiftCollected)
            Run(GoOnWhenUncovered());
    }

    /// <summary>
    /// Goes on as soon as no scene is loading, because another one would be refused until then. A player who gave up
    /// the spelling bee is on the way to the lobby, which destroys this window and ends the waiting.
    /// </summary>
    IEnumerator GoOnWhenUncovered()
    {
        yield return Wait.While(() => Meta.IsLoadingScene);
        GoOn();
    }

    void OpenChapterGift()
    {
        if (LevelCompletePopup.Get<VLMWindow>() is { IsClosing: true })
            return; // it makes room for another window

        IsGiftCollected = true;
        CurrencyController.OpenGift();
        var popup = LevelCompletePopup.OpenStackingMonolith<TZGiftRewardPopup>();
        var gift = new GiftReward(GiftRewardType.COINS, App.GetGameEcon().CategoryChapterReward);
        popup?.Setup([gift], GiftRewardSource.ChapterReward);
        popup?.OnPopupClosed += ResetLevelClearAfterGiftReward;
    }
}
