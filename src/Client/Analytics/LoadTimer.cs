using System.Collections;

namespace Glyphora.Client;

/// <summary>Measures how long things take to load, for testers. Each stopwatch has a title.</summary>
public sealed class LoadTimer
{
    readonly record struct LoadTimerData(long StartTime, bool StopOnLevelLoaded);

    readonly Dictionary<string, LoadTimerData> timers = [];
    readonly List<string> loadTimes = [];

    public LoadTimer() => Stage.Current.Scenes.Loaded += _ => Stage.Current.Routines.Run(StopInNextFrame());

    public static LoadTimer Instance => Stage.One<LoadTimer>();

    static TimeProvider Time => Stage.Current.Calendar;

    /// <summary>Starts a stopwatch. If it is already running, nothing changes.</summary>
    /// <param name="stopOnLevelWasLoaded">
    /// Whether the stopwatch stops when the next scene is loaded, if nothing has stopped it before.
    /// </param>
    public void StartTimer(string title, bool stopOnLevelWasLoaded = false) =>
        timers.TryAdd(title, new(Time.GetTimestamp(), stopOnLevelWasLoaded));

    public void StopTimer(string title) => loadTimes.Add(title != "" && timers.Remove(title, out var timer)
        ? Line(title, Time.GetElapsedTime(timer.StartTime).TotalMilliseconds)
        : Line("error", -1000));

    public string GetLoadTimeInfo() => string.Concat(loadTimes);

    static string Line(string title, double milliseconds) => $"{title}, {milliseconds:0.0000}ms\n";

    IEnumerator StopInNextFrame()
    {
        yield return null;
        foreach (var (title, _) in timers.Where(timer => timer.Value.StopOnLevelLoaded).ToList())
            StopTimer(title);
    }
}
