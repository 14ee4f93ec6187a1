namespace Glyphora.Debug;

// What the program holds and was told, and what all these texts are written with.
public sealed partial class SRDebugger_Instantiator
{
    const int SmallestListed = 205_824, MostListed = 101;

    public static string GetKnobsInfo() => Markup.Escape(App.StorageManager.GetRawKnobsResponse());

    public static string GetInfinityModeInfo() => $"""


        <b>Infinity Mode: no longer exists</b>

        Ran Out Of Levels: {KLVChapterManager.Instance.FinishedContent(App.Player.Level)}
        Finished Content: {KLVChapterManager.Instance.MaxPredefinedLevels}

        """;

    /// <summary>
    /// The large pictures in memory. After the last one that is listed, nothing more is counted either.
    /// </summary>
    public static string GetTextureMemoryInfo()
    {
        var lines = new List<string>();
        var kilobytes = 0L;
        foreach (var (name, bytes) in Stage.Resources.PicturesInMemory)
        {
            kilobytes += bytes / 1024;
            if (bytes >= SmallestListed)
                lines.Add($"<color=green><b>{Markup.Escape(name)}</b></color> is {bytes / 1024} KBs");
            if (lines.Count == MostListed)
                break;
        }

        return $"{Lines(lines)}<color=red><b>Total Size:</b></color> {kilobytes / 1024} Mbs\n";
    }

    public static string GetLPNsLog() => Lines(LocalNotificationsPlugin.QAHACK_LPNsLog);

    public static string GetDBCLPNsLog() => Lines(App.Player.QueueUpLPNs);

    static string Lines(IEnumerable<string> lines) => string.Concat(lines.Select(line => $"{line}\n"));

    static string Green(object? value) => In("#AAFFBB", value);

    static string Yellow(object? value) => In("#f4f141", value);

    static string Red(object? value) => In("#f44242", value);

    static string In(string color, object? value) => $"<color={color}>{value}</color>";
}
