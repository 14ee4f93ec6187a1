/*
 * Shows the books of a bought pack as wrapped parcels, tears them open one after another while
 * adding up their library score, and then leads back to the stall. Build makes the empty table,
 * and Setup must fill it before the player presses the button. One button serves both steps: the
 * first press starts the Reveal coroutine, the next one collects. The hidden score view doubles as
 * the flag that tells these steps apart, and the button stays disabled while the coroutine runs.
 */
using System.Collections;
using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Library;

/// <summary>Opens the five parcels of a pack. The player has got the books before.</summary>
public sealed class TheLibraryAcquireBookPackPopup : Popup
{
    const float BookWidth = 280;

    /// <summary>
    /// Three parcels above and two below, centred under the gaps. Setup pairs books with places by
    /// index.
    /// </summary>
    static readonly Vector2[] Places = [new(-330, 230), new(0, 230), new(330, 230), new(-165, -210), new(165, -210)];

    /// <summary>
    /// Filled by Setup in the order in which Reveal opens the parcels. Paper holds the left half
    /// first, then the right one.
    /// </summary>
    readonly List<(LibraryBookDisplay Book, SceneObject[] Paper)> booksToDisplay = [];
    PushButton button = null!;
    Label addedScore = null!;
    SceneObject table = null!, scoreView = null!;
    int addedLibraryScore;
    /// <summary>
    /// Set by a click on the glass and never reset, so it hurries the current parcel and those
    /// after it.
    /// </summary>
    bool isHurried;

    /// <summary>Whether the books are still a surprise.</summary>
    public bool IsWrapped => !scoreView.IsOn;

    public override void Build(Ui ui)
    {
        ui.Reward(heartY: 60, content: reward => reward
            .Title(out _, "book_pack_upper", "BOOK PACK")
            .Foot(foot => foot.Primary(out button, "library_reveal_upper", "OPEN", OnClick)));
        table = new SceneObject("Parcels", ui.Window);
        table.Add(new Shaped(shape =>
        {
            table.Scale = new(shape.Pick(0.76f, 1, 1));
            table.Y = shape.Pick(30, 60, 60);
        }));
        // Must start inactive, because IsWrapped reads this state.
        scoreView = new SceneObject("Score", table, active: false) { Y = -510, Size = new(600, 110) };
        new Flow(scoreView, isColumn: false, gap: 16).Art(out _, "trophy", 100).Number(out addedScore, "+0");
    }

    public void Setup(List<BookInfo> books)
    {
        // Zip stops at the shorter list: with three books two places stay empty, and a sixth book
        // would get no parcel.
        foreach (var (book, place) in books.Zip(Places))
        {
            var parcel = new SceneObject("Parcel", table) { Position = place };
            var display = LibraryBookDisplay.Add(parcel, BookWidth);
            display.Setup(book);
            display.Object.IsOn = false;
            display.Bake();
            booksToDisplay.Add((display, [Wrap(parcel, side: -1), Wrap(parcel, side: 1)]));
        }
    }

    /// <summary>
    /// Switching the score on ends IsWrapped, so from here on a press means collecting. The button
    /// is disabled first, as otherwise a press during the show would close the popup.
    /// </summary>
    public void OnClick_Reveal()
    {
        button.IsInteractable = false;
        button.Text = Texts.Say("collect_upper", "COLLECT");
        scoreView.IsOn = true;
        Run(Reveal(SkipButton.Cover(Object, () => isHurried = true).Object));
    }

    public void OnClick_Collect()
    {
        App.GetBehavior().MetaGameBehavior.ShowUGUIMonolith<TheLibraryAcquireBooksPopup>();
        Close();
    }

    void OnClick()
    {
        if (IsWrapped)
            OnClick_Reveal();
        else
            OnClick_Collect();
    }

    /// <param name="glass">Hurries when it is clicked: the parcels that are left open all at once.</param>
    IEnumerator Reveal(SceneObject glass)
    {
        foreach (var (book, paper) in booksToDisplay)
        {
            var parcel = book.Object.Parent!;
            var shake = parcel.Shake(seconds: 0.75f, strength: 10, vibrato: 100, fades: false);
            // The flag is checked along with the tween, so a click ends the wait in the middle of
            // a shake. Finish then settles a shake that was cut short, before the parcel is
            // punched.
            yield return Wait.Until(() => shake.IsOver || isHurried);
            shake.Finish();

            book.Object.IsOn = true;
            Tear(paper[0], side: -1);
            Tear(paper[1], side: 1);
            Sparks.Burst(book.Object, reach: 1.5f + (int)book.GetBookInfo!.Rarity * 0.5f);
            TZAudioController.Play("ParcelTear");
            TZAudioController.Play(GeneralClip.ExtraWordFound);
            var punch = parcel.Punch(0.1f, 0.5f);
            yield return Wait.Until(() => punch.IsOver || isHurried);

            // A running total: books worth 5 and 10 show +5, then +15.
            addedLibraryScore += TheLibraryLogic.ValueOf(book.GetBookInfo);
            addedScore.Text = $"+{addedLibraryScore}";
            scoreView.Punch(0.15f, 0.2f);
            if (!isHurried)
                yield return Wait.Seconds(0.2);
        }

        // Tear needs 0.2 + 0.25 = 0.45 seconds until a half has faded, so half a second covers the
        // last parcel.
        if (isHurried)
            yield return Wait.Seconds(0.5); // until the paper has fallen off the books
        glass.IsOn = false;
        // Strictly above Rare, so a Rare book itself doesn't glitter.
        foreach (var (book, _) in booksToDisplay.Where(shown => shown.Book.GetBookInfo!.Rarity > BookRarity.Rare))
            book.Glitter();
        button.IsInteractable = true;
    }

    /// <summary>
    /// Side is -1 for left and 1 for right. Each half drifts outwards and down, and destroys itself
    /// once it is invisible.
    /// </summary>
    static void Tear(SceneObject half, int side)
    {
        half.Shift(new(side * 170, -90), 0.45f);
        half.Spin(-side * 28, 0.45f);
        half.Fade(0, 0.25f).After(0.2f).Then(half.Destroy);
    }

    /// <summary>Adds one half of a parcel's paper. The two halves meet where the paper will tear.</summary>
    static SceneObject Wrap(SceneObject parcel, int side)
    {
        // Both halves have the full size of the book and paint the same parcel. Only the clip
        // differs, so the pattern runs on across the rip.
        var half = new SceneObject("Paper", parcel) { Size = LibraryBookDisplay.SizeFor(BookWidth) };
        half.Add(new Painting(Paint, margin: 34, state: ("parcel", side)));
        return half;

        void Paint(SKCanvas canvas, Look look, SKRect box)
        {
            // The index runs from -1 to 13, so the rip begins and ends beyond the box. The
            // remainder makes it zigzag: for i = 0, 1, 2 the x is about 0.42, 0.482, 0.444. The
            // last term lets the halves overlap by 0.008 of the width, which leaves no gap between
            // them.
            var rip = Enumerable.Range(-1, 15)
                .Select(i => box.At(0.42f + i * 0.012f + i % 2 * 0.05f - side * 0.004f, i / 12f));
            // Closes the shape far outside the box, at x = -0.5 for the left half and 1.5 for the
            // right.
            using var kept = Shapes.Polygon([.. rip, box.At(0.5f + side, 1.2f), box.At(0.5f + side, -0.2f)]);
            canvas.Within(kept, () => BookCover.Parcel(canvas, look, box));
        }
    }
}
