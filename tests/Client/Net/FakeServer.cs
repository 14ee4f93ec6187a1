using System.Collections.Concurrent;
using System.Collections.Specialized;
using System.Net;
using System.Text;

namespace Glyphora.Client.Tests;

/// <param name="Target">The path and the query, as they were sent.</param>
public sealed record Heard(
    string Method, string Target, Dictionary<string, object?>? Body, NameValueCollection Headers);

/// <summary>A game server that answers what a test tells it to, and remembers what it was asked.</summary>
public sealed class FakeServer : IDisposable
{
    readonly HttpListener listener;
    readonly ConcurrentQueue<Heard> heard = [];

    public FakeServer()
    {
        listener = Open();
        _ = Listen();
    }

    public string Address { get; private set; } = "";

    public IReadOnlyList<Heard> Requests => [.. heard];

    /// <summary>Files by their target; what isn't here is answered by <see cref="Answer"/>.</summary>
    public Dictionary<string, byte[]> Files { get; } = [];

    /// <summary>The reply's status and body. A status of 0 never answers; the body of 302 is where it leads.</summary>
    public Func<Heard, (int Status, string Body)> Answer { get; set; } = _ => (200, "{}");

    public Heard Last(string beginning) => Requests.Last(request => request.Target.StartsWith(beginning));

    public void Dispose() => listener.Close();

    /// <summary>Takes the first port that is free.</summary>
    HttpListener Open()
    {
        for (var port = 41_000 + Random.Shared.Next(10_000); ; port++)
        {
            var attempt = new HttpListener();
            Address = $"http://127.0.0.1:{port}";
            attempt.Prefixes.Add(Address + "/");
            try
            {
                attempt.Start();
                return attempt;
            }
            catch (HttpListenerException)
            {
                // somebody has it
            }
        }
    }

    async Task Listen()
    {
        while (listener.IsListening)
        {
            HttpListenerContext context;
            try
            {
                context = await listener.GetContextAsync();
            }
            catch (Exception) when (!listener.IsListening)
            {
                return;
            }

            using var reader = new StreamReader(context.Request.InputStream, Encoding.UTF8);
            var request = new Heard(
                context.Request.HttpMethod, context.Request.RawUrl!, Json.ReadObject(await reader.ReadToEndAsync()),
                context.Request.Headers);
            heard.Enqueue(request);
            if (Files.TryGetValue(request.Target, out var file))
            {
                context.Response.Close(file, willBlock: false);
                continue;
            }

            var (status, body) = Answer(request);
            if (status == 0)
                continue;

            context.Response.StatusCode = status;
            if (status == 302)
                context.Response.RedirectLocation = body;
            _ = Send(context.Response, Encoding.UTF8.GetBytes(body)); // it fails when the game has heard enough
        }
    }

    static async Task Send(HttpListenerResponse response, byte[] body)
    {
        response.ContentLength64 = body.Length;
        await response.OutputStream.WriteAsync(body);
        response.Close();
    }
}

/// <summary>
/// Tests that wait for a server run one at a time, when all others are over: a busy machine would let time-outs pass.
/// </summary>
[CollectionDefinition(Name, DisableParallelization = true)]
public sealed class RealTime
{
    public const string Name = "Real time";
}
