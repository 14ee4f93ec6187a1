namespace Glyphora.Client;

/// <summary>Receives the platform's messages to the game, each with a name and a text.</summary>
public sealed class NativeCallbacks : DefaultHandler<NativeCallbacks>
{
    public const string StoredSocialId = "facebook_app_user_id";

    const string StoredReferral = "adxReferral", NoReferral = "none";

    bool sentLowMemoryWarning;

    /// <summary>
    /// The link or advertisement that made the player install the game; empty when nobody has said so.
    /// </summary>
    public static string Referral =>
        Stage.Settings.GetString(StoredReferral, NoReferral) is var referral and not NoReferral ? referral : "";

    protected override void AwakeLogic() =>
        Bus.Hear(Notifications.OnDeferredReady, OnDeferredReady);

    public static void SetVideoWatcher()
    {
        if (!Stage.Settings.HasKey("reward_watcher"))
            Stage.Settings.SetInt("reward_watcher", 1);
    }

    /// <summary>
    /// Handles a message. Its name comes from outside, so it can call only these handlers and no other method.
    /// </summary>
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
                Bus.Post(this, Notifications.OnPushNotificationsChangedV22);
                break;
            case "OnAppRated" or "OnLowMemory":
                break;
            default:
                Log.Warning($"The platform's message \"{name}\" is unknown.");
                break;
        }
    }

    /// <summary>Stores what made the player install the game. Only the first message counts.</summary>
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

    void OnDeferredReady() => FacebookPlugin.SendAccessToken();

    static void Store(string key, string value) => Stage.Settings.SetString(key, value);
}
