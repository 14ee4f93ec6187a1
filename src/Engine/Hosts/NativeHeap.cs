using System.Runtime.InteropServices;

namespace Glyphora.Engine;

/// <summary>The memory of the C library, where Skia keeps its pictures.</summary>
static partial class NativeHeap
{
    const int MmapThreshold = -3;
    const int Large = 64 << 10;

    /// <summary>
    /// Gives every large picture memory of its own, which the system gets back with it. Linux's library would learn to
    /// lay them side by side instead; the gaps they leave fit no other picture, and the game grows for hours.
    /// </summary>
    public static void KeepLargeApart()
    {
        if (!OperatingSystem.IsLinux())
            return;

        try
        {
            _ = mallopt(MmapThreshold, Large);
        }
        catch (EntryPointNotFoundException)
        {
            // Another C library than the usual one, with ways of its own.
        }
    }

    [LibraryImport("libc")]
    private static partial int mallopt(int what, int value);
}
