/*
 * Builds the lesson card for a challenge word and keeps it below that word on the board. The word
 * comes from TZChallengeWordsManager and decides both what is lit and where the panel goes. The
 * card holds a painted tray of empty cells, with hopping coins pinned over them at the same
 * spacing. Its button runs Finish, which stores that the lesson is done and closes the popup.
 */
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.ChallengeWords;

/// <summary>
/// Explains the player's first challenge word. The lesson is repeated in later levels until the player presses its
/// button.
/// </summary>
public sealed class TZChallengeWordsFTUXPopup : TZHintButtonDemoPopup
{
    const float BelowWord = 110, CellSize = 108, CellStep = 116;
    const int Cells = 5;

    protected override bool EndsWithHint => false;

    protected override SceneObject? TargetButtonObject => Word?.Object;

    /// <summary>The word, with the cells that belong to a crossing one.</summary>
    protected override IEnumerable<SceneObject?> Lit =>
        [Word?.Object, .. Word?.Cells.Select(cell => cell.Object).Where(cell => cell.Parent != Word.Object) ?? []];

    /// <summary>
    /// Asked anew at each use, and null once the word is found, so the callers allow for null.
    /// </summary>
    static LineWord? Word => TZChallengeWordsManager.Instance?.Word;

    protected override void Explain(Card card)
    {
        card.Title(out _, "challenge_word_upper", "CHALLENGE WORD")
            .Own("Word", new(Cells * CellStep + 46, CellSize + 2 * Tray.Margin), AddWord)
            .Text(out _, "challenge_word_ftux", "This word is a tough one. Find it, and its coins are yours!")
            .Primary(out var gotIt, "gotit_upper", "GOT IT", Finish);
        gotIt.Object.Add<EscapeKey>();
    }

    protected override void OnStart()
    {
        base.OnStart();
        // Half the panel's height is taken off as well, so that its top edge, not its middle, lies
        // 110 below the word. With the word at 200 and a height of 600, Y becomes -210 and the top
        // 90.
        if (TargetButtonObject is { } line)
            Panel.KeepBeside(line, at => Panel.Y = at.Y - BelowWord - Panel.Height / 2);
    }

    /// <summary>Does nothing, because there is nothing to tap.</summary>
    protected override void PointAtFreeTry(SceneObject above) { }

    /// <summary>Paints a word in whose cells coins hop.</summary>
    static void AddWord(SceneObject word)
    {
        word.Add(new Painting(PaintWord, margin: 60, state: "challenge word"));
        for (var i = 0; i < Cells; i++)
        {
            const float hop = 0.17f, round = 2.2f;
            // Cells / 2 is a whole-number division, 2 here, so the offsets run from -232 to 232.
            // This centres the row only for an odd number of cells; PaintWord uses the same sum.
            var coin = word.Pin("Coin", new((i - Cells / 2) * CellStep, 0), new(CellSize * 0.78f));
            coin.Draw("coin");
            coin.IsCalm = true;
            // Each coin starts 0.11 seconds after the one before and waits that much less at the
            // end. All rounds thus last 0.6 + 0.34 + 2.2 = 3.14 seconds, and the wave keeps its
            // shape as it loops.
            coin.Sequence().Wait(0.6f + 0.11f * i)
                .Append(coin.Rise(30, hop, Ease.OutQuad)).Append(coin.Rise(-30, hop, Ease.InQuad))
                .Wait(round - 0.11f * i).Loop();
        }
    }

    static void PaintWord(SKCanvas canvas, Look look, SKRect box)
    {
        Tray.Paint(canvas, look, box);
        for (var i = 0; i < Cells; i++)
        {
            var middle = box.Centre.Moved((i - Cells / 2) * CellStep, 0);
            Tile.Empty(canvas, look, Geometry.BoxAround(middle, CellSize, CellSize));
        }
    }

    void Finish()
    {
        // Sets the flag that TZChallengeWordsUI checks before it opens this popup.
        TZChallengeWordsManager.FinishFTUX();
        Close();
    }
}
