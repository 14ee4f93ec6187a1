using System.Runtime.CompilerServices;

namespace Glyphora.Bench;

/// <summary>The folder of the scripts, whose tunings the bench borrows.</summary>
static class Scenarios
{
    /// <summary>All scripts, as "cup/cup".</summary>
    public static IEnumerable<string> All => Directory.GetFiles(Folder(), "*.txt", SearchOption.AllDirectories)
        .Select(file => Path.ChangeExtension(Path.GetRelativePath(Folder(), file), null).Replace('\\', '/'));

    public static string File(string name) => Path.Combine(Folder(), name);

    static string Folder([CallerFilePath] string here = "") =>
        Path.Combine(Path.GetDirectoryName(here)!, "../Player/scenarios");
}
