/*
 * Passes reads and writes on to the current stage's host clipboard.
 */
namespace Glyphora.Debug;

public static class ClipboardHelper
{
    public static string ClipBoard
    {
        get => Stage.Current.Host.Clipboard;
        set => Stage.Current.Host.Clipboard = value;
    }
}
