namespace Glyphora.Client.Features.EmailCollection;

/// <summary>Decides when to ask the player for an email address.</summary>
static class TZEmailCollectManager
{
    const string StoredTime = "tz_last_email_request";

    public static bool CheckAvailable => IsAvailable && CanCollect && NetworkConnectivityPinger.Connected;

    static bool IsAvailable => GameEcon.IsEnabledAndLevelMet(
        App.GetBehavior().MetaGameBehavior.PlayerLevel, Econ.EmailCollectPopupLevel);

    static bool CanCollect => string.IsNullOrWhiteSpace(App.Player.Email) &&
        DateTimeCheat.UtcNow > LastRequestedTime.AddDays(Econ.EmailCollectTimeoutDays);

    static DateTime LastRequestedTime =>
        VLMDateTime.ParseInvariant(CPlayerPrefs.GetString(StoredTime), defaultValue: DateTime.MinValue);

    static GameEcon Econ => App.GetGameEcon();

    /// <summary>Stores when the player was last asked, whether they have answered or not.</summary>
    public static void HandleResponded() =>
        CPlayerPrefs.SetString(StoredTime, VLMDateTime.SerializeInvariant(DateTimeCheat.UtcNow));
}
