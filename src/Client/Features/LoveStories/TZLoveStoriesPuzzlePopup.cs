/*
 * Lists the love stories as cards in two columns. On start the popup pairs each story of the
 * assets config with the progress that the event handler holds for it, sorts the pairs and hands
 * them to the list, whose rows each draw one entry. Build has to come first, because it creates
 * the list that OnStart fills.
 */
using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.LoveStories;

/// <summary>
/// Lists all stories: first those that the player has finished, then the current one, then those to come.
/// </summary>
public sealed class TZLoveStoriesPuzzlePopup : EventPopup
{
    RowList<LoveStoriesPuzzleItem.Entry> list = null!;

    public override void Build(Ui ui) => ui.List(card => card
        .Title(out _, "love_stories_upper", "LOVE STORIES", Tone.Alert)
        .Close(out _, Back)
        .List(out list, () => new LoveStoriesPuzzleItem(), rowHeight: 470, columns: 2));

    /// <summary>
    /// A story counts as finished once its reward is collected, so one with all its pieces but no
    /// collected reward still ranks 1. OrderBy is stable: stories of equal rank keep the order of
    /// the config.
    /// </summary>
    protected override void OnStart() => list.Show(LoveStoriesPuzzleAssetsConfig.AllAssets
        .Select(story => new LoveStoriesPuzzleItem.Entry(
            story, (Handler as LoveStoriesEventHandler)?.ProgressData.GetProgress(story.ID)))
        .OrderBy(entry => entry.Progress == null ? 2 : entry.Progress.CollectedReward ? 0 : 1));

    void Back()
    {
        // Kept in a local, because Handler may be null by the time the last line needs it.
        var stories = Handler as LoveStoriesEventHandler;
        if (stories?.EventCompleted() == false)
            Handler = null; // the event hears of it when the popup of the story closes
        Close();
        stories?.OnMainMenuButtonPressed(connected: true);
    }
}

public sealed class LoveStoriesPuzzleItem : ListRow<LoveStoriesPuzzleItem.Entry>
{
    const float Width = 364;

    LoveStoriesPuzzlePieceMap pieceMap = null!;
    Client.ProgressBar progressBar = null!;
    Label progressText = null!;
    SceneObject checkMark = null!;

    /// <param name="Progress">Null for a story that the player hasn't begun.</param>
    public sealed record Entry(LoveStoriesPuzzleAssets Assets, LoveStoriesProgress.PuzzleProgress? Progress);

    protected override void Build(Flow row)
    {
        row.Column(gap: 14, width: Width, content: column => column
            .Own("Story", new(Width), place => pieceMap = LoveStoriesPuzzlePieceMap.Add(place))
            .Progress(out progressBar, width: Width));
        progressText = new SceneObject("Text", progressBar.Object).Fill().Add(new Label("", TextStyles.Prize(36)));
        checkMark = new("Told", progressBar.Object) { Size = new(52) };
        checkMark.Add(new Painting(PaintCheck, state: "told"));
    }

    protected override void Show(Entry item)
    {
        pieceMap.SetUpExcept(item.Assets, item.Progress);
        var pieces = item.Progress?.FinishedPieces.Count ?? 0;
        // Without the cast, the whole-number division would leave the bar empty until the last
        // piece.
        progressBar.Fill = (float)pieces / LoveStoriesEventHandler.PuzzlePieceCount;
        checkMark.IsOn = item.Progress?.CollectedReward == true;
        // Reads the check mark set just above. The percentage is rounded down: 2 of 9 pieces would
        // give 200 / 9, shown as 22%.
        progressText.Text = checkMark.IsOn ? "" : $"{pieces * 100 / LoveStoriesEventHandler.PuzzlePieceCount}%";
    }

    static void PaintCheck(SKCanvas canvas, Look look, SKRect box) =>
        LineIcon.Check.Paint(canvas, box.Centre, box.Width, look.Skin.Primary.Lip);
}
