/*
 * Sets the tier, coins, lock and prompts of the piggy bank. Displayed values are read from
 * App.Player, while tier, coin, lock and purchase changes go through TZPiggyBankV4Manager and are
 * dropped when it is missing. Reset and the three prompt options write to the player directly, so
 * they work without the manager.
 */
using Glyphora.Client.Features.PiggyBank;

namespace Glyphora.Debug;

/// <summary>The piggy bank with tiers.</summary>
[Page("Piggy Bank")]
public sealed class SROptions_PiggyBank : VelmoraSROptionsParent<SROptions_PiggyBank>
{
    const string Tier = "Piggy Bank Tier", Coin = "Piggy Bank Coin", Rules = "Piggy Bank";

    static TZPiggyBankV4Manager? Bank => TZPiggyBankV4Manager.Instance;

    static Player Me => App.Player;

    [Option(Tier, "Current Tier", 0)]
    public string CurrentTier => Me.PiggyBankV4Tier;

    /// <summary>
    /// The tier buttons name the tier in lower-case text, so a new button must use the exact name
    /// that SetTier_Hack expects.
    /// </summary>
    [Option(Tier, "Basic", 1)]
    public void SetAsBasic() => Bank?.SetTier_Hack("basic");

    [Option(Tier, "Bronze", 2)]
    public void SetAsBronze() => Bank?.SetTier_Hack("bronze");

    [Option(Tier, "Silver", 3)]
    public void SetAsSilver() => Bank?.SetTier_Hack("silver");

    [Option(Tier, "Gold", 4)]
    public void SetAsGold() => Bank?.SetTier_Hack("gold");

    [Option(Tier, "Emerald", 5)]
    public void SetAsEmerald() => Bank?.SetTier_Hack("emerald");

    [Option(Tier, "Diamond", 6)]
    public void SetAsDiamond() => Bank?.SetTier_Hack("diamond");

    [Option(Coin, order: 7)]
    public int Coins
    {
        get => Me.PiggyBankV4Coins;
        // Passes the typed number as the wanted amount, with variant false; the step buttons pass
        // a signed change with variant true.
        set => Bank?.SetCoins_Hack(value, variant: false);
    }

    [Option(Coin, "-10 Coins", 8)]
    public void Minus10() => Add(-10);

    [Option(Coin, "-100 Coins", 9)]
    public void Minus100() => Add(-100);

    [Option(Coin, "-1000 Coins", 10)]
    public void Minus1000() => Add(-1000);

    [Option(Coin, "+10 Coins", 11)]
    public void Add10() => Add(10);

    [Option(Coin, "+100 Coins", 12)]
    public void Add100() => Add(100);

    [Option(Coin, "+1000 Coins", 13)]
    public void Add1000() => Add(1000);

    [Option(Coin, "Empty Pot", 13)]
    public void EmptyPot() => Bank?.SetEmptyPot_Hack();

    [Option(Coin, "Half Pot", 14)]
    public void HalfPot() => Bank?.SetHalfPot_Hack();

    [Option(Coin, "Full Pot", 15)]
    public void FullPot() => Bank?.SetFullPot_Hack();

    [Option(Rules, "Is Locked", 1)]
    public bool IsLocked
    {
        get => Me.PiggyBankV4Locked;
        set => Bank?.UpdateLockStatus_Hack(value);
    }

    [Option(Rules, "Level To Unlock", 1)]
    public int LevelToUnlock
    {
        get => Me.PiggyBankV4LevelsToUnlock;
        set => Bank?.UpdateLevelToUnlock_Hack(value);
    }

    /// <summary>
    /// Touches just the tier and the FTUX flag. Coins, lock, level to unlock and the prompt values
    /// keep what they had.
    /// </summary>
    [Option(Rules, order: 17)]
    public void Reset()
    {
        Me.PiggyBankV4Tier = "";
        Me.PiggyBankV4FTUX = false;
    }

    /// <summary>
    /// This and the next two options edit the player's stored values in place, without telling the
    /// manager.
    /// </summary>
    [Option(Rules, "Full Pot Prompt View", 18)]
    public int FullPotPromptView
    {
        get => Me.PiggyBankV4FullPromptView;
        set => Me.PiggyBankV4FullPromptView = value;
    }

    [Option(Rules, "Full Pot Level Interval", 19)]
    public int FullPotLevelInterval
    {
        get => Me.PiggyBankV4FullPromptLevelInterval;
        set => Me.PiggyBankV4FullPromptLevelInterval = value;
    }

    [Option(Rules, "Overflow Prompt", 20)]
    public int OverflowPrompt
    {
        get => Me.PiggyBankV4OverflowAnimationView;
        set => Me.PiggyBankV4OverflowAnimationView = value;
    }

    [Option(Rules, order: 21)]
    public void Purchase() => Bank?.Purchase_Hack();

    /// <summary>
    /// Takes a change and not a total: "-100 Coins" passes -100. Mixing up the variant flag would
    /// hand over a step as if it were the whole amount.
    /// </summary>
    static void Add(int coins) => Bank?.SetCoins_Hack(coins, variant: true);
}
