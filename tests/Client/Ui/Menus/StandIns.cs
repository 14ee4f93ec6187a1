namespace Glyphora.Client.Tests;

/// <summary>Everything that menus and settings can lead to.</summary>
static class StandIns
{
    public static void PutInPlace()
    {
        FacebookPlugin.MakeTaskAvailable(FBTasks.TASK_LOGIN);
        foreach (var window in new[] { TZWindowPool.STORE, TZWindowPool.HELP, TZWindowPool.HOW_TO_PLAY })
            PopupActions.Current.ToggleActions[window] = _ => null;
    }
}
