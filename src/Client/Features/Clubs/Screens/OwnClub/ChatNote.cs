using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Clubs;

/// <summary>A line of the chat or the log as the screen shows it.</summary>
/// <param name="Text">The words with their colours, as <see cref="ChatLines"/> gives them.</param>
/// <param name="Who">The member who wrote it; null where that isn't known.</param>
/// <param name="IsNotice">Whether it is a notice of the club, which has no paper of its own.</param>
public readonly record struct ChatLine(string Text, Profile? Who = null, bool IsMine = false, bool IsNotice = false);

/// <summary>
/// A line of the chat as a paper note, beside the face of its writer. The player's own notes lie on the right.
/// </summary>
sealed class ChatNote
{
    /// <summary>The same size as in the list of members, so that each face is painted only once for both.</summary>
    const float FaceSize = LeaguesUIMemberGridItem.FaceSize;

    const float FaceGap = 14, Widest = 690;
    const float Aside = 26, Above = 14, Below = 18;

    SceneObject? face;

    /// <summary>Places the parts by hand. Hundreds of notes with layouts of their own would take too long.</summary>
    public ChatNote(Flow lines, ChatLine line, bool hasFace)
    {
        Line = line;
        if (line.IsNotice)
        {
            Object = lines.Put("Line", 0, 0);
            Object.Add(new Label(line.Text, Theme.Skin.OnDark(34) with { Weight = Weight.Body }));
            return;
        }

        Object = lines.Put("Line", 0, FaceSize);
        var (edge, inwards) = line.IsMine ? (1, -1) : (0, 1);
        var note = new SceneObject("Note", Object) { Anchor = new(edge, 0.5f), Pivot = new(edge, 0.5f) };
        note.Add(new NotePaper(line.IsMine));
        var words = new SceneObject("Text", note) { Y = (Below - Above) / 2 };
        var label = words.Add(new Label(line.Text, Theme.Skin.Body.Scaled(36 / 42f).Left()) { BreaksWords = true });
        var size = label.PreferredSize(hasFace ? Widest : Widest + FaceSize);
        words.Size = new(MathF.Ceiling(size.X) + 1, MathF.Ceiling(size.Y));
        note.Size = words.Size + new Vector2(2 * Aside, Above + Below);
        Object.Height = hasFace ? Math.Max(note.Height, FaceSize) : note.Height;
        if (!hasFace)
            return;

        note.X = inwards * (FaceSize + FaceGap);
        face = new("Face", Object)
        {
            Anchor = new(edge, 1), Position = new(inwards * FaceSize / 2, -FaceSize / 2), Size = new(FaceSize),
        };
    }

    public ChatLine Line { get; }

    public SceneObject Object { get; }

    /// <summary>
    /// Draws the face once the note comes into view. Drawing a hundred faces at once would take too long.
    /// </summary>
    public void ComeInto(SceneObject view)
    {
        var away = view.FromWorld(Object.ToWorld.Translation).Y;
        if (face == null || MathF.Abs(away) > view.Height / 2 + Object.Height)
            return;

        if (Line.Who is { } member)
            ClubKit.AddFace(face).Setup(member);
        else
            face.Draw("clubs/chat");
        face = null;
    }

    /// <summary>A sheet of paper that is quick to draw, because a long chat has hundreds.</summary>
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
