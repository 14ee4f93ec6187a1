global using LeaguesReply = System.Action<Glyphora.Client.JsonDictionary>;

using System.Collections;

namespace Glyphora.Client.Features.Clubs;

public enum RequestType { POST, PUT, GET, DELETE }

/// <summary>
/// Sends the requests about clubs. A successful reply goes to the data controller, then to whoever asked, then to the
/// screens; an error goes to the manager. Replies count even after a change of scenes, since what was bought must be
/// paid.
/// </summary>
public partial class LeaguesServerController : Component
{
    public const int REQUEST_TIMEOUT = 20;

    sealed class Shared
    {
        public SceneObject? BlockingRequest;
        public Newest Standings { get; } = new();
    }

    LeaguesReply? dataFilter;

    /// <summary>
    /// Stands for a request that removes a member. While it is under way, no other reply reaches the screens: it could
    /// still show that member.
    /// </summary>
    public static SceneObject? BlockingRequest
    {
        get => Stage.One<Shared>().BlockingRequest;
        private set
        {
            BlockingRequest?.Destroy();
            Stage.One<Shared>().BlockingRequest = value;
        }
    }

    /// <summary>
    /// Tells which reply has the newest data about the player's own membership. Every reply contains such data.
    /// </summary>
    public static Newest Standings => Stage.One<Shared>().Standings;

    public virtual void RegisterDataFilter(LeaguesReply filter) => dataFilter = filter;

    /// <param name="postUpdate">Whether the message bus tells what the reply has brought.</param>
    /// <param name="onFailure">Called with the path of the request.</param>
    /// <param name="isMove">Whether the player joins or leaves a club by this request.</param>
    public virtual void DoRequest(
        RequestType verb, string path, Dictionary<string, object?> parameters, LeaguesReply? onComplete,
        bool postUpdate = true, SceneObject? marker = null, Action<string>? onFailure = null, bool isMove = false)
    {
        if (IsLogged(path))
            Log.Note($"LEAGUES API REQUEST {verb}: {path} {Json.Write(parameters)}");

        var turn = Standings.Ask();
        if (isMove)
            Standings.Change();
        if (!ServerHandler.Instance.AllowServerConnection)
        {
            Run(NoAnswer()); // the network would drop the request silently, and a window may be waiting
            return;
        }

        var network = App.NetworkManager;
        switch (verb)
        {
            case RequestType.POST:
                network.DoPost(path, parameters, Receive, REQUEST_TIMEOUT);
                break;
            case RequestType.PUT:
                network.DoPut(path, parameters, Receive, REQUEST_TIMEOUT);
                break;
            case RequestType.GET:
                network.DoGet(path, Receive, parameters, REQUEST_TIMEOUT);
                break;
            case RequestType.DELETE:
                network.DoDelete(path, Receive, parameters, REQUEST_TIMEOUT);
                break;
        }

        IEnumerator NoAnswer()
        {
            yield return null;
            Receive(path, null);
        }

        void Receive(string url, Dictionary<string, object?>? data)
        {
            if (IsDestroyed)
                return;

            if (isMove)
                Standings.Change(); // answers to questions asked meanwhile may describe the old club
            else if (data?.ContainsKey("myself") == true && !Standings.Takes(turn))
                data.Remove("myself");
            var reply = data == null ? null : new JsonDictionary(data);
            if (PreProcessFilter(path, reply))
            {
                onComplete?.Invoke(reply!);
                if (postUpdate)
                    TryPostUpdate(reply!, marker);
                return;
            }

            onFailure?.Invoke(path);
            if (BlockingRequest == marker)
                BlockingRequest = null;
        }
    }

    /// <returns>Whether the reply may go to whoever asked.</returns>
    public virtual bool PreProcessFilter(string path, JsonDictionary? reply)
    {
        if (IsLogged(path))
            Log.Note($"LEAGUES API RESPONSE: {path} :: {Json.Write(reply?.Data, indented: true)}");

        if (reply == null || reply.Contains("success") && !reply.GetBool("success"))
        {
            LeaguesManager.Instance?.HandleError(path, reply);
            return false;
        }

        dataFilter?.Invoke(reply);
        return !reply.GetBool("data_flush");
    }

    public static void TryPostUpdate(JsonDictionary reply, SceneObject? marker)
    {
        if (BlockingRequest != null && BlockingRequest != marker)
            return;

        foreach (var (key, news) in LeaguesNotifyController.News)
        {
            if (reply.Contains(key))
                LeaguesManager.NOTIFY_API?.Notify(news);
        }

        LeaguesManager.NOTIFY_API?.Notify(LeaguesNotifyType.OnDataUpdate);
        if (BlockingRequest == marker)
            BlockingRequest = null;
    }

    /// <summary>Whether to log a request. What people write to each other is kept out of the log.</summary>
    static bool IsLogged(string path) => Logger.Leagues && !path.Contains("/log/") && !path.Contains("/chat/");
}
