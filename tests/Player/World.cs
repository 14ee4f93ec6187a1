namespace Glyphora.Player;

/// <summary>
/// What goes on between two runs of the game and is the same for all profiles: the true time, which the server reads
/// from its own threads, and the folder in which all of them store their data.
/// </summary>
public sealed class World(DateTime start, string folder) : TimeProvider
{
    readonly List<Alarm> alarms = [];
    long ticks = start.Ticks;

    public DateTimeOffset Start { get; } = new(start.Ticks, TimeSpan.Zero);

    public string Folder => folder;

    /// <summary>
    /// Something has just reached the disk: a "write" of a game's settings, or a "commit" of the server with the path
    /// of its request. This is raised on the thread that did it, which waits.
    /// </summary>
    public event Action<string, string>? Stored;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override long GetTimestamp() => Interlocked.Read(ref ticks);

    public override DateTimeOffset GetUtcNow() => new(GetTimestamp(), TimeSpan.Zero);

    public void TellStored(string what, string route = "") => Stored?.Invoke(what, route);

    public void Pass(TimeSpan time)
    {
        var now = Interlocked.Add(ref ticks, time.Ticks);
        List<Alarm> due;
        lock (alarms)
        {
            due = [.. alarms.Where(alarm => alarm.Due <= now).OrderBy(alarm => alarm.Due)];
            alarms.RemoveAll(due.Contains);
        }

        due.ForEach(alarm => alarm.Ring());
    }

    /// <summary>A timer that rings once, when the time has been played.</summary>
    internal ITimer Set(Action ring, TimeSpan time)
    {
        var alarm = new Alarm(this, ring);
        alarm.Change(time, Timeout.InfiniteTimeSpan);
        return alarm;
    }

    sealed class Alarm(World world, Action ring) : ITimer
    {
        public long Due { get; private set; }

        public void Ring() => ring();

        public bool Change(TimeSpan dueTime, TimeSpan period)
        {
            lock (world.alarms)
            {
                world.alarms.Remove(this);
                if (dueTime == Timeout.InfiniteTimeSpan)
                    return true;

                Due = world.GetTimestamp() + dueTime.Ticks;
                world.alarms.Add(this);
                return true;
            }
        }

        public void Dispose() => Change(Timeout.InfiniteTimeSpan, Timeout.InfiniteTimeSpan);

        public ValueTask DisposeAsync()
        {
            Dispose();
            return ValueTask.CompletedTask;
        }
    }
}

/// <summary>One player's machine. Its clock can be set wrong, but time passes for it as for all.</summary>
sealed class Device(World world, string folder, TimeZoneInfo zone) : TimeProvider
{
    public string Folder => folder;

    public TimeSpan Ahead { get; set; }

    /// <summary>Since when the machine has been on.</summary>
    public long StartedAt { get; set; }

    /// <summary>
    /// The zone that the script names, never that of this machine: a script's midnight would be another on each.
    /// </summary>
    public override TimeZoneInfo LocalTimeZone => zone;

    public override long TimestampFrequency => world.TimestampFrequency;

    public override long GetTimestamp() => world.GetTimestamp() - StartedAt;

    public override DateTimeOffset GetUtcNow() => world.GetUtcNow() + Ahead;

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period) =>
        world.Set(() => callback(state), dueTime);
}
