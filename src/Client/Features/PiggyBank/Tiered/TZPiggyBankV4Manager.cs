using Glyphora.Client.Features.Store;
using static Glyphora.Client.Features.Store.PackagesManager;

namespace Glyphora.Client.Features.PiggyBank;

public enum PiggyBankState
{
    Empty,
    Partial,

    /// <summary>It holds its minimum, and may be bought.</summary>
    Breakable,
    Full,
}

/// <summary>
/// The bank with six tiers. The golden currency of each level drops coins into it. Once it is bought, the next tier
/// waits behind a lock for some levels. All that it stores is in the player's record.
/// </summary>
public sealed partial class TZPiggyBankV4Manager : MonoSingleton<TZPiggyBankV4Manager>
{
    /// <summary>What a dollar buys in the store, to tell the bank's value against.</summary>
    const float CoinsPerDollar = 240;

    /// <summary>A level has made the bank breakable, and the player hasn't been told yet.</summary>
    public bool ReachedMinCoins { get; set; }

    /// <summary>The window that was opened for the tour.</summary>
    public TZPiggyBankV4Popup? PiggyBankV4Popup
    {
        get => field.Alive();
        private set;
    }

    public bool IsEnabled => GameEcon.IsEnabledAndLevelMet(Me.Level, Econ.PiggyBankV4UnlockLevel);

    public bool IsLocked => Me.PiggyBankV4Locked;

    public bool CanShowFTUX => !Me.PiggyBankV4FTUX;

    /// <summary>Empty until the player has their first bank.</summary>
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

    /// <summary>From 0 to 1.</summary>
    public float Filled => PartOf(Coins);

    public JsonDictionary? CurrentTierPackage => GetPackages(PIGGYBANKV4)?
        .Find(package => package.GetString(ID) is var id && !id.Contains("coin") && id.Contains(Tier));

    public string Price => CurrentTierPackage is { } package ? new PurchaseModel(package).LocalPrice : "";

    /// <summary>So many percent more than the same money buys in the store.</summary>
    public int ExtraCoins => Coins >= MinCoins && CurrentTierPackage?.GetFloat(PRICE) is > 0 and var price
        ? (int)((Coins / price / CoinsPerDollar - 1) * 100)
        : 0;

    static Player Me => App.Player;

    static GameEcon Econ => App.GetGameEcon();

    static IReadOnlyList<string> Tiers => Econ.PiggyBankTierList;

    static bool IsPayer => Me.TotalPurchased > 0;

    bool IsFilling => IsEnabled && !IsLocked && LevelContext.Current.PackInPlay == null;

    /// <summary>The tier's place in the list; 0 for one that isn't in it.</summary>
    public static int GetTierTrackingValue(string? tier) => Tiers.Index().FirstOrDefault(one => one.Item == tier).Index;

    public float PartOf(int coins) => MaxCoins > 0 ? (float)coins / MaxCoins : 0;

    /// <summary>
    /// Gives the player their first bank when it is due. The tour follows in the lobby, and is due until it was taken.
    /// </summary>
    public bool IsBasicTierUnlockable()
    {
        if (!IsEnabled || !CanShowFTUX)
            return false;

        if (Tier != Tiers[0])
        {
            SetTier(Tiers[0]);
            UnlockTier();
            Me.SaveState();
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
        Me.SaveState();
        return true;
    }

    public bool MetUnlockLevel() => IsLocked && Me.PiggyBankV4LevelsToUnlock < 1;

    /// <summary>An empty, locked bank. How long it waits depends on the tier that the player leaves.</summary>
    public void SetTier(string tier)
    {
        (Me.PiggyBankV4Locked, Me.PiggyBankV4LevelsToUnlock) = (true, GetRequiredUnlockLevel());
        (Me.PiggyBankV4Tier, Me.PiggyBankV4Coins, Me.PiggyBankV4OverflowAnimationView) = (tier, 0, 0);
    }

    public void UnlockTier() => Me.PiggyBankV4Locked = false;

    public int GetRequiredUnlockLevel() =>
        Econ.PiggyBankV4TierUnlockConfigs.GetValueOrDefault(Tier) is [.., var last] rules
            ? (rules.Find(rule => rule.MetPlayerAge(Me.Age)) ?? last).UnlockLevel
            : 0;

    public string GetNextTier() =>
        Tiers.Contains(Tier) ? Tiers[Math.Min(GetTierTrackingValue(Tier) + 1, Tiers.Count - 1)] : Tiers[0];

    public void AddCoins(int goldenApple)
    {
        if (!IsFilling)
            return;

        var coins = Coins + (long)goldenApple * CoinsMultiplier;
        ReachedMinCoins |= CurrentState == PiggyBankState.Partial && coins >= MinCoins;
        Me.PiggyBankV4Coins = (int)Math.Min(coins, MaxCoins);
        Me.SaveState();
    }

    public void OnLevelComplete(GameLevel? level)
    {
        if (IsLocked && LevelContext.Current.PackInPlay == null)
            Me.PiggyBankV4LevelsToUnlock--;
        Me.SaveState();
    }

    /// <summary>Whether the bank shows itself at this level's start. Each time that it is asked counts.</summary>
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
        Me.SaveState();
        return isDue;
    }

    /// <summary>Whether the pig comes after this level. A full one comes only so many times.</summary>
    public bool OverflowAnimationPrompt()
    {
        if (!IsFilling)
            return false;
        if (!IsFull || GetOverflowAnimationLimit() == -1)
            return true;
        if (Me.PiggyBankV4OverflowAnimationView >= GetOverflowAnimationLimit())
            return false;

        Me.PiggyBankV4OverflowAnimationView++;
        Me.SaveState();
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
        Me.SaveState();
    }

    public void TrackLevelComplete(Dictionary<string, object?> eventData)
    {
        eventData["Piggy Bank Tier"] = $"Piggy Bank Tier {GetTierTrackingValue(Tier)}";
        eventData["Piggy Bank Full"] = IsLocked ? 0 : IsFull ? 2 : 1;
    }

    // For testers.
    public void SetTier_Hack(string tier) => Hack(() => Me.PiggyBankV4Tier = tier);
    public void UpdateLockStatus_Hack(bool locked) => Hack(() => Me.PiggyBankV4Locked = locked);
    public void UpdateLevelToUnlock_Hack(int level) => Hack(() => Me.PiggyBankV4LevelsToUnlock = level);
    public void SetEmptyPot_Hack() => SetCoins_Hack(0, variant: false);
    public void SetHalfPot_Hack() => SetCoins_Hack(MinCoins, variant: false);
    public void SetFullPot_Hack() => SetCoins_Hack(MaxCoins, variant: false);

    /// <param name="variant">Adds them to those that are there.</param>
    public void SetCoins_Hack(int coins, bool variant) =>
        Hack(() => Me.PiggyBankV4Coins = variant ? Coins + coins : coins);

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

    static void Hack(Action change)
    {
        change();
        Me.SaveState();
    }

    void OnSceneChanged(SceneType scene) => NewDayFullPromtViewReset();

    void OnBeforeLevelStart()
    {
        if (SceneDictator.IsInGameScene && IsTierUnlockable())
            TZPiggyBankV4Popup.Open(tierUnlocked: true);
    }
}
