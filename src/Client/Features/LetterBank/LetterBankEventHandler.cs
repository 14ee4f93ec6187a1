using System.Collections;
using Glyphora.Client.Features.Clubs;
using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Features.Pets;
using static Glyphora.Client.Features.LiveEvents.EventButtonPanel;

namespace Glyphora.Client.Features.LetterBank;

/// <summary>
/// The live event of the letter bank. Every word of a board adds its letters to the player's deposit, and so to the
/// bank of their club. The server adds up the deposits. For each tier that the bank reaches, every member gets a gift.
/// What is in it is decided on their own device.
/// </summary>
public sealed partial class LetterBankEventHandler : TZEventHandler, IPrizeEvent
{
    public const string EVENT_ID = "LetterBank", Picture = "letter-bank/event", TilePicture = "letter-bank/tile";

    /// <summary>The message on the bus that the server may have sent new data.</summary>
    public const string OnLetterBankEventDataUpdate = nameof(OnLetterBankEventDataUpdate);

    public const int Tiers = 3;

    const string LevelLetters = "lbe_lvl_accum", CachedKey = "lbe_chd", TimestampKey = "lbe_lst_prog_ts";

    /// <summary>The shortest time between two reports to the server during a level.</summary>
    const double SecondsBetweenUpdates = 60;

    /// <summary>
    /// From this level on, players who join a club take part at once, without waiting for the server.
    /// </summary>
    const int TrustedLevel = 50;

    LetterBankProgress progress = new();
    double lastWordUpdateTime;

    public static LetterBankEventHandler? Instance => TavroEventsController.Running<LetterBankEventHandler>();

    /// <summary>The player's letters that aren't in the server's ranking yet.</summary>
    public static int CachedScore
    {
        get => Stage.Settings.GetInt(CachedKey);
        private set
        {
            if (value < 1)
                Stage.Settings.DeleteKey(CachedKey);
            else
                Stage.Settings.SetInt(CachedKey, value);
        }
    }

    /// <summary>The player's deposit, as this device knows it.</summary>
    public int MyScore => progress.ServerScore + CachedScore;

    /// <summary>For testers: what each letter counts.</summary>
    public int HackMultiplier { get; set; } = 1;

    public bool RewardsAvailable => CollectableTier != null;

    static AggregateEventCalculator LevelLettersAggregate => new(LevelLetters);

    bool IsTakingPart => EligibleForEvent && LeaguesManager.DAO?.IsMember == true && !InCategoryPack;

    /// <summary>Whether letters still count. The gifts can be collected for some more hours.</summary>
    bool IsCounting => IsTakingPart && !IsEventExpired;

    int? NextTier => Enumerable.Range(1, Tiers).Cast<int?>().FirstOrDefault(tier => !IsRewarded(tier!.Value));

    /// <summary>
    /// The lowest tier that isn't paid, if the club has reached it. Null as long as the server hasn't said what its
    /// gift may contain.
    /// </summary>
    int? CollectableTier => NextTier is { } tier && EligibleForEvent && EligibleForRewards &&
        TotalClubBank >= RequiredPoints[tier - 1] && economy[tier - 1] != null ? tier : null;

    /// <param name="tier">The tier, counted from 1.</param>
    public bool IsRewarded(int tier) => progress.Rewarded.Contains(tier);

    /// <summary>
    /// Chooses the content of one gift by chance and pays it. <see cref="CollectedTierReward"/> has to be called right
    /// after this.
    /// </summary>
    /// <returns>Null if no gift is due.</returns>
    public List<GiftReward>? GetCollectableRewards()
    {
        if (CollectableTier is not { } tier)
            return null;

        var rewards = economy[tier - 1]!.RollRewards();
        AddRewardsToPlayer(rewards, $"Letter Bank Tier {tier}");
        return rewards;
    }

    public void CollectedTierReward()
    {
        if (NextTier is { } tier)
            progress.Rewarded.Add(tier);
        UpdateStatus();
        TavroEventsController.OnEventHandlerProgress(null);
    }

    public void PayWaitingPrize()
    {
        while (GetCollectableRewards() != null)
            CollectedTierReward();
    }

    public bool Remembers(GameEventV2 run) => LetterBankProgress.Of(run.Id) != null;

    public void TryShowCollectableRewards()
    {
        if (RewardsAvailable && TZWindowManager.Instance?.IsWindowInQueue<LetterBankEventPopup>() == null)
            Queue<LetterBankEventPopup>();
    }

    /// <summary>
    /// Reports the player's deposit and gifts to the server. A report without an answer isn't repeated, because the
    /// next one contains everything again.
    /// </summary>
    public void UpdateStatus()
    {
        var status = new Dictionary<string, object?> { ["bank"] = MyScore };
        for (var tier = 1; tier <= Tiers; tier++)
            status[$"rewarded_{tier}"] = IsRewarded(tier);
        GameEventsManager.Instance?.PutUpdate(MyEvent.Id, status);
    }

    public override void Init(GameEventV2 record)
    {
        base.Init(record);
        if (LetterBankProgress.Of(record.Id) is { } stored)
            progress = stored;
        else
        {
            progress = new() { Run = record.Id };
            CachedScore = 0;
        }

        progress.Keep();
        UpdateData(record);
    }

    public override void OnDataUpdated(GameEventV2 record)
    {
        if (IsOtherRun(record))
            return;

        UpdateData(record);
        Bus.Post(null, OnLetterBankEventDataUpdate);
    }

    public override void OnProfileUpdated()
    {
        GameEventsManager.Instance?.CheckAndRequestServerEvents();
        CheckTemporaryEventEligibility();
    }

    public override void OnValidWordSubmitted(string word)
    {
        if (!IsCounting)
            return;

        var letters = word.Length * HackMultiplier;
        LevelLettersAggregate.Calculate(letters);
        CurrentBankValue += letters;
        CachedScore += letters;
        LetterBankEventGameplayUIController.Instance?.UpdateCurrency(MyScore - word.Length, MyScore);
        if (Stage.Current.Clock.Now - lastWordUpdateTime > SecondsBetweenUpdates)
        {
            UpdateStatus();
            lastWordUpdateTime = Stage.Current.Clock.Now;
        }

        UpdateProgress();
    }

    public override void OnLevelComplete(int levelsProgressed)
    {
        if (IsTakingPart)
            UpdateStatus();
    }

    public override void OnBoardLeft()
    {
        if (IsTakingPart)
            TryShowCollectableRewards();
    }

    public override void OnLevelCompleteRewarded() => TryShowCollectableRewards();

    public override void UpdateProgress(IDictionary? data = null)
    {
        Stage.Settings.SetInt(TimestampKey, ServerHandler.UnixServerTime);
        base.UpdateProgress(data);
    }

    public override void AppendLevelCompleteData(Dictionary<string, object?> report)
    {
        report["Letters Collected"] = LevelLettersAggregate.Aggregate;
        LevelLettersAggregate.Flush();
    }

    public override void AppendLeaguesRolloverData(Dictionary<string, object?> report) =>
        report["Letters Collected"] = CurrentBankValue;

    public override bool EventCompleted() => NextTier == null || IsEventExpired && !RewardsAvailable;
    public override int LastProgressTimestamp() => Stage.Settings.GetInt(TimestampKey);
    public override bool IsExcludedFromGameSceneButtonOrdering() => !IsTakingPart;
    public override bool ShouldShowInDailyChallenge(bool isPlaying) => !isPlaying && !InCategoryPack;
    public override bool ShowEventUI(LayoutType layout, DisplayContext context) => !EventCompleted();

    public override string GetEventIcon() => Picture;
    public override string GetEventDisplayName() => Texts.Say("letter_bank_upper", "LETTER BANK");
    public override string GetMainMenuButtonText() => GetEventDisplayName();
    public override string GetGameButtonText() => "n/a";
    public override string GetRoundButtonText() => "";

    public override void OnMainMenuButtonPressed(bool connected) => Open<LetterBankEventPopup>();
    public override void OnGameButtonPressed(bool connected) => Open<LetterBankEventPopup>()?.ShowGameplayVersion();

    public override void LoadEventListItemContent(EventListItem loader) =>
        loader.Load<EventListItemContentLetterBank>().Setup(this);

    public override string GetHackPanelEventData() => GetLog();

    static void AddRewardsToPlayer(List<GiftReward> rewards, string source)
    {
        foreach (var reward in rewards.Where(reward => reward.Amount != 0))
        {
            if (reward.Type == GiftRewardType.COLLECTABLE_CARD)
                KLVPetsManager.Instance?.RewardPetCards(reward.Amount.Whole(), reward.Pet, source);
            else if (reward.Type == GiftRewardType.PET_FOOD)
                App.Player.AddPetsFood(reward.Amount.Whole(), source);
            else if (reward.Type == GiftRewardType.COINS)
                CurrencyController.CreditBeforeShow(reward.Amount, source);
        }
    }

    /// <summary>
    /// Called when the player may have joined or left a club. Guesses whether they take part, until the server answers.
    /// </summary>
    void CheckTemporaryEventEligibility()
    {
        if (!EligibleForEvent && lastKnownGuildId == -1 && MyGuildId != -1 && App.Player.Level >= TrustedLevel)
        {
            EligibleForEvent = true;
            UpdateStatus(); // the answer contains the club's bank
        }
        else if (EligibleForEvent && lastKnownGuildId != -1 && lastKnownGuildId != MyGuildId)
            EligibleForEvent = false;
    }
}
