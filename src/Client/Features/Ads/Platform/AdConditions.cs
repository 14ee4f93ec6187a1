namespace Glyphora.Client.Features.Ads;

public enum AdMode
{
    Ok,

    /// <summary>Every load fails.</summary>
    NoFill,

    /// <summary>What was loaded can't be shown.</summary>
    ShowFail,

    /// <summary>A load takes a quarter of a minute.</summary>
    Slow,

    /// <summary>The platform doesn't answer. If all formats are down, it doesn't even start.</summary>
    Down,
}

public enum BidMode
{
    /// <summary>The bidder doesn't take part.</summary>
    None,
    Win,
    Fail,
}

/// <summary>How well our stand-ins for the ad platforms work. Scripts and testers make them fail.</summary>
public sealed class AdConditions
{
    readonly Dictionary<AdTypes, AdMode> modes = [];

    public static AdConditions Current => Stage.One<AdConditions>();

    public BidMode Bids { get; set; } = BidMode.Win;

    public bool IsDown => Enum.GetValues<AdTypes>().All(format => this[format] == AdMode.Down);

    public AdMode this[AdTypes format] => modes.GetValueOrDefault(format);

    /// <param name="only">The only format to change; null for all.</param>
    public void Set(AdMode mode, AdTypes? only = null)
    {
        foreach (var format in Enum.GetValues<AdTypes>().Where(format => format == (only ?? format)))
            modes[format] = mode;
    }
}
