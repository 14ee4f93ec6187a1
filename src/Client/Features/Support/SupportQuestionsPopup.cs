/*
 * Shows a scrolled list of folded questions under a greeting, with a button that leads to the
 * support. Build has Unpack fill the list with a PaperRow for each question that applies; when one
 * has opened, BringIntoView folds the others and scrolls to it.
 */
namespace Glyphora.Client.Features.Support;

/// <summary>Shows the usual questions, each on a folded paper with the answer inside.</summary>
public sealed class SupportQuestionsPopup : Popup
{
    const float OwlSize = 210, BubbleWidth = 560, BubbleHeight = 130;
    const float LowScreen = 1600; // in lower windows, the questions need all the room

    /// <summary>
    /// Kept so that opening one paper can fold the others.
    /// </summary>
    readonly List<PaperRow> papers = [];
    ScrollView list = null!;
    Flow greeting = null!;

    public override void Build(Ui ui)
    {
        ui.List(card => card
            .Title(out _, "support_upper", "QUESTIONS")
            .Close(out _, Close)
            .Row(height: OwlSize, gap: 70, content: row => greeting = row
                .Art(out _, "owl", OwlSize)
                .Own("Greeting", new(BubbleWidth, BubbleHeight), Greet))
            .Scroll(out list, Unpack)
            .Primary(out _, "support_write_upper", "WRITE TO US", Write));
        // The limit itself counts as low: at a height of exactly 1600 the greeting is hidden.
        ui.Window.Add(new Shaped(shape => greeting.Place.IsOn = shape.Height > LowScreen));
    }

    /// <summary>
    /// The bubble's target is at -560 / 2 - 50 = -330, which is 50 beyond half its width, towards
    /// the owl that comes first in the row.
    /// </summary>
    static void Greet(SceneObject place) => place.Add(new SpeechBubble
    {
        Text = Texts.Say("support_greeting", "What would you like to know?"),
        Target = new(-BubbleWidth / 2 - 50, 0),
    });

    void Unpack(Flow column)
    {
        foreach (var (question, answer) in Questions.All)
        {
            var paper = PaperRow.Add(column, question, answer);
            papers.Add(paper);
            paper.Opened += () => BringIntoView(paper);
        }
    }

    /// <summary>Shows a paper that was opened, and folds all others.</summary>
    void BringIntoView(PaperRow opened)
    {
        // The opened paper is left out, as Fold would close it again; those already folded ignore
        // the call.
        papers.ForEach(paper =>
        {
            if (paper != opened)
                paper.Fold();
        });
        list.ScrollTo(opened.Object);
    }

    void Write()
    {
        HelpshiftPlugin.Instance.ShowSupport();
        Close();
    }
}
