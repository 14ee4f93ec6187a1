using Glyphora.Client.Painters;

namespace Glyphora.Minigames.TwistyArrow;

/// <summary>Shows the target on its stand, the bow below it, the hearts, and the rule until the first shot.</summary>
public sealed class TwistyUIController
{
    const float MarkSeconds = 0.5f;

    readonly Guide infoText;
    readonly Mark mark;
    readonly MinigameLivesDisplay heartsDisplay;

    /// <param name="tapped">
    /// Called when the mouse button is pressed, because that is when the player wants to shoot.
    /// </param>
    public TwistyUIController(SceneObject field, Action tapped)
    {
        Range = new SceneObject("Range", field) { Anchor = new(0.5f, 1) };
        new SceneObject("Stand", Range) { Y = -100, Size = new(760, 960) }
            .Add(new Painting(Archery.PaintStand, margin: 40, state: "target's stand"));
        Wheel = new(Range);
        var bow = new SceneObject("Bow", Range);
        Bow = bow.Add(new WordBow(bow));
        Debris = new SceneObject("Debris", Range);
        field.Add(new DestroyByBoundary(Debris));
        mark = Mark.Add(Range, size: 150);

        var plaque = new SceneObject("Hearts", field) { Anchor = default, X = 168, Y = 70, Size = new(290, 100) };
        plaque.Add(new Painting(Stall.Plaque, margin: 24, state: "plaque"));
        heartsDisplay = new(new SceneObject("Row", plaque));
        infoText = new(field);
        field.Add<Engine.Button>().Pressed += tapped;

        field.Add(new Shaped(shape =>
        {
            Range.Y = -shape.Pick(390, 540, 740);
            bow.Y = -shape.Pick(560, 760, 860);
            infoText.Slip.Anchor = Range.Anchor;
            infoText.Slip.Y = Range.Y - shape.Pick(464, 640, 700);
        }));
    }

    /// <summary>The place of the target and the bow. Its middle is the middle of the wheel.</summary>
    public SceneObject Range { get; }

    /// <summary>The place in which broken arrows fall.</summary>
    public SceneObject Debris { get; }

    public TwistyWheel Wheel { get; }

    public WordBow Bow { get; }

    /// <summary>Shows a tick or a cross for a moment, unless one is still shown.</summary>
    public void ShowMark(bool right)
    {
        if (mark.Object.IsOn)
            return;

        mark.Show(right);
        Range.Sequence().Wait(MarkSeconds).Call(mark.Hide);
    }

    public void UpdateUIHearts(int hearts) => heartsDisplay.UpdateLivesDisplay(hearts);

    public void SetActiveInfoText(bool isShown) => infoText.Say(isShown
        ? Texts.Say("arrows_info", "Tap to shoot. Hit the four words that belong together, and spare the odd one!")
        : null);
}
