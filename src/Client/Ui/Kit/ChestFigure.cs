using Glyphora.Client.Painters;

namespace Glyphora.Client;

/// <summary>
/// A chest that can open. Its parts are painted once and then only move: the lid turns around its hinge, and the
/// content becomes visible. Scale its object to change its size.
/// </summary>
public sealed class ChestFigure : Component
{
    const float Size = Chest.Width, Margin = 80;

    readonly Chest chest;
    readonly SceneObject lid, openLid, treasure, padlock;
    readonly SceneObject? overflow;

    ChestFigure(SceneObject place, Chest chest)
    {
        this.chest = chest;
        openLid = Part(ChestPart.OpenLid);
        treasure = Part(ChestPart.Treasure);
        Bottom = Part(ChestPart.Body);
        overflow = chest is Chalice ? Part(ChestPart.Overflow) : null;
        lid = Part(ChestPart.Lid);
        padlock = new SceneObject("Lock", place) { Size = new(160) };
        padlock.Add(new Painting(
            (canvas, look, box) => chest.Paint(canvas, look, box.Centre, Size, ChestPart.Lock),
            Margin, state: (chest, ChestPart.Lock)));
        Open = 0;

        SceneObject Part(ChestPart part)
        {
            var thing = new SceneObject($"{part}", place)
            {
                Pivot = new(0.5f, -chest.Rim / chest.Height), Size = new(Size, chest.Height), Y = -chest.Rim,
            };
            thing.Add(new Painting(
                (canvas, look, box) => chest.Paint(canvas, look, new(box.MidX, box.Bottom), Size, part),
                Margin, state: (chest, part)));
            return thing;
        }
    }

    // The parts that can shake separately. Bottom and top turn and stretch around the hinge.
    public SceneObject Bottom { get; }
    public SceneObject Top => openLid.IsOn ? openLid : lid;
    public SceneObject Lock => padlock;

    /// <summary>How far the chest is open: 0 is closed, 1 is open. The lid may swing further.</summary>
    public float Open
    {
        get;
        set
        {
            field = value;
            var isOpen = value > 0.5f;
            openLid.IsOn = isOpen;
            treasure.IsOn = isOpen;
            lid.IsOn = !isOpen;

            // A lid seen from the front grows and shrinks as it turns.
            openLid.Scale = new(1, Math.Max(value * 2 - 1, 0.02f));
            lid.Scale = new(1, Math.Max(1 - value * 2, 0.02f));
            overflow?.IsOn = isOpen;
            overflow?.Scale = openLid.Scale;
            padlock.Y = -chest.LockY(isOpen);
        }
    }

    public float Width
    {
        get => Object.Scale.X * Size;
        set => Object.Scale = new(value / Size);
    }

    /// <summary>Shows the real content instead of a treasure: a few coins for a few, a heap for many.</summary>
    public void Fill(IEnumerable<GiftReward> content)
    {
        Show([.. content.OrderBy(Pieces)
            .SelectMany(thing => Enumerable.Repeat(GiftRewardUI.PictureOf(thing), Pieces(thing)))]);

        // Twice as many coins show one more piece: 15 coins are three, 500 are eight.
        static int Pieces(GiftReward thing) => (int)Math.Max(1, thing.Type == GiftRewardType.COINS
            ? Math.Log2((double)thing.Amount)
            : Math.Min((double)thing.Amount, 3));
    }

    /// <summary>Shows these pictures in the chest, as many as there is room for.</summary>
    public void Show(string[] pictures)
    {
        treasure.Get<Painting>()!.Remove();
        treasure.Add(new Painting(
            (canvas, look, box) => chest.PaintContent(canvas, look, new(box.MidX, box.Bottom), Size, pictures),
            Margin, state: (chest, string.Join(' ', pictures))));
    }

    /// <summary>Lets the content fade, because it was taken out.</summary>
    public void Empty() => treasure.Fade(0, 0.3f);

    /// <param name="chest">0 for the wooden chest, 1 for silver, 2 for gold.</param>
    public static ChestFigure Add(SceneObject parent, int chest, float width = Size) =>
        Add(parent, Product.Current.Chests.ElementAtOrDefault(chest) ?? Product.Current.Chests[0], width);

    public static ChestFigure Add(SceneObject parent, Chest chest, float width = Size)
    {
        var place = new SceneObject("Chest", parent, active: false) { Scale = new(width / Size) };
        var figure = place.Add(new ChestFigure(place, chest));
        place.IsOn = true;
        return figure;
    }
}
