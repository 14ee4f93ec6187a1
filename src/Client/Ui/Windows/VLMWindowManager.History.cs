/*
 * Builds a rich-text log in one string that AddOp lengthens, and joins it on request with the
 * current scene and the queued windows' names.
 */
using System.Globalization;

namespace Glyphora.Client;

// This part records what happened to the area's windows, for the pages of test devices.
public abstract partial class VLMWindowManager<TManager, TWindow>
{
    const string ColorScreen = "#F37CBE", ColorShowWindow = "#E973EE", ColorActivating = "#E9991D";
    const string ColorEnqueue = "#23D5F5", ColorOnWindowClosed = "#D7F377";

    /// <summary>
    /// The size tag opened here is closed only in DebugQueuedWindows; DebugOperations returns it
    /// still open.
    /// </summary>
    const string HistoryTitle = "\n-= operations history =-<size=9>";

    string debugOps = HistoryTitle;

    public void AddOp(string info, string hexColor)
    {
        // On other devices the log stays at its title and doesn't grow during play.
        if (!CompanyDevices.Instance.CompanyDevice)
            return;

        var seconds = ((float)Stage.Clock.RealNow).ToString(CultureInfo.InvariantCulture);
        debugOps += $"\n<color={hexColor}>{seconds}: {info}</color>";
    }

    public void ClearOps() => debugOps = HistoryTitle;

    public string DebugOperations() => debugOps;

    public string DebugQueuedWindows()
    {
        // An entry without a living window still gets its line, as "null".
        var names = string.Concat(uguiWindowQueue.Select(window => $"{window.Alive()?.Name ?? "null"}\n"));
        return $"<color={ColorScreen}>Current Screen Id: {SceneDictator.GetActiveSceneType()}</color>\n " +
            $"VLMWindowManager Queued Windows:<color=#B5DB11>\n{names}</color>" +
            debugOps + "\n\n\n</size>{end of log}\n\n\n";
    }
}
