namespace Glyphora.Client;

/// <summary>
/// A list of actions for the back key. It isn't used in this build: Escape clicks the button that a player would click,
/// see <see cref="EscapeKey"/>.
/// </summary>
public sealed class DeviceKeypressManager
{
    readonly List<Action?> backStack = [];

    /// <summary>The newest action is the last one.</summary>
    public static List<Action?> BackStack => Stage.One<DeviceKeypressManager>().backStack;

    /// <summary>Has no effect in this build.</summary>
    public static void AddBackAction(Action backAction)
    {
    }

    /// <summary>Has no effect in this build.</summary>
    public static void RemoveBackAction(Action backAction)
    {
    }

    public static void DoFirstValidBackAction()
    {
        Action? action = null;
        while (action == null && BackStack.Count > 0)
        {
            action = BackStack[^1];
            BackStack.RemoveAt(BackStack.Count - 1);
        }

        action?.Invoke();
    }

    public static string FormatAction(Action act) => $"{act.Target}.{act.Method.Name}";
}
