namespace Glyphora.Client;

/// <summary>Hears what the platform says to the game: a name and a text.</summary>
public sealed class NativeCallbacks : DefaultHandler<NativeCallbacks>
{
    public const string StoredSocialId = "facebook_app_user_id";

    const string StoredReferral = "adxReferral", NoReferral = "none";

    bool sentLowMemoryWarning;

    /// <summary>What brought the player to install the game; empty when nobody has said so.</summary>
    public static string Referral =>
        Stage.Settings.GetString(StoredReferral, NoReferral) is var referral and not NoReferral ? referral : "";

    protected override void AwakeLogic() =>
        NotificationCenter.DefaultCenter.AddObserver(this, Notifications.OnDeferredReady);

    public static void SetVideoWatcher()
    {
        if (!Stage.Settings.HasKey("reward_watcher"))
            Stage.Settings.SetInt("reward_watcher", 1);
    }

    /// <summary>The name comes from outside, so it reaches these handlers and no other method.</summary>
    public void Receive(string name, string text)
    {
        switch (name)
        {
            case nameof(OnAdxReferral):
                OnAdxReferral(text);
                break;
            case nameof(OnFacebookRequestAppUserId):
                OnFacebookRequestAppUserId(text);
                break;
            case nameof(ReceivedLowMemWarning):
                ReceivedLowMemWarning(text);
                break;
            case "IOSDidRegisterForNotifications":
                NotificationCenter.DefaultCenter.PostNotification(this, Notifications.OnPushNotificationsChangedV22);
                break;
            case "OnAppRated" or "OnLowMemory":
                break;
            default:
                Log.Warning($"The platform's message \"{name}\" is unknown.");
                break;
        }
    }

    /// <summary>Only the first one counts.</summary>
    static void OnAdxReferral(string referral)
    {
        if (Referral != "")
            return;

        TrackerManager.Instance.SuperProperty("Referral", referral);
        Store(StoredReferral, referral);
    }

    static void OnFacebookRequestAppUserId(string message) =>
        Store(StoredSocialId, message == "fail" ? "sent" : message);

    void ReceivedLowMemWarning(string fromNative)
    {
        if (!sentLowMemoryWarning)
            Log.Error($"NativeCallbacks. Low Memory Warning on iOS. {fromNative}");
        sentLowMemoryWarning = true;
    }

    /// <summary>Called by the message bus.</summary>
    void OnDeferredReady() => FacebookPlugin.SendAccessToken();

    static void Store(string key, string value)
    {
        Stage.Settings.SetString(key, value);
        PrefsSerializationManager.SavePlayerPrefs();
    }
}
