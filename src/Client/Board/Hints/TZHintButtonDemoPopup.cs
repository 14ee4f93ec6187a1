namespace Glyphora.Client;

/// <summary>
/// Teaches the light bulb. Everything else goes dark, and the first hint is free. The lessons for other buttons derive
/// from this one.
/// </summary>
public class TZHintButtonDemoPopup : Popup
{
    const byte Darkness = 191;

    sealed class Shown : HashSet<Type>;

    public static bool IsShowing => IsShowingByType(typeof(TZHintButtonDemoPopup));

    /// <summary>The card, which is lit with the button.</summary>
    protected SceneObject Panel { get; private set; } = null!;

    /// <summary>The button that the lesson is about.</summary>
    protected virtual LevelEntry Target => LevelEntry.Hint;

    /// <summary>Whether the lesson ends when a hint has opened a letter.</summary>
    protected virtual bool EndsWithHint => true;

    protected virtual SceneObject? TargetButtonObject => LevelScreen.Instance?.Find(Target);

    /// <summary>What is bright besides the card.</summary>
    protected virtual IEnumerable<SceneObject?> Lit => [TargetButtonObject];

    protected static GameplayBehavior Product => App.GetBehavior().GameplayBehavior;

    public static bool IsShowingByType(Type type) => Stage.One<Shown>().Contains(type);

    /// <summary>Whether the lesson is due: the player is on its level, and has never used a hint.</summary>
    public static bool CheckAvailable() => App.GetBehavior().MetaGameBehavior is { InNormalGameMode: true } meta &&
        meta.PlayerLevel == meta.HintTutorialLevel && !Prefs.HasUsedHint;

    public sealed override void Build(Ui ui)
    {
        ui.Window.Add(new VLMWindowSetting { BackgroundType = TZWindowBackgroundType.Unblocked }); // the dim blocks
        ui.Card(card =>
        {
            Panel = card.Place;
            Explain(card);
            Panel.Add(new Shaped(shape => Panel.Y = shape.Pick(290, 340, 300))); // clear of the tools and the hand
        }, width: 820);
    }

    /// <summary>Does what the lit button does.</summary>
    public virtual void OnKeyBoardPress() => Product.OnClick_UseHint();

    public override void Close()
    {
        End();
        base.Close();
    }

    protected virtual void Explain(Card card) => card
        .Title(out _, "hint_upper", "HINT")
        .Text(out _, "hint_demo", "Stuck? A hint reveals a letter. This one is free!");

    protected override void OnStart()
    {
        if (Product.DemoPopupEnabled)
            WordRegion.Instance?.OnHintDemoEnable();
        if (EndsWithHint)
            WordRegion.Instance?.OnHintUsed.Add(_ => Close());
        Stage.One<Shown>().Add(GetType());
        UpdateButtons();
        Light();
    }

    protected override void OnDisable() => End();

    protected void Light()
    {
        if (GameMaskOverlay.Instance is not { } overlay)
            return;

        overlay.SetOptions(Theme.Skin.Shadow.WithAlpha(Darkness), fadeInDuration: 0.25f, fadeOutDuration: 0.15f);
        overlay.ShowOnly(this, [.. Lit, Panel]);
        PointAtFreeTry(overlay.ObjectContainer);
    }

    protected virtual void PointAtFreeTry(SceneObject above)
    {
        if (TargetButtonObject is { } button)
            PointingHand.Add(above, button);
    }

    static void UpdateButtons()
    {
        HintFeatureManager.Instance?.HintButton?.UpdateDisplay();
        HintFeatureManager.Instance?.PickerHintButton?.UpdateDisplay();
    }

    /// <summary>
    /// Ends the lesson however it was left: the screen is bright again, and hints cost what they did.
    /// </summary>
    void End()
    {
        if (!Stage.One<Shown>().Remove(GetType()))
            return;

        GameMaskOverlay.Instance?.CloseOverlay();
        if (IsDestroyed) // the level has gone, and the lesson with it
            return;

        WordRegion.Instance?.OnHintDemoDisable();
        UpdateButtons();
    }
}

/// <summary>Teaches the picker. It steps back while the player picks, and returns if they pick nothing.</summary>
public sealed class TZHintPickerDemoPopup : TZHintButtonDemoPopup
{
    public static new bool IsShowing => IsShowingByType(typeof(TZHintPickerDemoPopup));

    protected override LevelEntry Target => LevelEntry.Picker;

    public override void OnKeyBoardPress() => Product.OnClick_UsePickerHint();

    protected override void Explain(Card card) => card
        .Title(out _, "pick_hint_upper", "PICK HINT")
        .Text(out _, "interaction_ftux_pick", "PICK lets you choose which letter to reveal!");

    protected override void OnStart()
    {
        base.OnStart();
        HintPickerController.Instance?.OnPickOverlayStateChanged.Add(OnPickOverlayStateChanged);
    }

    void OnPickOverlayStateChanged(bool isPicking)
    {
        if (!IsShowing)
            return;

        Panel.IsOn = !isPicking;
        if (isPicking)
            GameMaskOverlay.Instance?.CloseOverlay(forceImmediate: true);
        else
            Light();
    }
}
