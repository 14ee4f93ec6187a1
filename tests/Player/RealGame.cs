using System.Collections;
using Glyphora.Client;
using Glyphora.Client.Features.Links;
using Glyphora.Debug;
using Glyphora.Engine;
using Glyphora.Server;

namespace Glyphora.Player;

/// <summary>Glyphora, as the program starts it. But its server runs in this process, on the world's time.</summary>
public sealed class RealGame : IGame
{
    /// <summary>A key that begins with this names a value that the game enciphers.</summary>
    const string Enciphered = "secret:";

    /// <summary>Nobody listens at this port.</summary>
    const string NoServer = "http://127.0.0.1:9";

    readonly Dictionary<string, object> switches = [];
    readonly List<string> tunings = [];
    bool isServed = true;
    bool isCompanyDevice, hasReturnGift;
    World? playedIn;
    string scriptFolder = "";
    GameServer? server;

    /// <summary>The tunings that are laid over the game's own.</summary>
    public IReadOnlyList<string> Offered => tunings;

    string UnaskedEventsFile => Path.Combine(playedIn!.Folder, "unasked-events.json");

    /// <summary>The shipped tuning, and over it the product's own, where it has one.</summary>
    static IEnumerable<string> OwnTunings =>
        new[] { "shipped", $"{App.Game}" }.Select(Arguments.FindTuning).Where(Path.IsPathRooted);

    /// <summary>The same game with the same tuning, to be started beside this one.</summary>
    public RealGame Twin()
    {
        var twin = new RealGame
        {
            isServed = isServed, isCompanyDevice = isCompanyDevice, hasReturnGift = hasReturnGift,
        };
        twin.tunings.AddRange(tunings);
        foreach (var (name, value) in switches)
            twin.switches[name] = value;
        return twin;
    }

    public void Open(Stage stage, Options options, World world)
    {
        playedIn = world;
        scriptFolder = options.FolderName;
        Log.Written += new LogFile(Stage.DataFolder).Write;
        Facts.Tell("stored", Stored);
        Facts.Tell("currency", () => Localization.Instance.Currency);
        Facts.Tell("window", () => stage.Scenes.FindAll<VLMWindow>().LastOrDefault()?.Object.Name);
        Facts.Tell("clipboard", () => stage.Host.Clipboard);
        Facts.Tell("server hours", () => HoursSinceStart(ServerHandler.ServerTime));
        Facts.Tell("device hours", () => HoursSinceStart(stage.Calendar.GetUtcNow().UtcDateTime));
        Facts.Tell("game hours", () => HoursSinceStart(DateTimeCheat.UtcNow)); // which testers move
        Analytics.TellFacts();
        CompanyDevices.Instance.CompanyDevice = isCompanyDevice;
        foreach (var (name, value) in switches)
            Switches.Set(name, value);
        Stage.One<OtherApps>().FamilyFolder = world.Folder;
        if (hasReturnGift)
            WelcomeBackPopup.AddToProduct();
        Connect(world);
        Boot.Include([.. Minigames.All.Features, new DebugFeature()]);
        Boot.Start(stage, options.Product);

        int HoursSinceStart(DateTime time) => (int)Math.Round((time - world.Start.UtcDateTime).TotalHours);
    }

    public void Give(string key, object value)
    {
        if (key == "level")
            ReadyMade.Reach((int)value);
        else if (key == "coins")
            ReadyMade.Own((int)value);
        else if (key == "apples")
            ReadyMade.OwnApples((int)value);
        else if (key == "company")
            isCompanyDevice = true;
        else if (key.Split(':') is ["pack", var pack])
            ReadyMade.OwnPack(int.Parse(pack), progress: (int)value);
        else if (key == "board")
            PictureBoard.Give((string)value);
        else if (key == "link")
            DeeplinkPlugin.Open((string)value);
        else if (key == "return-gift")
            hasReturnGift = true;
        else if (key.StartsWith(IGame.Switch))
            Switches.Set(key[IGame.Switch.Length..], switches[key[IGame.Switch.Length..]] = value);
        else if (key.StartsWith(Enciphered))
            CPlayerPrefs.SetString(key[Enciphered.Length..], $"{value}");
        else if (value is int number)
            Stage.Settings.SetInt(key, number);
        else if (value is float fraction)
            Stage.Settings.SetFloat(key, fraction);
        else
            Stage.Settings.SetString(key, $"{value}");
    }

    public void End()
    {
        playedIn = null;
        StopServer();
    }

    public void Serve(bool isUp)
    {
        if (isUp == isServed)
            return;

        isServed = isUp;
        if (playedIn == null)
            return;

        Connect(playedIn);
        if (isUp)
            App.MeetServer();
    }

    public void Offer(string tuning)
    {
        var path = Arguments.FindTuning(tuning);
        if (!Path.Exists(path))
            throw new Failure($"There is no {path}.");

        tunings.Add(path);
        if (server == null)
            return;

        LeaveOutUnaskedEvents();
        server.Offer(path);
        Stage.Current.Routines.Run(FetchTuning());
    }

    /// <summary>Fetches the new tuning at once, so that a script doesn't have to wait for the next sync.</summary>
    static IEnumerator FetchTuning()
    {
        yield return Wait.Until(() => App.Player.Id != Client.Player.NoId && !ServerHandler.Instance.InRequesting);
        ServerHandler.Instance.RequestDataFlush();
        SettingsHandler.Instance?.ForceUpdate();
    }

    /// <summary>
    /// Starts the server anew, if there is to be one. As for a real player, it has another port each time, and keeps
    /// its records.
    /// </summary>
    void Connect(World world)
    {
        StopServer();
        if (isServed)
        {
            var stage = Stage.Current;
            var data = Path.Combine(world.Folder, "server");
            Stage.One<LocalServer>().DataFolder = data;
            string[] forTesters = isCompanyDevice ? [Arguments.FindTuning("testers")] : [];
            LeaveOutUnaskedEvents();
            var arguments = new Arguments
            {
                Port = 0, WithParent = true, Data = data,
                Tunings = [.. OwnTunings, .. forTesters, UnaskedEventsFile, .. tunings],
            };
            server = GameServer.Start(arguments, world, Complain).GetAwaiter().GetResult();
            server.Committed += route => world.TellStored("commit", route);
            void Complain(string text) => stage.HandBack(() => Log.Error($"Game server: {text}"));
        }

        App.NetworkManager.ServerURL = server?.Address ?? NoServer;
    }

    void LeaveOutUnaskedEvents() => UnaskedEvents.Write(UnaskedEventsFile, OwnTunings, tunings, scriptFolder);

    void StopServer()
    {
        server?.DisposeAsync().AsTask().Wait();
        server = null;
    }

    static object? Stored(string key)
    {
        if (key.StartsWith(Enciphered))
            return CPlayerPrefs.GetString(key[Enciphered.Length..]);
        if (!Stage.Settings.HasKey(key))
            return null;

        // A read of another type gives the default.
        if (Stage.Settings.GetInt(key) is var number and not 0)
            return number;
        if (Stage.Settings.GetFloat(key) is var fraction and not 0)
            return fraction;
        return Stage.Settings.GetString(key, "0");
    }
}
