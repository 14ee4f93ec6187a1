namespace Glyphora.Client;

/// <summary>
/// The names of the notifications that the core posts or observes on the <see cref="NotificationCenter"/>. Each is also
/// the name of the method that hears it. Some are posted though nothing hears them today, and one is heard that nothing
/// posts. A feature declares its own in its folder.
/// </summary>
public static class Notifications
{
    // The start.
    public const string UnlockSceneLoading = nameof(UnlockSceneLoading);
    public const string OnSplashLoadingProgress25 = nameof(OnSplashLoadingProgress25);
    public const string OnSplashLoadingComplete = nameof(OnSplashLoadingComplete);
    public const string OnSettingsHandlerReady = nameof(OnSettingsHandlerReady);
    public const string OnDeferredReady = nameof(OnDeferredReady);

    // The server.
    public const string OnServerResponded = nameof(OnServerResponded);
    public const string OnServerFailed = nameof(OnServerFailed);
    public const string OnServerDataReceived = nameof(OnServerDataReceived);
    public const string TrustingServerData = nameof(TrustingServerData); // a moment after the server's copy was taken
    public const string OnServerSync = nameof(OnServerSync);
    public const string OnServerImportResponded = nameof(OnServerImportResponded); // the player has signed out
    public const string OnTZServerUpateNotification = nameof(OnTZServerUpateNotification);
    public const string OnNetworkConnectivityResponse = nameof(OnNetworkConnectivityResponse);

    // What the player owns. The displays update themselves.
    public const string CoinsStatViewUpdate = nameof(CoinsStatViewUpdate);
    public const string OnPetsFoodUpdated = nameof(OnPetsFoodUpdated);
    public const string GemStatViewUpdate = nameof(GemStatViewUpdate);
    public const string OnStarsUpdated = nameof(OnStarsUpdated);
    public const string OnHintInventoryChanged = nameof(OnHintInventoryChanged);
    public const string OnMegaHintInventoryChanged = nameof(OnMegaHintInventoryChanged);
    public const string OnPickerHintInventoryChanged = nameof(OnPickerHintInventoryChanged);
    public const string UpdatePlayerVIPBar = nameof(UpdatePlayerVIPBar);

    // A level.
    public const string OnWordStreakUpdated = nameof(OnWordStreakUpdated); // a word has paid
    public const string OnBeforeLevelStart = nameof(OnBeforeLevelStart); // the player can begin
    public const string OnHintUsed = nameof(OnHintUsed);
    public const string OnEnableAllLetters = nameof(OnEnableAllLetters);
    public const string UpdateDifficultySettingIcon_Leagues = nameof(UpdateDifficultySettingIcon_Leagues);

    // The swipe and its word. Streaks and praise wait for the word to make room.
    public const string OnPointerDown = nameof(OnPointerDown);
    public const string OnDragBegin = nameof(OnDragBegin);
    public const string OnFadeInBegin = nameof(OnFadeInBegin);
    public const string OnFadeOutBegin = nameof(OnFadeOutBegin);
    public const string OnFadeOutComplete = nameof(OnFadeOutComplete);

    // The screen.
    public const string OnLocalize = nameof(OnLocalize);
    public const string Notification_OnThemeChanged = nameof(Notification_OnThemeChanged);
    public const string OnTZWindowClosed = nameof(OnTZWindowClosed);
    public const string DoneQueuingAvailablePopups = nameof(DoneQueuingAvailablePopups);
    public const string OnRefreshNotification = nameof(OnRefreshNotification); // read the level again
    public const string ToggleCellBestFitQuickly = nameof(ToggleCellBestFitQuickly);

    // The device.
    public const string OnSaveFailed = nameof(OnSaveFailed); // progress can't be saved any more
    public const string OnPushNotificationsChanged = nameof(OnPushNotificationsChanged); // the game's switch
    public const string OnPushNotificationsChangedV22 = nameof(OnPushNotificationsChangedV22); // the system's own
    public const string OnInstalledAppsResponded = nameof(OnInstalledAppsResponded);

    // What the core hears from features.
    public const string OnInterstitialResponse = nameof(OnInterstitialResponse);
    public const string OnVideoResponse = nameof(OnVideoResponse);
    public const string OnRestoreTransactionsSuccess = nameof(OnRestoreTransactionsSuccess);
    public const string OnFacebookPluginUpdate = nameof(OnFacebookPluginUpdate); // signed in or out
    public const string OnDailyChallengeDataUpdate = nameof(OnDailyChallengeDataUpdate);
    public const string OnPetsStatusUpdated = nameof(OnPetsStatusUpdated);
}
