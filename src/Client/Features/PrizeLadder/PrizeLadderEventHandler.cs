using System.Collections;
using Glyphora.Client.Features.LiveEvents;
using static Glyphora.Client.Features.LiveEvents.EventButtonPanel;
using static Glyphora.Client.Features.PrizeLadder.PrizeLadderEcon;

namespace Glyphora.Client.Features.PrizeLadder;

/// <summary>A rung that the player has reached but not seen yet. It is already counted and paid.</summary>
/// <param name="Coins">What the rung has paid, if it has a chest.</param>
/// <param name="Chest">The content of the rung's chest; empty if there is none.</param>
public sealed record Climb(int Tier, int Coins, IReadOnlyList<GiftReward> Chest);

/// <summary>
/// The live event of the prize ladder. The player climbs a rung with every level, and sees it after leaving the window
/// after the level.
/// </summary>
public sealed class PrizeLadderEventHandler : TZEventHandler, IPrizeEvent
{
    public const string PRIZE_LADDER_EVENT_ID = "PrizeLadder";

    Climb? unshown;
    PrizeLadderPopup? showing;

    public static PrizeLadderEventHandler? Instance => TavroEventsController.Running<PrizeLadderEventHandler>();

    public PrizeLadderProgress ProgressData { get; } = new();

    public int LevelsCompleted => ProgressData.LevelsCompleted;

    public bool IsLevelsCompleteMax => LevelsCompleted >= NumTiers;

    public bool IsActive => !IsEventExpired && !IsLevelsCompleteMax;

    public bool PlayingChallenge =>
        !InDailyChallenge && !InCategoryPack && !IsChallengeCompleted() && SceneDictator.IsInGameScene;

    /// <summary>Pays the coins of the rung on which the player stands.</summary>
    public void PayWaitingPrize()
    {
        var win = WinOf(LevelsCompleted) - ProgressData.Paid;
        if (win <= 0)
            return;

        ProgressData.Paid += win;
        CurrencyController.CreditBalance(win, Source);
    }

    public bool Remembers(GameEventV2 run)
    {
        ProgressData.LoadFromJSON();
        return ProgressData.EventId == run.Id;
    }

    public override void Init(GameEventV2 record)
    {
        ProgressData.LoadFromJSON();
        if (string.IsNullOrEmpty(ProgressData.SavedLanguage))
            ProgressData.SavedLanguage = Meta.GetCurrentLanguage();
        SetupEvent(record);
    }

    public override void OnDataUpdated(GameEventV2 record)
    {
        if (!IsOtherRun(record))
            SetupEvent(record);
    }

    public override void ForgetRun() => ProgressData.Delete();

    public override void Dispose() => unshown = null;

    public override void OnLevelComplete(int levelsProgressed)
    {
        if (!InCategoryPack)
            HackAddLevels(1);
    }

    public override void OnGameSceneBegan() => ShowClimb();

    public override void OnMenuLoaded() => ShowClimb();

    public override void HackAddLevels(int levels)
    {
        for (var i = 0; i < levels && IsActive; i++)
            Rise();
        UpdateProgress();
    }

    /// <summary>For testers: moves the player to a rung, at most to the last one.</summary>
    public void HackSetLevelsCompleted(int levels)
    {
        ProgressData.LevelsCompleted = Math.Clamp(levels, 0, NumTiers);
        UpdateProgress();
    }

    /// <summary>Whether the player has reached the top and has seen the last step.</summary>
    public override bool EventCompleted() => IsLevelsCompleteMax && unshown == null;

    public override bool IsChallengeCompleted() => EventCompleted();

    public override string GetEventIcon() => "prize-ladder";
    public override string GetEventDisplayName() => Texts.Say("prize_ladder_upper", "PRIZE LADDER");
    public override string GetMainMenuButtonText() => GetButtonText(LevelsCompleted);
    public override string GetGameButtonText() => GetButtonText(LevelsCompleted);
    public override string GetHackPanelEventData() => $"Rung {LevelsCompleted} of run {ProgressData.EventId}";
    public override bool ShouldShowInCategories(bool isPlaying) => !isPlaying;

    public override bool ShowEventUI(LayoutType layout, DisplayContext context) =>
        layout != LayoutType.EventProgress && !EventCompleted() && !InCategoryPack;

    public override void OnMainMenuButtonPressed(bool connected)
    {
        if (EventCompleted())
            UpdateProgress();
        else
            Open<PrizeLadderPopup>()?.SetupPopup(LevelsCompleted);
    }

    public override void OnGameButtonPressed(bool connected) => OnMainMenuButtonPressed(connected);

    public override IEnumerator DoLevelCompleteEventProgressAnimation(
        TZEventButtonV2? button, TZEventButtonV2? progress, TZLevelClearPopup popup, Action<Action>? addOnPopupClose,
        bool skip)
    {
        button?.Appear(skip, delay: 0.1f);
        if (button == null || skip || unshown == null)
            yield break;

        button.Label.Text = GetButtonText(LevelsCompleted - 1);
        yield return Wait.Seconds(0.3);
        button.Label.Text = GetButtonText(LevelsCompleted);
        button.Cheer();
    }

    string GetButtonText(int tier) => tier == 0 ? GetEventDisplayName() : $"{tier} / {NumTiers}";

    void SetupEvent(GameEventV2 record)
    {
        MyEvent = record;
        if (IsEventExpired || ProgressData.EventId != record.Id)
            PayWaitingPrize();
        ProgressData.Follow(record.Id);
    }

    /// <summary>Climbs one rung. The rung, its coins and its chest are saved together.</summary>
    void Rise()
    {
        var tier = ++ProgressData.LevelsCompleted;
        var before = CurrencyController.GetBalance();
        var climb = unshown = ChestOf(tier) > 0 ? GainChestContents(tier) : new(tier, 0, []);
        var coins = CurrencyController.GetBalance() - before;
        if (coins > 0) // the balance leaves them out until the player sees them on the ladder
            CurrencyController.HoldBack(coins, () => climb == unshown || showing.Alive()?.HasYetToPay(climb) == true);
    }

    Climb GainChestContents(int tier)
    {
        var rewards = RollChest(ChestOf(tier));
        var coins = Math.Max(0, CoinsOf(tier) - ProgressData.Paid);
        ProgressData.Paid = 0; // the next rung begins anew
        CurrencyController.CreditBeforeShow(coins, Source);
        KLVGiftRewardManager.CollectRewards(rewards, SourceOf(ChestOf(tier)), isShown: true);
        return new(tier, coins, rewards);
    }

    void ShowClimb()
    {
        if (unshown is not { } climb)
            return;

        showing = Queue<PrizeLadderPopup>();
        showing?.SetupPopup(climb);
        unshown = null;
        UpdateProgress();
    }
}
