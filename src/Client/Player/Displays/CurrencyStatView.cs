using System.Collections;
using Glyphora.Client.Painters;

namespace Glyphora.Client;

/// <summary>What the player owns of a currency, in a glass pill. It keeps itself up to date.</summary>
public sealed class CurrencyStatView : Component
{
    const float Height = 66;
    const float CountUpTime = 0.5f;

    readonly Currency currency;
    Tween? punch;
    int loops;

    CurrencyStatView(SceneObject pill, Currency currency, Action? open)
    {
        this.currency = currency;
        pill.Add(currency.IsGain
            ? new Painting(Balance.Gain, 24, "gain")
            : new Painting((canvas, look, box) => Balance.Pill(canvas, look, box, open != null), 10, open != null));

        CurrencyIcon = new SceneObject("Icon", pill)
        {
            Anchor = new(0, 0.5f), Position = new(Height * 0.44f, 2), Size = new(Height * 1.2f),
        };
        CurrencyIcon.Add(new Artwork { Name = currency.Picture });

        var number = new SceneObject("Number", pill)
            .Fill(left: Height * 1.08f, right: open == null ? 22 : Height * 0.98f);
        var style = currency.IsGain ? Theme.Skin.Quiet.Label(42) : Theme.Skin.OnDark(38) with { Weight = Weight.Body };
        Text = new(number.Add(new Label("", style) { Wraps = false })) { Sign = currency.IsGain ? "+" : "" };
        number.Add(Text);

        if ((open ?? currency.Explain) is { } tap)
            pill.Add<Engine.Button>().Clicked += () => (Diversion ?? tap)();
    }

    public CurrencyType Type => currency.Type;

    /// <summary>Where flying coins arrive.</summary>
    public SceneObject CurrencyIcon { get; }

    public TweenCoinsText Text { get; }

    /// <summary>Follow the player's balance. An animation switches it off to tell its own story.</summary>
    public bool AutoUpdate { get; set; } = true;

    /// <summary>What a tap does for now, in place of what it usually does.</summary>
    public Action? Diversion { get; set; }

    /// <summary>Count to this and not to the player's balance, which may be further already.</summary>
    public decimal? ArtificalTargetBalance { get; set; }

    /// <param name="open">What the plus does, such as opening the store. Without it there is no plus.</param>
    public static CurrencyStatView Add(SceneObject parent, Currency currency, Action? open = null)
    {
        var pill = new SceneObject($"{currency.Type}", parent, active: false) { Size = new(currency.Width, Height) };
        var view = pill.Add(new CurrencyStatView(pill, currency, open));
        pill.IsOn = true;
        return view;
    }

    /// <summary>Puts it in its place at the upper edge.</summary>
    public static CurrencyStatView AddOnTop(SceneObject screen, Currency currency, Action? open = null)
    {
        var view = Add(screen, currency, open);
        (view.Object.Anchor, view.Object.Position) = (currency.Anchor, currency.Position);
        view.Object.KeepInCorner();
        return view;
    }

    public void UpdateBalance(bool instantly)
    {
        var balance = ArtificalTargetBalance ?? currency.Balance();
        if (instantly)
        {
            Text.Set(balance);
            ArtificalTargetBalance = null;
            return;
        }

        Text.CountUp(balance, CountUpTime);
        if (punch is { IsOver: false })
            loops++;
        else
            Run(Bounce());
    }

    /// <summary>Something has landed on the icon.</summary>
    public void Nudge()
    {
        if (!CurrencyIcon.IsMoving())
            CurrencyIcon.Punch(by: 0.15f, seconds: 0.12f);
    }

    protected override void OnCreate()
    {
        NotificationCenter.DefaultCenter.AddObserver(this, Notifications.OnServerSync);
        NotificationCenter.DefaultCenter.AddObserver(this, currency.Notification);
    }

    protected override void OnEnable()
    {
        CurrencyController.AddCurrencyListener(OnBalanceChanged, currency.Type);
        OnServerSync();
    }

    protected override void OnDisable()
    {
        CurrencyController.RemoveCurrencyListener(OnBalanceChanged, currency.Type);
        loops = 0;
    }

    void OnBalanceChanged()
    {
        if (AutoUpdate)
            UpdateBalance(instantly: false);
    }

    void OnServerSync()
    {
        if (AutoUpdate)
            UpdateBalance(instantly: true);
    }

    // The bus calls these by their names.
    void CoinsStatViewUpdate(Notification notification) => Hear(notification);
    void OnPetsFoodUpdated(Notification notification) => Hear(notification);
    void GemStatViewUpdate(Notification notification) => Hear(notification);
    void OnStarsUpdated(Notification notification) => Hear(notification);
    void OnHintInventoryChanged(Notification notification) => Hear(notification);
    void OnMegaHintInventoryChanged(Notification notification) => Hear(notification);
    void OnPickerHintInventoryChanged(Notification notification) => Hear(notification);

    /// <summary>One that tells its own story waits for what flies there.</summary>
    void Hear(Notification notification)
    {
        if (AutoUpdate || notification.Sender is CurrencyParticles)
            UpdateBalance(instantly: notification.Data?["animate"] is not true);
    }

    /// <summary>Every change makes the icon bounce, one after the other.</summary>
    IEnumerator Bounce()
    {
        do
            yield return punch = CurrencyIcon.Punch(by: 0.15f, seconds: 0.35f);
        while (loops-- > 0);

        loops = 0;
        ArtificalTargetBalance = null;
    }
}
