using System.Collections;

namespace Glyphora.Client;

/// <summary>
/// Shows the player buttons that they may not have tried yet. Those are bright, everything else is dark. A tap on one
/// of them does what the button does and ends the lesson.
/// </summary>
public sealed class FTUXFeatureWindow : Popup
{
    readonly List<Button> ftuxButtons = [];
    readonly List<SceneObject> highlightFeatures = [];
    Label description = null!;
    PushButton button = null!;
    Routine? pointing;
    bool isSetup;

    static GameMaskOverlay? Overlay => GameMaskOverlay.Instance;

    public override void Build(Ui ui)
    {
        ui.Window.Add(new VLMWindowSetting { BackgroundType = TZWindowBackgroundType.Invisible });
        ui.Card(card =>
        {
            card.Text(out description).Primary(out button, "gotit_upper", "GOT IT", Close);
            card.Place.Add(new Shaped(shape => card.Place.Y = shape.Pick(200, 240, 300))); // above the tools
        }, width: 820);
        button.Object.Add<EscapeKey>();
    }

    /// <param name="featureTargets">What is lit, each with a button in it.</param>
    public void Setup(string description, string buttonText, IReadOnlyList<SceneObject> featureTargets)
    {
        LetGo();
        this.description.Text = description;
        button.Text = buttonText;
        foreach (var target in featureTargets)
        {
            highlightFeatures.Add(target);
            if (target.Find<Button>(evenInactive: true) is not { } feature)
                continue;

            feature.Clicked += Close;
            ftuxButtons.Add(feature);
        }

        isSetup = true;
        if (!IsWorking)
            return;

        Overlay?.CloseOverlay(forceImmediate: true); // with what was lit before
        Light();
    }

    protected override void OnEnable()
    {
        if (isSetup)
            Light();
    }

    protected override void OnDisable() => LetGo();

    void LetGo()
    {
        foreach (var feature in ftuxButtons)
            feature.Clicked -= Close;
        ftuxButtons.Clear();
        highlightFeatures.Clear();
    }

    void Light()
    {
        if (Overlay == null)
            return;

        Overlay.SetOptions();
        Overlay.ShowOnly(this, [.. highlightFeatures, description.Object.Parent]);
        pointing?.Stop();
        pointing = Run(Point());
    }

    IEnumerator Point()
    {
        yield return Wait.RealSeconds(0.25);
        foreach (var feature in ftuxButtons)
            PointingHand.Add(Overlay!.ObjectContainer, feature.Object);
    }
}
