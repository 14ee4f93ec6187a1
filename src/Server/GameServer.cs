using System.Text.Json.Nodes;
using Microsoft.AspNetCore.WebUtilities;
using Microsoft.Extensions.FileProviders;

namespace Glyphora.Server;

public sealed class GameServer : IAsyncDisposable
{
    readonly WebApplication app;
    readonly Records records;

    GameServer(WebApplication app, Records records) => (this.app, this.records) = (app, records);

    public string Address => app.Urls.Single();
    public Task Stopped => app.WaitForShutdownAsync();

    public static async Task<GameServer> Start(Arguments arguments)
    {
        var builder = WebApplication.CreateEmptyBuilder(new());
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel => kestrel.Listen(arguments.Address, arguments.Port));
        builder.Services.AddRoutingCore();
        builder.Services.Configure<RouteHandlerOptions>(options => options.ThrowOnBadRequest = true);
        builder.Services.Configure<HostOptions>(host => host.ShutdownTimeout = TimeSpan.FromSeconds(2));
        builder.Logging.SetMinimumLevel(LogLevel.Warning)
            .AddFilter("Microsoft.Extensions.Hosting", LogLevel.None) // the program itself says why it can't start
            .AddConsole(console => console.LogToStandardErrorThreshold = LogLevel.Trace);

        var app = builder.Build();
        var records = Records.Open(arguments.Data, app.Logger);
        var product = new ProductFile(arguments.Knobs, app.Logger);

        app.Use(AnswerFailuresInJson);
        if (Directory.Exists(arguments.Files))
            app.UseStaticFiles(new StaticFileOptions
            {
                RequestPath = "/files",
                FileProvider = new PhysicalFileProvider(Path.GetFullPath(arguments.Files)),
                ServeUnknownFileTypes = true, // bundles have no extension
            });
        app.UseRouting();

        app.MapGet("/", () => Results.Text("Glyphora's game server is running.")); // the game asks whether it is online
        app.MapUsers(records, product);
        app.MapSettings(records, product);
        app.MapWords(new WordBook(arguments.Definitions));

        await app.StartAsync();
        return new GameServer(app, records);
    }

    /// <summary>The game holds the other end of our input: however it ends, the input ends with it.</summary>
    public async Task StopWhenInputEnds(Stream input)
    {
        await Task.Run(() => input.CopyTo(Stream.Null));
        await app.StopAsync();
    }

    public async ValueTask DisposeAsync()
    {
        await app.DisposeAsync();
        records.Dispose();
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
            await context.Response.WriteAsJsonAsync(new JsonObject { ["success"] = false, ["error"] = error });
        }
    }
}
