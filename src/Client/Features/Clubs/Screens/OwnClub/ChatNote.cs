using Glyphora.Client.Features.Identity;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Clubs;

/// <param name="Text">With the tags of <see cref="ChatLines"/>.</param>
/// <param name="Who">The member who wrote it; null where that isn't known.</param>
/// <param name="IsNotice">The club itself tells it: it stands on the felt.</param>
public readonly record struct ChatLine(string Text, Profile? Who = null, bool IsMine = false, bool IsNotice = false);

/// <summary>A line as a paper note, beside the face of who wrote it. The player's own lie at the right.</summary>
sealed class ChatNote
{
    const float FaceSize = 88, Widest = 700;

    public ChatNote(Flow lines, ChatLine line, bool hasFace)
    {
        Line = line;
        Object = lines.Put("Line", 0, 0);
        if (line.IsNotice)
        {
            Object.Add(new Label(line.Text, Theme.Skin.OnDark(34) with { Weight = Weight.Body }));
            return;
        }

        var row = new Flow(Object, isColumn: false, gap: 14) { Layout = { Alignment = new(line.IsMine ? 1 : 0, 1) } };
        if (hasFace && !line.IsMine)
            AddFace(row);
        var note = row.Put("Note", 0, 0);
        note.Add(new NotePaper(line.IsMine));
        note.Add(new ColumnLayout { Padding = new(26, 14, 26, 18) });
        var words = new SceneObject("Text", note);
        words.Add(new Label(line.Text, Theme.Skin.Body.Scaled(36 / 42f).Left()));
        words.Add(new Fit { Most = new(Widest - (hasFace ? 0 : -FaceSize), float.PositiveInfinity) });
        if (hasFace && line.IsMine)
            AddFace(row);
    }

    public ChatLine Line { get; }

    public SceneObject Object { get; }

    void AddFace(Flow row)
    {
        var place = row.Put("Face", FaceSize, FaceSize);
        if (Line.Who is { } member)
            ClubKit.AddFace(place).Setup(member);
        else
            place.Draw("clubs/chat");
    }

    /// <summary>A sheet that costs next to nothing: a long chat has hundreds.</summary>
    sealed class NotePaper(bool isMine) : Graphic
    {
        const float Radius = 24, Lip = 5;

        readonly SKPaint paint = new() { IsAntialias = true };

        public override void Draw(SKCanvas canvas, SKRect box, float opacity)
        {
            var (face, edge) = isMine
                ? (Theme.Skin.Price.Light.Towards(SKColors.White, 0.45f), Theme.Skin.Price.Deep)
                : (Theme.Skin.Paper.Top, Theme.Skin.Paper.Shade);
            paint.Color = edge.Opacity(opacity);
            canvas.DrawRoundRect(box, Radius, Radius, paint);
            paint.Color = face.Opacity(opacity);
            canvas.DrawRoundRect(box with { Bottom = box.Bottom - Lip }, Radius, Radius, paint);
        }

        protected override void OnDestroy() => paint.Dispose();
    }
}
