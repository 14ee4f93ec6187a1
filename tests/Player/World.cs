namespace Glyphora.Player;

/// <summary>
/// What outlasts a run of the game and is the same for all profiles: the true time, which the server reads from its own
/// threads, and the folder in which all of them remember.
/// </summary>
public sealed class World(DateTime start, string folder) : TimeProvider
{
    long ticks = start.Ticks;

    public DateTimeOffset Start { get; } = new(start.Ticks, TimeSpan.Zero);

    public string Folder => folder;

    /// <summary>
    /// Something has just reached the disk: a "write" of a game's settings, or a "commit" of the server with the path
    /// of its request. Told on the thread that did it, which waits.
    /// </summary>
    public event Action<string, string>? Stored;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override long GetTimestamp() => Interlocked.Read(ref ticks);

    public override DateTimeOffset GetUtcNow() => new(GetTimestamp(), TimeSpan.Zero);

    public void TellStored(string what, string route = "") => Stored?.Invoke(what, route);

    public void Pass(TimeSpan time) => Interlocked.Add(ref ticks, time.Ticks);
}

/// <summary>One player's machine. Its clock can be set wrong, but time passes for it as for all.</summary>
sealed class Device(World world, string folder) : TimeProvider
{
    public string Folder => folder;

    public TimeSpan Ahead { get; set; }

    /// <summary>The same on every machine, so that a script's midnight is.</summary>
    public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;

    public override long TimestampFrequency => world.TimestampFrequency;

    public override long GetTimestamp() => world.GetTimestamp();

    public override DateTimeOffset GetUtcNow() => world.GetUtcNow() + Ahead;
}
