using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>A button beside the wheel that sells letters: its price or tokens, its discount, and its pulse.</summary>
public abstract class HintTool : Component
{
    /// <summary>
    /// There is no room for a clock beside the discount, so one tag shows them in turn, each for this long.
    /// </summary>
    const int SecondsPerSide = 3;

    const float AboveTokens = 24;

    readonly RoundButton button;
    readonly TagSign offerTag;
    LimitedTimeHintOffer? running;
    decimal? shownCost;
    int shownSeconds;
    Sequence? pulse;

    protected HintTool(RoundButton button)
    {
        this.button = button;
        var place = button.Object;
        // The glow lies behind the button, so that the price stays readable.
        Glow = new SceneObject("Hint glow", place.Parent) { Size = place.Size * 1.8f, SiblingIndex = 0 };
        Glow.Add(new Painting(PaintGlow, state: "glow"));
        Glow.Add(new Group { Alpha = 0, ReceivesTouches = false });
        offerTag = place.Tag("", x: 22); // clear of the coins that the video beside the wand promises
        offerTag.Object.IsOn = false;
    }

    /// <summary>The price on the button. This is what the player is charged.</summary>
    public decimal HintCost => shownCost ?? PresentCost;

    /// <summary>Whether the button always shows the price of a sale, as one that only advertises does.</summary>
    public bool AlwaysShowDiscount { get; init; }

    /// <summary>Whether the button has shown a message in this level.</summary>
    public bool IsBusy { get; protected set; }

    protected SceneObject Glow { get; }

    protected abstract TokenHintType Kind { get; }

    decimal PresentCost => AlwaysShowDiscount ? HintPrice.Discounted(Kind) : HintPrice.Present(Kind);

    protected static HintFeatureManager? Hub => HintFeatureManager.Instance;

    protected static GameplayBehavior Product => App.GetBehavior().GameplayBehavior;

    public abstract void UpdateDisplay();

    public virtual void AnimatePulse() => Pulse("HintPulse", scale: 1.3f);

    public void StopPulse()
    {
        if (pulse is not { IsOver: false })
            return;

        pulse.Stop();
        Object.Grow(1, 0.1f);
        Glow.Fade(0, 0.1f);
    }

    protected abstract void OnButtonClick();

    protected override void OnStart()
    {
        WordRegion.Instance?.OnLevelLoaded.Add(_ => UpdateDisplay());
        button.Clicked += Click;
        UpdateDisplay();
    }

    protected override void OnUpdate()
    {
        if (running is { IsAvailable: false })
            UpdateDisplay();
        else if (running != null && (int)running.RemainingDuration.TotalSeconds != shownSeconds)
            WriteOffer(running);
    }

    protected void Show(int tokens, bool isFree, LimitedTimeHintOffer? offer)
    {
        shownCost = PresentCost;
        var tag = HintTag.Of(tokens, HintPrice.Write(HintCost), isFree ? Texts.Say("free_upper", "FREE") : null);
        button.PricePicture = isFree ? "" : "coin";
        (button.Price, button.Badge) = (tag.Price, tag.Tokens);

        running = offer is { IsAvailable: true } ? offer : null;
        offerTag.Object.IsOn = running != null;
        offerTag.Object.Y = tokens > 0 ? AboveTokens : 0;
        if (running != null)
            WriteOffer(running);
    }

    protected void Pulse(string sound, float scale)
    {
        const int swings = 6;
        StopPulse();
        TZAudioController.Play(sound);
        pulse = Object.Sequence()
            .Append(Object.Grow(scale, 0.5f, Ease.InOutSine).Yoyo(swings))
            .Join(Glow.Fade(1, 0.5f).Yoyo(swings));
    }

    // The glow isn't a part of the button, so it has to be switched with it.
    protected override void OnEnable() => Glow.IsOn = true;

    protected override void OnDisable() => Glow.Alive()?.IsOn = false;

    static void PaintGlow(SKCanvas canvas, Look look, SKRect box)
    {
        var light = look.Skin.Price.Light;
        var radius = box.Width / 2;
        using var halo = Shapes.Circle(box.Centre, radius);
        canvas.Fill(halo, Gradient.Around(box.Centre, radius, (0.4f, light.Opacity(0.9f)), (1, light.Opacity(0))));
    }

    void Click()
    {
        Stage.Input.HearOnce(); // a double click buys one hint
        OnButtonClick();
        Bus.Post(null, Notifications.OnPointerDown);
    }

    void WriteOffer(LimitedTimeHintOffer offer)
    {
        shownSeconds = (int)offer.RemainingDuration.TotalSeconds;
        offerTag.Text = shownSeconds / SecondsPerSide % 2 == 1
            ? $"{offer.Discount:0}%"
            : $"{shownSeconds / 60:00}:{shownSeconds % 60:00}";
    }
}
