using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Minigames;

/// <summary>
/// One cell of the answer: a hollow in the felt that can hold a letter's tile. A hint's tile is golden.
/// </summary>
public sealed class AnswerCell : Engine.Button
{
    const float LandSeconds = 0.45f;

    readonly SceneObject tile;
    readonly Face face = new();
    Tween? motion;

    internal AnswerCell(SceneObject place, int index)
    {
        Index = index;
        place.Add(new Painting((canvas, look, box) => Tile.Empty(canvas, look, box), 4, "well") { IsTouchable = true });
        tile = new SceneObject("Tile", place, active: false).Fill();
        tile.Add(face);
    }

    /// <summary>The cell's place among the answer's letters. Spaces don't count.</summary>
    public int Index { get; }

    public char? Letter { get; private set; }

    /// <summary>The key from which the player took the letter; null for a hint's letter.</summary>
    public LetterKey? Key { get; private set; }

    /// <summary>Whether the letter came from a hint, and stays.</summary>
    public bool IsGiven { get; private set; }

    /// <summary>The colour of the tile; null for cream.</summary>
    public Tone? Tone
    {
        get => face.Tone;
        set => face.Tone = value;
    }

    public bool IsAnimating => motion is { IsOver: false };

    public void Put(LetterKey key)
    {
        key.Hide();
        Key = key;
        Land(key.Letter, null);
    }

    /// <param name="isGolden">Whether the tile is golden. Otherwise it looks like the player's own.</param>
    public void Give(char letter, bool isGolden = true)
    {
        Key?.Show();
        Key = null;
        IsGiven = true;
        Land(letter, isGolden ? Client.Tone.Price : null);
    }

    /// <summary>
    /// Gives the player's letter back to its key. The cell counts as empty at once, and the tile disappears after the
    /// delay.
    /// </summary>
    public void TakeBack(float delay = 0)
    {
        if (Key is not { } key)
            return;

        key.Show();
        (Key, Letter) = (null, null);
        Begin().Wait(delay).Append(tile.MoveY(-16, 0.1f, Ease.InQuad)).Call(() => tile.IsOn = false);
    }

    /// <summary>Shows what should have stood here.</summary>
    public void Correct(char letter, float delay) =>
        Begin().Wait(delay).Call(() => Show(letter, Client.Tone.Price))
            .Append(tile.Punch(0.275f, 0.3f, elasticity: 0.5f));

    /// <summary>Lets the tile hop, as a part of the wave after a right answer.</summary>
    public void Hop(float delay) => Begin().Wait(delay).Call(() => Tone = Client.Tone.Primary)
        .Append(tile.Jump(default, height: Object.Height * 0.3f, seconds: 0.28f))
        .Join(tile.Punch(0.12f, 0.28f));

    /// <summary>Colours the player's tile red while it is part of a wrong answer.</summary>
    public void Blush(bool isWrong) => Tone = IsGiven ? Tone : isWrong ? Client.Tone.Alert : null;

    void Land(char letter, Tone? tone)
    {
        Letter = letter;
        Show(letter, tone);
        Begin().Append(tile.Grow(1, LandSeconds, Ease.OutBounce, from: 1.15f))
            .Join(tile.MoveY(0, LandSeconds, Ease.OutQuart, from: -33));
    }

    void Show(char letter, Tone? tone)
    {
        face.Letter = letter;
        face.Tone = tone;
        tile.IsOn = true;
    }

    Sequence Begin()
    {
        motion?.Stop();
        tile.Position = default;
        tile.Scale = Vector2.One;
        var sequence = Object.Sequence();
        motion = sequence;
        return sequence;
    }

    sealed class Face : Painting
    {
        public char Letter
        {
            get;
            set => Change(ref field, value);
        }

        /// <summary>The colour of the tile; null for cream.</summary>
        public Tone? Tone
        {
            get;
            set => Change(ref field, value);
        }

        protected override object State => (Letter, Tone);

        protected override SKRect Extent(SKRect box) => SKRect.Inflate(box, 18, 24);

        protected override void Paint(SKCanvas canvas, Look look, SKRect box) =>
            FairTile.Paint(canvas, look, box, Letter, Tone);
    }
}

/// <summary>Paints the tile of a letter: cream as on the board, or enamelled in a tone.</summary>
public static class FairTile
{
    public static void Paint(SKCanvas canvas, Look look, SKRect box, char letter, Tone? tone)
    {
        if (tone is not { } role)
        {
            Tile.Letter(canvas, look, box, $"{letter}");
            return;
        }

        var enamel = look.Skin.Enamel(role);
        var size = box.Width;
        using var body = Shapes.Rounded(box, size * look.Skin.Corners.Tile);
        canvas.DropShadow(body, look.Skin.Shadow.Opacity(0.5f), drop: size * 0.05f, blur: size * 0.12f);
        canvas.Fill(body, enamel.Lip);

        var front = box with { Bottom = box.Bottom - size * 0.07f };
        using var top = Shapes.Rounded(front, size * look.Skin.Corners.Tile);
        Surfaces.Enamel(canvas, enamel, top);
        look.Letters.WriteLetter(canvas, $"{letter}", front.Centre, enamel.Label(size * 0.8f));
    }
}
