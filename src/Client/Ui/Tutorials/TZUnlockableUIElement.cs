using SkiaSharp;

namespace Glyphora.Client;

public enum UiLockedState
{
    None,
    Hidden,
    Locked,
    Unlocked,
}

/// <summary>
/// Hides, locks or unlocks the button of a feature that opens later in the game. A tap on a locked one says when it
/// opens. Subclasses decide which state it has, and what a tap does.
/// </summary>
public class TZUnlockableUIElement : FrameSkipper, IClick
{
    static readonly SKColor Grey = new(128, 128, 128);

    UiLockedState myLastUiState;
    SceneObject? currentToolTip;
    int startingSiblingIndex;

    /// <summary>The button that is locked.</summary>
    public Button? ButtonToLock { get; init; }

    /// <summary>The padlock, at which the tooltip points.</summary>
    public SceneObject? LockImage { get; init; }

    /// <summary>Texts that are dimmed while it is locked.</summary>
    public IReadOnlyList<Label> TextToDarken { get; init; } = [];

    /// <summary>Pictures that are dimmed while it is locked.</summary>
    public IReadOnlyList<Painted> ImageToDarken { get; init; } = [];

    public SKColor TextLockedColor { get; init; } = SKColors.Gray;

    public SKColor TextUnlockedColor { get; init; } = SKColors.White;

    /// <summary>Whether the tooltip is above the button. Otherwise it is below.</summary>
    public bool TopToolTip { get; init; } = true;

    /// <summary>Whether other buttons take the place of this button while it is hidden.</summary>
    public bool SetSiblingIndexWhenHidden { get; init; }

    protected virtual bool FeatureHidden => false;

    protected virtual bool FeatureLocked => App.Player.Level < UnlockLevel;

    protected virtual int UnlockLevel => 0;

    protected virtual string ToolTipText =>
        string.Format(Localization.Localize("unlock_tooltip", "Unlocks at level {0}"), UnlockLevel);

    /// <summary>Updates the button to the feature's state.</summary>
    public void CheckHiddenOrLocked()
    {
        UpdateButton();
        var state =
            FeatureHidden ? UiLockedState.Hidden :
            FeatureLocked ? UiLockedState.Locked :
            UiLockedState.Unlocked;
        if (state == myLastUiState || ButtonToLock == null)
            return;

        LockImage?.IsOn = state == UiLockedState.Locked;
        Object.GetOrAdd<Group>().Alpha = state == UiLockedState.Hidden ? 0 : 1;
        ButtonToLock.IsInteractable = state == UiLockedState.Unlocked;
        if (state == UiLockedState.Hidden)
            MoveLast();
        else
        {
            if (myLastUiState == UiLockedState.Hidden && SetSiblingIndexWhenHidden)
                Object.SiblingIndex = startingSiblingIndex;
            Darken(state == UiLockedState.Locked);
        }

        myLastUiState = state;
        SetNewState(state);
    }

    public void PlaceToolTip()
    {
        if (currentToolTip.Alive() != null)
            return;

        var tip = UGUIDynamicPlacementManager.Instance?.PlaceGameObject<DynamicToolTip>();
        currentToolTip = tip?.Object;
        tip?.ShowToolTip(LockImage ?? ButtonToLock!.Object, ToolTipText, TopToolTip);
    }

    /// <summary>Called when the element is tapped, whether or not its button can be used.</summary>
    void IClick.OnClick(Pointer pointer)
    {
        if (ButtonToLock is { IsInteractable: false } && !FeatureHidden && FeatureLocked)
            OnClickLocked();
    }

    protected virtual void OnClickLocked() => PlaceToolTip();

    /// <summary>Opens the feature.</summary>
    protected virtual void OnClickUnlocked()
    {
    }

    /// <summary>Called when the state has changed, and each time that the element appears.</summary>
    protected virtual void SetNewState(UiLockedState newState)
    {
    }

    /// <summary>Called before the feature's state is read.</summary>
    protected virtual void UpdateButton()
    {
    }

    protected override void OnCreate() => startingSiblingIndex = Object.SiblingIndex; // before it first hides

    protected override void OnStart()
    {
        FramesToSkip = 60;
        if (ButtonToLock == null)
        {
            Log.Error($"make sure {Object.Name} has a button for the TZUnlockableUIElement to work with");
            Enabled = false;
            return;
        }

        ButtonToLock.Clicked += OnPreClickCheck;
        CheckHiddenOrLocked();
    }

    protected override void OnEnable()
    {
        myLastUiState = UiLockedState.None;
        UpdateLogic();
    }

    protected override void UpdateLogic() => CheckHiddenOrLocked();

    /// <summary>Updates the state before a click, because the feature may have closed.</summary>
    protected void OnPreClickCheck()
    {
        CheckHiddenOrLocked();
        if (myLastUiState == UiLockedState.Unlocked)
            OnClickUnlocked();
    }

    void Darken(bool isLocked)
    {
        foreach (var text in TextToDarken)
            text.Style = text.Style with { Color = isLocked ? TextLockedColor : TextUnlockedColor };
        foreach (var image in ImageToDarken)
            image.Tint = isLocked ? Grey : SKColors.White;
    }

    void MoveLast()
    {
        if (SetSiblingIndexWhenHidden)
            Object.SiblingIndex = int.MaxValue;
    }
}
