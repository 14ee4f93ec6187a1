using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Features.SpinKing;

/// <summary>Paints the symbols on the drums.</summary>
static class Symbols
{
    /// <summary>The shape of the seven, for a square of 100 around (0, 0).</summary>
    const string SevenShape = "M-31 -38 H33 V-22 C16 -6 8 14 7 40 H-19 C-17 16 -7 -3 7 -18 H-16 V-10 H-31 Z";

    public static void Paint(SKCanvas canvas, Look look, SKRect box, RiroRuzoSymbol symbol, bool isBlurred = false)
    {
        using var smear = isBlurred ? SKImageFilter.CreateBlur(0, box.Height * 0.14f) : null;
        using var layer = new SKPaint { ImageFilter = smear };
        canvas.SaveLayer(layer);
        switch (symbol)
        {
            case RiroRuzoSymbol.SMALL_COIN:
                Show("coin", 0.68f);
                break;
            case RiroRuzoSymbol.BIG_COIN:
                Show("coin", 0.62f, x: 0.3f, y: 0.36f);
                Show("coin", 0.62f, x: 0.7f, y: 0.36f);
                Show("coin", 0.76f, y: 0.61f);
                break;
            case RiroRuzoSymbol.Seven:
                Seven(canvas, look, box);
                break;
            case RiroRuzoSymbol.Lemon:
                Show("spins/lemon", 0.95f);
                break;
            case RiroRuzoSymbol.Cherry:
                Show("spins/cherries", 0.95f);
                break;
            case RiroRuzoSymbol.Jackpot:
                Show("spins/crown", 1);
                break;
        }

        canvas.Restore();

        void Show(string picture, float size, float x = 0.5f, float y = 0.5f) =>
            look.Pictures.Show(canvas, picture, box.At(x, y), box.Width * size);
    }

    /// <summary>Paints a seven of red enamel with a brass rim.</summary>
    static void Seven(SKCanvas canvas, Look look, SKRect box)
    {
        var unit = box.Width / 100;
        var brass = look.Skin.Price;
        using var figure = Shapes.Drawn(SevenShape, box.Centre, unit);
        using var rim = figure.Thickened(6 * unit);
        canvas.DropShadow(rim, look.Skin.Shadow.Opacity(0.3f), drop: 4 * unit, blur: 5 * unit);
        canvas.Stroke(figure, brass.Lip, 14 * unit);
        canvas.Stroke(figure, Gradient.Down(box, brass.Light, brass.Deep), 10 * unit);
        Surfaces.Enamel(canvas, new(Hex("#FF6A4D"), Hex("#C81E25"), Hex("#7E1014"), White), figure);
    }
}
