namespace Glyphora.Debug;

/// <summary>What the program was built from. A build without git knows nothing of branch and commits.</summary>
static class BuildInfo
{
    static readonly string[] History = Read();

    /// <summary>When the newest part of the program was made.</summary>
    public static DateTime BuildTime => Directory.GetFiles(AppContext.BaseDirectory, "Glyphora*.dll")
        .Select(File.GetLastWriteTime).DefaultIfEmpty().Max();

    public static string Branch => History.FirstOrDefault("");

    /// <summary>The titles of the last twenty commits, the newest first.</summary>
    public static IEnumerable<string> Commits => History.Skip(1);

    static string[] Read()
    {
        using var history = typeof(BuildInfo).Assembly.GetManifestResourceStream("history");
        using var reader = new StreamReader(history ?? Stream.Null);
        return reader.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
    }
}
