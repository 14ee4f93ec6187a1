using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Tests;

/// <summary>The registry and the list of events, with a server that announces what the test says.</summary>
public abstract class EventFixture : GameFixture
{
    protected const int Hour = 3600;

    protected EventFixture() => Begin();

    protected override FakeServer Server { get; } = new();

    protected static TavroEventsController Registry => TavroEventsController.Instance!;

    protected static GameEventsManager Manager => GameEventsManager.Instance!;

    /// <param name="grace">How long the run is listed after its end.</param>
    protected static object Run(
        string type, int id, int end = Hour, string data = "{}", int level = 0, int grace = 0) => new
        {
            id,
            timestamp = id,
            type,
            name = type,
            start = -Hour,
            end,
            expire = end + grace,
            data,
            unlock_level = level,
        };

    /// <summary>What the server says of a run that an operator has taken out.</summary>
    protected static object TakenOut(string type, int id) =>
        new { id, timestamp = id, type, name = type, start = -Hour, end = 0, expire = -Hour, enable = false };

    /// <summary>Half a minute passes, and the game asks the server.</summary>
    protected void Announce(params object?[] runs)
    {
        Settle();
        Today.Now += TimeSpan.FromSeconds(30);
        var reply = Json.Write(new
        {
            success = true,
            game_events = runs,
            srv_time = Today.Now.ToUnixTimeSeconds(),
            nonce = Today.Now.Ticks,
        });
        Server.Answer = _ => (200, reply);
        Manager.RequestServerEvents();
        InRealTime(() => Manager.GetLastEventsResponseDebug.Contains($"{Today.Now.Ticks}"));
    }

    protected void KillAndStart(int secondsLater = 0)
    {
        Frames(2);
        Restart();
        Today.Now += TimeSpan.FromSeconds(secondsLater);
        Begin();
    }

    protected static void FinishLevels(int levels) =>
        levels.Times(() => GameFlow.Current.OnLevelCounted.Raise(new()));

    void Begin()
    {
        App.NetworkManager.ServerURL = Server.Address;
        (App.Player.Id, App.Player.Level) = ("7", 30);
        new SceneObject("Events").Add<GameEventsManager>();
        new SceneObject("Registry").Add<TavroEventsController>();
        new SceneObject("Flyouts").Add<TZFlyoutManager>();
        AsyncExecution.StopAllExecution(); // the test says when the server is asked
        Manager.Announce();
    }
}
