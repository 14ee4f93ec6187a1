namespace Glyphora.Client.Features.PiggyBank;

/// <summary>The names and looks of the tiers. An unknown tier looks like the first one.</summary>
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

    /// <summary>How many glints the pig shows each second.</summary>
    public static float SparklesOf(string tier) => TZPiggyBankV4Manager.GetTierTrackingValue(tier) switch
    {
        5 => 9,
        3 or 4 => 5,
        _ => 2,
    };

    public static void Show(this PigFigure figure, TZPiggyBankV4Manager bank)
    {
        figure.Pig = PigOf(bank.Tier);
        figure.Filled = bank.Filled;
        figure.IsFull = bank.IsFull;
    }

    /// <summary>Shows how many coins the bank holds, or that it is full.</summary>
    public static void Show(this CoinCounter counter, TZPiggyBankV4Manager bank) =>
        counter.Text = bank.IsFull ? Full : Store.Goods.Write(bank.Coins);
}
