/*
 * Shows the two documents as links and a single button to agree. Opening the popup is tracked in
 * OnEnable; agreeing stores the consent, sends it to the server, tracks the closing and closes the
 * popup. The links leave the popup open, so the player can read both and still answer.
 */
namespace Glyphora.Client.Features.Consent;

/// <summary>Asks the player to accept the terms and the privacy policy, which open in the browser.</summary>
public sealed class TZUserConsentPopup : Popup
{
    const float LinkWidth = 660, LinkHeight = 104;

    public override void Build(Ui ui)
    {
        ui.Window.Add(new VLMWindowSetting { BackButtonCanClose = false }); // nobody agrees by accident
        ui.Offer(card => card
            .Title(out _, "consent_upper", "WELCOME!")
            .SharedApple()
            .Text(out _, "consent_text", "Before we begin: here is what we promise each other.")
            .Push(out _, Tone.Quiet, "terms_of_use_upper", "TERMS OF USE",
                () => SharePlugin.OpenURL(Pages.Terms), LinkWidth, LinkHeight, textSize: 42)
            .Push(out _, Tone.Quiet, "privacy_policy_upper", "PRIVACY POLICY",
                () => SharePlugin.OpenURL(Pages.Privacy), LinkWidth, LinkHeight, textSize: 42)
            .Primary(out _, "consent_accept_upper", "I AGREE", OnClick_Continue));
    }

    protected override void OnEnable() => TrackAction(opened: true);

    static void TrackAction(bool opened) => TrackerManager.Instance.Track(
        Events.PRIVACY_POLICY_SHOWN, "Action", opened ? "Popup Shown" : "Popup Closed");

    void OnClick_Continue()
    {
        // Must be set before the flush, so that the data sent already holds the consent.
        App.Player.Properties.GdprConsent = true;
        ServerHandler.Instance.RequestDataFlush(immediate: true);
        TrackAction(opened: false);
        Close();
    }
}
