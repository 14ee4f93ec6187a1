using Glyphora.Client.Features.Support;

namespace Glyphora.Client.Features.Help;

/// <summary>
/// The help menu. It leads to the rules and the privacy policy, and shows the version and the id that the support asks
/// for.
/// </summary>
public sealed class TZHelpMenuPopup : Popup
{
    PushButton privacyButton = null!;
    Label about = null!;

    public override void Build(Ui ui)
    {
        ui.Card(card => card
            .Title(out _, "help_upper", "HELP")
            .Close(out _, Close)
            .Owl(out _)
            .Primary(out _, "how_to_play_upper", "HOW TO PLAY", OnClickHowToPlay)
            .Push(out privacyButton, Tone.Quiet, "privacy_policy_upper", "PRIVACY POLICY", null, width: 660)
            .Note(out about, "help_version_and_id", "Version {0}\nSupport ID: {1}"));
        privacyButton.AskForNetwork(OnClick_Privacy);
        about.Text = string.Format(about.Text, DeviceIdPlugin.GetClientVersion(), Markup.Escape(App.Player.Support));
    }

    void OnClickHowToPlay() => Visit(TZWindowManager.Instance?.ShowUGUIMonolith<TZHowToPlayPopup>(showNext: true));

    void OnClick_Privacy(bool connected)
    {
        if (connected)
        {
            SharePlugin.OpenURL(Pages.Privacy);
            return;
        }

        var message = TZWindowManager.Instance?.ShowUGUIMonolith<TZMessagePopup>(showNext: true);
        message?.SetupInternetRequired();
        Visit(message);
    }

    /// <summary>
    /// Closes the menu to show another popup, after which the menu opens again. Whatever was to follow the menu follows
    /// when the player closes it then.
    /// </summary>
    void Visit(Popup? other)
    {
        var window = Get<VLMWindow>()!;
        var wayOn = window.ActionOnClose;
        window.ActionOnClose = null;
        other?.Get<VLMWindow>()?.ActionOnClose = () =>
            TZWindowManager.Instance?.ShowUGUIMonolith<TZHelpMenuPopup>(showNext: true)
                .Get<VLMWindow>()?.ActionOnClose = wayOn;
        Close();
    }
}
