using System.Collections;
using Glyphora.Client.Features.Pets;

namespace Glyphora.Client;

/// <summary>
/// Keeps the player's record and the server's copy of it in step. One request sends the record, and brings back the
/// server's view of the player, what it grants them, the remote configuration and the server's time.
/// </summary>
public sealed partial class ServerHandler : DefaultHandler<ServerHandler>
{
    const string Users = "/api/users";
    const string UnidentifiableDevice = "unidentifiableAndroid";
    const string SentSocialId = "sent_facebook_app_user_id";
    const string Leaving = "player_leaving";

    static readonly string[] NoSocialId = ["default", "sent"];

    /// <summary>The names of the acquisition data in a request, and their keys in the settings.</summary>
    static readonly (string Name, string Setting)[] Acquisition =
    [
        ("n", "kpp_attr_net"), ("ad", "kpp_attr_ad"), ("cid", "kpp_attr_cam"), ("tok", "kpp_attr_tok"),
        ("tra", "kpp_attr_tra"),
    ];

    bool isStranger;
    string settingsKept = ""; // by the server, as far as this game knows

    /// <summary>
    /// The time by which the server dates its replies. All else asks <see cref="DateTimeCheat.ServerNow"/>, which
    /// testers can move.
    /// </summary>
    public static DateTime ServerTime => Stage.One<ServerClock>().Now;

    /// <summary><see cref="DateTimeCheat.ServerNow"/> in seconds since 1970.</summary>
    public static int UnixServerTime => (int)JsonDictionary.TotalSeconds(DateTimeCheat.ServerNow);

    /// <summary>Whether requests may be sent. The server can forbid them until the game starts again.</summary>
    public bool AllowServerConnection { get; private set; } = true;

    /// <summary>Whether a request is under way whose reply will be applied.</summary>
    public bool InRequesting { get; private set; }

    /// <summary>
    /// Whether the server was asked for an earlier progress in place of this one. Until its answer comes, even after a
    /// kill, it hears nothing else from the game: that would be said of the restored player.
    /// </summary>
    public bool IsPlayerLeaving
    {
        get => Stage.Settings.HasKey(Leaving);
        set
        {
            if (value)
                Stage.Settings.SetInt(Leaving, 1);
            else
                Stage.Settings.DeleteKey(Leaving);
        }
    }

    /// <summary>
    /// Sends the player's record, unless a request is under way already. The message bus tells how it ends.
    /// </summary>
    /// <param name="immediate">Whether to send it in any case, and to ignore the reply.</param>
    /// <param name="reset">Whether the server is to forget what it knows.</param>
    public void RequestDataFlush(bool immediate = false, bool reset = false)
    {
        if (InRequesting && !immediate || !AllowServerConnection || App.Player.Uuid == UnidentifiableDevice ||
            !App.NetworkManager.Reachable || IsPlayerLeaving)
            return;
        if (PrefsSerializationManager.IsSaveUnopened)
            return; // a guest must neither replace the player's record nor take what is sent only once

        InRequesting |= !immediate;
        Stage.Current.Routines.Run(Send(immediate, reset));
    }

    /// <summary>
    /// Sends the record at the end of the frame. Only then has all changed that belongs together, such as a prize and
    /// the mark that it is paid.
    /// </summary>
    IEnumerator Send(bool immediate, bool reset)
    {
        yield return Wait.EndOfFrame;

        var player = App.Player;
        var body = new Dictionary<string, object?>();
        if (immediate)
            body["no_update"] = true;
        if (reset)
            body["hard_reset"] = true;
        body["versions"] = StorageManager.EncodeInitialVersions();
        body["device"] = player.Uuid;

        var isKnown = player.Id != Player.NoId && !isStranger;
        var settings = isKnown ? PlayersSettings.Pack() : "";
        if (isKnown)
            body["user"] = EncodeUser(player, settings);
        else
            body["gifts_had"] = player.GiftsHad;
        body["bucket"] = player.PlayerBucket;
        body["device_properties"] = Player.GetDeviceProperties();
        body["ps_knobs"] = true;
        if (isKnown)
            body["_method"] = "PUT";
        AddSocialId(body);
        body["ua"] = Acquisition.ToDictionary(
            entry => entry.Name, object? (entry) => Stage.Settings.GetString(entry.Setting, "none"));

        ReplyHandler? onComplete = immediate ? null : (url, response) =>
        {
            var kept = new JsonDictionary(response).Part("user");
            if (kept.Contains("id") && !kept.GetBool("lacks_settings"))
                settingsKept = settings;
            OnRequestResponse(url, response);
        };
        if (isKnown)
            App.NetworkManager.DoPut($"{Users}/{player.Id}", body, onComplete, onUnknown: RegisterAnew);
        else
            App.NetworkManager.DoPost(Users, body, onComplete);
    }

    /// <summary>Applies the server's view of the player, what it grants them, the configuration and its time.</summary>
    /// <param name="forceUpdate">Whether to take the server's record even where the player's own is ahead.</param>
    public void UpdatedFromServer(Dictionary<string, object?> serverResponse, bool forceUpdate)
    {
        var reply = new JsonDictionary(serverResponse);
        Stage.One<ServerClock>().Hear(reply); // first, because what the reply grants is counted from now
        App.Player.ForceUpdateFromServer = forceUpdate;
        if (reply.GetDictionary("user") is { } user)
        {
            Log.Try(() => App.Player.UpdateData(user), "The server's record of the player could not be read");
            ProcessAwards(user);
            ProcessMessages(user);
        }

        App.StorageManager.OnDataUpdate(serverResponse);
    }

    protected override void AwakeLogic() => LoadAwardsAndMessages();

    Dictionary<string, object?> EncodeUser(Player player, string settings)
    {
        player.Edition++;
        var user = player.Encode();
        if (settings != "" && settings != settingsKept)
            user[PlayersSettings.Member] = settings;
        settingsKept = ""; // until the server says so
        user["deviceId"] = player.Uuid;
        if (KLVPetsManager.Instance is { } pets)
            user["pets"] = Json.Write(pets.SerializeUnlockedPets());
        return user;
    }

    /// <summary>
    /// Adds the player's id in a social network. It is sent only once, whatever becomes of that request.
    /// </summary>
    static void AddSocialId(Dictionary<string, object?> body)
    {
        var id = Stage.Settings.GetString(NativeCallbacks.StoredSocialId, "default");
        if (NoSocialId.Contains(id) || Stage.Settings.GetString(SentSocialId, "default") != "default")
            return;

        Stage.Settings.SetString(SentSocialId, "sent");
        body["fb_auid"] = id;
    }

    void OnRequestResponse(string url, Dictionary<string, object?>? response)
    {
        InRequesting = false;
        var reply = new JsonDictionary(response);
        if (reply.Contains("no_server_data"))
        {
            AllowServerConnection = false;
            Log.Warning("NO SERVER DATA ALLOWED RESPONSE RECEIVED");
        }

        if (reply.GetJsonDictionary("meta")?.Contains("versions") != true)
        {
            Bus.Post(this, Notifications.OnServerFailed);
            return;
        }

        if (isStranger)
            App.Player.Id = Player.NoId; // not earlier, because a wrong server may have answered for a moment
        isStranger = false;
        UpdatedFromServer(reply.Data, forceUpdate: false);
        Bus.Post(
            this, Notifications.OnServerResponded, new Dictionary<string, object?> { ["response"] = response });
    }

    /// <summary>Registers the player again, because the server doesn't know them.</summary>
    void RegisterAnew()
    {
        isStranger = true;
        RequestDataFlush();
    }
}
