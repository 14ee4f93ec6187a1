using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.DailyVerse;

/// <summary>The picture of a verse, with a white border. Until it is downloaded, only a sky is shown.</summary>
/// <param name="border">The width of the border.</param>
sealed class VersePhoto(float border) : Painting
{
    sealed class Downloading : Dictionary<string, Action?>;

    string name = "";
    SKImage? picture;

    protected override object State => (border, picture == null ? "" : name);

    public void Show(VerseData? verse)
    {
        name = verse?.ImageName ?? "";
        var isSafe = name is [not '.', ..] && name.IndexOfAny(['/', '\\', ':']) < 0;
        picture = isSafe ? ImageRequest.LoadLocally(name) : null;
        Repaint();
        if (isSafe && picture == null)
            Download(verse!);
    }

    protected override SKRect Extent(SKRect box) => SKRect.Inflate(box, 16, 20);

    protected override void Paint(SKCanvas canvas, Look look, SKRect box)
    {
        using var print = Shapes.Rounded(box, 10);
        canvas.DropShadow(print, look.Skin.Shadow.Opacity(0.4f), drop: 5, blur: 10);
        canvas.Fill(print, Palette.Hex("#FFFDF6"));

        var view = box.Shrunk(border);
        using var window = Shapes.Rectangle(view);
        canvas.Fill(window, Gradient.Down(view, Palette.Hex("#7CC0C0"), Palette.Hex("#F6E6B4")));
        if (picture == null)
            return;

        var height = Math.Min(picture.Height, picture.Width * view.Height / view.Width);
        canvas.DrawImage(picture, new SKRect(0, 0, picture.Width, height), view,
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Nearest));
    }

    /// <summary>Downloads the picture. Verses that have the same picture wait for one download.</summary>
    void Download(VerseData verse)
    {
        var waiting = Stage.One<Downloading>();
        var wanted = verse.ImageName;
        var isFirst = waiting.TryAdd(wanted, null);
        waiting[wanted] += () =>
        {
            if (IsDestroyed || name != wanted) // a cell of the album may show another verse by now
                return;

            picture = ImageRequest.LoadLocally(wanted);
            Repaint();
        };
        if (!isFirst)
            return;

        QueuedResourceDownloader.Instance.DownloadAsset(wanted, DailyBibleVerseManager.GetImageUrl(""), (_, _) =>
        {
            waiting.Remove(wanted, out var tell);
            tell?.Invoke();
        });
    }
}

/// <summary>The heart on a verse: red if the verse is a favourite, white if it isn't.</summary>
sealed class Heart : Painting
{
    public Heart() => Margin = 12;

    public bool IsRed
    {
        get;
        set => Change(ref field, value);
    }

    protected override object State => IsRed;

    protected override void Paint(SKCanvas canvas, Look look, SKRect box)
    {
        using var heart = Shapes.Drawn("M0 42 C-70 -4 -44 -62 0 -24 C44 -62 70 -4 0 42 Z", box.Centre, box.Width / 100);
        var tone = look.Skin.Alert;
        canvas.DropShadow(heart, look.Skin.Shadow.Opacity(0.4f), drop: box.Width * 0.04f, blur: box.Width * 0.06f);
        canvas.Stroke(heart, IsRed ? Palette.White : tone.Deep, box.Width * 0.09f);
        Surfaces.Enamel(canvas, IsRed ? tone : tone with { Light = Palette.White, Deep = look.Skin.Paper.Top }, heart);
    }
}
