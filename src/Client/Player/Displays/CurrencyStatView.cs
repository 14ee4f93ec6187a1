using System.Collections;
using Glyphora.Client.Painters;

namespace Glyphora.Client;

/// <summary>Shows how much of a currency the player has, in a glass pill. It keeps itself up to date.</summary>
public sealed class CurrencyStatView : Component
{
    const float Height = 66;
    const float CountUpTime = 0.5f;

    /// <summary>After so many seconds without a change, nothing flies here any more.</summary>
    const double Rest = 2.5;

    Tween? punch;
    int loops;
    (decimal Shown, decimal Owned) last;
    double restsSince;

    CurrencyStatView(SceneObject pill, Currency currency, Action? open)
    {
        Currency = currency;
        pill.Add(currency.IsGain
            ? new Painting(Balance.Gain, 24, "gain")
            : new Painting((canvas, look, box) => Balance.Pill(canvas, look, box, open != null), 10, open != null));

        CurrencyIcon = new SceneObject("Icon", pill)
        {
            Anchor = new(0, 0.5f), Position = new(Height * 0.44f, 2), Size = new(Height * 1.2f),
        };
        CurrencyIcon.Add(new Artwork { Name = currency.Picture, Glows = currency.IsDark });

        var number = new SceneObject("Number", pill)
            .Fill(left: Height * 1.08f, right: open == null ? 22 : Height * 0.98f);
        var style = currency.IsGain ? Theme.Skin.Quiet.Label(42) : Theme.Skin.OnDark(38) with { Weight = Weight.Body };
        Text = new(number.Add(new Label("", style) { Wraps = false })) { IsShort = currency.IsShort };
        number.Add(Text);

        if ((open ?? currency.Explain) is { } tap)
            pill.Add<Engine.Button>().Clicked += () => (Diversion ?? tap)();
    }

    public Currency Currency { get; }

    public CurrencyType Type => Currency.Type;

    /// <summary>Where flying coins arrive.</summary>
    public SceneObject CurrencyIcon { get; }

    public TweenCoinsText Text { get; }

    /// <summary>
    /// Whether the display follows the player's balance. An animation switches this off to show its own numbers.
    /// </summary>
    public bool AutoUpdate { get; set; } = true;

    /// <summary>What a tap does at the moment, instead of what it usually does.</summary>
    public Action? Diversion { get; set; }

    /// <summary>The number to count to, instead of the player's balance, which may be higher already.</summary>
    public decimal? ArtificalTargetBalance { get; set; }

    /// <param name="open">
    /// What the plus sign does, such as opening the store. Without this, there is no plus sign.
    /// </param>
    public static CurrencyStatView Add(SceneObject parent, Currency currency, Action? open = null)
    {
        var pill = new SceneObject($"{currency.Type}", parent, active: false) { Size = new(currency.Width, Height) };
        var view = pill.Add(new CurrencyStatView(pill, currency, open));
        pill.IsOn = true;
        return view;
    }

    /// <summary>Adds a display in its usual place at the upper edge of a window, where a notice may come.</summary>
    public static CurrencyStatView AddOnTop(SceneObject screen, Currency currency, Action? open = null)
    {
        var view = Add(screen, currency, open);
        view.Object.Anchor = currency.Anchor;
        view.Object.Position = currency.Position;
        view.Object.KeepInCorner();
        view.Object.Add(new MakesWay());
        return view;
    }

    public void UpdateBalance(bool instantly)
    {
        var balance = ArtificalTargetBalance ?? Currency.SeenBalance;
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

    /// <summary>Lets the icon bounce because something has landed on it.</summary>
    public void Nudge()
    {
        if (!CurrencyIcon.IsMoving())
            CurrencyIcon.Punch(by: 0.15f, seconds: 0.12f);
    }

    protected override void OnCreate()
    {
        Bus.Hear(Notifications.OnServerSync, OnServerSync);
        Bus.Hear(Currency.Notification, Currency.Notification switch
        {
            Notifications.CoinsStatViewUpdate => CoinsStatViewUpdate,
            Notifications.OnPetsFoodUpdated => OnPetsFoodUpdated,
            Notifications.GemStatViewUpdate => GemStatViewUpdate,
            Notifications.OnStarsUpdated => OnStarsUpdated,
            Notifications.OnWordStreakUpdated => OnWordStreakUpdated,
            Notifications.OnHintInventoryChanged => OnHintInventoryChanged,
            Notifications.OnMegaHintInventoryChanged => OnMegaHintInventoryChanged,
            _ => OnPickerHintInventoryChanged,
        });
    }

    protected override void OnEnable()
    {
        CurrencyController.AddCurrencyListener(OnBalanceChanged, Currency.Type);
        OnServerSync();
    }

    /// <summary>
    /// Looks for itself: a balance that the player can reach ends at what they own, whoever has paid and whatever show
    /// was cut off.
    /// </summary>
    protected override void OnUpdate()
    {
        var (shown, owned, now) = (Text.CurrentTextValue, Currency.Balance(), Stage.Clock.RealNow);
        if (shown == owned || (shown, owned) != last || !AutoUpdate || !Sight.Reaches(Object))
            (last, restsSince) = ((shown, owned), now);
        else if (now - restsSince >= Rest)
        {
            restsSince = now;
            ArtificalTargetBalance = null;
            if (Type == CurrencyType.Credits)
                CurrencyController.CountUnseen();
            UpdateBalance(instantly: false);
        }
    }

    protected override void OnDisable()
    {
        CurrencyController.RemoveCurrencyListener(OnBalanceChanged, Currency.Type);
        loops = 0;
    }

    void OnBalanceChanged()
    {
        if (AutoUpdate && !IsDestroyed)
            UpdateBalance(instantly: false);
    }

    void OnServerSync()
    {
        if (AutoUpdate)
            UpdateBalance(instantly: true);
    }

    // A notification calls the method of its name, so each has a method here.
    void CoinsStatViewUpdate(Notification notification) => Hear(notification);
    void OnPetsFoodUpdated(Notification notification) => Hear(notification);
    void GemStatViewUpdate(Notification notification) => Hear(notification);
    void OnStarsUpdated(Notification notification) => Hear(notification);
    void OnWordStreakUpdated(Notification notification) => Hear(notification);
    void OnHintInventoryChanged(Notification notification) => Hear(notification);
    void OnMegaHintInventoryChanged(Notification notification) => Hear(notification);
    void OnPickerHintInventoryChanged(Notification notification) => Hear(notification);

    /// <summary>
    /// Updates the balance. While an animation controls the display, it only does so when flying things arrive.
    /// </summary>
    void Hear(Notification notification)
    {
        if (AutoUpdate || notification.Sender is CurrencyParticles)
            UpdateBalance(instantly: notification.Data?["animate"] is not true);
    }

    /// <summary>Lets the icon bounce once for each change, one after the other.</summary>
    IEnumerator Bounce()
    {
        do
            yield return punch = CurrencyIcon.Punch(by: 0.15f, seconds: 0.35f);
        while (loops-- > 0);

        loops = 0;
        ArtificalTargetBalance = null;
    }
}
