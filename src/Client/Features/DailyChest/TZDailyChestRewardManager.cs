using Glyphora.Client.Features.Pets;
using static Glyphora.Client.GiftRewardType;

namespace Glyphora.Client.Features.DailyChest;

/// <summary>How full a chest was before and after the last finished level, counted in levels.</summary>
/// <param name="Content">What the chest contained, if the level has opened it. The player has already got it.</param>
public sealed record ChestAdvance(
    DailyChestRewardEcon Chest, int Before, int After, IReadOnlyList<GiftRewardUIParams> Content);

/// <summary>
/// Finished levels open chests: first a wooden one, then a silver one, then a golden one, each with more in it. After
/// the golden one, or when a day is over, the player begins again with the wooden one.
/// </summary>
public sealed class TZDailyChestRewardManager
{
    const string ChestId = "PREF_DCR_CHEST_ID";
    const string Progress = "PREF_DCR_CHEST_PROGRESS";
    const string TimerEnds = "PREF_DCR_TIMER_ENDS";
    const int None = -1;

    static readonly TimeSpan Chest_Timer = TimeSpan.FromHours(24);

    static readonly GiftRewardSource[] Sources =
    [
        GiftRewardSource.DailyChestReward_Wood, GiftRewardSource.DailyChestReward_Silver,
        GiftRewardSource.DailyChestReward_Gold,
    ];

    GiftRewardType? onlyReward;

    public static TZDailyChestRewardManager Instance => Stage.One<TZDailyChestRewardManager>();

    public double ChestTimerHour => Chest_Timer.TotalHours;

    /// <summary>The time until the player begins again with the wooden chest.</summary>
    public TimeSpan TimeRemaining => EndTime - DateTimeCheat.UtcNow;

    /// <summary>The chest that is being filled; null before the first level.</summary>
    public DailyChestRewardEcon? CurrentChest => Chests.ElementAtOrDefault(ChestIndex);

    /// <summary>How many levels the current chest has counted.</summary>
    public int ChestProgress
    {
        get => CPlayerPrefs.GetInt(Progress);
        set => CPlayerPrefs.SetInt(Progress, value);
    }

    public bool HasChestCompleted => CurrentChest is { } chest && ChestProgress >= chest.LevelsRequired;

    /// <summary>What the last finished level has done for its chest. The window after a level shows it.</summary>
    public ChestAdvance? LastLevel { get; private set; }

    /// <summary>For testers: what the next chest will hold.</summary>
    public string RewardsContent => onlyReward switch
    {
        COINS => "COINS",
        COLLECTABLE_CARD => "PETS",
        HINTS_A => "HINTS",
        _ => "Default",
    };

    static IReadOnlyList<DailyChestRewardEcon> Chests => App.GetGameEcon().DCRChestEcon;

    int ChestIndex
    {
        get => CPlayerPrefs.GetInt(ChestId, None);
        set => CPlayerPrefs.SetInt(ChestId, value);
    }

    DateTime EndTime
    {
        get => VLMDateTime.ParseInvariant(CPlayerPrefs.GetString(TimerEnds), DateTimeCheat.UtcNow);
        set => CPlayerPrefs.SetString(TimerEnds, VLMDateTime.SerializeInvariant(value));
    }

    /// <summary>
    /// Begins with the wooden chest if the day is over or has never begun. Nothing else checks the time. If the player
    /// has set the clock back, the progress stays, and the rest of the day is limited to 24 hours.
    /// </summary>
    public void CheckChestStatus()
    {
        if (ChestIndex == None || TimeRemaining <= TimeSpan.Zero)
        {
            ChestIndex = 0;
            ChestProgress = 0;
        }
        else if (TimeRemaining <= Chest_Timer)
            return;

        EndTime = DateTimeCheat.UtcNow + Chest_Timer;
    }

    /// <summary>
    /// Counts a finished level. A full chest is opened and paid at once, so that players who leave before it is shown
    /// don't lose it.
    /// </summary>
    public void CountLevel()
    {
        CheckChestStatus();
        var chest = CurrentChest!;
        var before = Math.Min(ChestProgress, chest.LevelsRequired - 1);
        ChestProgress = before + 1;
        LastLevel = new(chest, before, ChestProgress, HasChestCompleted ? Open(chest) : []);
    }

    public void GoToNextChest()
    {
        ChestProgress = 0;
        if (++ChestIndex < Chests.Count)
            return;

        ChestIndex = 0;
        EndTime = DateTimeCheat.UtcNow + Chest_Timer;
    }

    /// <summary>Decides by chance what a chest contains. The result is empty for any other source.</summary>
    public List<GiftReward> GetRewards(GiftRewardSource source)
    {
        var econ = App.GetGameEcon();
        var places = source switch
        {
            GiftRewardSource.DailyChestReward_Wood => econ.DCRRewardsChancesWooden,
            GiftRewardSource.DailyChestReward_Silver => econ.DCRRewardsChancesSilver,
            GiftRewardSource.DailyChestReward_Gold => econ.DCRRewardsChancesGold,
            _ => [],
        };

        var rewards = new List<GiftReward>();
        foreach (var chances in places)
            Add(rewards, Roll(chances));

        onlyReward = null;
        return rewards;
    }

    /// <summary>Reports which chest the level will open. This must be called before the level is counted.</summary>
    /// <param name="counts">False for levels of special modes, which open no chest.</param>
    public void AppendLevelCompleteAmpTracking(Dictionary<string, object?> report, bool counts)
    {
        CheckChestStatus();
        var opening = counts && ChestProgress + 1 == CurrentChest!.LevelsRequired ? ChestIndex : None;
        report["Wooden Chest"] = opening == 0;
        report["Silver Chest"] = opening == 1;
        report["Gold Chest"] = opening == 2;
    }

    // For testers.

    public void SetChest(int index)
    {
        ChestIndex = index;
        ChestProgress = 0;
        if (TimeRemaining <= TimeSpan.Zero)
            EndTime = DateTimeCheat.UtcNow + Chest_Timer;
    }

    /// <summary>Fills the chest so far that the next level opens it.</summary>
    public void CompleteChest()
    {
        CheckChestStatus();
        ChestProgress = CurrentChest!.LevelsRequired - 1;
    }

    public void UseCoinTokenHackEcon() => onlyReward = COINS;
    public void UsePetTokenHackEcon() => onlyReward = COLLECTABLE_CARD;
    public void UseHintTokenHackEcon() => onlyReward = HINTS_A;

    List<GiftRewardUIParams> Open(DailyChestRewardEcon chest)
    {
        var source = Sources[chest.ChestId];
        var rewards = KLVGiftRewardManager.GetRewards(source);
        GoToNextChest();
        return GiftReveal.Wrap(rewards, source);
    }

    GiftReward Roll(DailyChestRewardsChance chances)
    {
        var roll = Percent();
        var type = onlyReward ??
            (roll < chances.CoinChance ? COINS
            : roll < chances.CoinChance + chances.PetCardChance ? COLLECTABLE_CARD
            : HINTS_A);
        if (type == HINTS_A)
            return new(RollHint(chances), 1);

        if (type == COINS)
            return new(COINS, RollCoins(chances.Coins));

        // Products without pets give golden apples instead of pet cards.
        return KLVPetsManager.GetRandomPet() is { } pet
            ? new(COLLECTABLE_CARD, 1, pet)
            : new(GOLDEN_CURRENCY, RollCoins(chances.Coins));
    }

    static GiftRewardType RollHint(DailyChestRewardsChance chances)
    {
        var roll = Percent();
        return roll < chances.HintChance ? HINTS_A
            : roll < chances.HintChance + chances.PickerHintChance && App.GetGameEcon().HintPickerEnabled ? HINTS_C
            : HINTS_B;
    }

    static int RollCoins(DailyChestCoinReward[] outcomes)
    {
        var roll = Percent();
        return outcomes.FirstOrDefault(outcome => (roll -= outcome.Chance) < 0, outcomes[^1]).Amount;
    }

    /// <summary>
    /// Adds a reward to the list. Cards of the same pet are joined to one reward, and so are golden apples.
    /// </summary>
    static void Add(List<GiftReward> rewards, GiftReward reward)
    {
        var same = reward.Type is COLLECTABLE_CARD or GOLDEN_CURRENCY
            ? rewards.FindIndex(known => known.Type == reward.Type && known.Pet == reward.Pet)
            : -1;
        if (same < 0)
            rewards.Add(reward);
        else
            rewards[same] = rewards[same] with { Amount = rewards[same].Amount + reward.Amount };
    }

    static int Percent() => Stage.Current.Dice.Next(100);
}
