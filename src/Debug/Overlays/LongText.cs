using SkiaSharp;

namespace Glyphora.Debug;

/// <summary>A text of any length, moved by the view beside it. Only what one sees of it is painted.</summary>
sealed class LongText(ScrollView view, TextStyle style) : Painted, IText
{
    Words? words;

    /// <summary>The text, whose tags change its look.</summary>
    public string Text
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            SetWords();
        }
    } = "";

    /// <summary>The text without its tags.</summary>
    public string Plain => Markup.Plain(Text);

    protected override void OnCreate()
    {
        base.OnCreate();
        view.Scrolled += Repaint;
        SetWords();
    }

    protected override void OnSizeChanged()
    {
        base.OnSizeChanged();
        Wrap();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        words?.Dispose();
    }

    protected override void Paint(SKCanvas canvas, SKRect box)
    {
        if (words == null)
            return;

        canvas.ClipRect(box);
        words.Draw(canvas, new(box.Left, box.Top - view.Offset + words.Height / 2));
    }

    void SetWords()
    {
        words?.Dispose();
        words = new(Stage.One<Fonts>(), Text.Replace("\t", "    "), style); // no font has a tab
        Wrap();
    }

    void Wrap()
    {
        if (words == null)
            return;

        view.Content.Height = words.Wrap(Object.Width).Height;
        if (view.Offset > view.MostOffset)
            view.Offset = view.MostOffset;
        Repaint();
    }
}
