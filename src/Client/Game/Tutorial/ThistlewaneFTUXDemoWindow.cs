/*
 * Adds a card to the lesson with a sentence that names the word. Build creates it switched off,
 * OnTeaching fills, places and shows it, and OnWordFound shrinks it before switching it off.
 * Without the player's D0UxSwitch, or in a language other than English, OnTeaching returns early
 * and the card stays off.
 */
using Glyphora.Client.Painters;

namespace Glyphora.Client;

/// <summary>
/// Thistlewane's lesson. Players with the other variant of the first day also read a sentence that names each word, in
/// English only.
/// </summary>
public sealed class ThistlewaneFTUXDemoWindow : FTUXDemoWindow
{
    const float Seconds = 0.15f, BesideTray = 112;

    SceneObject textBlurbObject = null!;
    Label blurb = null!;

    public override void Build(Ui ui)
    {
        base.Build(ui);
        textBlurbObject = new SceneObject("Blurb", ui.Window, active: false) { Size = new(820, 160) };
        textBlurbObject.Add(new Painting(
            (canvas, look, box) => Painters.Card.Paint(canvas, look, box, frame: 10), margin: 64, state: "pane"));
        textBlurbObject.Add(new Raised { Order = 2 });
        blurb = new SceneObject("Words", textBlurbObject).Fill(left: 50, right: 50)
            .Add(new Label("", Theme.Skin.Heading));
    }

    protected override void OnTeaching(LineWord line)
    {
        if (!App.Player.Properties.D0UxSwitch || App.GetBehavior().MetaGameBehavior.GetCurrentLanguage() != "en")
            return;

        var board = WordRegion.Instance!;
        // Only the board's first line gets the welcome, with the card below the board; any other
        // line gets the second sentence and a card above.
        var isBelow = line == board.Lines[0];
        var sentence = isBelow
            ? Texts.Say("d0_ftuxv2_ln1", "Welcome! Let's start by forming the word '{0}'!")
            : Texts.Say("d0_ftuxv2_ln2", "Fantastic! Now add the word '{0}'");
        // With a safe area 600 high the offset is 600 / 2 + 112 = 412: at.Y - 412 for the first
        // line, at.Y + 412 for the others.
        textBlurbObject.KeepBeside(board.SafeArea, at =>
            textBlurbObject.Y = at.Y + (isBelow ? -1 : 1) * (board.SafeArea.Height / 2 + BesideTray));
        ShowTextBlurb(string.Format(sentence, $"<color=#1000FF><b>{line.Answer}</b></color>"));
    }

    protected override void OnWordFound(string word)
    {
        textBlurbObject.Grow(0, Seconds, Ease.InBack).Then(() => textBlurbObject.IsOn = false);
        base.OnWordFound(word);
    }

    void ShowTextBlurb(string text)
    {
        blurb.Text = text;
        textBlurbObject.IsOn = true;
        textBlurbObject.Grow(1, Seconds, Ease.OutBack, from: 0);
    }
}
