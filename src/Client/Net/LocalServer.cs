using System.Collections;
using System.Diagnostics;
using System.Text;

namespace Glyphora.Client;

/// <summary>
/// Runs the game server that comes with the game. The server has a port of its own, and ends with the game, however
/// that ends. If it is missing or can't start, the game goes on without it.
/// </summary>
public sealed class LocalServer
{
    const string Greeting = "Listening on ";

    /// <summary>
    /// Seconds until a server that has ended is started again. Without the pause, one that fails at once would keep the
    /// machine busy.
    /// </summary>
    const float PauseBeforeRestart = 30;

    /// <summary>What has kept servers from starting since one last ran. All of it is told once.</summary>
    readonly HashSet<string> told = [];

    Process? process;

    public LocalServer() => Stage.Current.Quitting += Stop;

    public string Program { get; set; } = Path.Combine(AppContext.BaseDirectory, "Glyphora.Server");

    /// <summary>Further arguments for the server, such as "--offer everything".</summary>
    public string[] Arguments { get; set; } = [];

    /// <summary>Where the server keeps its records and its mail.</summary>
    public string DataFolder
    {
        get => field ?? Path.Combine(Stage.DataFolder, "server");
        set;
    }

    /// <summary>
    /// Whether there is such a tuning: one of the game's own, by its name, or else a folder or a file.
    /// </summary>
    public static bool HasTuning(string name) =>
        Path.Exists(name) || Path.Exists(Path.Combine(Assets.Folder, "game", "server", name));

    public static void Start()
    {
        var server = Stage.One<LocalServer>();
        var program = server.Program + (OperatingSystem.IsWindows() ? ".exe" : "");
        if (!File.Exists(program))
            return;

        try
        {
            server.Run(program);
        }
        catch (Exception problem)
        {
            server.process = null; // there is none to stop
            if (server.told.Add(problem.Message))
                Log.Error("The game server could not start", problem);
            Stage.Current.Routines.Run(server.StartAgain());
        }
    }

    void Stop()
    {
        process?.StandardInput.Close();
        process = null;
    }

    void Run(string program)
    {
        var stage = Stage.Current;
        var address = new TaskCompletionSource<string?>();
        string[] ownTuning = Assets.In($"game/server/{App.Game}").Any() ? ["--offer", $"{App.Game}"] : [];
        string[] forTesters = CompanyDevices.Instance.CompanyDevice ? ["--offer", "testers"] : [];
        process = new Process
        {
            StartInfo = new(program,
                ["--port", "0", "--with-parent", "--data", DataFolder, .. ownTuning, .. forTesters, .. Arguments])
            {
                RedirectStandardInput = true,
                RedirectStandardOutput = true,
                RedirectStandardError = true,
                StandardErrorEncoding = Encoding.UTF8,
                CreateNoWindow = true,
            },
        };
        process.OutputDataReceived += (_, output) =>
        {
            if (output.Data?.StartsWith(Greeting) != false)
                address.TrySetResult(output.Data?[Greeting.Length..]); // null when the server has ended
        };
        process.ErrorDataReceived += (_, output) =>
        {
            if (output.Data is { } line)
                stage.HandBack(() => Complain(line, hasRun: address.Task is { IsCompleted: true, Result: not null }));
        };
        process.Start();
        process.BeginOutputReadLine();
        process.BeginErrorReadLine();
        stage.Routines.Run(Use(process, address.Task));
    }

    IEnumerator Use(Process server, Task<string?> address)
    {
        yield return address;
        if (address.Result != null)
        {
            told.Clear();
            App.NetworkManager.ServerURL = address.Result;
            App.MeetServer();
        }

        yield return Wait.Until(() => server.HasExited);
        yield return StartAgain();
    }

    IEnumerator StartAgain()
    {
        yield return Wait.RealSeconds(PauseBeforeRestart);
        if (Stage.Current.IsQuitting)
            yield break; // the game has stopped the server itself

        const string again = "The game server is started again.";
        if (told.Add(again))
            Log.Note(again);
        process?.Dispose(); // else its pipes would stay open
        process = null;
        Start();
    }

    void Complain(string line, bool hasRun)
    {
        if (hasRun || told.Add(line))
            Log.Error($"Game server: {line}");
    }
}
