using System.Text.Json;

namespace Glyphora.Client;

/// <summary>The configuration of a product. It is shipped as one JSON file with the same names.</summary>
public sealed record AppConfigs
{
    public ApplicationConfig AppConfig { get; init; } = new();
    public GameConfig GameConfig { get; init; } = new();
    public DLCConfig DlcConfig { get; init; } = new();
    public AdjustConfig AdjustConfig { get; init; } = new();

    /// <summary>The product's own values for numbers of the economy, by their names.</summary>
    public IReadOnlyDictionary<string, JsonElement> EconConfig { get; init; } = new Dictionary<string, JsonElement>();

    /// <summary>The motion of popups and buttons. If it is null, each keeps its own.</summary>
    public EffectsConfig? EffectsConfig { get; init; } = new();

    public TZAudioDefinition AudioDefinition { get; init; } = new();
}

public sealed record ApplicationConfig
{
    public string GameName { get; init; } = "";

    /// <summary>The product's folder among the resources.</summary>
    public string GamePathName { get; init; } = "";

    /// <summary>The game server's address; empty for the one that the game starts by itself.</summary>
    public string ProductionServerURL { get; init; } = "";

    /// <summary>The page that is requested to find out whether there is a network; the game server if empty.</summary>
    public string ConnectivityPage { get; init; } = "";

    /// <summary>A text that the server's pages for test devices expect.</summary>
    public string DebugTag { get; init; } = "";

    public string ApplovinSdkKey { get; init; } = "";

    public string AmplitudeApiKey { get; init; } = "";

    /// <summary>The product's package name, keys and addresses for this platform's store, by name.</summary>
    public IReadOnlyDictionary<string, string> Platform { get; init; } = new Dictionary<string, string>();

    /// <summary>A setting of the store or of a service; null when it isn't configured.</summary>
    public string? Key(string key) => key == "applovinSdkKey" ? ApplovinSdkKey : GetPropertyForPlatform(key);

    public string? GetPropertyForPlatform(string key) =>
        Platform.GetValueOrDefault(key) is { Length: > 0 } value ? value : null;

    public string? GetManageSubscriptionLink() => GetPropertyForPlatform("manageSubscriptionsLink");

    public string GetAdminURL() => ProductionServerURL.Replace("api", "admin");
}

public sealed record GameConfig
{
    public string TermsOfServiceURL { get; init; } = "";
    public string PrivacyPolicyUrl { get; init; } = "";
    public string TwitterInviteURL { get; init; } = "";

    /// <summary>Whether the product can change its look.</summary>
    public bool ThemesEnabled { get; init; }
}

public sealed record DLCConfig
{
    /// <summary>The version of the asset bundles that belong to this build.</summary>
    public int Version { get; init; } = 130;

    /// <summary>The address of the bundles; {0} is their path, {1} their version.</summary>
    public string BaseURL { get; init; } = "";

    /// <summary>The bundles that every start fetches.</summary>
    public IReadOnlyList<string> PackingTags { get; init; } = [];
}
