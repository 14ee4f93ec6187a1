/*
 * Asks the game server for promotions and keeps the result in one shared State, which the
 * properties read. Init posts the request; TakePromos checks the answer, stores the promotions,
 * the player's status and the list of sibling games, and then tells the game through the Bus.
 * Whether a game is installed comes from OtherApps.Current, asked when a GameApp is created and
 * again in UpdateInstalledApps. Until Init has run with a connection, IsInstalled answers false.
 */
namespace Glyphora.Client;

/// <summary>Knows which of our other games the player has, and which the server would like to show them.</summary>
public static class InstalledAppsPlugin
{
    /// <summary>The path of the promotions' pictures on the game server.</summary>
    public const string IMAGE_SERVER_URL = "/files/network_games/";

    const string Tag = "<color=#ffef00>InstalledAppsPlugin.onNetworkResponse_gotd ::";

    public sealed record GameApp(string GameName, string PackageName, string AssetName)
    {
        /// <summary>
        /// Asked once, when the record is created, so it can become outdated; UpdateInstalledApps
        /// refreshes it.
        /// </summary>
        public bool IsInstalled { get; internal set; } = InstalledAppsPlugin.IsInstalled(PackageName);
    }

    sealed class State
    {
        public IReadOnlyList<GameApp> Apps = [];
        public IReadOnlyList<object?> Promos = [];
        public string Status = "";
        public string LastResponse = "";
        public bool Initialized;
        public bool Fetching;
        public bool Fetched;
    }

    public static IReadOnlyList<GameApp> PackagesToCheck
    {
        // Reading can start the fetch, but returns the list as it is now, which may still be
        // empty. Listen for OnInstalledAppsResponded to get the fetched one.
        get
        {
            Init();
            return Our.Apps;
        }
        set => Our.Apps = value;
    }

    public static IReadOnlyList<object?> NetworkPromos
    {
        get => Our.Promos;
        set => Our.Promos = value;
    }

    /// <summary>How the server classifies this player, such as "lapsed_purchaser".</summary>
    public static string Status => Our.Status;

    /// <summary>The last answer of the server, for testers.</summary>
    public static string LastResponse => Our.LastResponse;

    public static bool Fetched => Our.Fetched;

    static State Our => Stage.One<State>();

    /// <summary>Fetches the promotions, once in a run: a fetch that fails isn't repeated.</summary>
    public static void Init()
    {
        // Without a connection nothing is marked, so a later call can still fetch.
        if (!NetworkConnectivityPinger.Connected)
            return;

        // Must be set before an answer arrives, because the GameApps created from it ask
        // IsInstalled, which depends on this.
        Our.Initialized = true;
        if (Our.Fetched || Our.Fetching || App.Player.Id == Player.NoId)
            return;

        var body = new Dictionary<string, object?> { ["user_id"] = App.Player.Id, ["platform"] = "a" };
        if (App.Player.Properties.AdsLastClickedTime is { Ticks: > 0 } clicked)
            body["ad_clicked_at"] = JsonDictionary.TotalSeconds(clicked);
        // Keeps further calls from posting again. Only a complete answer clears it, so after a
        // failure it stays set and blocks UpdatePromos, too.
        Our.Fetching = true;
        App.NetworkManager.DoPost("/api/gotd", body, TakePromos, timeout: 20);
    }

    public static void UpdatePromos()
    {
        // Init would return early if this stayed set. Apps and Status keep their old values until
        // the new answer.
        Our.Fetched = false;
        Our.Promos = [];
        Init();
    }

    public static void UpdateInstalledApps()
    {
        if (!Our.Initialized)
            Init();
        if (!Fetched)
            return;

        var apps = Our.Apps.Where(app => app.PackageName != "").ToList();
        var installed = GetInstalledApps([.. apps.Select(app => app.PackageName)]);
        foreach (var app in apps)
            app.IsInstalled = installed[app.PackageName];
    }

    /// <summary>
    /// Matches answer and packages by position. A missing character counts as not installed: for
    /// packages a, b, c and the answer "10", a is true, b and c are false.
    /// </summary>
    public static Dictionary<string, bool> GetInstalledApps(IReadOnlyList<string> packages)
    {
        var answer = OtherApps.Current.CheckInstalledApps(packages);
        var installed = new Dictionary<string, bool>();
        foreach (var (index, package) in packages.Index())
            installed[package] = index < answer.Length && answer[index] != '0';
        return installed;
    }

    public static bool IsInstalled(string package) =>
        package != "" && Our.Initialized && GetInstalledApps([package])[package];

    /// <summary>Opens the game, or its page in the store if it isn't installed.</summary>
    public static void OpenApp(string package, string referrerMarket) =>
        OtherApps.Current.Open(package, referrerMarket);

    static GameApp ReadApp(Dictionary<string, object?> promo)
    {
        var told = new JsonDictionary(promo);
        return new(told.GetSafeString("name"), told.GetSafeString("package_name").Trim(), told.GetSafeString("asset"));
    }

    /// <summary>Whether this is another of our games. The server's list contains this game, too.</summary>
    static bool IsSibling(GameApp app) =>
        app.PackageName != "" && app.PackageName != App.Configuration.AppConfig.Key("packageName");

    static void TakePromos(string url, Dictionary<string, object?>? data)
    {
        Our.LastResponse = data == null ? "NULL" : PrettyPrint.PrintJSON(data);
        // An answer that lacks any of the three, or has one of another type, changes nothing but
        // LastResponse.
        if (data?.GetValueOrDefault("success") is not true ||
            data.GetValueOrDefault("promos") is not List<object?> promos ||
            data.GetValueOrDefault("status") is not string status)
        {
            Log.Note(data == null ? $"{Tag} no data!</color>" : $"{Tag} unsuccessful! data =</color> {LastResponse}");
            return;
        }

        Log.Note($"{Tag} {url} ::</color> {LastResponse}");
        Log.Note("<color=#ffef00>Network Games: Loading sucessful</color>");
        Our.Promos = promos;
        Our.Status = status;
        Our.Fetched = true;
        Our.Fetching = false;
        // Skips entries that aren't dictionaries. The list is built at once, so each game's
        // installed state is read here.
        Our.Apps = [.. promos.OfType<Dictionary<string, object?>>().Select(ReadApp).Where(IsSibling)];
        App.Player.IsLapsingPurchaser = status == "lapsed_purchaser";
        App.Player.IsLapsingNonPurchaser = status == "lapsed_non_purchaser";
        // Comes last, so that listeners find the new state.
        Bus.Post(
            null, Notifications.OnInstalledAppsResponded, new Dictionary<string, object?> { ["response"] = data });
    }
}
