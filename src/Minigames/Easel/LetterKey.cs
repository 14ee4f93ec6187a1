using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Minigames;

/// <summary>A key with an enamel letter. While the letter is used in the answer, the key leaves a hollow.</summary>
public sealed class LetterKey(char letter) : PressedButton, IKey
{
    const float Seconds = 0.15f;

    public char Letter => letter;

    public bool IsUsed { get; private set; }

    /// <summary>Whether the key is golden, to show that it is to be tapped.</summary>
    public bool IsLit
    {
        get;
        set => Change(ref field, value);
    }

    protected override Painting Face => field ??= new Enamel(this);

    public void Hide()
    {
        IsUsed = true;
        IsInteractable = false;
        Object.Parent!.Grow(0, Seconds);
    }

    public void Show()
    {
        IsUsed = false;
        IsInteractable = true;
        IsLit = false;
        Object.Parent!.Grow(1, Seconds);
    }

    /// <summary>
    /// Adds a key in a place of its own. This place grows and shrinks, because a press scales the key itself.
    /// </summary>
    internal static LetterKey Add(SceneObject hollow, char letter) =>
        new SceneObject($"Key_{letter}", new SceneObject("Place", hollow).Fill()).Fill()
            .Add(new LetterKey(letter) { IsSilent = true });

    sealed class Enamel(LetterKey key) : Painting
    {
        protected override object State => (key.Letter, key.IsLit, key.Depth);

        protected override SKRect Extent(SKRect box) => SKRect.Inflate(box, key.IsLit ? 44 : 16, key.IsLit ? 44 : 20);

        protected override void Paint(SKCanvas canvas, Look look, SKRect box)
        {
            var tone = (key.IsLit ? look.Skin.Price : look.Skin.Alert).Pressed(key.Depth);
            var corner = box.Width * 0.24f;
            var lip = box.Height * 0.08f;
            using var foot = Shapes.Rounded(box with { Top = box.Top + lip }, corner);
            if (key.IsLit)
                canvas.Stroke(foot, Palette.Glow, 26, blur: 22);
            canvas.DropShadow(foot, look.Skin.Shadow.Opacity(0.45f), drop: 4, blur: 9);
            canvas.Fill(foot, tone.Lip);

            var front = (box with { Bottom = box.Bottom - lip }).Moved(0, lip * 0.7f * key.Depth);
            using var top = Shapes.Rounded(front, corner);
            Surfaces.Enamel(canvas, tone, top);
            look.Letters.WriteLetter(canvas, $"{key.Letter}", front.Centre, tone.Label(box.Width * 0.7f));
        }
    }
}
