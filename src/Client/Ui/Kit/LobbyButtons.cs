using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>
/// A button that opens a feature. It has a picture and may have a name, one short note, a badge or a padlock.
/// </summary>
public abstract class LobbyButton : PressedButton, IText
{
    /// <summary>How far a card's text stays from its edge.</summary>
    public const float Edge = 30;

    readonly Painting face;
    SceneObject? padlock;

    protected LobbyButton() => face = new Front(this);

    public string Picture
    {
        get;
        set => Change(ref field, value);
    } = "";

    /// <summary>The feature's name.</summary>
    public string Text
    {
        get;
        set => Change(ref field, value);
    } = "";

    /// <summary>A time or a number, on a medal's tag or a card's second line; "" for none.</summary>
    public string Note
    {
        get;
        set => Change(ref field, value);
    } = "";

    /// <summary>How much of a card's second line something else takes, from the right edge on.</summary>
    public float NoteMargin { get; set; } = Edge;

    /// <summary>The text of the badge: a number or "!"; "" for none.</summary>
    public string Badge
    {
        get;
        set => Change(ref field, value);
    } = "";

    /// <summary>The padlock, which is hidden at first.</summary>
    public SceneObject Padlock => padlock ??= Client.Padlock.Add(Object, Corner);

    protected override Painting Face => face;

    /// <summary>The position of a badge or the padlock, from the middle.</summary>
    protected abstract Vector2 Corner { get; }

    protected bool IsTime { get; private set; }

    protected float Opacity => State == WidgetState.Disabled ? 0.55f : 1;

    /// <summary>Shows the remaining time in the note.</summary>
    public Countdown CountDown(Func<TimeSpan> left)
    {
        IsTime = true;
        var countdown = Object.GetOrAdd<Countdown>();
        countdown.Left = left;
        return countdown;
    }

    protected abstract void Paint(SKCanvas canvas, Look look, SKRect box);

    sealed class Front(LobbyButton button) : Painting
    {
        /// <summary>
        /// Null for a clock: it never shows the same time twice, so its pictures aren't worth keeping.
        /// </summary>
        protected override object? State => button.IsTime
            ? null
            : (button.GetType(), button.Picture, button.Text, button.Note, button.Badge,
                button.Depth, button.Opacity);

        protected override SKRect Extent(SKRect box) => SKRect.Inflate(box, 56, 64);

        protected override void Paint(SKCanvas canvas, Look look, SKRect box)
        {
            button.Paint(canvas, look, box);
            if (button.Badge != "" && button.State != WidgetState.Disabled)
                Painters.Badge.Count(canvas, look, box.Centre.Moved(button.Corner.X, -button.Corner.Y), button.Badge);
        }
    }
}

/// <summary>A round button with a tag on its lower edge.</summary>
public sealed class Medal : LobbyButton
{
    public const float Size = 120;

    protected override Vector2 Corner => Object.Size * 0.35f;

    protected override void Paint(SKCanvas canvas, Look look, SKRect box)
    {
        var face = Painters.RoundButton.Plate(canvas, look, box.Centre, box.Width / 2, Depth);
        Painters.RoundButton.Picture(
            canvas, look, Picture, face, box.Width / 2, Note == "" ? null : box.Bottom, Opacity);
        if (Note != "")
            Painters.Badge.Note(canvas, look, new(box.MidX, box.Bottom), Note, most: 154);
    }
}

/// <summary>A card for something that the player can do today.</summary>
public sealed class LobbyCard : LobbyButton
{
    public const float Height = 176;

    protected override Vector2 Corner => Object.Size / 2 - new Vector2(18, 12);

    protected override void Paint(SKCanvas canvas, Look look, SKRect box)
    {
        const float picture = 116, clock = 46;
        box = box.Moved(0, 4 * Depth);
        Painters.Card.Paint(canvas, look, box, frame: 10, corner: 42);
        look.Pictures.Show(canvas, Picture, new(box.Left + 82, box.MidY), picture, opacity: Opacity);

        var left = box.Left + 150;
        var ink = look.Skin.SoftInk;
        var room = box.Right - Edge - left;
        var name = look.Skin.Heading with { Anchor = Side.Left, Color = Opacity < 1 ? ink : look.Skin.Ink };
        var (rise, note) = Note.Contains('\n') ? (36, look.Skin.Note.Scaled(0.85f)) : (25, look.Skin.Note);
        look.Letters.Write(canvas, Text, new(left, box.MidY - (Note == "" ? 0 : rise)), name, room);
        if (Note == "")
            return;

        var indent = IsTime ? clock : 0;
        if (IsTime)
            LineIcon.Clock.Paint(canvas, new(left + 16, box.MidY + 27), 38, ink);
        look.Letters.Write(
            canvas, Note, new(left + indent, box.MidY + 28), note with { Anchor = Side.Left },
            box.Right - NoteMargin - left - indent);
    }
}

/// <summary>A picture with its name below, on the shelf.</summary>
public sealed class ShelfItem : LobbyButton
{
    public static readonly Vector2 Size = new(208, 172);

    protected override Vector2 Corner => new(52, 50);

    protected override void Paint(SKCanvas canvas, Look look, SKRect box)
    {
        box = box.Moved(0, 4 * Depth);
        look.Pictures.Show(canvas, Picture, new(box.MidX, box.Top + 66), 100, opacity: Opacity);
        var name = look.Skin.OnDark(38) with { Weight = Weight.Body, Color = look.Skin.Chalk.Opacity(Opacity) };
        look.Letters.WriteLines(
            canvas, Text, new(box.MidX, box.Top + 138), name, room: box.Width - 12, height: 64,
            smallest: 0.4f); // a club's name takes no third line
    }
}

/// <summary>Adds a padlock to something that opens later in the game.</summary>
public static class Padlock
{
    const float Size = 52;

    internal static SceneObject Add(SceneObject thing, Vector2 position)
    {
        var padlock = new SceneObject("Padlock", thing, active: false) { Position = position, Size = new(Size) };
        padlock.Add(new Painting((canvas, look, box) => Badge.Locked(canvas, look, box.Centre), 12, "padlock"));
        return padlock;
    }
}
