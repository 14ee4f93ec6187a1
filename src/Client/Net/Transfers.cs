using System.Net;

namespace Glyphora.Client;

/// <summary>What requests and downloads have in common.</summary>
static class Transfers
{
    public static HttpClient Http { get; } = Client(followsRedirects: true);

    /// <summary>
    /// The client for the game server. It follows no redirects, because they would take the request's headers to
    /// another host.
    /// </summary>
    public static HttpClient Direct { get; } = Client(followsRedirects: false);

    /// <summary>
    /// Logs why a transfer failed. To be without a network, far from a server or among too many others who ask it is
    /// normal and only a note in the log. A refusal is an error, because one of the two sides has made a mistake.
    /// </summary>
    /// <param name="what">What has failed, such as "The download of fox.png".</param>
    public static void Explain(string what, Task transfer)
    {
        var reason = transfer.Exception?.InnerException;
        var isNormal = reason switch
        {
            null or IOException => true,
            HttpRequestException { HttpRequestError: HttpRequestError.SecureConnectionError } => false,
            HttpRequestException { HttpRequestError: HttpRequestError.ConfigurationLimitExceeded } => false,
            HttpRequestException request => request.StatusCode is null or HttpStatusCode.TooManyRequests,
            _ => false,
        };

        var text = $"{what} failed: {reason?.Message ?? "it took too long"}";
        if (isNormal)
            Log.Note(text);
        else
            D.LogClientError(text);
    }

    /// <summary>Makes a client without a time-out, because each transfer has its own.</summary>
    static HttpClient Client(bool followsRedirects) =>
        new(new SocketsHttpHandler { Proxy = new OutsideProxy(), AllowAutoRedirect = followsRedirects })
        {
            Timeout = Timeout.InfiniteTimeSpan,
        };

    /// <summary>
    /// The system's proxy. The game's own server is reached without it, because the proxy would look for that server on
    /// another machine.
    /// </summary>
    sealed class OutsideProxy : IWebProxy
    {
        public ICredentials? Credentials
        {
            get => HttpClient.DefaultProxy.Credentials;
            set => HttpClient.DefaultProxy.Credentials = value;
        }

        public Uri? GetProxy(Uri destination) => HttpClient.DefaultProxy.GetProxy(destination);

        public bool IsBypassed(Uri host) => host.IsLoopback || HttpClient.DefaultProxy.IsBypassed(host);
    }
}
