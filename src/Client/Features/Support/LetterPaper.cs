using System.Globalization;
using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;
using TextField = Glyphora.Engine.TextField;

namespace Glyphora.Client.Features.Support;

/// <summary>
/// Lined paper on which the player writes. Text that reaches the right edge goes on in the next line. A longer letter
/// moves along with the caret, and by the wheel.
/// </summary>
sealed class LetterPaper : Painting, IText, IWheel
{
    const int Lines = 8, LinesPerNotch = 3;
    const float Pitch = 58, Beside = 40, Top = 34;

    readonly TextField input;
    readonly string hint;
    (string Text, int Caret) followed;
    float scrolled; // in lines; the wheel may leave the first in sight between two

    LetterPaper(TextField input, string hint)
    {
        this.input = input;
        this.hint = hint;
        IsTouchable = true;
    }

    public string Text => input.Text == "" ? hint : input.Text;

    static TextStyle Hand => Theme.Skin.Body with { Size = 38, Anchor = Side.Left };

    int FirstInSight => (int)MathF.Round(scrolled);

    /// <summary>Where the caret stands in what is shown: behind what an input method composes.</summary>
    int Caret => input.Caret + input.Composition.Length;

    /// <param name="width">The width of the paper. Its height is that of its lines.</param>
    public static TextField Add(Flow flow, string hint, float width)
    {
        var place = flow.Put("Letter", width, 2 * Top + Lines * Pitch);
        var input = new TextField { Limit = 600, HasLines = true };
        place.Add(new LetterPaper(input, hint));
        return place.Add(input);
    }

    void IWheel.OnWheel(Pointer pointer, float amount)
    {
        Move(scrolled - amount * LinesPerNotch, Break(input.Shown).Count);
        Repaint();
    }

    protected override void OnCreate()
    {
        input.Changed += FollowCaret;
        input.Find = IndexAt;
    }

    protected override SKRect Extent(SKRect box) => SKRect.Inflate(box, 24, 24);

    protected override void Paint(SKCanvas canvas, Look look, SKRect box)
    {
        using var sheet = Shapes.Rounded(box, 8);
        canvas.DropShadow(sheet, look.Skin.Shadow.Opacity(0.3f), drop: 6, blur: 16);
        canvas.Fill(sheet, Gradient.Down(box, Palette.White, look.Skin.Paper.Top));
        for (var line = 1; line <= Lines; line++)
        {
            var y = box.Top + Top + line * Pitch - 6;
            using var rule = Shapes.Polygon(new(box.Left + Beside / 2, y), new(box.Right - Beside / 2, y));
            canvas.Stroke(rule, look.Skin.Info.Light.Opacity(0.35f), 2);
        }

        canvas.Stroke(sheet, input.IsFocused ? look.Skin.Info.Deep : look.Skin.Paper.Edge, input.IsFocused ? 5 : 3);
        Write(canvas, look, box);
    }

    void Write(SKCanvas canvas, Look look, SKRect box)
    {
        var lines = Break(input.Shown);
        if (input.Shown == "")
            look.Letters.Write(canvas, hint, Start(0), Hand with { Color = look.Skin.SoftInk, Weight = Weight.Note });

        var (from, to) = input.IsFocused ? input.Selection : default;
        foreach (var (row, (start, text)) in lines.Index().Skip(FirstInSight).Take(Lines))
        {
            var (first, last) = (Math.Clamp(from - start, 0, text.Length), Math.Clamp(to - start, 0, text.Length));
            if (last > first)
                Mark(row, Width(text[..first]), Width(text[..last]), look.Skin.Info.Light.Opacity(0.35f));
            look.Letters.Write(canvas, Markup.Escape(text), Start(row), Hand);
        }

        if (!input.ShowsCaret)
            return;

        var at = CaretLine(lines);
        if (at < FirstInSight || at >= FirstInSight + Lines)
            return;

        var before = Width(input.Shown[lines[at].Start..Caret]);
        Mark(at, before, before + 4, look.Skin.Info.Deep);

        SKPoint Start(int row) => new(box.Left + Beside, box.Top + Top + (row - FirstInSight + 0.5f) * Pitch);

        void Mark(int row, float left, float right, SKColor color)
        {
            using var mark = Shapes.Rounded(
                new(Start(row).X + left, Start(row).Y - 22, Start(row).X + right, Start(row).Y + 22), 3);
            canvas.Fill(mark, color);
        }
    }

    /// <summary>Keeps the line with the caret in sight, unless the player has only looked elsewhere.</summary>
    void FollowCaret()
    {
        if (followed != (input.Shown, Caret))
        {
            followed = (input.Shown, Caret);
            var lines = Break(input.Shown);
            var at = CaretLine(lines);
            Move(Math.Clamp(FirstInSight, at - Lines + 1, at), lines.Count);
        }

        Repaint();
    }

    void Move(float to, int lines) => scrolled = Math.Clamp(to, 0, Math.Max(0, lines - Lines));

    int CaretLine(List<(int Start, string Text)> lines) => lines.FindLastIndex(line => line.Start <= Caret);

    int IndexAt(Vector2 point)
    {
        var lines = Break(input.Text);
        var inSight = Math.Clamp((int)((Object.Box.Bottom - point.Y - Top) / Pitch), 0, Lines - 1);
        var row = Math.Min(FirstInSight + inSight, lines.Count - 1);
        var (start, text) = lines[row];
        var x = point.X - Object.Box.Left - Beside;
        var ends = StringInfo.ParseCombiningCharacters(text).Append(text.Length); // an emoji is several characters
        var index = ends.MinBy(end => Math.Abs(Width(text[..end]) - x));
        return start + index;
    }

    /// <summary>
    /// Breaks a text into lines, each with the index at which it starts. An empty text is one empty line.
    /// </summary>
    List<(int Start, string Text)> Break(string text)
    {
        List<(int, string)> lines = [];
        var start = 0;
        foreach (var paragraph in text.Split('\n'))
        {
            var rest = paragraph;
            do
            {
                var length = Fill(rest);
                lines.Add((start, rest[..length]));
                start = start + length;
                rest = rest[length..];
            }
            while (rest != "");

            start++; // past the end of the paragraph
        }

        return lines;
    }

    /// <summary>
    /// Finds out how much of a text fits in one line. A space stays at the end of its line, and a word that is longer
    /// than a line is cut.
    /// </summary>
    /// <returns>The number of characters that fit.</returns>
    int Fill(string text)
    {
        var room = Object.Width - 2 * Beside;
        var words = Reach(AfterWord);
        return words > 0 ? words : Math.Max(Reach(AfterLetter), AfterLetter(0));

        int Reach(Func<int, int> step)
        {
            var end = 0;
            while (end < text.Length && Width(text[..step(end)].TrimEnd()) <= room)
                end = step(end);
            return end;
        }

        int AfterWord(int from) => text.IndexOf(' ', from) is var gap and >= 0 ? gap + 1 : text.Length;

        int AfterLetter(int from) => from + StringInfo.GetNextTextElementLength(text, from);
    }

    static float Width(string text) => text == "" ? 0 : Theme.Look.Letters.Width(Markup.Escape(text), Hand);
}
