using System.Text;

namespace Glyphora.Client;

/// <summary>The sections of the feature settings. The server calls them by these names.</summary>
public enum FeatureSettingsIds
{
    none,
    quick_play,
    video_ads,
    interstitial_ads,
    banner_ads,
    banner_control,
    word_gameplay,
    daily_challenge,
    daily_bonus_cal,
    local_notifications,
    dictionary,
    w2e,
    level_curve,
    piggy_bank,
    app_background,
    snake_promo_sale,
    streak_improvements,
    progressive_iap_sale,
    hints,
    d0ux,
    bav,
    ad_removal_logic,
    challenge_words,
    tournaments,
    correct_spelling,
    jigsaw_puzzle_event,
}

/// <summary>
/// Fetches the settings that the server chooses for this player, with a section for each feature. They are fetched
/// regularly and stored for the next start. Each section is passed to the one feature that has subscribed to it.
/// </summary>
public sealed class SettingsHandler : DefaultHandler<SettingsHandler>
{
    const string Stored = "settings_def";
    const string Experiments = "debug_experiments";
    const int FastPoll = 30;
    const int RegularPoll = 900;
    const int Timeout = 15;

    static readonly TimeSpan Spacing = TimeSpan.FromMinutes(1);

    static readonly Dictionary<string, FeatureSettingsIds> Sections = Enum.GetValues<FeatureSettingsIds>()
        .Where(id => id != FeatureSettingsIds.none)
        .ToDictionary(id => id.ToString());

    readonly Dictionary<FeatureSettingsIds, Action<JsonDictionary>> featureCallbacks = [];
    readonly SortedSet<string> parsed = [];
    readonly SortedSet<string> unparsed = [];
    FrameSkipper poll = null!;
    Dictionary<string, object?>? cachedResponse;
    object? experimentsActive;
    object? experimentsDebugInfo;
    bool initialCallMade;

    public DateTime LastUpdate { get; private set; }

    /// <summary>Subscribes to a section. The callback gets an empty one when the server sends none.</summary>
    /// <returns>False when another feature has the section.</returns>
    public bool SubscribeFeature(FeatureSettingsIds featureId, Action<JsonDictionary> callback)
    {
        if (!featureCallbacks.TryAdd(featureId, callback))
            return false;

        if (cachedResponse != null)
            OnServerUpdate(cachedResponse);
        return true;
    }

    public void OnServerUpdate(Dictionary<string, object?>? document)
    {
        if (document == null)
            return;

        cachedResponse = document;
        Stage.Settings.SetString(Stored, Json.Write(document));
        initialCallMade = true;
        poll.FramesToSkip = RegularPoll;
        ParseSettings(document);
    }

    /// <summary>Asks the server now, even if the last answer is recent.</summary>
    public void ForceUpdate()
    {
        LastUpdate = DateTimeCheat.UtcNow;
        MakeAPICall();
    }

    /// <summary>Which sections arrived and whether a feature uses them, for the pages of test devices.</summary>
    public string GetDebugInfo()
    {
        var text = new StringBuilder();
        Add("Server Connected: ", $"{initialCallMade}");
        Add(" Experiments (in admin panel): ", Highlight(Print(experimentsDebugInfo)));
        Add("Experiments (for this user): ", Print(experimentsActive));
        Add("SettingsParsed : ", Print(parsed));
        Add("Settings NOT Parsed: ", Print(unparsed), "red");
        return text.ToString();

        void Add(string label, string value, string color = "yellow") =>
            text.Append($"<b><color={color}>{label}</color></b>{value}\n\n");
    }

    protected override void AwakeLogic()
    {
        LastUpdate = DateTimeCheat.UtcNow - Spacing;
        poll = Object.Add(new FrameSkipper { FramesToSkip = FastPoll, Logic = UpdateFromServer });
        Bus.Post(this, Notifications.OnSettingsHandlerReady);

        if (!initialCallMade && Json.ReadObject(Stage.Settings.GetString(Stored)) is { } document)
        {
            cachedResponse = document;
            ParseSettings(document);
        }
    }

    protected override void OnStart() => UpdateFromServer();

    protected override void OnPause(bool paused)
    {
        if (!paused)
            UpdateFromServer();
    }

    static string Print(object? told) => Markup.Escape(PrettyPrint.PrintJSON(told));

    /// <summary>Highlights important words among the details of the experiments.</summary>
    static string Highlight(string text)
    {
        text = text.Replace("\"", "")
            .Replace("True", "<b><color=green>True</color></b>")
            .Replace("False", "<color=red>False</color>");
        return new[] { "name", "id", "success", "requirements", "client_version" }.Aggregate(
            text, (shown, key) => shown.Replace($"\t{key} :", $"\t<b><color=yellow>{key}</color></b> :"));
    }

    void UpdateFromServer()
    {
        // A clock that was set back must not keep the game waiting until the old time comes again.
        var isDue = (DateTimeCheat.UtcNow - LastUpdate).Duration() >= Spacing;
        if (isDue && App.Player.Id.Trim() != "" && App.NetworkManager.ServerURL != "")
            ForceUpdate();
    }

    void MakeAPICall()
    {
        var parameters = new Dictionary<string, object?>();
        if (CompanyDevices.Instance.CompanyDevice)
        {
            parameters["d"] = App.Configuration.AppConfig.DebugTag;
            App.NetworkManager.DoGet(
                $"/api/hacks/experiments/{App.Player.Id}", (_, reply) => experimentsDebugInfo = reply,
                parameters, Timeout);
        }

        App.NetworkManager.DoGet(
            $"/api/settings/{App.Player.Id}", (_, document) => OnServerUpdate(document), parameters, Timeout);
    }

    void ParseSettings(Dictionary<string, object?> document)
    {
        var waiting = featureCallbacks.Keys.ToHashSet();
        foreach (var (name, section) in document)
        {
            if (name == Experiments)
                experimentsActive = section;
            else if (!Sections.TryGetValue(name, out var id))
                Unread.Tell("settings", name, Sections.Keys); // or for another game or a newer version
            else if (featureCallbacks.ContainsKey(id))
            {
                waiting.Remove(id);
                parsed.Add(name);
                HandOver(id, section as Dictionary<string, object?>);
            }
            else
                unparsed.Add(name);
        }

        foreach (var id in waiting)
            HandOver(id, null);
    }

    void HandOver(FeatureSettingsIds id, Dictionary<string, object?>? section)
    {
        var path = $"settings.{id}";
        var watched = Unread.Watch(path, section ?? []);
        Log.Try(
            () => featureCallbacks[id](new JsonDictionary(watched)), $"The feature settings {id} could not be applied");
        Unread.Tell(path, watched);
    }
}
