namespace Glyphora.Client.Features.Clubs;

public enum GuildTier
{
    Master_I = 1, Diamond_I, Platinum_I,
    Gold_I, Gold_II, Gold_III,
    Silver_I, Silver_II, Silver_III,
    Bronze_I, Bronze_II, Bronze_III, Bronze_IV, Bronze_V, Bronze_VI,
}

public static class GuildTierLoc
{
    /// <summary>A tier's name, such as "GOLD II". A number outside the tiers counts as the nearest.</summary>
    public static string GetLocalizedTier(int tier)
    {
        var name = $"{(GuildTier)Math.Clamp(tier, (int)GuildTier.Master_I, (int)GuildTier.Bronze_VI)}".Split('_');
        return $"{Localization.Localize($"{name[0].ToLowerInvariant()}_upper", "")} {name[1]}";
    }
}

/// <summary>One of the levels that clubs reach. Two levels with equal numbers are still different levels.</summary>
public sealed class GuildLevel(int maximumMembers, int requiredCoinSupport)
{
    public int MaximumMembers => maximumMembers;

    /// <summary>By how much the club's fund must grow to reach this level from the one below.</summary>
    public int RequiredCoinSupport => requiredCoinSupport;

    public decimal CoinSupportRequired => requiredCoinSupport;
}

/// <summary>What a tier pays when the season ends, by the club's place.</summary>
public sealed class SeasonReward : EncodableModel
{
    [EncodeToSource("1_2")] public string? Cat1;
    [EncodeToSource("3_5")] public string? Cat2;
    [EncodeToSource("6_11")] public string? Cat3;
    [EncodeToSource("12")] public string? Cat4;

    public decimal GetCategory1Reward => Amounts.Read(Cat1);
    public decimal GetCategory2Reward => Amounts.Read(Cat2);
    public decimal GetCategory3Reward => Amounts.Read(Cat3);
    public decimal GetCategory4Reward => Amounts.Read(Cat4);

    /// <param name="rank">The club's place, counted from 0.</param>
    public decimal GetRewardFromRank(int rank) => rank switch
    {
        < 2 => GetCategory1Reward,
        < 5 => GetCategory2Reward,
        < 11 => GetCategory3Reward,
        _ => GetCategory4Reward,
    };
}
