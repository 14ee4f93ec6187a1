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
        var program = Path.Combine(
            AppContext.BaseDirectory, "server", OperatingSystem.IsWindows() ? "Glyphora.Server.exe" : "Glyphora.Server");
        if (File.Exists(program))
            Log.Try(() => Stage.One<LocalServer>().Run(program), "The game server could not start");
    }

    /// <summary>For a game that ends while its program goes on.</summary>
    public static void Stop() => Stage.One<LocalServer>().process?.StandardInput.Close();

    void Run(string program)
    {
        var stage = Stage.Current;
        process = new Process
        {
            StartInfo = new(program, ["--port", "0", "--with-parent", "--data", Path.Combine(Stage.DataFolder, "server")])
            {
                RedirectStandardInput = true,
                RedirectStandardOutput = true,
            },
        };
        process.OutputDataReceived += (_, output) =>
        {
            if (output.Data?.StartsWith(Greeting) == true)
                stage.HandBack(() => Use(output.Data[Greeting.Length..]));
        };
        process.Start();
        process.BeginOutputReadLine();
        stage.Quitting += Stop;
    }

    static void Use(string address)
    {
        App.NetworkManager.ServerURL = address;
        ServerHandler.Instance.RequestDataFlush();
    }
}
