namespace Glyphora.Client.Features.Consent;

/// <summary>Knows whether the law where the player lives wants the terms accepted.</summary>
public static class GDPRHelper
{
    const string Stored = "gdpr_ip_request";
    const int Timeout = 5;

    /// <summary>The player was asked, and has left the game without an answer.</summary>
    public static bool ShouldShowGdprConsent =>
        Stage.Settings.GetInt(Stored) == 1 && !App.Player.Properties.GdprConsent;

    /// <summary>Asks the server once. A failed request is repeated at the next start.</summary>
    public static void RequestLocation()
    {
        if (Stage.Settings.HasKey(Stored))
            return;

        App.NetworkManager.DoGet("/api/gdpr", timeout: Timeout, onComplete: (_, reply) =>
        {
            if (reply?.GetValueOrDefault("success") is not true || !reply.TryGetValue("show", out var show))
                return;

            var isWanted = Json.As<bool>(show) == true;
            Stage.Settings.SetInt(Stored, isWanted ? 1 : 0);
            if (!isWanted)
                return;

            if (SplashScreenController.Instance is { } splash)
                splash.AfterMakersSign(() => Ask());
            else
                Ask();
        });
    }

    /// <summary>Over whatever the player sees, if only the splash.</summary>
    /// <returns>False when the question lies there already.</returns>
    public static bool Ask()
    {
        if (Stage.Current.Scenes.Find<TZUserConsentPopup>() != null)
            return false;

        AboveAll.Show<TZUserConsentPopup>(_ => { });
        return true;
    }
}
