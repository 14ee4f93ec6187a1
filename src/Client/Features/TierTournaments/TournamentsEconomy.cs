using Glyphora.Client.Features.Clubs;

namespace Glyphora.Client.Features.TierTournaments;

/// <summary>The prize for a place.</summary>
public readonly record struct TierPrize(int Coins, int GemsOrPetFood, int Cards)
{
    public bool IsAny => this != default;

    /// <summary>The rewards that the prize contains, each with its picture.</summary>
    public IEnumerable<(string Picture, int Amount)> Parts => new (string Picture, int Amount)[]
    {
        ("store/pet-card", Cards), (TournamentsEconomy.SecondCurrency.Picture, GemsOrPetFood), ("coin", Coins),
    }.Where(part => part.Amount > 0);
}

/// <summary>The tiers, and what each group of places wins in them. Ranks count from 0, places from 1.</summary>
public static class TournamentsEconomy
{
    public const int TournamentUnlockLevel = 50, TournamentLengthHours = 48;
    public const int TopPromotionsCount = 10, BottomDemotionsCount = 20, PlayersInTournament = 50;

    public static readonly string[] TierNames =
    [
        "Master", "Diamond I", "Diamond II", "Platinum I", "Platinum II", "Gold I", "Gold II", "Gold III",
        "Silver I", "Silver II", "Silver III", "Silver IV", "Silver V",
        "Bronze I", "Bronze II", "Bronze III", "Bronze IV", "Bronze V", "Bronze VI", "Bronze VII",
    ];

    /// <summary>The groups of places that win the same prize.</summary>
    public static readonly (string Name, int LastPlace)[] RankGroups =
        [("1", 1), ("2", 2), ("3", 3), ("4-5", 5), ("6-10", 10), ("11-20", 20), ("21-30", 30), ("31-50", 50)];

    /// <summary>
    /// The rewards of each group of places. A row is valid for all tiers down to its last one. Groups that are missing
    /// at the end of a list win nothing.
    /// </summary>
    static readonly (int LastTier, int[] Coins, int[] Gems, int[] PetFood, int[] Cards)[] Rewards =
    [
        (0, [500, 250, 125, 50, 25, 10], [250, 125, 75, 35, 25, 15], [5, 4, 3, 2, 1], [8, 7, 6]),
        (1, [250, 125, 80, 40, 20, 5], [200, 100, 50, 25, 10, 5], [3, 2, 1, 1], [7, 6, 5]),
        (2, [200, 100, 50, 25, 15, 5], [200, 100, 50, 25, 10, 5], [3, 2, 1, 1], [7, 6, 5]),
        (4, [120, 60, 30, 20, 10, 5], [150, 75, 35, 15, 10, 5], [3, 2, 1, 1], [6, 5, 4]),
        (7, [100, 50, 25, 20, 10, 5], [100, 50, 25, 15, 10, 5], [2, 1, 1], [5, 4, 3]),
        (10, [50, 25, 15, 7, 5], [50, 25, 15, 10, 5, 3], [1], [4, 3, 2]),
        (12, [25, 15, 10, 5, 3], [25, 15, 10, 5, 3, 1], [1], [4, 3, 2]),
        (15, [15, 10, 5, 3], [15, 10, 5, 3, 1], [], [3, 2, 1]),
        (17, [10, 5, 3, 1], [5, 3, 2, 1], [], [3, 2, 1]),
        (18, [10, 5], [5, 3, 2, 1], [], [3, 2, 1]),
        (19, [10], [5, 3, 2, 1], [], [3, 2, 1]),
    ];

    public static bool PaysGems => App.Game == GameNames.Ostrelle;

    public static Currency SecondCurrency => PaysGems ? Currency.Gems : Currency.PetFood;

    public static bool IsTier(int tier) => tier >= 0 && tier < TierNames.Length;

    public static TierPrize PrizeOf(int tier, int place)
    {
        var group = place < 1 ? -1 : Array.FindIndex(RankGroups, group => place <= group.LastPlace);
        var row = Rewards.First(row => tier <= row.LastTier);
        return new(row.Coins.ElementAtOrDefault(group), (PaysGems ? row.Gems : row.PetFood).ElementAtOrDefault(group),
            row.Cards.ElementAtOrDefault(group));
    }

    public static string GetLocalizedTierNameForTierName(string tierName)
    {
        var metal = tierName.Split(' ')[0];
        return Texts.Say($"{metal.ToLowerInvariant()}_upper", metal) + tierName[metal.Length..];
    }

    /// <summary>The colour of a tier's name. The highest silver tier already has the colour of gold.</summary>
    public static string GetHexColorForTier(int tier) => tier switch
    {
        0 => "FFDA58",
        <= 2 => "BCEBF7",
        <= 4 => "B8B5D1",
        <= 8 => "F5DA45",
        <= 12 => "C4C1C1",
        _ => "F67C3A",
    };

    public static string GetUpperTierName(int tier) =>
        GetLocalizedTierNameForTierName(TierNames[tier]).ToUpperInvariant();

    public static string GetFormattedColorizedTierName(int tier) =>
        $"<color=#{GetHexColorForTier(tier)}>{GetUpperTierName(tier)}</color>";

    public static string CrestOf(int tier) => ClubArt.Crest(Enum.Parse<Metal>(TierNames[tier].Split(' ')[0]));

    public static bool RankIndexIsPromotion(int rank) => rank < TopPromotionsCount;

    public static bool RankIndexIsDemotion(int rank) => rank >= PlayersInTournament - BottomDemotionsCount;

    public static bool TierIndexCanPromote(int tier) => tier != 0;

    public static bool TierIndexCanDemote(int tier) => tier < TierNames.Length - 1;

    public static bool Rises(int tier, int rank) => TierIndexCanPromote(tier) && RankIndexIsPromotion(rank);

    public static bool Falls(int tier, int rank) => TierIndexCanDemote(tier) && RankIndexIsDemotion(rank);
}
