/*
 * Runs a popup with two faces, one for writing and one for the outcome. Build makes both and hides
 * the second; Begin fills in a text and needs the fields that Build sets. Check enables the button
 * only for a text with more than white space. Keep stores the trimmed letter through
 * SupportLetter, swaps the faces, and shows either the file or the failure.
 */
using Glyphora.Client.Painters;
using TextField = Glyphora.Engine.TextField;

namespace Glyphora.Client.Features.Support;

/// <summary>
/// Lets the player write a letter to the support. The letter stays on the machine, and the popup says so.
/// </summary>
public sealed class SupportLetterPopup : Popup
{
    const float PaperWidth = 780;

    SceneObject writing = null!, kept = null!, owl = null!, envelope = null!;
    TextField text = null!;
    PushButton keep = null!;
    Label outcome = null!, place = null!;

    public override void Build(Ui ui)
    {
        // A tap beside the card doesn't close it, so a stray touch can't end the writing.
        ui.Card(card => card
            .Title(out _, "support_write_upper", "WRITE TO US")
            .Close(out _, Close, byTapBeside: false)
            .Face(out writing, face =>
            {
                text = LetterPaper.Add(face, Texts.Say("support_hint", "What happened, and where?"), PaperWidth);
                face.Note(out _, "support_about", "Your level, your balances and your system are noted with it.")
                    .Primary(out keep, "support_keep_upper", "KEEP LETTER", Keep);
            })
            .Face(out kept, face => face
                .Owl(out owl)
                .Text(out outcome)
                .Literal(out place, style: Theme.Skin.Note)
                .Primary(out _, "support_back_upper", "BACK TO THE GAME", Close)));
        envelope = owl.Pin("Letter", new(116, -66), new(150));
        envelope.Draw("support/letter");
        kept.IsOn = false;
        text.Edited += Check;
    }

    public void Begin(string prefillText)
    {
        text.Text = prefillText;
        // Called directly, so the button is right even if setting the text raises no Edited.
        Check();
    }

    void Check() => keep.IsInteractable = text.Text.Trim() != "";

    void Keep()
    {
        var file = SupportLetter.Keep(text.Text.Trim());
        (writing.IsOn, kept.IsOn) = (false, true);
        outcome.Text = file != null
            ? Texts.Say("support_kept",
                "Your letter is in this file, and nothing was sent. Pass it on to whoever looks after your game.")
            : Texts.Say("support_lost", "The letter could not be saved. Is the disk full?");
        // Without a file both path calls return null, which leaves a bare line break; the label is
        // hidden in that case.
        place.Text = $"{Path.GetDirectoryName(file)}\n{Path.GetFileName(file)}";
        place.Object.IsOn = file != null;

        Sound.Play("LetterArrives");
        // Ends at -66, the height at which Build pinned the envelope.
        envelope.MoveY(-66, 0.5f, Ease.OutBack, from: -260).InRealTime();
        envelope.Turn(-6, 0.5f, Ease.OutBack, from: 20).InRealTime();
    }
}
