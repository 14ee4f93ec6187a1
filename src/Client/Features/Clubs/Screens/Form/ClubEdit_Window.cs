/*
 * Hosts the club's form in edit mode and shows the messages that the form raises on a banner at
 * the top of the window.
 */
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.Clubs;

/// <summary>Lets the leader change the club. A banner says whether each change was saved.</summary>
public sealed class ClubEdit_Window : Popup, IAboutMyClub
{
    SceneObject banner = null!;
    Label flyoutText = null!;
    Sequence? showing;

    public override void Build(Ui ui)
    {
        ui.Card(width: 1000, content: card =>
        {
            card.Title(out _, "edit_club_upper", "EDIT CLUB").Close(out _, Close, byTapBeside: false);
            LeaguesUICreateGuildView.Add(card, editClubMode: true).ShowMessageFlyout += ShowTopFlyoutWithMessage;
        });

        banner = new SceneObject("Banner", ui.Window) { Anchor = new(0.5f, 1), Y = -100, Size = new(860, 130) }
            .Plate(Tone.Info);
        // The banner starts out fully clear and stays in place; only its fading shows and hides
        // it.
        banner.Add(new Group { Alpha = 0 });
        flyoutText = new SceneObject("Text", banner).Fill(30, 10, 30, 16).Add(new Label("", Theme.Skin.Info.Label(44)));
    }

    public void ShowTopFlyoutWithMessage(string message)
    {
        flyoutText.Text = message;
        // Without this, the fade-out of an earlier message would hide a new one too soon.
        showing?.Stop();
        // Fades in for 0.5 seconds, stays for 3.5 and fades out for 0.5, so a message takes 4.5
        // seconds in all.
        showing = banner.Sequence().Append(banner.Fade(1, 0.5f, from: 0)).Wait(3.5f).Append(banner.Fade(0, 0.5f));
    }
}
