/*
 * Builds the goods of the book stall: single books, the pack of five, and the slip and button that
 * both kinds hang below their place. A place on the board is built once and then filled by Setup,
 * which may run again whenever the stock or the player's purse changes. The button's handler is
 * attached at building time and reads the click field only when pressed, so Setup can swap the
 * action without attaching a second handler. Before the first Setup, that field is null and a
 * press does nothing.
 */
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Library;

/// <summary>A book for sale. Its collection is named on the board's edge, and its price hangs below.</summary>
public sealed class LibraryBookDisplay_AcquireBooks : LibraryBookDisplay
{
    TagSign newTag = null!;
    Label collectionProgress = null!;
    PushButton button = null!;
    Action<BookInfo, LibraryBookDisplay_AcquireBooks>? click;

    /// <param name="floor">The place on the board where the book stands.</param>
    public static LibraryBookDisplay_AcquireBooks Add(SceneObject floor, string buttonName)
    {
        // The pivot at the middle of the bottom edge makes the cover stand on the floor point.
        var cover = new SceneObject("Book", floor) { Pivot = new(0.5f, 0), Size = SizeFor(252) };
        var offer = cover.Add(new LibraryBookDisplay_AcquireBooks());
        offer.newTag = cover.Tag(Texts.Say("library_new_upper", "NEW"));

        // A long word grows to the right only. Otherwise the tag of the first book would reach beyond the screen's left
        // edge.
        var longer = Math.Max(0, Theme.Look.Letters.Width(offer.newTag.Text, new(32, default)) - 80) / 2;
        // The tag is moved by half of its surplus width along its own slant, since 0.88 and 0.47
        // are about the cosine and sine of 28 degrees. A word 120 wide gives longer = 20 and the
        // position (-90.4, -4.6), so the left end stays where a word of 80 has it.
        offer.newTag.Object.Position = new(longer * 0.88f - 108, longer * 0.47f - 14);
        offer.newTag.Object.Rotation = 28;
        offer.collectionProgress = PriceTag.AddSlip(floor);
        offer.button = PriceTag.Hang(floor, buttonName, () => offer.click?.Invoke(offer.GetBookInfo!, offer));
        return offer;
    }

    /// <summary>
    /// Sets the tag, button and action in both directions, so a display that was for sale can turn
    /// into a bought one and back. The price is replaced by a word once the book is bought, and the
    /// same button then calls visit instead of buy.
    /// </summary>
    public void Setup(
        BookInfo book, bool isNew, bool isPurchased,
        Action<BookInfo, LibraryBookDisplay_AcquireBooks> buy, Action<BookInfo, LibraryBookDisplay_AcquireBooks> visit)
    {
        Setup(book);
        newTag.Object.IsOn = isNew;
        collectionProgress.Text = CollectionText(book, showCompletedState: true);
        var price = TheLibraryLogic.BookEcon[book.Rarity].GoldenAppleCost.ToString("N0", Localization.Numbers);
        (button.Text, button.Picture, button.Tone, click) = isPurchased
            ? (Texts.Say("library_bought_upper", "BOUGHT"), null, Tone.Quiet, visit)
            : (price, "apple", Tone.Price, buy);
    }

    /// <summary>Celebrates that the book was bought.</summary>
    public void Cheer()
    {
        // Only the cover jumps, because the slip and the button are children of the floor. Buy
        // refreshes the displays first, so the button already carries its new action here.
        TZAudioController.Play("BookShelved");
        Sparks.Burst(Object, reach: 2);
        Object.Jump(default, height: 46, seconds: 0.35f);
        Stage.Input.HearOnce(); // the button leads away now
    }
}

/// <summary>
/// Offers a pack of five books for gems. In games that don't sell gems, it is only there for players who have enough of
/// them.
/// </summary>
public sealed class LibraryBookDisplay_AcquireBookPack : Component
{
    readonly TagSign title;
    readonly Label description, gems;
    readonly PushButton button;
    Action<LibraryBookDisplay_AcquireBookPack>? click;

    /// <summary>
    /// Expects the same object that the component is then added to. The parcels, slip and button
    /// become its children, so switching that object off in Setup hides the whole offer.
    /// </summary>
    public LibraryBookDisplay_AcquireBookPack(SceneObject floor)
    {
        var parcels = new SceneObject("Parcels", floor) { Pivot = new(0.5f, 0), Size = new(310, 353) };
        parcels.Add(new Painting(PaintParcels, margin: 40, state: "parcels"));
        title = parcels.Tag("");
        var note = new SceneObject("Note", parcels) { Anchor = new(0.5f, 0), Y = 58, Size = new(300, 96) };
        note.Add(new Painting(ReadingRoom.Slip, margin: 12, state: "slip"));
        description = new SceneObject("Text", note).Fill(24, 4, 24, 4)
            .Add(new Label("", Theme.Skin.Body with { Size = 30 }));
        gems = PriceTag.AddSlip(floor);
        button = PriceTag.Hang(floor, "BuyPack", () => click?.Invoke(this));
        button.Picture = Currency.Gems.Picture;
    }

    /// <summary>
    /// The stall's click handler reads this to know how many books to buy. It is 0 until Setup.
    /// </summary>
    public int PackSize { get; private set; }

    public void Setup(string name, string text, int cost, int packSize, Action<LibraryBookDisplay_AcquireBookPack> buy)
    {
        title.Text = name;
        description.Text = text;
        button.Text = cost.ToString("N0", Localization.Numbers);
        PackSize = packSize;
        click = buy;
        gems.Text = string.Format(Texts.Say("library_gems", "Your gems: {0}"), App.Player.Gems);
        // Decided only when Setup runs, like the gem count above. Without unlocked gems, a cost of
        // 50 shows the pack to a player with 50 gems and hides it from one with 49.
        Object.IsOn = App.GetBehavior().MetaGameBehavior.GemsUnlocked || App.Player.Gems >= cost;
    }

    static void PaintParcels(SKCanvas canvas, Look look, SKRect box)
    {
        // Goes from the outside in, so that the middle parcel is painted last and lies on top. The
        // angles are -14, 14, -7, 7 and 0 degrees around the bottom middle, and the outer parcels
        // start 24 and 12 lower than the middle one.
        foreach (var place in (int[])[-2, 2, -1, 1, 0])
        {
            canvas.Save();
            canvas.RotateDegrees(place * 7, box.MidX, box.Bottom);
            BookCover.Parcel(canvas, look, Geometry.Box(box.MidX - 92, box.Top + 46 + Math.Abs(place) * 12, 184, 258));
            canvas.Restore();
        }
    }
}

static class PriceTag
{
    public static Label AddSlip(SceneObject floor)
    {
        var slip = new SceneObject("Slip", floor) { Y = -26, Size = new(330, 44) };
        slip.Add(new Painting(ReadingRoom.Slip, margin: 12, state: "slip"));
        return new SceneObject("Text", slip).Fill(22, 0, 22, 0)
            .Add(new Label("", Theme.Skin.Body with { Size = 30 }) { Wraps = false });
    }

    /// <summary>
    /// Attaches the handler once. To change what a press does, change what the handler reads.
    /// </summary>
    public static PushButton Hang(SceneObject floor, string name, Action click)
    {
        var button = new SceneObject(name, floor) { Y = -102, Size = new(244, 82) }
            .Add(new PushButton { Tone = Tone.Price, TextSize = 42 });
        button.Clicked += click;
        return button;
    }
}
