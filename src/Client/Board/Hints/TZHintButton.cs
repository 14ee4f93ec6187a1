using System.Collections;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>
/// The light bulb. It says what the next letter costs, how many the player has for free, and now and then more.
/// </summary>
public sealed class TZHintButton : Component, IHintButton
{
    const double BubbleSeconds = 2, BubbleStaysAnyway = 0.05;
    const float BubbleWidth = 420;

    readonly RoundButton button;
    readonly SceneObject glow, offer, bubble;
    readonly TagSign discount;
    readonly Countdown countdown;
    readonly Speech speech;
    Routine? speaking;
    Sequence? pulse;

    public TZHintButton(SceneObject place, RoundButton button)
    {
        this.button = button;
        // Behind the button, whose price must stay readable.
        glow = new SceneObject("Hint glow", place.Parent) { Size = place.Size * 1.8f, SiblingIndex = 0 };
        glow.Add(new Painting(PaintGlow, state: "glow"));
        glow.Add(new Group { Alpha = 0, ReceivesTouches = false });
        place.Add(new HintReminderAnimation(glow));

        offer = new SceneObject("Offer", place, active: false).Fill();
        discount = offer.Tag("");
        var time = new SceneObject("Time", offer) { Anchor = new(0.5f, 1), Y = 62, Size = new(180, 56) };
        time.Add(new ClockPill());
        countdown = time.Add(new Countdown());
        countdown.Ended += UpdateDisplay;

        speech = new Speech();
        bubble = new SceneObject("Bubble", place, active: false)
        {
            Anchor = new(1, 1), Pivot = new(1, 0), Position = new(20, 50), Size = new(BubbleWidth, 100),
        };
        bubble.Add(speech);
        bubble.Add(new Group { ReceivesTouches = false });
    }

    public decimal HintCost => HintPrice.Regular;

    /// <summary>The button has said something in this level.</summary>
    public bool IsBusy { get; private set; }

    static HintFeatureManager? Hub => HintFeatureManager.Instance;

    public void UpdateDisplay()
    {
        var isFree = Hub?.FreeHintOnLastCheck == true;
        var tag = HintTag.Of(
            App.Player.Hints, HintCost.ToString(App.GetGameEcon().NumberFormatInt, Localization.Numbers),
            isFree ? Texts.Say("free_upper", "FREE") : null);
        button.PricePicture = isFree ? "" : "coin";
        (button.Price, button.Badge) = (tag.Price, tag.Tokens);

        offer.IsOn = Hub?.Offer.IsAvailable == true;
        offer.Y = tag.Tokens == "" ? 0 : 30; // above their number
        if (offer.IsOn && Hub?.Offer is { } running)
            (discount.Text, countdown.Left) = ($"−{running.Discount:0}%", () => running.RemainingDuration);
    }

    public void AnimatePulse()
    {
        const int swings = 6;
        StopPulse();
        TZAudioController.Play("HintPulse");
        pulse = Object.Sequence()
            .Append(Object.Grow(1.3f, 0.5f, Ease.InOutSine).Yoyo(swings))
            .Join(glow.Fade(1, 0.5f).Yoyo(swings));
    }

    public void StopPulse()
    {
        if (pulse is not { IsOver: false })
            return;

        pulse.Stop();
        Object.Grow(1, 0.1f);
        glow.Fade(0, 0.1f);
    }

    /// <summary>The light bulb bounces and says something, until the player touches the screen.</summary>
    public void SetPopup(string message)
    {
        IsBusy = true;
        speech.Text = message;
        speaking?.Stop();
        speaking = Run(Speak());
    }

    protected override void OnStart()
    {
        var bus = NotificationCenter.DefaultCenter;
        bus.AddObserver(this, Notifications.OnHintInventoryChanged);
        bus.AddObserver(this, Notifications.OnPetsStatusUpdated);
        WordRegion.Instance?.OnLevelLoaded.Add(_ => UpdateDisplay());
        button.Clicked += Click;

        Hub?.Offer.Check();
        UpdateDisplay();
        Hub?.DoHintButtonStartBehavior(this);
    }

    static void PaintGlow(SKCanvas canvas, Look look, SKRect box)
    {
        var light = look.Skin.Price.Light;
        var radius = box.Width / 2;
        using var halo = Shapes.Circle(box.Centre, radius);
        canvas.Fill(halo, Gradient.Around(box.Centre, radius, (0.4f, light.Opacity(0.9f)), (1, light.Opacity(0))));
    }

    void Click()
    {
        App.GetBehavior().GameplayBehavior.OnClick_UseHint();
        UpdateDisplay();
    }

    // The bus calls these by their names.
    void OnHintInventoryChanged() => UpdateDisplay();
    void OnPetsStatusUpdated() => UpdateDisplay();

    IEnumerator Speak()
    {
        yield return null;
        bubble.IsOn = true;
        bubble.Height = Bubble.Height(Theme.Look, speech.Text, BubbleWidth);
        bubble.Fade(1, 0.1f, from: 0);
        Object.Jump(Object.Position, height: 50, seconds: 1, jumps: 2);

        var start = Stage.Clock.Now;
        bool HasPassed(double seconds) => Stage.Clock.Now > start + seconds;
        yield return Wait.Until(() =>
            HasPassed(BubbleSeconds) || HasPassed(BubbleStaysAnyway) && Stage.Input.Pointer.IsDown);
        yield return bubble.Fade(0, 0.1f);
        bubble.IsOn = false;
    }

    sealed class Speech : Painting, IText
    {
        public Speech() => Margin = 60;

        public string Text
        {
            get;
            set => Change(ref field, value);
        } = "";

        protected override object State => Text;

        protected override void Paint(SKCanvas canvas, Look look, SKRect box) =>
            Bubble.Paint(canvas, look, box, Text, new(box.Right - 88, box.Bottom + 60));
    }
}
