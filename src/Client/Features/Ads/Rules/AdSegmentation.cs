namespace Glyphora.Client.Features.Ads;

/// <summary>Players see more or fewer ads by their segment: what they have paid, and where they came from.</summary>
public sealed class AdSegmentation : MonoSingleton<AdSegmentation>
{
    public const string HIGHVAL = "highval", MEDIUMVAL = "mediumval", LOWVAL = "lowval", ORGANIC = "organic";
    public const string DEFAULT = "default", UNKNOWN = "unknown";
    public const string INSTALL_SRC_TAPJOY = "tapjoy", INSTALL_SRC_FLUENT = "fluent";

    /// <summary>The sources of installs, by the keys of their tracker tokens in the configuration.</summary>
    static readonly (string Key, string Channel)[] Channels =
        [("fluentTrackerToken", INSTALL_SRC_FLUENT), ("tapjoyTrackerToken", INSTALL_SRC_TAPJOY)];

    /// <summary>The player's segment; empty if there is none yet.</summary>
    public static string Segment
    {
        get
        {
            if (App.Player.TotalPurchased > 0)
                return Properties.AdsSegment = HIGHVAL;

            var channel = Properties.InstallChannel;
            return channel.Contains(INSTALL_SRC_FLUENT) || channel.Contains(INSTALL_SRC_TAPJOY)
                ? LOWVAL
                : Properties.AdsSegment;
        }
    }

    public static bool IsOrganic => Segment == ORGANIC;

    static PlayerProperties Properties => App.Player.Properties;

    /// <summary>The value for the player's segment, or else the one for everybody.</summary>
    /// <param name="addSegment">Whether the segments' values stand under a key of their own.</param>
    public static object? GetSegementedConfig(
        string key, IReadOnlyDictionary<string, object?> knobs, bool addSegment = true)
    {
        if (knobs.GetValueOrDefault(addSegment ? $"{key}_segment" : key) is Dictionary<string, object?> segments)
        {
            var letter = Segment is { Length: > 0 } name && name[0] != 'o' ? name[..1] : "m";
            if (segments.GetValueOrDefault(letter) is { } value)
                return value;
            Log.Warning($"No segmented knob {key} for segment {letter}");
        }

        return knobs.GetValueOrDefault(key);
    }

    /// <summary>Stores from which source and which campaign the player came.</summary>
    public static void Attribute(string? trackerToken, string? campaign)
    {
        if (App.Game == GameNames.Pellicot && !string.IsNullOrEmpty(trackerToken))
        {
            var known = Array.Find(Channels, source =>
                App.Configuration.AppConfig.Key(source.Key) is { } token && trackerToken.Contains(token));
            Properties.InstallChannel = known.Channel ?? Properties.InstallChannel;
        }

        if (string.IsNullOrEmpty(campaign))
            return;

        Properties.AdsSegment =
            campaign.Contains(HIGHVAL) ? HIGHVAL :
            campaign.Contains(LOWVAL) ? LOWVAL :
            campaign.Contains(ORGANIC, StringComparison.OrdinalIgnoreCase) ? ORGANIC : MEDIUMVAL;
    }

    protected override void OnPause(bool paused)
    {
        if (!paused && AdjustPlugin.Instance.Attribution is { } install)
            Attribute(install.TrackerToken, install.Campaign);
    }
}
