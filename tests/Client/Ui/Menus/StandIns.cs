namespace Glyphora.Client.Tests;

/// <summary>Everything that menus and settings can lead to.</summary>
sealed class StandIns :
    ILibraryEntry, IDailyChallengeEntry, INotificationSettings, ISocialSignIn
{
    public int LifetimeBooksEarned => 2;
    public bool IsReady => true;
    public bool IsMorning => false;
    public int Number => 12;
    public bool IsNotificationEnabled { get; set; } = true;
    public bool CanSignIn => true;
    public bool IsLoggedIn { get; set; }

    public int ChallengesShown { get; private set; }

    /// <summary>What the server's answer is told to; null until it was asked.</summary>
    public Action<bool>? Answer { get; set; }

    public void PutInPlace()
    {
        var menu = MenuNeighbours.Current;
        menu.Library = this;
        menu.DailyChallenge = this;
        menu.Notifications = this;
        menu.Social = this;
        menu.ShowFAQs = () => { };
        foreach (var window in new[] { TZWindowPool.STORE, TZWindowPool.HELP, TZWindowPool.HOW_TO_PLAY })
            PopupActions.Current.ToggleActions[window] = _ => null;
    }

    public void RequestServerUpdate(Action<bool> onComplete) => Answer = onComplete;

    public void Show() => ChallengesShown++;

    public void ShowTheLibrary()
    {
    }

    public void DisplayBooksEarned(Action onClose)
    {
    }

    public void SignIn()
    {
    }

    public void Share()
    {
    }
}
