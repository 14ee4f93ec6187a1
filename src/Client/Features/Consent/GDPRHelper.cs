namespace Glyphora.Client.Features.Consent;

/// <summary>Finds out whether the law requires this player to accept the terms, and asks them to.</summary>
public static class GDPRHelper
{
    const string Stored = "gdpr_ip_request";
    const int Timeout = 5;

    /// <summary>Whether the law requires the player's consent, and they haven't given it yet.</summary>
    public static bool ShouldShowGdprConsent =>
        Stage.Settings.GetInt(Stored) == 1 && !App.Player.Properties.GdprConsent;

    /// <summary>
    /// Asks the server once whether the law requires consent. A failed request is repeated at the next start.
    /// </summary>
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

    /// <summary>Shows the question above everything else, even above the splash screen.</summary>
    /// <returns>False if the question is already shown.</returns>
    public static bool Ask()
    {
        if (Stage.Current.Scenes.Find<TZUserConsentPopup>() != null)
            return false;

        AboveAll.Show<TZUserConsentPopup>(_ => { });
        return true;
    }
}
