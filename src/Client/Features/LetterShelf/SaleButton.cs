namespace Glyphora.Client.Features.LetterShelf;

/// <summary>The way to the shelf. It lies in the word's place, and now and then a glint runs over it.</summary>
static class SaleButton
{
    const float GlintSeconds = 1, RestSeconds = 5;

    public static PushButton Add(SceneObject place, string title, Action open)
    {
        var button = place.Add(new PushButton { Tone = Tone.Quiet, TextSize = 42 });
        button.Clicked += open;

        var shine = new SceneObject("Shine", place, active: false).Fill(bottom: 10);
        shine.Add(new LoopSpriteShineMat { Radius = Theme.Skin.Corners.Button });
        place.Parent!.Sequence()
            .Wait(RestSeconds).Call(() => shine.IsOn = button.State != WidgetState.Pressed)
            .Wait(GlintSeconds).Call(() => shine.IsOn = false)
            .Loop();
        button.Pressed += () => shine.IsOn = false;
        place.Tag(title).Object.Y = 12;
        return button;
    }

    /// <param name="price">Nothing and less is free.</param>
    public static void ShowPrice(this PushButton button, decimal price) => (button.Text, button.Picture) =
        price > 0 ? (HintPrice.Write(price), "coin") : (Texts.Say("free_upper", "FREE"), null);
}
