using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;

namespace Glyphora.Client.Features.Meanings;

/// <summary>A word in the tiles of the board, on a strip of felt.</summary>
public sealed class WordTiles : Painting, IText
{
    public const float Height = 124;

    const float Rim = 14, Step = 1.08f;

    public WordTiles() => Margin = 12;

    public string Text
    {
        get;
        set => Change(ref field, value);
    } = "";

    protected override object State => Text;

    public static void Paint(SKCanvas canvas, Look look, SKRect box, string word)
    {
        var size = Math.Min(box.Height - 2 * Rim, (box.Width - 2 * Rim) / (word.Length * Step));
        var width = size * (word.Length * Step - Step + 1);
        using var bed = Shapes.Rounded(BoxAround(box.Centre, width + 2 * Rim, size + 2 * Rim), size * 0.3f);
        Surfaces.Felt(canvas, look, bed);
        foreach (var (i, letter) in word.Index())
        {
            var cell = Box(box.MidX - width / 2 + i * size * Step, box.MidY - size / 2, size, size);
            Tile.Letter(canvas, look, cell, $"{letter}");
        }
    }

    protected override void Paint(SKCanvas canvas, Look look, SKRect box)
    {
        if (Text != "")
            Paint(canvas, look, box, Text);
    }
}

/// <summary>How a meaning stands on paper: the word in tiles, its class, the text.</summary>
public sealed class MeaningView : Component
{
    const double SecondsPerDot = 0.3;
    const int Dots = 3;

    WordTiles word = null!;
    Label category = null!, text = null!;
    double loadingSince;

    public bool IsLoading { get; private set; }

    /// <param name="textHeight">0 for what the text needs.</param>
    public static MeaningView Add(Flow flow, float textHeight = 0)
    {
        var view = flow.Place.Add<MeaningView>();
        view.word = flow.Put("Word", 660, WordTiles.Height).Add<WordTiles>();
        view.category = Write(flow.Put("Class", 0, 30), Theme.Skin.Note with { IsItalic = true });
        view.text = Write(flow.Put("Meaning", 0, textHeight), Theme.Skin.Body);
        return view;

        static Label Write(SceneObject place, TextStyle style) => place.Add(new Label("", style) { HasTags = false });
    }

    public void Show(string tiles, string wordClass, string meaning)
    {
        if (tiles != word.Text && word.IsWorking)
            word.Object.Grow(1, 0.3f, Ease.OutBack, from: 0.8f);
        (IsLoading, word.Text, category.Text, text.Text) = (false, tiles, wordClass, meaning);
    }

    /// <summary>Dots run where the meaning will stand.</summary>
    public void ShowLoading(string tiles)
    {
        Show(tiles, "", " ");
        (IsLoading, loadingSince) = (true, Stage.Clock.RealNow);
    }

    protected override void OnUpdate()
    {
        if (!IsLoading)
            return;

        var dots = (int)((Stage.Clock.RealNow - loadingSince) / SecondsPerDot) % (Dots + 1);
        text.Text = dots == 0 ? " " : string.Concat(Enumerable.Repeat(" . ", dots));
    }
}
