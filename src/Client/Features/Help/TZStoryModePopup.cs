/*
 * Asks for a kind of story and keeps the answer in the player's properties, where the value None
 * stands for no answer yet. ShowIfDue decides whether to open the popup. Build lays out an
 * envelope above two groups, the letter with its choices and the thanks, which starts hidden. Vote
 * stores the choice and turns to the thanks, while Decline stores its own answer and closes at
 * once.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;

namespace Glyphora.Client.Features.Help;

/// <summary>Asks the player by a mysterious letter what kind of story they would like.</summary>
public sealed class TZStoryModePopup : Popup
{
    SceneObject envelope = null!, letterGroup = null!, feedbackGroup = null!;

    /// <summary>
    /// True only if a popup came up, so a caller can tell whether something was shown. The checks
    /// stand before the call because the call itself opens the popup: a level too low or a stored
    /// vote stops it first.
    /// </summary>
    public static bool ShowIfDue() =>
        GameEcon.IsEnabledAndLevelMet(App.Player.Level, App.GetGameEcon().StoryPopupLevel) &&
        App.Player.Properties.StoryModeVote == "None" &&
        TZWindowManager.Instance?.ShowUGUIMonolith<TZStoryModePopup>() != null;

    public override void Build(Ui ui) => ui.Offer(card => card
        .Title(out _, "mysterious_letter_upper", "A MYSTERIOUS LETTER")
        .Own("Envelope", new(400, 250), place => (envelope = place).Add(new Painting(PaintEnvelope, margin: 50)))
        .Space(1)
        .Column(Letter)
        .Column(Feedback));

    protected override void OnStart() => envelope.Turn(-5, 0.7f, Ease.OutBack, from: 14);

    static void PaintEnvelope(SKCanvas canvas, Look look, SKRect box)
    {
        var paper = look.Skin.Paper;
        var seal = box.At(0.5f, 0.58f);
        using var sheet = Shapes.Rounded(box, 16);
        // The folds rise to 0.42 of the height and the flap comes down to 0.64, so they overlap;
        // painting the flap last lays it on top.
        using var folds = Shapes.Polygon(box.At(0, 1), box.At(0.5f, 0.42f), box.At(1, 1));
        using var flap = Shapes.Polygon(box.At(0, 0), box.At(0.5f, 0.64f), box.At(1, 0));
        canvas.DropShadow(sheet, look.Skin.Shadow.Opacity(0.4f), drop: 12, blur: 24);
        canvas.Fill(sheet, Gradient.Down(box, paper.Edge, paper.Inset));
        // Clipping keeps the shadows of the folds from spilling over the sheet's rounded edge.
        canvas.Within(sheet, () =>
        {
            foreach (var fold in new[] { folds, flap })
            {
                canvas.DropShadow(fold, paper.Shade.Opacity(0.7f), drop: fold == flap ? 6 : -2, blur: 10);
                canvas.Fill(fold, Gradient.Down(box, Palette.White, paper.Bottom));
            }
        });
        canvas.Stroke(sheet, look.Skin.Wood.Deep, 3);

        // Nine blobs, 40 degrees apart and with radii of 17, 18 and 19 in turn, give the wax an
        // uneven rim round the middle disc.
        using var wax = Shapes.Circles(
            [(seal, 48), .. Enumerable.Range(0, 9).Select(i => (OnCircle(seal, 40, i * MathF.Tau / 9), 17f + i % 3))]);
        using var stamp = Shapes.Circle(seal, 36);
        using var star = Shapes.Star(seal, 26);
        canvas.DropShadow(wax, look.Skin.Alert.Lip, drop: 5, blur: 4);
        canvas.Fill(wax, Gradient.Down(wax.Bounds, look.Skin.Alert.Light, look.Skin.Alert.Deep));
        canvas.EdgeInside(stamp, look.Skin.Alert.Lip, y: 4, blur: 6);
        canvas.Fill(star, look.Skin.Price.Light);
    }

    void Letter(Flow letter)
    {
        letterGroup = letter.Place;
        letter
            .Text(out _, "story_mode_popup_text_1",
                "An envelope slides under your front door.\nYou open the door, but no one is there.")
            .Text(out _, "story_mode_popup_text_2",
                "You know whatever is inside\nthe envelope will lead you on\na new journey.")
            .Heading(out _, "story_mode_popup_text_3", "What kind of journey would you like?")
            .Row(gap: 16, content: row => row
                .Push(out _, Tone.Info, "mystery_upper", "MYSTERY", () => Vote("Mystery"), 256, textSize: 40)
                .Push(out _, Tone.Primary, "adventure_upper", "ADVENTURE", () => Vote("Adventure"), 256, textSize: 40)
                .Push(out _, Tone.Alert, "romance_upper", "ROMANCE", () => Vote("Romance"), 256, textSize: 40))
            .Push(out _, Tone.Quiet, "no_thanks", "No Thanks", Decline, width: 400, height: 96, textSize: 40)
            .Note(out _, "just_for_puzzles", "I'm just here for puzzles");
    }

    void Feedback(Flow feedback)
    {
        (feedbackGroup = feedback.Place).IsOn = false;
        feedback
            .Heading(out _, "story_coming_soon", "Story Mode is coming soon!")
            .Text(out _, "thanks_for_feedback", "Thanks for your feedback!")
            .Push(out _, Tone.Primary, "continue_upper", "CONTINUE", Close, width: 660, height: 138, textSize: 64);
    }

    void Vote(string kind)
    {
        // Stored before the thanks appear, so the vote stands however the popup is closed then.
        // The kinds are fixed words and not the translated labels, which keeps the answers alike
        // in all languages.
        Store(kind);
        new[] { letterGroup, feedbackGroup }.TurnTo(feedbackGroup);
        envelope.Punch(by: 0.15f, seconds: 0.4f);
    }

    void Decline()
    {
        // This differs from None too, so ShowIfDue won't ask again.
        Store("No Thanks");
        Close();
    }

    static void Store(string vote) => App.Player.Properties.StoryModeVote = vote;
}
