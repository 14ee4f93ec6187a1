namespace Glyphora.Client.Features.Offers;

/// <summary>The welcome gift: players who began the game on this device get coins, once, at a certain level.</summary>
public sealed class TZWelcomeGiftManager : MonoSingleton<TZWelcomeGiftManager>
{
    public const decimal INITIAL_COIN = 200, GiftReward = 300;

    const string NewUser = "Pref_Wel_Gift_New", Collected = "Pref_Gift_Collected";

    public static int UnlockLevel => App.GetGameEcon().WelcomeGiftUnlockLevel;

    public static bool IsNewUser => CPlayerPrefs.GetBool(NewUser);

    public static bool IsWelcomeGiftAvailable =>
        App.Player.Level == UnlockLevel && IsNewUser && !CPlayerPrefs.GetBool(Collected);

    public static bool HasWelcomeGiftAwarded => IsNewUser && CPlayerPrefs.GetBool(Collected);

    public bool IsServerSynced { get; private set; }

    public static void GiftCollected() => CPlayerPrefs.SetBool(Collected, true);

    public bool ShowWelcomeGiftPopup() => IsServerSynced && IsWelcomeGiftAvailable &&
        TZWindowManager.Instance?.ShowUGUIMonolith<TZWelcomeGiftPopup>() != null;

    protected override void InitMonoSingleton()
    {
        Bus.Hear(Notifications.OnServerSync, OnServerSync);

        // The gift comes at only one level, so what else is new there waits for the next.
        GameFlow.Current.OnLevelComing.Add(_ => MainController.Instance?.HasIntroduced = IsWelcomeGiftAvailable);
    }

    void OnServerSync()
    {
        if (!CPlayerPrefs.HasKey(NewUser) && App.Player.Level == 1)
        {
            CPlayerPrefs.SetBool(NewUser, true);
            CPlayerPrefs.SetBool(Collected, CPlayerPrefs.GetBool(Collected));
        }

        var isFirst = !IsServerSynced;
        IsServerSynced = true;

        // If the game starts straight in the level, the popups' turn comes before the server's answer, and the next
        // level would be too late.
        if (isFirst && SceneDictator.IsInGameScene)
            ShowWelcomeGiftPopup();
    }
}
