using static Glyphora.Client.Features.LiveEvents.EventNotifications;

namespace Glyphora.Client.Features.LiveEvents;

/// <summary>Keeps the list of events. It comes from the cache at first, and then from the server.</summary>
public sealed class GameEventsManager : MonoSingleton<GameEventsManager>
{
    /// <summary>The server's LiveEventsFeature answers here.</summary>
    public const string ApiUrl = "/api/game_events";

    public const string VersionString = "9";

    const string Prefkey = "GameEventsDataV2", TimeCheatStampKey = "GameEventsTimeCheat";
    const float FirstFetchSeconds = 2.4f, PurgeSeconds = 1;
    const int SecondsToLastUpdate = 20, Timeout = 20;

    readonly Dictionary<int, string> lastWrites = []; // what was last sent, by the event's id
    List<GameEventV2> eventList = [], expired = [];
    DateTime lastServerUpdate;
    float timeToUpdate = PurgeSeconds;
    bool synching, isAnswering;

    /// <summary>Whether the cache has been read.</summary>
    public bool IsAvailable { get; private set; }

    /// <summary>All known runs, in the order in which they came.</summary>
    public IReadOnlyList<GameEventV2> GetGameEvents => eventList;

    /// <summary>The time from which the server counts the seconds until a run begins and ends.</summary>
    public DateTime ServerTime => ServerHandler.ServerTime;

    public string GetLastEventsResponseDebug { get; private set; } = "no response ever";

    /// <summary>
    /// Updates the handlers without asking the server, since a level needs them before its board is made.
    /// </summary>
    public void Announce()
    {
        LoadCache();
        Purge();
        Bus.Post(this, OnGameEventDataReceived);
    }

    public void CheckAndRequestServerEvents()
    {
        if (IsAvailable && !synching)
            RequestServerEvents();
    }

    public void RequestServerEvents()
    {
        // A time that was put right must not keep the game from asking until it has caught up.
        var wasJustAsked = (DateTimeCheat.ServerNow - lastServerUpdate).TotalSeconds is >= 0 and < SecondsToLastUpdate;
        if (wasJustAsked || App.Player.Id == Player.NoId)
        {
            Announce();
            return;
        }

        lastServerUpdate = DateTimeCheat.ServerNow;
        var query = Signed(new() { ["bucket"] = App.Player.PlayerBucket });
        App.NetworkManager.DoGet(ApiUrl, RequestResponse, query, Timeout);
    }

    /// <summary>Tells the server of the player's progress. What fails is not sent again.</summary>
    public void PutUpdate(int eventId, Dictionary<string, object?> data)
    {
        // A handler may write in reply to an answer. If the server answers without taking the data over, that would go
        // on for ever.
        var write = Json.Write(data);
        if (isAnswering && lastWrites.GetValueOrDefault(eventId) == write)
            return;

        // A handler may outlast its run until the level ends, but the server doesn't know expired runs any more.
        lastWrites[eventId] = write;
        Purge();
        if (eventList.Exists(record => record.Id == eventId))
            App.NetworkManager.DoPut($"{ApiUrl}/{eventId}", Signed(data), PutResponse, Timeout);
    }

    /// <summary>
    /// The runs that have expired since the last call, even if the game was closed then. Until this call they stay in
    /// the cache.
    /// </summary>
    /// <param name="isHeld">Whether a run has to wait for a later call.</param>
    public List<GameEventV2> TakeExpired(Predicate<GameEventV2> isHeld)
    {
        var taken = expired.FindAll(record => !isHeld(record));
        expired = expired.FindAll(isHeld);
        if (taken.Count > 0)
            StoreData();
        return taken;
    }

    /// <summary>
    /// Adds a record that a feature has made up, unless there is one of the same type. Another run's gives way to it.
    /// </summary>
    public void UpdateGameEvent(GameEventV2 record)
    {
        eventList.RemoveAll(known =>
            known.Type == record.Type && known.Name == "" && known.TimeStart != record.TimeStart);
        if (!eventList.Exists(known => known.Type == record.Type))
            eventList.Add(record);
    }

    /// <param name="onReply">Called with the reply, or with null if the request has failed.</param>
    public void GetCustomData(
        int eventId, string subPath, Dictionary<string, object?> query, Action<Dictionary<string, object?>?> onReply) =>
        App.NetworkManager.DoGet(PathOf(eventId, subPath), (_, reply) => onReply(reply), query, Timeout);

    /// <inheritdoc cref="GetCustomData"/>
    public void PostCustomData(
        int eventId, string subPath, Dictionary<string, object?> body, Action<Dictionary<string, object?>?> onReply) =>
        App.NetworkManager.DoPost(PathOf(eventId, subPath), body, (_, reply) => onReply(reply), Timeout);

    protected override void InitMonoSingleton()
    {
        SceneDictator.Instance.OnSceneLoaded.Add(OnSceneLoaded);
        Bus.Hear(Notifications.OnLocalize, OnLocalize);
        Bus.Hear(Notifications.OnServerResponded, OnServerResponded);
        AsyncExecution.Instance.Async(FetchFirst, FirstFetchSeconds);
    }

    protected override void OnUpdate()
    {
        timeToUpdate -= Stage.Clock.Delta;
        if (timeToUpdate > 0)
            return;

        Purge();
        if (expired.Count > 0 && SceneDictator.GetActiveSceneType() == SceneType.Lobby && Sight.IsQuiet)
            Announce(); // in a level, their handlers stay until its end
    }

    void FetchFirst()
    {
        Announce();
        RequestServerEvents();
    }

    void OnSceneLoaded(SceneType scene)
    {
        if (scene is SceneType.Lobby or SceneType.Game)
            CheckAndRequestServerEvents();
    }

    void OnLocalize()
    {
        lastServerUpdate = default;
        if (IsAvailable)
            RequestServerEvents();
    }

    /// <summary>Asks for the events as soon as the first answer has told who the player is.</summary>
    void OnServerResponded()
    {
        if (IsAvailable && lastServerUpdate == default)
            RequestServerEvents();
    }

    void LoadCache()
    {
        if (IsAvailable)
            return;

        IsAvailable = synching = true;
        if (!Stage.Settings.HasKey(Prefkey))
            return;

        foreach (var stored in Json.ReadList(Stage.Settings.GetString(Prefkey)) ?? [null])
        {
            try
            {
                var record = new GameEventV2();
                record.Deserialize(AsObject(stored));
                eventList.Add(record);
            }
            catch (FormatException)
            {
                Log.Warning("Unable to parse game event data, requestin from server.");
            }
        }
    }

    void RequestResponse(string url, Dictionary<string, object?>? reply)
    {
        GetLastEventsResponseDebug = Json.Write(reply, indented: true);
        Tell($"LATEST EVENTS RESPONSE :{GetLastEventsResponseDebug}");
        synching = false;
        var answer = new JsonDictionary(reply);
        if (answer.GetBool("success") && answer.GetList("game_events") is { } descriptions)
        {
            Stage.One<ServerClock>().Hear(answer);
            eventList.RemoveAll(IsFromTheFuture);
            descriptions.ForEach(UpdateDesc);
        }

        Announce();
    }

    /// <summary>
    /// Whether a run was sent while the clock was ahead, which has been set back since. The server may use the same
    /// clock. Such a run would block those that really take place.
    /// </summary>
    bool IsFromTheFuture(GameEventV2 record) => record.LastTimestamp > ServerTime.AddHours(1);

    void PutResponse(string url, Dictionary<string, object?>? reply)
    {
        synching = false;
        Tell($"EVENT PUT RESPONSE :{Json.Write(reply, indented: true)}");
        if (reply == null || !new JsonDictionary(reply).GetBool("success"))
            return;

        if (reply.ContainsKey("id"))
            UpdateDesc(reply);
        isAnswering = true;
        Bus.Post(this, OnGameEventDataPutResponse, reply.ToDictionary());
        isAnswering = false;
    }

    /// <summary>
    /// Takes over a description from the server. A known record is changed in place, so that its handler sees the
    /// change.
    /// </summary>
    void UpdateDesc(object? description)
    {
        try
        {
            var record = new GameEventV2();
            record.Init(AsObject(description), ServerTime); // unreadable members throw here, before anything is changed
            var known = eventList.Concat(expired).FirstOrDefault(other => other.Id == record.Id);
            known?.Update(AsObject(description), ServerTime);
            known ??= record;
            if (!HasExpired(known) && !eventList.Contains(known)) // the server goes on listing a run that was taken out
            {
                expired.Remove(known);
                eventList.Add(known);
            }

            StoreData();
        }
        catch (FormatException)
        {
            Tell($"Unable to parse Game Event{Json.Write(description)}");
        }
    }

    void StoreData()
    {
        if (!IsAvailable)
            return;

        Stage.Settings.SetString(
            Prefkey, Json.Write(eventList.Concat(expired).Select(record => record.Serialize())));
        Stage.Settings.SetString(TimeCheatStampKey, VLMDateTime.SerializeInvariant(DateTimeCheat.ServerNow));
    }

    void Purge()
    {
        timeToUpdate = PurgeSeconds;
        if (!eventList.Exists(HasExpired))
            return;

        expired.AddRange(eventList.Where(HasExpired));
        eventList = [.. eventList.Except(expired)];
    }

    static bool HasExpired(GameEventV2 record) => record.TimeExpire < DateTimeCheat.ServerNow;

    static Dictionary<string, object?> Signed(Dictionary<string, object?> data) => new(data)
    {
        ["p"] = "a",
        ["v"] = VersionString,
        ["client_version"] = DeviceIdPlugin.GetClientVersion(),
        ["user_id"] = App.Player.Id,
    };

    static Dictionary<string, object?> AsObject(object? value) =>
        value as Dictionary<string, object?> ?? throw new FormatException("An event is an object.");

    static string PathOf(int eventId, string subPath) => $"{ApiUrl}/{eventId}{(subPath == "" ? "" : "/")}{subPath}";

    static void Tell(string text)
    {
        if (Logger.GameEvents)
            Log.Note(text);
    }
}
