using System.Collections;
using System.Numerics;

namespace Glyphora.Client;

/// <summary>
/// Shows a balance of coins on a popup, and coins that fly to it. The balance starts to count when the first coin
/// arrives, together with all other balances of coins. A click brings all of it to its end. Most popups only need
/// <see cref="CoinGrid.Play"/>.
/// </summary>
public sealed class GridCoinCollectAnimationInstantiator : Component
{
    const float SlideSeconds = 0.5f;

    /// <summary>The balances that are counting now, instead of showing the player's coins.</summary>
    readonly List<CurrencyStatView> counting = [];

    /// <summary>The balance, and below it the sum of what has arrived.</summary>
    readonly SceneObject balance;

    Routine? playing, watching;
    bool firstCoinReached, isHurried, isLast;

    GridCoinCollectAnimationInstantiator(SceneObject place)
    {
        var coins = Currency.Coins;
        balance = new SceneObject("Balance", place) { Anchor = coins.Anchor, Position = coins.Position }
            .KeepInCorner();
        App.GetBehavior().MetaGameBehavior.SetToStatViewPos(balance, coins.Type);
        PlayerCoinAddedBalance = PlayerCoinAddedBalance.Below(balance);
        StatView = CurrencyStatView.Add(balance, coins);
        StatView.Text.Set(coins.SeenBalance);

        var grid = new SceneObject("Coins", place);
        Anim = grid.Add(new GridCoinCollectAnimation(grid) { CollectTarget = StatView.CurrencyIcon });
        Anim.Sparkled += coin => Count(BalanceCountOptions.OnJump, coin);
        Anim.Deposited += coin => Count(BalanceCountOptions.OnDeposit, coin);
        Anim.Deposited += _ => firstCoinReached = true;
    }

    /// <summary>When the label below the balance counts a coin.</summary>
    public enum BalanceCountOptions { OnDeposit, OnJump }

    public CurrencyStatView StatView { get; }

    public GridCoinCollectAnimation Anim { get; }

    public PlayerCoinAddedBalance PlayerCoinAddedBalance { get; }

    public BalanceCountOptions WhenToCount { get; set; }

    /// <summary>Whether the balance is hidden at the end.</summary>
    public bool DisableWhenComplete { get; set; }

    /// <summary>How long the balance counts.</summary>
    public float TextTweenTime { get; set; } = 2;

    /// <summary>The wait between the end of counting and the end of the animation.</summary>
    public float DelayBeforeAnimationConclusion { get; set; } = 0.25f;

    /// <summary>
    /// Where the balance slides in from and out to, relative to its place. With zero, it doesn't slide.
    /// </summary>
    public Vector2 TweenPointBeforePlay { get; set; }

    /// <summary>Runs at the end of the last play.</summary>
    public Action? OnCompleteCallback { get; set; }

    decimal Gain { get; set; }

    /// <summary>
    /// The window's animation, above everything else on it. It is created when it is first asked for.
    /// </summary>
    public static GridCoinCollectAnimationInstantiator On(SceneObject window)
    {
        if (window.Find<GridCoinCollectAnimationInstantiator>(evenInactive: true) is { } known)
            return known;

        var place = new SceneObject("Coin grid", window, active: false).Fill();
        var grid = place.Add(new GridCoinCollectAnimationInstantiator(place));
        place.IsOn = true;
        return grid;
    }

    /// <summary>Shows the balance with this number.</summary>
    public void Set(decimal value)
    {
        balance.IsOn = true;
        StatView.AutoUpdate = false;
        StatView.Text.Set(value);
    }

    /// <summary>Hides the balance until the next gain. Coins that are still on their way to it land at once.</summary>
    public void HideBalance()
    {
        Anim.Finish();
        balance.IsOn = false;
    }

    /// <summary>Makes the coins appear at this object.</summary>
    public void SetCoinStartPosition(SceneObject origin) => Anim.Object.Position = Anim.Object.PositionOn(origin);

    /// <summary>
    /// Shows one gain, and stops one that is still shown. Times that are given also apply to later gains.
    /// </summary>
    /// <param name="showCoinAnimation">
    /// Whether the coins can be seen and heard. The animation takes the same time without.
    /// </param>
    public Routine Play(
        decimal fromValue, decimal toValue, float textTickTime = -1, float delayBeforeComplete = -1,
        bool showCoinAnimation = true)
    {
        if (textTickTime >= 0)
            TextTweenTime = textTickTime;
        if (delayBeforeComplete >= 0)
            DelayBeforeAnimationConclusion = delayBeforeComplete;
        Anim.ShowCoinAnimation = showCoinAnimation;
        Gain = toValue - fromValue;

        (fromValue, toValue) = CurrencyController.BeginShow(fromValue, toValue);
        isLast = toValue == StatView.Currency.SeenBalance;
        playing?.Stop();
        watching?.Stop();
        Set(fromValue);
        GatherBalances(fromValue, toValue);
        watching = Run(WatchForClick());
        return playing = Run(Collect(toValue));
    }

    /// <summary>Lets all balances show the player's coins again.</summary>
    protected override void OnDisable()
    {
        foreach (var view in counting.Where(view => !view.IsDestroyed))
            view.UpdateBalance(instantly: true);
        counting.Clear();
    }

    IEnumerator Collect(decimal to)
    {
        if (TweenPointBeforePlay != default)
            yield return StatView.Object.Move(to: default, SlideSeconds, from: TweenPointBeforePlay);

        firstCoinReached = Gain == 0; // a prize that the tuning has set to 0 has no coins that could fly
        if (Gain != 0)
            Anim.Play(Math.Min(Gain, Anim.MaxCoins).Whole());
        yield return Wait.Until(() => firstCoinReached);
        foreach (var view in counting.Where(view => !view.IsDestroyed))
            view.Text.CountUp(Goal(to), TextTweenTime);
        var counted = Wait.Seconds(TextTweenTime + DelayBeforeAnimationConclusion);
        yield return Wait.Until(() => isHurried || counted.IsOver);

        StatView.Text.Set(Goal(to));
        // Otherwise there is more to show.
        StatView.AutoUpdate = CurrencyController.Unseen == 0 && (isLast || to == StatView.Currency.SeenBalance);
        watching?.Stop();
        counting.Clear();
        OnCompleteCallback?.Invoke();
        CurrencyController.Refresh(CurrencyType.Credits);
        if (!DisableWhenComplete || counting.Count > 0) // the callback may have begun the next play
            yield break;
        if (TweenPointBeforePlay != default)
            yield return StatView.Object.Move(to: TweenPointBeforePlay, SlideSeconds);
        HideBalance();
    }

    /// <summary>The final number, with what was paid or spent while the coins fly.</summary>
    decimal Goal(decimal to) => isLast ? StatView.Currency.SeenBalance : to;

    /// <summary>Lets all coins land at once when the player clicks.</summary>
    IEnumerator WatchForClick()
    {
        isHurried = false;
        var spectator = new Spectator();
        yield return Wait.Until(() => spectator.IsImpatient);
        isHurried = true;
        Anim.Finish();
    }

    /// <summary>Collects the visible balances, which will count; the others show the final number at once.</summary>
    void GatherBalances(decimal from, decimal to)
    {
        counting.Clear();
        foreach (var view in Stage.Scenes.FindAll<CurrencyStatView>(evenInactive: true))
        {
            var isOfGrid = view.Object.FindAbove<GridCoinCollectAnimationInstantiator>() != null;
            if (view.Type != CurrencyType.Credits || !view.AutoUpdate && !isOfGrid)
                continue;

            view.Text.Set(view.IsWorking ? from : to);
            if (view.IsWorking)
                counting.Add(view);
        }
    }

    /// <summary>Adds one coin's share of the gain to the sum below the balance.</summary>
    void Count(BalanceCountOptions moment, int coin)
    {
        if (moment == BalanceCountOptions.OnDeposit && Anim.ShowCoinAnimation)
            StatView.Nudge();
        if (moment == WhenToCount && Gain >= 1)
            PlayerCoinAddedBalance.Add(Share(coin + 1) - Share(coin));

        int Share(int coins) => (Gain * coins / Anim.NumberOfCoinsToShow).Whole();
    }
}
