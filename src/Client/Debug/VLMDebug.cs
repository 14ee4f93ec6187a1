namespace Glyphora.Client;

/// <summary>A coloured log in memory, which testers can show on the screen.</summary>
public sealed class VLMDebug
{
    const int MaxLength = 10_000;

    string logs = "";
    bool errorOccurred;

    public static string GetLogs() => Stage.One<VLMDebug>().logs;

    /// <param name="isError">Whether the log ends with this line, so that it stays in view.</param>
    public static void Log(string message, string color = "#FFFFFF", bool isError = false)
    {
        var debug = Stage.One<VLMDebug>();
        if (debug.errorOccurred)
            return;

        debug.errorOccurred = isError;
        var logs = $"{debug.logs}{Stage.Current.Clock.Now:0000.00}s: <color={color}>{message}</color>\n";
        debug.logs = logs[Math.Max(0, logs.Length - MaxLength)..];
    }
}
