using Microsoft.AspNetCore.HttpOverrides;
using Microsoft.AspNetCore.WebUtilities;
using Microsoft.Extensions.FileProviders;

namespace Glyphora.Server;

public sealed class GameServer : IAsyncDisposable
{
    readonly WebApplication app;
    readonly Tuning tuning;

    GameServer(WebApplication app, Tuning tuning)
    {
        this.app = app;
        this.tuning = tuning;
        var request = app.Services.GetRequiredService<IHttpContextAccessor>();
        app.Services.GetRequiredService<Records>().Committed +=
            () => Committed?.Invoke($"{request.HttpContext?.Request.Path}");
    }

    /// <summary>
    /// Raised with a request's path when what it has changed is on the disk, before the request goes on.
    /// </summary>
    public event Action<string>? Committed;

    public string Address => app.Urls.Single();

    /// <param name="complain">Hears of all that goes wrong, on any thread.</param>
    public static async Task<GameServer> Start(Arguments arguments, TimeProvider time, Action<string> complain)
    {
        var log = new Complaints(complain);
        var builder = WebApplication.CreateEmptyBuilder(new());
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel =>
        {
            kestrel.Listen(arguments.Address, arguments.Port);
            kestrel.Limits.MaxRequestBodySize = Body.Largest;
        });
        builder.Services.AddRoutingCore();
        builder.Services.AddHttpContextAccessor();
        builder.Services.AddRateLimiter(Allowance.Limit);
        builder.Services.Configure<RouteHandlerOptions>(options => options.ThrowOnBadRequest = true);
        builder.Services.Configure<HostOptions>(host => host.ShutdownTimeout = TimeSpan.FromSeconds(2));
        builder.Services.AddSingleton<IHostLifetime, Guest>();
        builder.Services.AddSingleton(_ => Records.Open(arguments.Data, time, log));
        builder.Logging.SetMinimumLevel(LogLevel.Warning)
            .AddFilter("Microsoft.Extensions.Hosting", LogLevel.None) // the program itself says why it can't start
            .AddFilter("Microsoft.AspNetCore.Server.Kestrel", LogLevel.Error) // its warnings tell of a busy machine
            .AddProvider(log);

        var app = builder.Build();
        var tuning = new Tuning(
            arguments.Tunings, Path.Combine(arguments.Data, "tuning.json"), log,
            arguments.WithParent ? null : new(Arguments.FindAsset("game/server")));
        var backend = new Backend(app, app.Services.GetRequiredService<Records>(), tuning, time, arguments);

        app.Use(AnswerFailuresInJson);
        app.UseForwardedHeaders(new() // of a proxy on this machine, and of nobody else
        {
            ForwardedHeaders = ForwardedHeaders.XForwardedFor,
        });
        if (Directory.Exists(arguments.Files))
            HandOut(new PhysicalFileProvider(Path.GetFullPath(arguments.Files)), app);
        app.UseRouting();
        Allowance.HoldStrangersUp(app);
        app.Use((context, next) =>
        {
            tuning.Refresh();
            return next(context);
        });

        app.MapGet("/", () => Results.Text("Glyphora's game server is running.")); // the game asks whether it is online
        backend.Records.Furnish(() =>
        {
            foreach (var plug in Features.All)
                plug(backend);
        });

        tuning.Refresh();
        await app.StartAsync();
        return new GameServer(app, tuning);
    }

    /// <summary>Lays one more tuning over those in force.</summary>
    public void Offer(string path) => tuning.Lay(path);

    public async ValueTask DisposeAsync()
    {
        await app.StopAsync();
        await app.DisposeAsync();
    }

    /// <summary>
    /// Hands out files under /files. Games ask for a picture as "fox.png" or "fox.jpg"; most are kept as WebP, which is
    /// smaller.
    /// </summary>
    static void HandOut(PhysicalFileProvider files, WebApplication app)
    {
        app.Use((context, next) =>
        {
            var request = context.Request;
            if (request.Path.StartsWithSegments("/files", out var file) &&
                Path.GetExtension(file.Value!) is ".png" or ".jpg" &&
                Path.ChangeExtension(file.Value!, ".webp") is var smaller && files.GetFileInfo(smaller).Exists)
                request.Path = "/files" + smaller;
            return next(context);
        });
        app.UseStaticFiles(new StaticFileOptions
        {
            RequestPath = "/files",
            FileProvider = files,
            ServeUnknownFileTypes = true, // bundles have no extension
        });
    }

    static async Task AnswerFailuresInJson(HttpContext context, RequestDelegate next)
    {
        var (status, error) = (0, "");
        try
        {
            await next(context);
            status = context.Response.StatusCode;
            error = ReasonPhrases.GetReasonPhrase(status);
        }
        catch (BadHttpRequestException wrong)
        {
            (status, error) = (wrong.StatusCode, wrong.Message);
        }
        catch (Exception failure) when (!context.RequestAborted.IsCancellationRequested)
        {
            var logger = context.RequestServices.GetRequiredService<ILogger<GameServer>>();
            logger.LogError(failure, "{Method} {Path} failed", context.Request.Method, context.Request.Path);
            (status, error) = (500, "The server failed; its log says why");
        }

        if (status >= 400 && !context.Response.HasStarted)
        {
            context.Response.StatusCode = status;
            await context.Response.WriteAsJsonAsync(Reply.Refusal(new() { ["error"] = error }));
        }
    }

    /// <summary>Leaves Ctrl+C to the program in which the server runs.</summary>
    sealed class Guest : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancelled) => Task.CompletedTask;

        public Task StopAsync(CancellationToken cancelled) => Task.CompletedTask;
    }
}
