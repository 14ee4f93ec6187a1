using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>A square button of a menu: a picture, and below it the name of what it opens.</summary>
public sealed class MenuTile : PressedButton, IText
{
    internal const float Width = 248, Wide = 330, Height = 236;

    readonly Painting face;

    public MenuTile() => face = new Plate(this);

    public required string Picture { get; init; }

    public required string Text { get; init; }

    protected override Painting Face => face;

    sealed class Plate(MenuTile tile) : Painting
    {
        protected override object State => (tile.Picture, tile.Text, tile.Depth);

        protected override SKRect Extent(SKRect box) => SKRect.Inflate(box, 24, 34);

        protected override void Paint(SKCanvas canvas, Look look, SKRect box)
        {
            const float picture = 112, text = 36;
            var face = Painters.Button.Plate(canvas, look, box, look.Skin.Quiet, tile.Depth);
            look.Pictures.Show(canvas, tile.Picture, face.At(0.5f, 0.4f), picture);
            look.Letters.Write(canvas, tile.Text, face.At(0.5f, 0.82f), look.Skin.Quiet.Label(text), face.Width - 28);
        }
    }
}

/// <summary>Tiles in rows. Those that are hidden leave no gaps.</summary>
public sealed class TileRows
{
    const int MaxButtonPerRow = 3;

    readonly List<SceneObject> rowContainers = [];
    readonly List<SceneObject> buttonOrder;

    internal TileRows(Flow flow, Action<Flow> tiles)
    {
        flow.Row(row =>
        {
            rowContainers.Add(row.Place);
            tiles(row);
        });
        buttonOrder = [.. rowContainers[0].Children];
        while (rowContainers.Count * MaxButtonPerRow < buttonOrder.Count)
            flow.Row(row => rowContainers.Add(row.Place));
    }

    /// <summary>Sorts the visible tiles into rows. This is called when it is known which ones are shown.</summary>
    public void Fill()
    {
        var shown = buttonOrder.FindAll(tile => tile.IsOn);
        var rows = (shown.Count + MaxButtonPerRow - 1) / MaxButtonPerRow;
        foreach (var (index, tile) in shown.Index())
        {
            tile.MoveTo(rowContainers[index * rows / shown.Count], stay: false); // four stand two by two
            tile.SiblingIndex = tile.Parent!.Children.Count - 1;
            tile.Width = shown.Count <= 2 * rows ? MenuTile.Wide : MenuTile.Width;
        }

        foreach (var row in rowContainers)
            row.IsOn = row.Children.Any(tile => tile.IsOn);
    }
}

static class MenuTiles
{
    public static T Tiles<T>(this T flow, out TileRows rows, Action<Flow> tiles) where T : Flow
    {
        rows = new(flow, tiles);
        return flow;
    }

    public static Flow Tile(this Flow row, out MenuTile tile, string picture, string key, string text, Action click)
    {
        tile = row.Put(key, MenuTile.Width, MenuTile.Height)
            .Add(new MenuTile { Picture = picture, Text = Texts.Say(key, text) });
        tile.Clicked += click;
        return row;
    }
}
