namespace Glyphora.Client.Features.Consent;

/// <summary>Where the law wants it, a new player is asked to accept the terms. The game never waits for that.</summary>
public sealed class ConsentFeature : Feature
{
    public override bool IsInProduct => true;

    protected override void Register()
    {
        AutoPopups.Add(PopupStep.Consent, () => GDPRHelper.ShouldShowGdprConsent && GDPRHelper.Ask());
        Facts.Tell("consent", () => App.Player.Properties.GdprConsent);
    }
}
