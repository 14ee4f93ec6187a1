namespace Glyphora.Debug;

/// <summary>The last errors of this run, the oldest first, for testers to pass on.</summary>
public sealed class ClientErrors
{
    const int MaxLogs = 10;

    readonly Queue<string> entries = [];
    string newest = "";

    public static string Text => string.Concat(Stage.One<ClientErrors>().entries);

    public static void Capture() => Log.Written += Stage.One<ClientErrors>().Take;

    /// <summary>Keeps an error. One that comes again and again is kept only once.</summary>
    void Take(LogLevel level, string text, Exception? exception)
    {
        var entry = $"{text}\n{exception}\n\n";
        if (level != LogLevel.Error || entry == newest)
            return;

        if (entries.Count == MaxLogs)
            entries.Dequeue();
        entries.Enqueue(newest = entry);
    }
}
