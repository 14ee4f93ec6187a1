/*
 * Builds a button with a caption, a picture and an amount, and lays them out again whenever Show
 * is called. The constructor leaves all three empty, so the owner has to call Show before the
 * button says anything.
 */
using Glyphora.Client.Painters;

namespace Glyphora.Minigames;

/// <summary>A wide button. Its left side says what it does, and its right side how much, in large figures.</summary>
sealed class AmountButton
{
    const float Width = 740, Height = 132, Margin = 40, AmountWidth = 130, PictureSize = 76;

    readonly Label caption, amount;
    readonly Artwork picture;

    public AmountButton(Flow flow, string name, Tone tone, Action click)
    {
        flow.Push(out var button, tone, "", "", click, Width, Height);
        // This has to come before the parts below, because they are attached to Object, which
        // reads Button.
        Button = button;
        button.Object.Name = name;

        var enamel = Theme.Skin.Enamel(tone);
        caption = new SceneObject("Caption", Object) { Anchor = new(0, 0.5f), Pivot = new(0, 0.5f), X = Margin, Y = 4 }
            .Add(new Label("", enamel.Label(44)) { Wraps = false, SmallestFit = 0.6f });
        picture = new SceneObject("Picture", Object) { Anchor = new(1, 0.5f), Y = 4, Size = new(PictureSize) }
            .Add(new Artwork());
        amount = new SceneObject("Amount", Object)
        {
            Anchor = new(1, 0.5f), Position = new(-Margin - AmountWidth / 2 + 10, 4), Size = new(AmountWidth, 90),
        }.Add(new Label("", enamel.Label(68)) { Wraps = false, SmallestFit = 0.5f });
    }

    public PushButton Button { get; }

    public SceneObject Object => Button.Object;

    public void Show(string words, string sign = "", string howMuch = "")
    {
        caption.Text = words;
        picture.Name = sign;
        amount.Text = howMuch;
        // Only what is shown takes room. With sign and amount, 130 + 76 = 206 are taken, so the
        // caption gets 446 and the picture sits at -202. Without an amount the picture moves right
        // to -72.
        var taken = (howMuch == "" ? 0 : AmountWidth) + (sign == "" ? 0 : PictureSize);
        caption.Object.Size = new(Width - 2 * Margin - taken - 8, 90);
        picture.Object.X = -Margin - taken + PictureSize / 2 + 6;
    }
}
