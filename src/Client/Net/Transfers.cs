using System.Net;

namespace Glyphora.Client;

/// <summary>What requests and downloads have in common.</summary>
static class Transfers
{
    public static HttpClient Http { get; } = Client(followsRedirects: true);

    /// <summary>For the game server: a redirect would take the request's headers to another host.</summary>
    public static HttpClient Direct { get; } = Client(followsRedirects: false);

    /// <summary>
    /// Says why a transfer brought nothing. Being without a network, or far from a server, is normal: that is for the
    /// log alone. An answer that refuses is a mistake on one of the two sides.
    /// </summary>
    /// <param name="what">Such as "The download of fox.png".</param>
    public static void Explain(string what, Task transfer)
    {
        var reason = transfer.Exception?.InnerException;
        var isOffline = reason switch
        {
            null or IOException => true,
            HttpRequestException { HttpRequestError: HttpRequestError.SecureConnectionError } => false,
            HttpRequestException { HttpRequestError: HttpRequestError.ConfigurationLimitExceeded } => false,
            HttpRequestException request => request.StatusCode == null,
            _ => false,
        };

        var text = $"{what} failed: {reason?.Message ?? "it took too long"}";
        if (isOffline)
            Log.Note(text);
        else
            D.LogClientError(text);
    }

    /// <summary>Each transfer has a time-out of its own.</summary>
    static HttpClient Client(bool followsRedirects) =>
        new(new SocketsHttpHandler { Proxy = new OutsideProxy(), AllowAutoRedirect = followsRedirects })
        {
            Timeout = Timeout.InfiniteTimeSpan,
        };

    /// <summary>The system's proxy, which would look for the game's own server on a machine of its own.</summary>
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
