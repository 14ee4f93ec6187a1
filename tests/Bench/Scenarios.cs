using System.Runtime.CompilerServices;

namespace Glyphora.Bench;

/// <summary>The folder of the scripts, whose tunings the bench borrows.</summary>
static class Scenarios
{
    public static string File(string name, [CallerFilePath] string here = "") =>
        Path.Combine(Path.GetDirectoryName(here)!, "../Player/scenarios", name);
}
