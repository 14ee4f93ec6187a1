/*
 * Stacks a crate from separate scene objects and plays its opening. The constructor adds the back,
 * the goods, the front, the label and the lid in that order, which lets the goods rise between
 * back and front. Show fills in the pack's picture and label, and OnStart runs the animation, with
 * lid and goods timed by the same two constants.
 */
using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.CategoryPacks;

/// <summary>Shows a crate that has just arrived. Its lid jumps off, and the contents rise from the straw.</summary>
sealed class OpeningCrate : Component
{
    public const float Height = 460;

    const float Scale = 0.92f, DeepY = -14, ShutFor = 0.35f, Seconds = 0.5f;

    static readonly Vector2 LidPlace = new(0, 34);

    readonly SceneObject goods, lid;
    readonly CrateLabel label = new();

    OpeningCrate(SceneObject view)
    {
        view.Add(new Painting(PaintView, margin: 6, state: "delivery"));
        var crate = view.Pin("Crate", new(0, -14), Crate.Size);
        crate.Scale = new(Scale);
        new SceneObject("Back", crate).Fill().Add(new Painting(Crate.PaintBack, margin: 24, state: "crate"));
        goods = crate.Pin("Goods", new(0, Crate.GoodsY), new(Crate.GoodsSize));
        // Creates the artwork without a picture; Show relies on it being there and gives it its
        // name.
        goods.Draw();
        new SceneObject("Front", crate).Fill().Add(new Painting(Crate.PaintFront, margin: 8, state: "crate's front"));
        new SceneObject("Label", crate).Fill().Add(label);
        lid = crate.Pin("Lid", LidPlace, new(Crate.Size.X + 8, 50));
        lid.Add(new Painting(PaintLid, margin: 20, state: "crate's lid"));
    }

    static Vista Noon => OrchardView.Of(Season.Summer, Hour.Noon, sunX: 900);

    public static OpeningCrate Add(SceneObject view) => view.Add(new OpeningCrate(view));

    /// <param name="size">How many levels the pack has.</param>
    public void Show(CategoryPackInfo pack, int size)
    {
        goods.Get<Artwork>()!.Name = pack.Picture;
        // Progress is 0 and not null, so the label shows an empty meter instead of a price.
        label.Shown = (pack, 0, size);
    }

    protected override void OnStart()
    {
        // The moves below begin only after ShutFor, so the goods must already be lowered while the
        // lid is shut.
        goods.Y = DeepY;
        lid.Position = LidPlace;
        // The lid waits 0.35 seconds, then jumps, spins and fades together for 0.5, and is gone at
        // 0.85.
        lid.Sequence().Wait(ShutFor)
            .Call(() => Sound.Play("OpenGift"))
            .Append(lid.Jump(new(330, 40), height: 150, Seconds))
            .Join(lid.Spin(-80, Seconds))
            .Join(lid.Fade(0, Seconds, Ease.InCubic));
        goods.MoveY(Crate.GoodsY, Seconds, Ease.OutBack, from: DeepY).After(ShutFor);
        // Breathing waits for the end of the growth, at 0.85 seconds.
        goods.Grow(1, Seconds, Ease.OutBack, from: 0.7f).After(ShutFor).Then(() => goods.Breathe());
    }

    static void PaintView(SKCanvas canvas, Look look, SKRect box) =>
        OrchardView.Paint(canvas, look, box, Noon, horizon: 0.5f, meadow: 0.66f);

    static void PaintLid(SKCanvas canvas, Look look, SKRect box)
    {
        using var board = Shapes.Rounded(box, 10);
        canvas.DropShadow(board, look.Skin.Wood.Line.Opacity(0.6f), drop: 7, blur: 8);
        Surfaces.Timber(canvas, look, board);
        using var nails = Shapes.Circles([(box.At(0.06f, 0.5f), 5), (box.At(0.94f, 0.5f), 5)]);
        canvas.Fill(nails, look.Skin.Wood.Line);
    }
}
