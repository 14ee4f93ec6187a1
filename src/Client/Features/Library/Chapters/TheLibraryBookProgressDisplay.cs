/*
 * Draws the chapters of one book as a row of tiles that can be tapped. Setup stores the book and
 * the callback, then chooses one of three ways to call Show, which makes missing tiles, scales
 * them to the row and gives each a state. A tile keeps all it shows in one Face, and a tap on it
 * goes back through the row's callback with the stored book index. ToggleChapterSelected alters
 * the faces that Setup has made, so it has to come after Setup.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.ChapterBookLogic;

namespace Glyphora.Client.Features.Library;

/// <summary>
/// The order matters: states are cast from the result of CompareTo plus 1, so that -1, 0 and 1
/// become COMPLETED, CURRENT and FUTURE.
/// </summary>
public enum ProgressState { COMPLETED, CURRENT, FUTURE }

/// <summary>The chapters of one book, as a row of tiles.</summary>
public sealed class TheLibraryBookProgressDisplay : Component
{
    const float TileWidth = 118, Gap = 12;

    readonly List<TheLibraryBookProgressElement> chapterDisplay = [];

    public int DisplayedBookIndex { get; private set; } = -1;

    /// <summary>Called with the book's index and the chapter's number.</summary>
    public Action<int, int>? OnChapterItemClicked { get; private set; }

    public void Setup(int bookIndex, ProgressState state, Action<int, int> onChapterItemClicked)
    {
        DisplayedBookIndex = bookIndex;
        OnChapterItemClicked = onChapterItemClicked;
        if (state == ProgressState.COMPLETED)
            SetupElementsForCompletedBook(bookIndex);
        else if (state == ProgressState.CURRENT)
            SetupElementsForCurrentBook();
        else
            SetupElementsForFutureBook(bookIndex);
    }

    /// <summary>
    /// The chapter numbers all lie below int.MaxValue, so the whole row comes out as COMPLETED.
    /// </summary>
    public void SetupElementsForCompletedBook(int bookIndex) =>
        Show(GetChaptersFromBook(bookIndex + 1), current: int.MaxValue);

    /// <summary>
    /// The level in hand isn't finished yet, hence the 1 taken off: level 5 of 20 gives 4 / 20, or
    /// 20%. The 1f also makes this a division of floats.
    /// </summary>
    public void SetupElementsForCurrentBook() =>
        Show(GetChaptersPerBook(), GetCurrentChapter(), (GetLevelWithinChapter() - 1f) / GetLevelsPerChapter());

    public void SetupElementsForFutureBook(int bookIndex) => Show(GetChaptersFromBook(bookIndex + 1), current: 0);

    public void ToggleChapterSelected(int chapter)
    {
        foreach (var (i, tile) in chapterDisplay.Index())
            tile.ToggleChapterSelected(chapter == i + 1, dimOthers: true);
    }

    /// <param name="current">The current chapter; 0 in a book that isn't begun, whose tiles can't be tapped.</param>
    void Show(int chapters, int current, float progress = 0)
    {
        // Tiles are added but not removed. When a later book has fewer chapters, the surplus tiles
        // are switched off below.
        while (chapterDisplay.Count < chapters)
        {
            var place = new SceneObject($"Chapter{chapterDisplay.Count + 1}", Object)
            {
                Anchor = new(0, 0.5f),
                Size = new(TileWidth, Object.Height),
            };
            chapterDisplay.Add(place.Add(new TheLibraryBookProgressElement()));
        }

        // A row of n tiles has n - 1 gaps, so one gap is added to the width before dividing. In a
        // row 600 wide, five chapters give 612 / 5 / 130, about 0.94; four would give more than 1
        // and stay at full size.
        var scale = Math.Min(1, (Object.Width + Gap) / chapters / (TileWidth + Gap));
        foreach (var (i, tile) in chapterDisplay.Index())
        {
            var state = (ProgressState)((i + 1).CompareTo(current) + 1);
            tile.Object.IsOn = i < chapters;
            tile.Object.X = (i * (TileWidth + Gap) + TileWidth / 2) * scale;
            tile.Object.Scale = new(scale);
            tile.Setup(i + 1, progress, state, current > 0,
                chapter => OnChapterItemClicked?.Invoke(DisplayedBookIndex, chapter));
        }
    }
}

/// <summary>The tile of a chapter, with its numeral and below it a tick or the progress.</summary>
public sealed class TheLibraryBookProgressElement : Painting, IText
{
    readonly Engine.Button button = new();
    Face face = new("", "", ProgressState.FUTURE);
    Action? click;

    public TheLibraryBookProgressElement()
    {
        Margin = 20;
        IsTouchable = true;
    }

    sealed record Face(string Numeral, string Progress, ProgressState State, bool IsLit = false, bool IsDark = false);

    public string Text => $"{face.Numeral} {face.Progress}".Trim();

    protected override object State => face;

    /// <summary>
    /// Chapters outside 1 to 5 fall back to digits, so 4 gives "IV" and 6 gives "6".
    /// </summary>
    public static string Numeral(int chapter) =>
        ((string[])["I", "II", "III", "IV", "V"]).ElementAtOrDefault(chapter - 1) ?? $"{chapter}";

    public void Setup(int chapter, float completeProgress, ProgressState state, bool interactable, Action<int> onClick)
    {
        var isCurrent = state == ProgressState.CURRENT;
        var percent = isCurrent ? completeProgress.ToString("#0%", Localization.Numbers) : "";
        Change(ref face, new(Numeral(chapter), percent, state, isCurrent, IsDark: state == ProgressState.FUTURE));
        button.IsInteractable = interactable;
        click = () => onClick(chapter);
    }

    /// <summary>
    /// With dimOthers, a tile is either lit or dark. Without it, the darkness that Setup gave for a
    /// future chapter stays.
    /// </summary>
    public void ToggleChapterSelected(bool isOn, bool dimOthers) =>
        Change(ref face, face with { IsLit = isOn, IsDark = dimOthers ? !isOn : face.IsDark });

    protected override void OnCreate()
    {
        base.OnCreate();
        // The handler is added once and looks up the click field at each tap, so Setup can run
        // again without piling up handlers.
        Object.Add(button).Clicked += () => click?.Invoke();
        Object.Add<TZButtonSound>();
    }

    protected override void Paint(SKCanvas canvas, Look look, SKRect box)
    {
        var skin = look.Skin;
        var tone = face.IsLit ? skin.Price : face.IsDark ? skin.Disabled : skin.Quiet;
        var plate = Painters.Button.Plate(canvas, look, box, tone, 0, corner: skin.Corners.Row * 0.8f);
        // A future chapter has neither tick nor percentage, so its numeral moves to the middle.
        var isAlone = face.State == ProgressState.FUTURE;
        look.Letters.Write(
            canvas, face.Numeral, plate.At(0.5f, isAlone ? 0.5f : 0.35f), tone.Label(54), box.Width - 16);
        if (face.State == ProgressState.COMPLETED)
            LineIcon.Check.Paint(canvas, plate.At(0.5f, 0.76f), 48, skin.Primary.Deep);
        else
            look.Letters.Write(canvas, face.Progress, plate.At(0.5f, 0.77f), tone.Label(32));
    }
}
