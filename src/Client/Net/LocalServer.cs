using System.Collections;
using System.Diagnostics;

namespace Glyphora.Client.Net;

/// <summary>
/// The game server that comes with the game. It runs beside it on a port of its own and ends with it, however the game
/// ends. Where there is none, or it can't start, the game goes on by itself.
/// </summary>
public sealed class LocalServer
{
    const string Greeting = "Listening on ";

    Process? process;

    public static void Start()
    {
        var ending = OperatingSystem.IsWindows() ? ".exe" : "";
        var program = Path.Combine(AppContext.BaseDirectory, "server", "Glyphora.Server" + ending);
        if (File.Exists(program))
            Log.Try(() => Stage.One<LocalServer>().Run(program), "The game server could not start");
    }

    /// <summary>For a game that ends while its program goes on.</summary>
    public static void Stop() => Stage.One<LocalServer>().process?.StandardInput.Close();

    void Run(string program)
    {
        var address = new TaskCompletionSource<string?>();
        var data = Path.Combine(Stage.DataFolder, "server");
        process = new Process
        {
            StartInfo = new(program, ["--port", "0", "--with-parent", "--data", data])
            {
                RedirectStandardInput = true,
                RedirectStandardOutput = true,
            },
        };
        process.OutputDataReceived += (_, output) =>
        {
            if (output.Data?.StartsWith(Greeting) != false)
                address.TrySetResult(output.Data?[Greeting.Length..]); // nothing when it has ended
        };
        process.Start();
        process.BeginOutputReadLine();
        Stage.Current.Quitting += Stop;
        Stage.Current.Routines.Run(UseOnceReady(address.Task));
    }

    static IEnumerator UseOnceReady(Task<string?> address)
    {
        yield return address;
        if (address.Result == null)
            yield break;

        App.NetworkManager.ServerURL = address.Result;
        ServerHandler.Instance.RequestDataFlush();
    }
}
