using System.Runtime.InteropServices;

namespace Glyphora.Engine;

/// <summary>The memory of the C library, where Skia keeps its pictures.</summary>
static partial class NativeHeap
{
    const int MmapThreshold = -3;
    const int Large = 64 << 10;

    /// <summary>
    /// Gives every large picture a block of memory of its own, which the system gets back together with the picture.
    /// Otherwise Linux's C library soon begins to lay pictures side by side in one block. The gaps that old pictures
    /// leave there fit no new one, and the game's memory grows for hours.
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
            // This system has another C library, without this setting.
        }
    }

    [LibraryImport("libc")]
    private static partial int mallopt(int what, int value);
}
