using Glyphora.Client.Features.Store;
using static Glyphora.Client.Features.Store.PackagesManager;

namespace Glyphora.Client.Features.PiggyBank;

public enum PiggyBankState
{
    Empty,
    Partial,

    /// <summary>The bank holds enough coins to be bought.</summary>
    Breakable,
    Full,
}

/// <summary>What a level has put into the bank.</summary>
/// <param name="Before">The coins that were in the bank.</param>
/// <param name="Coins">The coins that the level has earned, even if not all of them fit in.</param>
public sealed record PigMeal(int Before, int Coins);

/// <summary>
/// The piggy bank with six tiers. Each level drops coins into it, according to the golden currency that was won. When
/// it is bought, the next tier stays locked for some levels. Its state is part of the player's record.
/// </summary>
public sealed partial class TZPiggyBankV4Manager : MonoSingleton<TZPiggyBankV4Manager>
{
    /// <summary>How many coins a dollar buys in the store. The bank's value is compared with that.</summary>
    const float CoinsPerDollar = 240;

    /// <summary>Whether a level has just made the bank ready to break, and the player hasn't been told yet.</summary>
    public bool ReachedMinCoins { get; set; }

    /// <summary>The bank's window while it shows the tour.</summary>
    public TZPiggyBankV4Popup? PiggyBankV4Popup
    {
        get => field.Alive();
        private set;
    }

    public bool IsEnabled =>
        GameEcon.IsEnabledAndLevelMet(Me.Level, Econ.PiggyBankV4UnlockLevel, hasBegun: Tier != "");

    public bool IsLocked => Me.PiggyBankV4Locked;

    public bool CanShowFTUX => !Me.PiggyBankV4FTUX;

    /// <summary>The name of the tier. It is empty until the player has a bank.</summary>
    public string Tier => Me.PiggyBankV4Tier;

    public bool MaxTier => Tier == Tiers[^1];

    public int Coins => Me.PiggyBankV4Coins;

    public int MinCoins => CurrentTierPackage?.GetInt(MIN_COINS) ?? 0;

    public int MaxCoins => CurrentTierPackage?.GetInt(MAX_COINS) ?? 0;

    public int CoinsMultiplier => CurrentTierPackage?.GetInt(MULTIPLIER) ?? 0;

    public PiggyBankState CurrentState =>
        Coins <= 0 ? PiggyBankState.Empty
        : Coins >= MaxCoins ? PiggyBankState.Full
        : Coins >= MinCoins ? PiggyBankState.Breakable
        : PiggyBankState.Partial;

    public bool IsBreakAvailable => CurrentState >= PiggyBankState.Breakable;

    public bool IsFull => CurrentState == PiggyBankState.Full;

    /// <summary>How full the bank is, from 0 to 1.</summary>
    public float Filled => PartOf(Coins);

    public JsonDictionary? CurrentTierPackage => GetPackages(PIGGYBANKV4)?
        .Find(package => package.GetString(ID) is var id && !id.Contains("coin") && id.Contains(Tier));

    public string Price => CurrentTierPackage is { } package ? new PurchaseModel(package).LocalPrice : "";

    /// <summary>How many percent more coins the bank gives than the store does for the same money.</summary>
    public int ExtraCoins => Coins >= MinCoins && CurrentTierPackage?.GetFloat(PRICE) is > 0 and var price
        ? (int)((Coins / price / CoinsPerDollar - 1) * 100)
        : 0;

    /// <summary>What the last level has brought; null if the pig doesn't come by after it.</summary>
    public PigMeal? LastMeal { get; private set; }

    static Player Me => App.Player;

    static GameEcon Econ => App.GetGameEcon();

    static IReadOnlyList<string> Tiers => Econ.PiggyBankTierList;

    static bool IsPayer => Me.TotalPurchased > 0;

    bool IsFilling => IsEnabled && !IsLocked && LevelContext.Current.PackInPlay == null;

    /// <summary>The number of a tier in the list; 0 for an unknown one.</summary>
    public static int GetTierTrackingValue(string? tier) => Tiers.Index().FirstOrDefault(one => one.Item == tier).Index;

    public float PartOf(int coins) => MaxCoins > 0 ? (float)coins / MaxCoins : 0;

    /// <summary>
    /// Gives the player their first bank when it is due. True from then on until the player has taken the tour.
    /// </summary>
    public bool IsBasicTierUnlockable()
    {
        if (!IsEnabled || !CanShowFTUX)
            return false;

        if (Tier != Tiers[0])
        {
            SetTier(Tiers[0]);
            UnlockTier();
        }

        return true;
    }

    public bool TryShowFTUX()
    {
        var isDue = IsEnabled && CanShowFTUX && Tier == Tiers[0] && PiggyBankV4Popup == null;
        if (!isDue || !IsInLobby)
            return false;

        PiggyBankV4Popup = TZWindowManager.Instance?.ShowUGUIMonolith<TZPiggyBankV4Popup>();
        PiggyBankV4Popup?.ShowFTUXStep1();
        return true;
    }

    /// <summary>Opens the lock of a tier that has waited long enough.</summary>
    public bool IsTierUnlockable()
    {
        if (!IsEnabled || CanShowFTUX || CurrentState != PiggyBankState.Empty || !MetUnlockLevel())
            return false;

        UnlockTier();
        return true;
    }

    public bool MetUnlockLevel() => IsLocked && Me.PiggyBankV4LevelsToUnlock < 1;

    /// <summary>
    /// Gives the player an empty, locked bank. How long it stays locked depends on the tier that the player leaves.
    /// </summary>
    public void SetTier(string tier)
    {
        Me.PiggyBankV4Locked = true;
        Me.PiggyBankV4LevelsToUnlock = GetRequiredUnlockLevel();
        Me.PiggyBankV4Tier = tier;
        Me.PiggyBankV4Coins = 0;
        Me.PiggyBankV4OverflowAnimationView = 0;
    }

    public void UnlockTier() => Me.PiggyBankV4Locked = false;

    public int GetRequiredUnlockLevel() =>
        Econ.PiggyBankV4TierUnlockConfigs.GetValueOrDefault(Tier) is [.., var last] rules
            ? (rules.Find(rule => rule.MetPlayerAge(Me.Age)) ?? last).UnlockLevel
            : 0;

    public string GetNextTier() =>
        Tiers.Contains(Tier) ? Tiers[Math.Min(GetTierTrackingValue(Tier) + 1, Tiers.Count - 1)] : Tiers[0];

    /// <summary>Puts the coins for a level into the bank.</summary>
    public PigMeal Feed(int goldenApple)
    {
        var before = Coins;
        AddCoins(goldenApple);
        return new(before, goldenApple * CoinsMultiplier);
    }

    public void AddCoins(int goldenApple)
    {
        if (!IsFilling)
            return;

        var coins = Coins + (long)goldenApple * CoinsMultiplier;
        ReachedMinCoins |= CurrentState == PiggyBankState.Partial && coins >= MinCoins;
        Me.PiggyBankV4Coins = (int)Math.Max(Coins, Math.Min(coins, MaxCoins));
    }

    public void OnLevelComplete(GameLevel level)
    {
        if (IsLocked && LevelContext.Current.PackInPlay == null)
            Me.PiggyBankV4LevelsToUnlock--;
        LastMeal = OverflowAnimationPrompt()
            ? Feed(level.GoldenApplesStreaks + level.GoldenApplesExtraWords)
            : null;
    }

    /// <summary>Whether to show the bank at the start of this level. Every call counts as a level.</summary>
    public bool ResurfaceFullPrompt()
    {
        if (!IsFilling)
            return false;
        if (ReachedMinCoins)
            return true;
        if (!IsFull || Me.PiggyBankV4FullPromptView >= GetFullPromptDailyResurfaceLimit())
            return false;

        var isDue = Me.PiggyBankV4FullPromptLevelInterval < 1;
        if (isDue)
        {
            Me.PiggyBankV4FullPromptView++;
            Me.PiggyBankV4FullPromptLevelInterval = GetFullPromptResurfaceLevelInterval();
        }

        Me.PiggyBankV4FullPromptLevelInterval--;
        return isDue;
    }

    /// <summary>Whether the pig comes by after this level. A full pig comes only a limited number of times.</summary>
    public bool OverflowAnimationPrompt()
    {
        if (!IsFilling)
            return false;
        if (!IsFull || GetOverflowAnimationLimit() == -1)
            return true;
        if (Me.PiggyBankV4OverflowAnimationView >= GetOverflowAnimationLimit())
            return false;

        Me.PiggyBankV4OverflowAnimationView++;
        return true;
    }

    public int GetFullPromptDailyResurfaceLimit() =>
        IsPayer ? Econ.PiggyBankV4FullPromptMaxViewPayer : Econ.PiggyBankV4FullPromptMaxViewNonPayer;

    public int GetFullPromptResurfaceLevelInterval() =>
        IsPayer ? Econ.PiggyBankV4FullPromptIntervalPayer : Econ.PiggyBankV4FullPromptIntervalNonPayer;

    public int GetOverflowAnimationLimit() =>
        IsPayer ? Econ.PiggyBankV4OverflowAnimationLimitPayer : Econ.PiggyBankV4OverflowAnimationLimitNonPayer;

    public void NewDayFullPromtViewReset()
    {
        var today = DateTimeCheat.Now.Date;
        if (Me.PiggyBankV4LastFullPromptView.Date == today)
            return;

        Me.PiggyBankV4LastFullPromptView = today;
        Me.PiggyBankV4FullPromptView = Me.PiggyBankV4FullPromptLevelInterval = 0;
    }

    public void TrackLevelComplete(Dictionary<string, object?> eventData)
    {
        eventData["Piggy Bank Tier"] = $"Piggy Bank Tier {GetTierTrackingValue(Tier)}";
        eventData["Piggy Bank Full"] = IsLocked ? 0 : IsFull ? 2 : 1;
    }

    // For testers.
    public void SetTier_Hack(string tier) => Me.PiggyBankV4Tier = tier;
    public void UpdateLockStatus_Hack(bool locked) => Me.PiggyBankV4Locked = locked;
    public void UpdateLevelToUnlock_Hack(int level) => Me.PiggyBankV4LevelsToUnlock = level;
    public void SetEmptyPot_Hack() => SetCoins_Hack(0, variant: false);
    public void SetHalfPot_Hack() => SetCoins_Hack(MinCoins, variant: false);
    public void SetFullPot_Hack() => SetCoins_Hack(MaxCoins, variant: false);

    /// <param name="variant">Whether to add the coins to those that are already there.</param>
    public void SetCoins_Hack(int coins, bool variant) => Me.PiggyBankV4Coins = variant ? Coins + coins : coins;

    protected override void InitMonoSingleton()
    {
        SceneDictator.Instance.OnSceneLoaded.Add(OnSceneChanged);
        SettingsHandler.Instance.SubscribeFeature(FeatureSettingsIds.piggy_bank, OnPiggyBankUpdateFromServer);
        Bus.Hear(Notifications.OnBeforeLevelStart, OnBeforeLevelStart);
    }

    protected override void OnStart() => NewDayFullPromtViewReset();

    protected override void OnPause(bool paused)
    {
        if (!paused)
            NewDayFullPromtViewReset();
    }

    void OnSceneChanged(SceneType scene) => NewDayFullPromtViewReset();

    void OnBeforeLevelStart()
    {
        if (SceneDictator.IsInGameScene && IsTierUnlockable())
            TZPiggyBankV4Popup.Open(tierUnlocked: true);
    }
}
