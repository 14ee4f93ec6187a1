/*
 * Runs the stall where the player buys single books with apples or a pack with gems. Build creates
 * a fixed set of places, and OnEnable then takes the current books and their end time, so it
 * relies on pack, shelves and displays being there. RefreshItems writes this stock into the places
 * on opening and after a purchase. The offers call back into Buy, Visit or
 * OnBookPackDisplayClicked. Ways out that should lead back here pass Reopen along as a callback.
 */
using System.Numerics;
using Glyphora.Client.Features.Store;
using Glyphora.Client.Painters;
using static Glyphora.Client.Features.Library.TheLibraryLogic;

namespace Glyphora.Client.Features.Library;

/// <summary>A market stall that sells today's eight books and a pack of books.</summary>
public sealed class TheLibraryAcquireBooksPopup : Popup
{
    const float HeadHeight = 130, AwningHeight = 120, Pitch = 344, RowHeight = 536;
    const int PerRow = 3;

    /// <summary>
    /// The index of a display is the index of its book in books.
    /// </summary>
    readonly List<LibraryBookDisplay_AcquireBooks> displays = [];
    LibraryBookDisplay_AcquireBookPack pack = null!;
    ScrollView shelves = null!;
    SceneObject notEnoughApples = null!;

    /// <summary>
    /// The books on the shelves. They stay until the window opens again, even if their day ends meanwhile.
    /// </summary>
    List<BookInfo> books = [];

    /// <summary>
    /// The moment when the stock runs out, fixed on opening together with books so that the clock
    /// matches what is on the shelves.
    /// </summary>
    DateTime end;

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    static string GemsTitle => Texts.Say("gems_upper", "GEMS");

    public override void Build(Ui ui)
    {
        var window = ui.Window;
        window.Add(new VLMWindowSetting { BackgroundType = TZWindowBackgroundType.Exclusive });
        window.Add(new WindowTransitionTween { EnterDirection = Direction.None });
        var wall = new SceneObject("Wall", window).CoverScreen();
        wall.Add(new Painting(Stall.Wall, state: "stall") { IsTouchable = true, Sharpness = 0.5f });
        wall.Add(new Opaque());

        BuildShelves(new SceneObject("Shelves", window).Fill(top: HeadHeight));
        StallFront.Add(window, HeadHeight, AwningHeight);
        BuildHead(window);

        // Starts switched off. Buy uses its IsOn as the sign that the note is already showing.
        notEnoughApples = new SceneObject("Too few", window, active: false) { Size = new(820, 240) };
        notEnoughApples.Add(new Painting(PackageRow.Paint, margin: 64, state: "too few"));
        new SceneObject("Apple", notEnoughApples) { X = -300, Size = new(130) }.Add(new Artwork { Name = "apple" });
        new SceneObject("Text", notEnoughApples).Fill(200, 24, 40, 24).Add(new Label(
            Texts.Say("library_too_few", "You need more #currency_l for this book. Every level brings some!"),
            Theme.Skin.Body));
    }

    /// <summary>
    /// Takes the stock anew each time the window is enabled, then scrolls back to the top.
    /// </summary>
    protected override void OnEnable()
    {
        books = PurchasableBooks;
        end = DateTimeCheat.UtcNow + ShelfTimeLeft;
        RefreshItems();
        shelves.Offset = 0;
    }

    /// <summary>
    /// Refreshes the entire stall, not just one book, since a purchase changes what the player owns
    /// and can spend.
    /// </summary>
    void RefreshItems()
    {
        pack.Setup(
            Texts.Say("book_pack_upper", "BOOK PACK"), Texts.Say("book_pack_info", "At least 1 Rare in every pack!"),
            BookPackGemCost, BookPackBookCount, OnBookPackDisplayClicked);
        foreach (var (i, display) in displays.Index())
        {
            // With six books and eight displays, the last two places are switched off. It has to
            // be the parent, because the slip and the button hang there and not on the cover.
            display.Object.Parent!.IsOn = i < books.Count;
            // Being new and being purchased are separate checks: the first asks whether the player
            // owns the book, the second whether it was bought. A book that is owned but not bought
            // has no tag and still shows its price.
            if (books.ElementAtOrDefault(i) is { } book)
                display.Setup(book, !ListContainsBook(PlayerBooks, book), BookAlreadyPurchased(book), Buy, Visit);
        }
    }

    static void Reopen() => Meta.ShowUGUIMonolith<TheLibraryAcquireBooksPopup>();

    void BuildShelves(SceneObject view)
    {
        view.Add(new Sheet(default) { IsTouchable = true });
        view.Add(new Mask());
        shelves = view.Add(new ScrollView());
        var count = PurchasableRarityDispersion.Count;
        // The pack takes one place after the books, hence the whole division plus one. Eight books
        // give 8 / 3 + 1 = 3 rows and a height of 120 + 60 + 1608 = 1788. Nine books would need a
        // fourth row for the pack alone.
        shelves.Content.Height = AwningHeight + 60 + (count / PerRow + 1) * RowHeight;
        // Runs up to and including count, as the last turn builds the pack.
        for (var i = 0; i <= count; i++)
        {
            // The division is between integers, so the places of a row share one height: -546 for
            // the first row, -1082 for the second.
            var floor = new Vector2(0, -AwningHeight - 60 - i / PerRow * RowHeight - 366);
            if (i % PerRow == 0)
            {
                var board = new SceneObject("Board", shelves.Content) { Anchor = new(0.5f, 1), Size = new(1056, 56) };
                board.Y = floor.Y - 26;
                board.Add(new Painting(ReadingRoom.Board, margin: 44, state: "board"));
            }

            // The column offset is -344, 0 or 344. The place has no size, as it is only the point
            // on which an offer stands.
            var place = new SceneObject(i < count ? $"Offer{i + 1}" : "Pack", shelves.Content)
            {
                Anchor = new(0.5f, 1),
                Position = floor with { X = (i % PerRow - 1) * Pitch },
                Size = default,
            };
            if (i < count)
                displays.Add(LibraryBookDisplay_AcquireBooks.Add(place, $"Buy{i + 1}"));
            else
                pack = place.Add(new LibraryBookDisplay_AcquireBookPack(place));
        }
    }

    void BuildHead(SceneObject window)
    {
        // Takes y as the distance down from the top edge of the window, hence the minus sign.
        SceneObject At(string name, float x, float y, Vector2 size) =>
            new(name, window) { Anchor = new(0.5f, 1), Position = new(x, -y), Size = size };

        var back = At("Back", -472, 66, new(88));
        back.Add(new RoundButton { Icon = LineIcon.Back, IsSilent = true }).Clicked += Close;
        back.Add<EscapeKey>();
        At("Info", 472, 66, new(88)).Add(new RoundButton { Icon = LineIcon.Question }).Clicked += ShowInfo;
        CurrencyStatView.Add(At("Apples", 290, 66, default), Currency.GoldenApples with { Width = 230 });
        if (Meta.GemsUnlocked)
            CurrencyStatView.Add(At("Gems", 40, 66, default), Currency.Gems, ShowGemStore);
        // Makes room for the gem counter if there is one. Both variants start at the same left
        // edge, -245 - 155 = -130 - 270 = -400, and differ only in how far they reach to the
        // right.
        At("Title", Meta.GemsUnlocked ? -245 : -130, 68, new(Meta.GemsUnlocked ? 310 : 540, 90)).Add(new Label(
            Texts.Say("new_books_upper", "NEW BOOKS"), Theme.Skin.OnDark(60) with { Anchor = Side.Left })
        {
            Wraps = false,
            SmallestFit = 0.6f,
        });

        var plaque = At("Countdown", 0, HeadHeight + 52, new(290, 80));
        plaque.Add(new Painting(Stall.Plaque, margin: 24, state: "plaque"));
        var clock = new SceneObject("Clock", plaque) { Size = new(230, 56) };
        clock.Add(new ClockPill());
        // Reads end on every call, so the clock follows a new end from OnEnable though it is built
        // only once.
        clock.Add(new Countdown { Left = () => end - DateTimeCheat.UtcNow, Wording = Countdown.FormatTimeRemaining });
    }

    /// <summary>
    /// On success, the refresh comes before the cheer, so that the button already says that the
    /// book is bought. On failure, the note fades in, starts to fade out at 3 seconds and is
    /// switched off at 3.5. Further presses in that time don't restart it.
    /// </summary>
    void Buy(BookInfo book, LibraryBookDisplay_AcquireBooks display)
    {
        if (BuyBook(book))
        {
            RefreshItems();
            display.Cheer();
        }
        else if (!notEnoughApples.IsOn)
        {
            notEnoughApples.IsOn = true;
            notEnoughApples.Sequence()
                .Append(notEnoughApples.Fade(1, 0.5f, from: 0))
                .Insert(3, notEnoughApples.Fade(0, 0.5f))
                .Then(() => notEnoughApples.IsOn = false);
        }
    }

    void Visit(BookInfo book, LibraryBookDisplay_AcquireBooks display)
    {
        // Without a book of this collection among the player's books there is nothing to visit,
        // and the stall stays open.
        if (!PlayerBooksByCollection.ContainsKey(book.Collection))
            return;

        TheLibraryUI.ShowTheLibraryCollection(book.Collection, trackLibraryAccessed: false);
        Close();
    }

    void OnBookPackDisplayClicked(LibraryBookDisplay_AcquireBookPack offer)
    {
        // The offer can still be pressed while the window closes. Without this check, a second
        // press would buy another pack.
        if (Get<VLMWindow>() is { IsClosing: true })
            return;

        Close();
        // Null and an empty list both count as a failed purchase and lead to the gem store. Here,
        // books is the content of the pack and hides the field of that name. The popup is shown
        // first and filled afterwards.
        if (BuyBookPack(offer.PackSize) is { Count: > 0 } books)
            Meta.ShowUGUIMonolith<TheLibraryAcquireBookPackPopup>(showNext: true)?.Setup(books);
        else
        {
            // Set before the store opens, so that it can start at the gems.
            GameStoreManager.Instance.StoreCategoryFocus = GemsTitle;
            TZStoreProxy.Open(TrackerPurchasePoints.OOG_library_book_pack, outOfCredits: true, Reopen);
        }
    }

    void ShowInfo()
    {
        // Closing the info brings the stall back, which is why the stall itself can close right
        // away.
        Meta.ShowUGUIMonolith<TheLibraryInfoPopup>()?.Get<VLMWindow>()?.ActionOnClose = Reopen;
        Close();
    }

    static void ShowGemStore() => GameStoreManager.Instance.ShowStore(GemsTitle);
}
