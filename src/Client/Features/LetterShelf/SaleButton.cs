namespace Glyphora.Client.Features.LetterShelf;

/// <summary>
/// The button that opens the shelf with letters for sale. It stands where the spelled word appears, and shines now and
/// then.
/// </summary>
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

    /// <param name="price">The price. At 0 or below, the button says that it is free.</param>
    public static void ShowPrice(this PushButton button, decimal price)
    {
        button.Text = price > 0 ? HintPrice.Write(price) : Texts.Say("free_upper", "FREE");
        button.Picture = price > 0 ? "coin" : null;
    }
}
