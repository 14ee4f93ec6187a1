namespace Glyphora.Client.Tests;

/// <summary>Everything that menus and settings can lead to.</summary>
sealed class StandIns : INotificationSettings, ISocialSignIn
{
    public bool IsNotificationEnabled { get; set; } = true;
    public bool CanSignIn => true;
    public bool IsLoggedIn { get; set; }

    public void PutInPlace()
    {
        var menu = MenuNeighbours.Current;
        menu.Notifications = this;
        menu.Social = this;
        menu.ShowFAQs = () => { };
        foreach (var window in new[] { TZWindowPool.STORE, TZWindowPool.HELP, TZWindowPool.HOW_TO_PLAY })
            PopupActions.Current.ToggleActions[window] = _ => null;
    }

    public void SignIn()
    {
    }

    public void Share()
    {
    }
}
