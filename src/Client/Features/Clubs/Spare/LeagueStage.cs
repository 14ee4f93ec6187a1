/*
 * Keeps the coin amounts of a stage as text and converts them to and from decimal in properties,
 * while the list types nest stages into events and events into a set.
 */
namespace Glyphora.Client.Features.Clubs.Spare;

/// <summary>One stage of an event among clubs.</summary>
public sealed class LeagueStage : EncodableModel
{
    [EncodeToSource("requirement")] public string? CoinsRequirement;
    [EncodeToSource("coins")] public string? CoinsReward;
    [EncodeToSource("points")] public int PointsReward;

    public decimal GetCoinReq
    {
        // Parsed from the text at each read, so a change to the field shows at once.
        get => Amounts.Read(CoinsRequirement);
        set => CoinsRequirement = $"{value}";
    }

    public decimal GetCoinReward
    {
        get => Amounts.Read(CoinsReward);
        set => CoinsReward = $"{value}";
    }
}

public sealed class EconomyEvent : List<LeagueStage>;

public sealed class EconomyEvents : List<EconomyEvent>;
