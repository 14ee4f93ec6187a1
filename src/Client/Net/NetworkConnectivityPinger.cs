using System.Collections;

namespace Glyphora.Client;

/// <summary>
/// Tells whether the game server can be reached, for features that must not start without it. It checks once a minute
/// and whenever it is asked. The message bus tells each result.
/// </summary>
public sealed class NetworkConnectivityPinger : MonoSingleton<NetworkConnectivityPinger>
{
    const float TimeBetweenPings = 60;

    static readonly TimeSpan TimeOut = TimeSpan.FromSeconds(10);

    sealed class State
    {
        public bool LastPingSuccess;
    }

    float timeSinceLastPing = TimeBetweenPings;
    Routine? ping;
    string page = "";

    /// <summary>The result of the last check; false before the first one.</summary>
    public static bool Connected => Stage.One<State>().LastPingSuccess;

    /// <summary>Called with each result.</summary>
    public Action<bool>? OnPingDone { get; set; }

    static string Page => App.Configuration.AppConfig.ConnectivityPage is { Length: > 0 } configured
        ? configured
        : App.NetworkManager.ServerURL;

    /// <summary>
    /// Checks now, unless a check of the same server is under way. The next one by itself is a minute away.
    /// </summary>
    public void Ping()
    {
        timeSinceLastPing = 0;
        if (ping is { IsOver: false } && page == Page)
            return;

        ping?.Stop(); // it began before this server had an address
        page = Page;
        ping = Run(DoPing());
    }

    protected override void OnUpdate()
    {
        timeSinceLastPing += Stage.Clock.Delta;
        if (timeSinceLastPing >= TimeBetweenPings)
            Ping();
    }

    protected override void OnPause(bool paused)
    {
        ping?.Stop();
        if (!paused)
            Ping();
    }

    IEnumerator DoPing()
    {
        var answer = Downloads.Fetch(page, TimeOut);
        yield return answer;

        Stage.One<State>().LastPingSuccess = answer.IsCompletedSuccessfully;
        Bus.Post(this, Notifications.OnNetworkConnectivityResponse);
        OnPingDone?.Invoke(Connected);
    }
}
