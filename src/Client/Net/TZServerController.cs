namespace Glyphora.Client;

public enum RequestType
{
    GET,
    POST,
    PUT,
    DELETE,
}

/// <summary>
/// Asks the game server for the meanings of words and more, and checks each reply before the caller gets it.
/// </summary>
public sealed class TZServerController : MonoSingleton<TZServerController>
{
    const string Definitions = "/api/word/definitions/";

    /// <summary>Called with every good reply before the caller gets it.</summary>
    public Action<Dictionary<string, object?>>? DataFilter { get; set; }

    /// <summary>Asks what a word means. Nobody is called back once another scene is on.</summary>
    /// <param name="onFailure">Called with the server's refusal, or with null when there was no reply.</param>
    public void GetWordDefinition(
        string word, Action<Dictionary<string, object?>>? callback, Action<Dictionary<string, object?>?>? onFailure) =>
        App.NetworkManager.DoGet(
            Definitions + Uri.EscapeDataString(word), Screen(callback, onFailure, doPostUpdate: true), timeout: 2,
            destroy: true);

    public void DoRequest(
        RequestType verb, string uri, Dictionary<string, object?>? requestParameters,
        Action<Dictionary<string, object?>>? onComplete, bool doPostUpdate,
        Action<Dictionary<string, object?>?>? onFailure)
    {
        var server = App.NetworkManager;
        var screened = Screen(onComplete, onFailure, doPostUpdate);
        switch (verb)
        {
            case RequestType.GET:
                server.DoGet(uri, screened, requestParameters, timeout: 20, destroy: true);
                break;
            case RequestType.POST:
                server.DoPost(uri, requestParameters, screened, timeout: 10, destroy: true);
                break;
            case RequestType.PUT:
                server.DoPut(uri, requestParameters, screened, timeout: 10, destroy: true);
                break;
            case RequestType.DELETE:
                server.DoDelete(uri, screened, requestParameters, timeout: 10, destroy: true);
                break;
        }
    }

    /// <summary>Whether the caller may get the reply.</summary>
    public bool PreProcessFilter(
        Dictionary<string, object?>? response, Action<Dictionary<string, object?>?>? onFailure)
    {
        if (response == null || response.GetValueOrDefault("success") is false)
        {
            onFailure?.Invoke(response);
            return false;
        }

        DataFilter?.Invoke(response);
        return response.GetValueOrDefault("data_flush") is not true;
    }

    ReplyHandler Screen(
        Action<Dictionary<string, object?>>? callback, Action<Dictionary<string, object?>?>? onFailure,
        bool doPostUpdate) => (_, response) =>
    {
        if (!PreProcessFilter(response, onFailure))
            return;

        callback?.Invoke(response!);
        if (doPostUpdate)
            Bus.Post(this, Notifications.OnTZServerUpateNotification);
    };
}
