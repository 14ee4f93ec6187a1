namespace Glyphora.Client.Features.PiggyBank;

/// <summary>What the player sees of a tier. One that the game doesn't know looks like the first.</summary>
static class TierLook
{
    public static string Full => Texts.Say("full_upper_exc", "FULL!");

    public static Pig PigOf(string tier) => Pig.All[TZPiggyBankV4Manager.GetTierTrackingValue(tier)];

    public static string NameOf(string tier) => TZPiggyBankV4Manager.GetTierTrackingValue(tier) switch
    {
        1 => Texts.Say("pigv4_tier2", "Bronze"),
        2 => Texts.Say("pigv4_tier3", "Silver"),
        3 => Texts.Say("pigv4_tier4", "Gold"),
        4 => Texts.Say("pigv4_tier5", "Emerald"),
        5 => Texts.Say("pigv4_tier6", "Diamond"),
        _ => Texts.Say("pigv4_tier1", "Clay"),
    };

    /// <summary>Glints in a second.</summary>
    public static float SparklesOf(string tier) => TZPiggyBankV4Manager.GetTierTrackingValue(tier) switch
    {
        5 => 9,
        3 or 4 => 5,
        _ => 2,
    };

    public static void Show(this PigFigure figure, TZPiggyBankV4Manager bank) =>
        (figure.Pig, figure.Filled, figure.IsFull) = (PigOf(bank.Tier), bank.Filled, bank.IsFull);

    /// <summary>What the bank holds, or that it is full.</summary>
    public static void Show(this CoinCounter counter, TZPiggyBankV4Manager bank) =>
        counter.Text = bank.IsFull ? Full : Store.Goods.Write(bank.Coins);
}
