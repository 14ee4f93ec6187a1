using System.Collections;
using Glyphora.Client.Features.CategoryPacks;
using Glyphora.Client.Features.SpellingBee;

namespace Glyphora.Client;

/// <summary>After a level of Glyphora, which may be one of a category pack, and may lead to the lobby.</summary>
public sealed class KLVLevelClearPopup(LevelCompletePopup host) : TZLevelClearPopup(host)
{
    SceneObject? perchedBee;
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
            BarView.Show(LevelBar.OfPack(packs.GetPackProgress(pack) + 1)); // the next chapter waits
        }
        else if (Bee is { Available: true } bee)
        {
            isGiftCollected = true;
            bee.StartMiniGame(fromLevelComplete: true);
        }
        else
            GoOn();
    }

    protected override void OnStart()
    {
        Bee?.LeavingMinigame += HandleLeavingMinigame;
        if (Pack == null && CorrectSpellingManager.AvailableNoData)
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
        else if (Pack is { IsChapterCompleted: true } && !isGiftCollected)
            OpenChapterGift();
        else if (Bee is { Available: true } bee)
            bee.StartMiniGame(fromLevelComplete: true);
        else
            GoOn();
    }

    void ShowBee(bool isReady)
    {
        perchedBee ??= CorrectSpellingPlayButton.Perch(ContinueButton.Object, size: 150);
        (perchedBee.IsOn, ContinueButton.Text) = (isReady, NextStep);
    }

    void GoOn()
    {
        AmplitudePluginHelper.LastFeatureAccessPoint = FeatureAccessPoints.next_level_lc_button;
        CloseAndGoToScene(Pack == null ? NextScene() : SceneType.Game);
    }

    /// <summary>Who has only looked finds this window as it was, unless it has made room for a gift.</summary>
    void HandleLeavingMinigame(bool wasPlayed)
    {
        if (wasPlayed || isGiftCollected)
            Run(GoOnWhenUncovered());
    }

    /// <summary>
    /// Who has given up is on the way to the lobby, which takes this window along. For who was quick, the screen is
    /// still being uncovered, and another scene would be refused.
    /// </summary>
    IEnumerator GoOnWhenUncovered()
    {
        yield return Wait.While(() => Meta.IsLoadingScene);
        GoOn();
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
