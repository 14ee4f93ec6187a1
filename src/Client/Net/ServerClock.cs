namespace Glyphora.Client;

/// <summary>
/// The server's time, also while the server says nothing. It goes by how long the machine has been on, which nobody can
/// set: a wrong clock, a night's sleep and a restart of the game don't disturb it. Nothing tells how long the machine
/// was off. The time then goes on from where it was until the next reply, since an event that ends too late costs
/// nobody anything, and what has ended too early is lost.
/// </summary>
sealed class ServerClock
{
    /// <summary>Where the machine keeps it.</summary>
    public const string Stored = "server_clock";

    static readonly TimeSpan Precision = TimeSpan.FromSeconds(2);

    Reading last;
    bool hasHeard;
    DateTime doubted;

    public ServerClock()
    {
        last = Json.Read<Reading>(Stage.Settings.GetString(Stored)) ??
            new(Stage.Current.Calendar.GetUtcNow().UtcDateTime, Uptime);
        if (last.Uptime > Uptime)
            last = last with { Uptime = Uptime }; // the machine was off
    }

    public DateTime Now => last.Time + (Uptime - last.Uptime);

    static TimeSpan Uptime => Stage.Current.Calendar.GetElapsedTime(0);

    /// <summary>
    /// Takes the time from a reply that tells it. An impossible time is ignored. A time that is more than a year off
    /// counts only when the server says it twice, because everything that is limited in time would end by it.
    /// </summary>
    public void Hear(JsonDictionary reply)
    {
        const decimal year2020 = 1_577_836_800, year2200 = 7_258_118_400;
        if (reply.GetDecimal("srv_time", -1) is not (>= year2020 and < year2200 and var seconds))
            return;

        var told = JsonDictionary.ConvertToUTC(seconds);
        if (hasHeard && (told - Now).Duration() < Precision)
            return;

        if (!hasHeard || IsNear(Now) || IsNear(doubted))
            Keep(told);
        else
            Log.Warning($"The server's time is {told:u}, after {Now:u}: it counts if it is said again.");
        (hasHeard, doubted) = (true, told);

        bool IsNear(DateTime other) => (told - other).Duration() < TimeSpan.FromDays(366);
    }

    /// <summary>The player leaves. If the machine is off until they return, the time goes on from here.</summary>
    public void Keep()
    {
        if (Stage.Settings.HasKey(Stored)) // else nobody has told it
            Keep(Now);
    }

    void Keep(DateTime now)
    {
        last = new(now, Uptime);
        Stage.Settings.SetString(Stored, Json.Write(last));
    }

    /// <summary>The server's time when the machine had been on for so long.</summary>
    sealed record Reading(DateTime Time, TimeSpan Uptime);
}
