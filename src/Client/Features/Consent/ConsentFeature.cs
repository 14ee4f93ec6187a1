namespace Glyphora.Client.Features.Consent;

/// <summary>
/// Asks new players to accept the terms, where the law requires it. The game never waits for the answer.
/// </summary>
public sealed class ConsentFeature : Feature
{
    public override bool IsInProduct => true;

    protected override void Register()
    {
        AutoPopups.Add(PopupStep.Consent, () => GDPRHelper.ShouldShowGdprConsent && GDPRHelper.Ask());
        Facts.Tell("consent", () => App.Player.Properties.GdprConsent);
    }
}
