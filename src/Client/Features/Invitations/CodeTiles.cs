/*
 * Paints a friend code as a row of tiles, either for show or driven by a text field in the same
 * place. AddField joins the two: the field takes the typing, and its Changed handler copies the
 * text and the caret into the tiles.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using TextField = Glyphora.Engine.TextField;

namespace Glyphora.Client.Features.Invitations;

/// <summary>Shows a friend code in letter tiles, like a word on the board.</summary>
sealed class CodeTiles : TextPainting
{
    public const float Width = 640, Height = 164;

    const float Gap = 9;

    CodeTiles() => Margin = 40;

    protected override object State => (Text, Next);

    /// <summary>The place of the next letter; null while nobody types.</summary>
    int? Next
    {
        get;
        set => Change(ref field, value);
    }

    public static CodeTiles Add(SceneObject place) => place.Add(new CodeTiles());

    /// <summary>Adds a field of tiles into which a code can be typed.</summary>
    public static TextField AddField(SceneObject place)
    {
        var field = new TextField { Limit = FriendCode.Length, Allows = char.IsAsciiLetterOrDigit };
        var tiles = place.Add(new CodeTiles { IsTouchable = true });
        field.Changed += () =>
        {
            // Compared before the tiles take the new text, so only added letters make the sound,
            // not deletions or moves of the caret.
            var isNew = field.Text.Length > tiles.Text.Length;
            tiles.Text = field.Text.ToUpperInvariant();
            // After the last letter of a full code the caret stands one past the end, so it is
            // held to the last cell.
            tiles.Next = field.IsFocused ? Math.Min(field.Caret, FriendCode.Length - 1) : null;
            if (isNew)
                TZAudioController.Play("Plop");
        };
        return place.Add(field);
    }

    protected override void Paint(SKCanvas canvas, Look look, SKRect box)
    {
        Tray.Paint(canvas, look, box);
        var size = box.Height - 2 * Tray.Margin;
        // A row of n cells has n - 1 gaps, hence one Gap less before halving.
        var left = box.MidX - (FriendCode.Length * (size + Gap) - Gap) / 2;
        for (var i = 0; i < FriendCode.Length; i++)
        {
            var cell = Geometry.Box(left + i * (size + Gap), box.Top + Tray.Margin, size, size);
            // A letter goes before the mark, so a caret within the typed text shows none.
            if (i < Text.Length)
                Tile.Letter(canvas, look, cell, $"{Text[i]}");
            else if (i == Next)
                Tile.Picked(canvas, look, cell, glow: 0.6f);
            else
                Tile.Empty(canvas, look, cell);
        }
    }
}
