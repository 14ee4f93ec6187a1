using System.Collections;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Glyphora.Client;

/// <summary>
/// Called when a request is over, with its address and the server's JSON object, which is null when there is none.
/// </summary>
public delegate void ReplyHandler(string url, Dictionary<string, object?>? reply);

public enum ServerType
{
    GAME_SERVER,
    ADMIN_SERVER,
}

/// <summary>
/// Sends requests to the game server. They run side by side while the game goes on, and are never repeated: a caller
/// who needs another try asks again, at the latest after the sync that follows a lost answer. Each request waits until
/// the changes of its frame are saved, so that the server never knows of something that a kill could still undo.
/// </summary>
/// <param name="serverURL">Where the server is: a scheme, a host, and a path if it has one.</param>
/// <param name="adminServerURL">
/// The server for requests of administrators. If it is missing or empty, the game server answers them.
/// </param>
public sealed class JsonApiRequester(string serverURL, string? adminServerURL = null)
{
    const int DefaultTimeout = 20;
    const int LongestReply = 2 << 20;
    const string UserAgent = "user_agent", UserId = "user_id";

    /// <summary>Signs that may stand in an address as they are, besides letters, digits and "-._~".</summary>
    const string Reserved = ":/?#[]@!$&'()*+,;=";

    /// <summary>Reserved signs that have to be escaped in a query, because they would end a value.</summary>
    const string QuerySigns = "&#+=";

    static readonly TimeSpan LongestLookUp = TimeSpan.FromSeconds(0.5);
    static readonly TimeSpan LongestSave = TimeSpan.FromSeconds(5);
    static readonly TimeSpan Throttle = TimeSpan.FromSeconds(3);

    /// <summary>
    /// The address of the game server. Empty until the game's own server has started, if the configuration names no
    /// other.
    /// </summary>
    public string ServerURL { get; set; } = serverURL;

    /// <summary>
    /// Whether the server can be reached from other machines, so that its addresses are of use to friends. The game's
    /// own server can't.
    /// </summary>
    public bool IsForOthers => !Uri.TryCreate(ServerURL, UriKind.Absolute, out var address) || !address.IsLoopback;

    /// <summary>For testers: whether each request takes some seconds longer.</summary>
    public bool HackThrottle { get; set; }

    /// <summary>Whether the server's name can be found. If it can't, asking holds up the game for a moment.</summary>
    public bool Reachable
    {
        get
        {
            if (!Uri.TryCreate(ServerURL, UriKind.Absolute, out var address))
                return false;

            try
            {
                return Dns.GetHostAddressesAsync(address.DnsSafeHost).Wait(LongestLookUp);
            }
            catch (AggregateException failure) when (failure.InnerException is SocketException)
            {
                return false;
            }
        }
    }

    /// <param name="timeout">How many seconds to wait for the reply.</param>
    /// <param name="destroy">Whether to forget the request, and never call back, once another scene is on.</param>
    /// <param name="processParamNamedArrays">
    /// Whether a list under a key with "[]" becomes one parameter for each element.
    /// </param>
    public void DoGet(
        string path, ReplyHandler? onComplete, IDictionary<string, object?>? getParams = null,
        int timeout = DefaultTimeout, bool destroy = false, bool processParamNamedArrays = false)
    {
        getParams ??= new Dictionary<string, object?>();
        getParams.TryAdd(UserAgent, DeviceProperties.UserAgent);
        var query = ToGetParams(getParams, processParamNamedArrays);
        DoRequest($"{path}?{query}", HttpMethod.Get, null, onComplete, timeout, destroy);
    }

    public void DoPost(
        string path, IDictionary<string, object?>? postBody, ReplyHandler? onComplete, int timeout = DefaultTimeout,
        bool destroy = false, ServerType serverType = ServerType.GAME_SERVER) =>
        DoRequest(path, HttpMethod.Post, postBody, onComplete, timeout, destroy, serverType);

    /// <param name="onUnknown">
    /// Called after <paramref name="onComplete"/> when the server doesn't know what the path names.
    /// </param>
    public void DoPut(
        string path, IDictionary<string, object?>? postBody, ReplyHandler? onComplete, int timeout = DefaultTimeout,
        bool destroy = false, Action? onUnknown = null) =>
        DoRequest(path, HttpMethod.Put, postBody, onComplete, timeout, destroy, onUnknown: onUnknown);

    public void DoDelete(
        string path, ReplyHandler? onComplete, IDictionary<string, object?>? deleteParams = null,
        int timeout = DefaultTimeout, bool destroy = false) =>
        DoRequest(
            deleteParams == null ? path : $"{path}?{ToGetParams(deleteParams)}", HttpMethod.Delete, null, onComplete,
            timeout, destroy);

    /// <summary>The parameters as a query, ready to stand in an address.</summary>
    public static string ToGetParams(IDictionary<string, object?> parameters, bool processParamNamedArrays = false) =>
        string.Join('&', parameters.SelectMany(parameter => parameter switch
        {
            (var key, string text) => [Piece(key, text)],
            (var key, IEnumerable list) when processParamNamedArrays && key.Contains("[]") =>
                list.Cast<object?>().Select(element => Piece(key, element)),
            (var key, IEnumerable list) => [Piece(key, Json.Write(list))],
            var (key, value) => [Piece(key, value)],
        }));

    /// <summary>
    /// Makes an address of a path such as "/files/fox.png". Only the path is fit to be stored: the port of the game's
    /// own server changes at every start.
    /// </summary>
    internal Destination Locate(string url)
    {
        if (url.StartsWith('/'))
            url = ServerURL + url;
        return IsOurs(url)
            ? new(url, (App.Player.Uuid, WordApp.GetBehavior().MetaGameBehavior.GetCurrentLanguage()))
            : new(url);
    }

    bool IsOurs(string url) =>
        Uri.TryCreate(url, UriKind.Absolute, out var asked) &&
        Uri.TryCreate(ServerURL, UriKind.Absolute, out var ours) &&
        (asked.Scheme, asked.Host, asked.Port) == (ours.Scheme, ours.Host, ours.Port);

    static string Piece(string key, object? value) => $"{Escape(key)}={Escape($"{value}")}";

    static string Escape(string text) => string.Concat(text.EnumerateRunes().Select(sign => $"{sign}" switch
    {
        " " => "+",
        var kept when Reserved.Contains(kept) && !QuerySigns.Contains(kept) => kept,
        var other => Uri.EscapeDataString(other),
    }));

    void DoRequest(
        string path, HttpMethod method, IDictionary<string, object?>? body, ReplyHandler? onComplete, int timeout,
        bool destroy, ServerType serverType = ServerType.GAME_SERVER, Action? onUnknown = null)
    {
        if (!ServerHandler.Instance.AllowServerConnection || Stage.Current.StartsOver)
            return; // another player may own all this by now

        body?.TryAdd(UserAgent, DeviceProperties.UserAgent);
        var isForAdmins = serverType == ServerType.ADMIN_SERVER && !string.IsNullOrEmpty(adminServerURL);
        var server = isForAdmins ? adminServerURL : ServerURL;
        if (server == "")
            onComplete?.Invoke(path, null); // the game goes on without a server
        else if (LacksPlayerId(path, body) ||
            ServerHandler.Instance.IsPlayerLeaving && !path.StartsWith("/api/imports"))
            Stage.Current.Routines.Run(NoAnswer());
        else
            Stage.Current.Routines.Run(
                Execute(server + path, method, Json.Write(body), onComplete, timeout, destroy, onUnknown));

        IEnumerator NoAnswer()
        {
            yield return null;
            onComplete?.Invoke(path, null);
        }
    }

    /// <summary>
    /// Whether a request speaks for a player to whom the server has given no id yet. Such a request isn't sent, because
    /// the server would refuse it. The first sync makes up for it.
    /// </summary>
    static bool LacksPlayerId(string path, IDictionary<string, object?>? body) =>
        body != null && body.TryGetValue(UserId, out var id) && id is Player.NoId ||
        path.Contains(Piece(UserId, Player.NoId) + '&');

    /// <summary>Carries out one request, from its start to the call back.</summary>
    IEnumerator Execute(
        string url, HttpMethod method, string body, ReplyHandler? onComplete, int timeout, bool destroy,
        Action? onUnknown)
    {
        var scene = Stage.Current.Scenes.Active.Name;
        var calendar = Stage.Current.Calendar;
        var sent = calendar.GetTimestamp();
        using var cancelled = new CancellationTokenSource();
        var destination = Locate(url);
        var delay = HackThrottle ? Throttle : TimeSpan.Zero;
        var saved = Stage.One<PrefsSerializationManager>().FrameSaved;
        var transfer = Task.Run(() => Transfer(destination, method, body, saved, delay, cancelled.Token));

        do // the answer never comes before the caller goes on, however fast the server is
        {
            yield return Wait.Watching(transfer);
            if (destroy && Stage.Current.Scenes.Active.Name != scene)
            {
                cancelled.Cancel();
                yield break;
            }
        }
        while (!transfer.IsCompleted && IsInTime());

        // Where the machine has slept before the answer was read, all that it tells is of yesterday, even the time.
        Dictionary<string, object?>? reply = null;
        if (transfer.IsCompletedSuccessfully && IsInTime())
            reply = transfer.Result;
        else
        {
            Transfers.Explain($"{method} {url}", transfer);
            cancelled.Cancel();
            if (!IsRefused(transfer))
                CatchingUp.Current.Begin();
        }

        onComplete?.Invoke(url, reply);
        if (transfer.Exception?.InnerException is HttpRequestException { StatusCode: HttpStatusCode.NotFound })
            onUnknown?.Invoke();

        bool IsInTime() => calendar.GetElapsedTime(sent).TotalSeconds < timeout;
    }

    /// <summary>
    /// Whether the server has refused the request. Otherwise its answer was lost, or it has failed itself, or it will
    /// hear no more for the moment.
    /// </summary>
    static bool IsRefused(Task transfer) => transfer.Exception?.InnerException is HttpRequestException
    {
        StatusCode: >= HttpStatusCode.BadRequest and < HttpStatusCode.InternalServerError and
            not HttpStatusCode.TooManyRequests,
    };

    static async Task<Dictionary<string, object?>?> Transfer(
        Destination destination, HttpMethod method, string body, Task saved, TimeSpan delay,
        CancellationToken cancelled)
    {
        // A disk that refuses or hangs doesn't keep the player from the server.
        await saved.WaitAsync(LongestSave, cancelled).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        await Task.Delay(delay, cancelled);
        var hasBody = method == HttpMethod.Post || method == HttpMethod.Put;
        var content = new StringContent(hasBody ? body : "", Encoding.UTF8, "application/json");
        var reply = await destination.Send(method, content, LongestReply, cancelled);
        return Json.ReadObject(Encoding.UTF8.GetString(reply));
    }
}
