namespace Glyphora.Client.Tests;

/// <summary>Everything that menus and settings can lead to.</summary>
sealed class StandIns : INotificationSettings
{
    public bool IsNotificationEnabled { get; set; } = true;

    public void PutInPlace()
    {
        MenuNeighbours.Current.Notifications = this;
        FacebookPlugin.MakeTaskAvailable(FBTasks.TASK_LOGIN);
        foreach (var window in new[] { TZWindowPool.STORE, TZWindowPool.HELP, TZWindowPool.HOW_TO_PLAY })
            PopupActions.Current.ToggleActions[window] = _ => null;
    }
}
