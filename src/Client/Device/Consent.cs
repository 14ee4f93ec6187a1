namespace Glyphora.Client;

/// <summary>Opens the way to the first scene. No consent is asked of the player in this product.</summary>
sealed class UserConsentManager : Component
{
    protected override void OnStart()
    {
        NotificationCenter.DefaultCenter.PostNotification(this, Notifications.UnlockSceneLoading);
        SplashScreenController.Instance?.Initiate(hasUserConsented: true);
    }
}

static class GDPRHelper
{
    const string Stored = "gdpr_ip_request";

    /// <summary>Asks the server once whether the consent dialog applies to this player.</summary>
    public static void RequestLocation()
    {
        if (Stage.Settings.HasKey(Stored))
            return;

        App.NetworkManager.DoGet("/api/gdpr", timeout: 5, onComplete: (_, reply) =>
        {
            if (reply?.GetValueOrDefault("success") is true)
                Stage.Settings.SetInt(Stored, reply.GetValueOrDefault("show") is true ? 1 : 0);
        });
    }
}
