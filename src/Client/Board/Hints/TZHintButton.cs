using System.Collections;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>
/// The light bulb, which reveals a letter. It shows the price or the number of free hints, and sometimes a message.
/// </summary>
public sealed class TZHintButton : HintTool
{
    const double BubbleSeconds = 2, BubbleStaysAnyway = 0.05;
    const float BubbleWidth = 660;

    /// <summary>The middle of the message, from the screen's lower edge. Below the wheel it covers no letter.</summary>
    const float BubbleY = 44, Slimmer = 28;

    readonly SceneObject bubble;
    readonly Speech speech = new();
    Routine? speaking;

    public TZHintButton(SceneObject place, RoundButton button)
        : base(button)
    {
        place.Add(new HintReminderAnimation(Glow));
        bubble = new SceneObject("Bubble", place.Parent, active: false)
        {
            Anchor = new(0, 0.5f), Pivot = new(1, 0.5f), X = -30, Size = new(BubbleWidth, 100), SiblingIndex = 0,
        };
        bubble.Add(new Shaped(shape => bubble.Y = BubbleY - LevelPlace.LowerToolsY(shape)));
        bubble.Add(speech);
        bubble.Add(new Group { ReceivesTouches = false });
    }

    protected override TokenHintType Kind => TokenHintType.Hint_A;

    public override void UpdateDisplay() =>
        Show(App.Player.Hints, isFree: Hub?.FreeHintOnLastCheck == true || TZHintButtonDemoPopup.IsShowing, Hub?.Offer);

    /// <summary>Lets the light bulb bounce and say something, until the player touches the screen.</summary>
    /// <param name="interactablePopup">
    /// Whether the bubble takes touches. Otherwise they reach what lies below it.
    /// </param>
    public void SetPopup(string message, bool interactablePopup = false)
    {
        bubble.Get<Group>()!.ReceivesTouches = speech.IsTouchable = interactablePopup;
        IsBusy = true;
        speech.Text = message;
        speaking?.Stop();
        speaking = Run(Speak());
    }

    protected override void OnStart()
    {
        Bus.Hear(Notifications.OnHintInventoryChanged, OnHintInventoryChanged);
        Bus.Hear(Notifications.OnPetsStatusUpdated, OnPetsStatusUpdated);
        Hub?.Offer.Check();
        base.OnStart();
        Hub?.DoHintButtonStartBehavior(this);
    }

    protected override void OnButtonClick()
    {
        Product.OnClick_UseHint();
        UpdateDisplay();
    }

    void OnHintInventoryChanged() => UpdateDisplay();
    void OnPetsStatusUpdated() => UpdateDisplay();

    IEnumerator Speak()
    {
        yield return null;
        bubble.IsOn = true;
        bubble.Height = Bubble.Height(Theme.Look, speech.Text, BubbleWidth) - Slimmer;
        bubble.Fade(1, 0.1f, from: 0);
        Object.Jump(Object.Position, height: 50, seconds: 1, jumps: 2);
        if (App.GetBehavior().MetaGameBehavior.ShowBouncingStrugglingHintTooltip)
            bubble.Jump(bubble.Position, height: 50, seconds: 1, jumps: 2);

        var start = Stage.Clock.Now;
        bool HasPassed(double seconds) => Stage.Clock.Now > start + seconds;
        yield return Wait.Until(() =>
            HasPassed(BubbleSeconds) || HasPassed(BubbleStaysAnyway) && Stage.Input.Pointer.IsDown ||
            WordRegion.Instance?.IsLevelCompletionFlowInProgress == true);
        yield return bubble.Fade(0, 0.1f);
        bubble.IsOn = false;
    }

    sealed class Speech : TextPainting
    {
        public Speech() => Margin = 60;

        protected override void Paint(SKCanvas canvas, Look look, SKRect box) =>
            Bubble.Paint(canvas, look, box, Text, box.At(1, 0.5f).Moved(60, 0));
    }
}
