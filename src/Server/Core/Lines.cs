namespace Glyphora.Server;

static class Lines
{
    /// <summary>The lines of a text file that lies among the server's code, such as "Members/names.txt".</summary>
    public static string[] Of(string path)
    {
        var name = $"{typeof(Lines).Namespace}.{path.Replace('/', '.')}";
        using var file = new StreamReader(typeof(Lines).Assembly.GetManifestResourceStream(name)!);
        return file.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
    }
}
