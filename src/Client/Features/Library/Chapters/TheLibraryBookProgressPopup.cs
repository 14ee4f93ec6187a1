/*
 * Shows one book with its chapters and, below, a list of the levels in the chosen chapter.
 * InitBookProgress is called first and only stores the choice; OnStart then draws it through
 * DisplayBookProgress, and a tap on another chapter draws the same popup anew. Each level row
 * compares its number with the player's level to decide between a known word with a tick, a play
 * button, and a pale row of question marks. The play button leads into the game, while the close
 * button runs the callback of whoever opened the popup.
 */
using Glyphora.Client.Features.DailyChallenge;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Library;

/// <summary>Shows a book of chapters, and below it the levels of the chosen chapter.</summary>
public sealed class TheLibraryBookProgressPopup : Popup
{
    TheLibraryBooksEarnedGridItem book = null!;
    RowList<int> levels = null!;
    Action? onClosedCallback;
    (int BookIndex, int Chapter) shown = (-1, -1);

    public override void Build(Ui ui) => ui.List(card => card
        .Title(out _, "chapter_upper", "CHAPTER")
        .Close(out _, OnCloseClicked)
        .Own("Book", new(0, TheLibraryBooksEarnedGridItem.Height),
            place => (book = place.Add(new TheLibraryBooksEarnedGridItem(OnChapterClicked))).Furnish())
        .List(out levels, () => new TZChapterSelectLevelItem(OnPlayLevelClicked), rowHeight: 116));

    /// <summary>
    /// Touches no widgets, so it can be called before OnStart does the drawing.
    /// </summary>
    public void InitBookProgress(int bookIndex, int chapterNumber, Action? onClosed)
    {
        shown = (bookIndex, chapterNumber);
        onClosedCallback = onClosed;
    }

    public void DisplayBookProgress(int bookIndex, int chapterNumber, Action? onClosed)
    {
        InitBookProgress(bookIndex, chapterNumber, onClosed);
        Object.Find<Ribbon>()!.Text =
            $"{Texts.Say("chapter_upper", "CHAPTER")} {TheLibraryBookProgressElement.Numeral(chapterNumber)}";
        book.SetupGridItem(bookIndex);
        // This must follow SetupGridItem, which gives the tiles new faces and so would wipe out
        // the selection.
        book.ToggleChapterSelected(chapterNumber);
        // Books are counted from 0 here but from 1 in ChapterBookLogic. If a chapter starts at
        // level 41 and has 20 levels, the rows are 41 to 60.
        levels.Show(Enumerable.Range(
            ChapterBookLogic.GetCumulativeLevelFromBookAndChapter(bookIndex + 1, chapterNumber, 0),
            ChapterBookLogic.GetLevelsPerChapter(bookIndex + 1, chapterNumber)));
        // The list is reused from chapter to chapter, and would otherwise stay scrolled to where
        // the last one was left.
        levels.View.Offset = 0;
    }

    /// <summary>
    /// Hands the stored callback back in, because DisplayBookProgress overwrites it.
    /// </summary>
    public void OnChapterClicked(int bookIndex, int chapter) =>
        DisplayBookProgress(bookIndex, chapter, onClosedCallback);

    /// <summary>Leads to the player's level, from wherever the list was opened.</summary>
    public static void OnPlayLevelClicked()
    {
        TheLibraryUI.ForceTheLibraryClose();
        // The scene is loaded unless the player is already in the game on an ordinary level. From
        // a daily challenge or a pack, that mode is left first, so that the game scene doesn't
        // start inside it.
        if (!SceneDictator.IsInGameScene ||
            LevelContext.Current is not { IsPlayingDailyChallenge: false, PackInPlay: null })
        {
            TZDailyChallengeManager.Instance?.Leave();
            LevelContext.Current.PackInPlay?.LeaveWithScene();
            AmplitudePluginHelper.LastFeatureAccessPoint = FeatureAccessPoints.game_chaptersmenu_play_button;
            App.GetBehavior().MetaGameBehavior.LoadScene(SceneType.Game);
        }

        if (TZWindowManager.Instance is { } windows && !windows.ShowingWindow<LevelCompletePopup>())
            windows.CloseCurrentWindow();
    }

    public void OnCloseClicked()
    {
        // Closes before the callback runs, since the callback may open another window, as the list
        // of books does with Reopen.
        Close();
        onClosedCallback?.Invoke();
    }

    protected override void OnStart() => DisplayBookProgress(shown.BookIndex, shown.Chapter, onClosedCallback);
}

/// <summary>The row of a level, with its number, its word in small tiles, and a tick or a button to play it.</summary>
public sealed class TZChapterSelectLevelItem(Action playLevel) : ListRow<int>
{
    const int FewestMarks = 3, MostMarks = 7;

    Label levelText = null!;
    SmallWord word = null!;
    SceneObject checkmark = null!;
    PushButton playButton = null!;
    bool hasPlayed;

    protected override void Build(Flow row)
    {
        row.Own("Level", new(196, 60), place => levelText = place.Add(
                new Label("", Theme.Skin.Heading with { Size = 36, Anchor = Side.Left }) { Wraps = false }))
            .Own("Word", new(400, 58), place => word = place.Add(new SmallWord { Margin = 10 }))
            .Spread()
            .Own("Done", new(64), place => checkmark = place)
            .Push(out playButton, Client.Tone.Primary, "play_upper", "PLAY", Play, 156, 84, textSize: 36);
        checkmark.Add(new Painting(ReadingRoom.Rosette, margin: 14, state: "rosette"));
    }

    protected override void Show(int level)
    {
        var current = App.Player.Level;
        levelText.Text = string.Format(Texts.Say("level_#_upper", "LEVEL {0}"), level);
        levelText.Style = levelText.Style with { Color = level > current ? Theme.Skin.SoftInk : Theme.Skin.Ink };
        // A word is shown only for a level already passed. Otherwise, or if no word is remembered,
        // the number of question marks is random, so it gives no hint of the word's length.
        word.Text = (level < current ? LevelWords.Of(level) : null) is { Length: > 0 } known
            ? known.ToUpperInvariant()
            : new('?', RandomSet.SingleInRange(FewestMarks, MostMarks));
        // Set for both cases, because a row can be filled again with another level and would keep
        // the old paleness.
        word.Object.GetOrAdd<Group>().Alpha = level > current ? 0.45f : 1;
        checkmark.IsOn = level < current;
        playButton.Object.IsOn = level == current;
        Tone = level == current ? Client.Tone.Price : null;
    }

    void Play()
    {
        // Only the first tap on this row's button counts, so a quick second tap can't start the
        // game twice.
        if (!hasPlayed)
            playLevel();
        hasPlayed = true;
    }

    sealed class SmallWord : TextPainting
    {
        protected override void Paint(SKCanvas canvas, Look look, SKRect box)
        {
            // Letters are as large as the height allows until the word gets too long: in a box of
            // 400 by 58, five letters take 58 each and eight take 50. They start at the left edge,
            // with 4 units between tiles.
            var step = Math.Min(box.Height, box.Width / Math.Max(Text.Length, 1));
            foreach (var (i, letter) in Text.Index())
            {
                var middle = new SKPoint(box.Left + (i + 0.5f) * step, box.MidY);
                Tile.Letter(canvas, look, Geometry.BoxAround(middle, step - 4, step - 4), $"{letter}");
            }
        }
    }
}
