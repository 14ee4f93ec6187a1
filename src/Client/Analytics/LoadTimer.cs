using System.Collections;

namespace Glyphora.Client;

/// <summary>Stopwatches by their titles, for testers who want to know what takes long to load.</summary>
public sealed class LoadTimer
{
    readonly record struct LoadTimerData(long StartTime, bool StopOnLevelLoaded);

    readonly Dictionary<string, LoadTimerData> timers = [];
    readonly List<string> loadTimes = [];

    public LoadTimer() => Stage.Current.Scenes.Loaded += _ => Stage.Current.Routines.Run(StopInNextFrame());

    public static LoadTimer Instance => Stage.One<LoadTimer>();

    static TimeProvider Time => Stage.Current.Calendar;

    /// <summary>One that runs already runs on.</summary>
    /// <param name="stopOnLevelWasLoaded">It stops when the next scene is there, at the latest.</param>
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
