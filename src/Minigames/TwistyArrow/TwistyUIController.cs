using Glyphora.Client.Painters;

namespace Glyphora.Minigames.TwistyArrow;

/// <summary>The target on its stand, the bow below it, the hearts, and what is said before the first shot.</summary>
public sealed class TwistyUIController
{
    const float MarkSeconds = 0.5f;

    readonly Guide infoText;
    readonly Mark mark;
    readonly MinigameLivesDisplay heartsDisplay;

    /// <param name="tapped">Comes as the button goes down: a shot is timed by that.</param>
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
            (Range.Y, bow.Y) = (-shape.Pick(390, 540, 740), -shape.Pick(560, 760, 860));
            (infoText.Slip.Anchor, infoText.Slip.Y) = (Range.Anchor, Range.Y - shape.Pick(464, 640, 700));
        }));
    }

    /// <summary>Its middle is the wheel's.</summary>
    public SceneObject Range { get; }

    /// <summary>Broken arrows.</summary>
    public SceneObject Debris { get; }

    public TwistyWheel Wheel { get; }

    public WordBow Bow { get; }

    /// <summary>While one is shown, no other comes.</summary>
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
