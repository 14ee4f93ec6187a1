using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Store;

/// <summary>
/// What the player sees of a cell: a card that can be tapped, with a picture of the goods, the hero, and a price.
/// </summary>
public abstract class CellFace
{
    const float Below = 18;

    /// <param name="above">Room for what hangs over the card's upper edge.</param>
    /// <param name="paper">Paints the card.</param>
    protected CellFace(SceneObject cell, float height, float above, Action<SKCanvas, Look, SKRect> paper)
    {
        Room = above + height + Below;
        Card = new("Card", cell)
        {
            AnchorMin = new(0, 1), AnchorMax = new(1, 1), Pivot = new(0.5f, 1), Y = -above, SizeDelta = new(0, height),
        };
        Card.Add(new Painting(paper, margin: 56, state: GetType()) { IsTouchable = true });
        Card.Add(new Engine.Button()).Clicked += Tap;
        Card.Add<TZButtonSound>();

        Hero = new("Hero", Card) { Anchor = new(0, 0.5f) };
        Price = new SceneObject("Price", Card).Add(new PushButton { Tone = Tone.Primary });
        Price.Clicked += Tap;
    }

    public event Action? Tapped;

    /// <summary>How much height the cell takes in the store.</summary>
    public float Room { get; }

    public SceneObject Card { get; }

    /// <summary>The picture of the goods. They fly from here when they are bought.</summary>
    public SceneObject Hero { get; }

    public PushButton Price { get; }

    /// <param name="state">Everything on which the painted picture depends.</param>
    public void ShowHero(object state, Action<SKCanvas, Look, SKRect> painter)
    {
        Hero.Get<Painting>()?.Remove();
        Hero.Add(new Painting(painter, margin: 30, state: ("hero", GetType(), state)));
    }

    public void ShowPicture(string name) =>
        ShowHero(name, (canvas, look, box) => look.Pictures.Show(canvas, name, box.Centre, box.Width * 0.86f));

    void Tap()
    {
        Hero.StopTweens(finish: true);
        Hero.Punch(by: 0.12f, seconds: 0.3f);
        Tapped?.Invoke();
    }
}

/// <summary>The face of a row: a pile, its amount with what comes on top, and the price.</summary>
public sealed class PackageFace : CellFace
{
    readonly Label amount, bonus;
    readonly TagSign praise;

    public PackageFace(SceneObject cell)
        : base(cell, PackageRow.Height, above: 8, PackageRow.Paint)
    {
        Hero.X = 104;
        Hero.Size = new(128);
        Price.Object.Anchor = new(1, 0.5f);
        Price.Object.Position = new(-157, 0);
        Price.Object.Size = new(254, 98);
        amount = Write("Amount", Theme.Skin.Heading with { Size = 62 }, y: 0);
        bonus = Write("Bonus", Theme.Skin.Note with { Color = Theme.Skin.Primary.Lip }, y: -38);
        praise = Card.Tag("", x: -140);
        Praise = "";

        Label Write(string name, TextStyle style, float y) =>
            new SceneObject(name, Card)
            {
                Anchor = new(0, 0.5f), Pivot = new(0, 0.5f), Position = new(206, y), Size = new(500, 80),
            }.Add(new Label("", style with { Anchor = Side.Left }) { Wraps = false });
    }

    public string Amount
    {
        set => amount.Text = value;
    }

    public string Bonus
    {
        set
        {
            bonus.Text = value;
            amount.Object.Y = value == "" ? -2 : 8;
        }
    }

    /// <summary>A few words on the upper edge; empty for none.</summary>
    public string Praise
    {
        set
        {
            praise.Text = value;
            praise.Object.IsOn = value != "";
        }
    }

    public void ShowCoins(int step) =>
        ShowHero(step, (canvas, look, box) => CoinPile.Paint(canvas, look, box.At(0.5f, 0.89f), box.Width, step));

    public void ShowHeap(string picture, int step) => ShowHero((picture, step), (canvas, look, box) =>
        CoinPile.PaintHeap(canvas, look, box.At(0.5f, 0.89f), box.Width, step, picture));
}

/// <summary>
/// The face of an offer: a card with a ribbon, a hero in a sunburst, the goods in a row, and the price below them.
/// </summary>
public sealed class OfferFace : CellFace
{
    const float GoodsLeft = 384, GoodsWidth = 590, MostPitch = 200;

    readonly SceneObject goods;
    readonly TagSign tag;

    public OfferFace(SceneObject cell)
        : base(cell, OfferCard.Height, above: 66, OfferCard.Paint)
    {
        Hero.Position = new(OfferCard.SunX, -26);
        Hero.Size = new(280);
        Price.Object.Anchor = new(0, 0);
        Price.Object.Position = new(GoodsLeft + GoodsWidth / 2, 86);
        Price.Object.Size = new(340, 108);
        Price.TextSize = 54;
        goods = new("Goods", Card) { Anchor = new(0, 0.5f), Position = new(GoodsLeft + GoodsWidth / 2, 36) };
        Title = new SceneObject("Title", Card) { Anchor = new(0.5f, 1), Y = -2, Size = new(640, 104) }
            .Add(new Ribbon { Tone = Tone.Alert });
        tag = Price.Object.Tag("", x: 170);
        tag.Object.Y = 8;
        Tag = "";
    }

    public Ribbon Title { get; }

    /// <summary>A few words on the price's corner, such as "−40%"; empty for none.</summary>
    public string Tag
    {
        set
        {
            tag.Text = value;
            tag.Object.IsOn = value != "";
        }
    }

    public void Show(IReadOnlyList<Goods> content)
    {
        foreach (var old in goods.Children.ToList())
            old.DestroyNow();

        var pitch = Math.Min(MostPitch, GoodsWidth / Math.Max(content.Count, 1));
        var width = content.Count == 1 ? GoodsWidth : pitch + 10;
        foreach (var (index, thing) in content.Index())
        {
            new SceneObject(thing.Key, goods) { X = (index - (content.Count - 1) / 2f) * pitch, Size = new(width, 156) }
                .Add(new Prize { Picture = thing.Picture, Text = thing.Text });
        }
    }

    /// <summary>Adds the time that is left, for an offer that ends. The price makes room for it.</summary>
    public Countdown AddCountdown(Func<TimeSpan> left)
    {
        Price.Object.X = GoodsLeft + Price.Object.Width / 2;
        var clock = new SceneObject("Clock", Card)
        {
            Anchor = new(1, 0), Position = new(-146, 70), Size = new(230, 56),
        };
        clock.Add(new ClockPill());
        return clock.Add(new Countdown { Left = left });
    }
}
