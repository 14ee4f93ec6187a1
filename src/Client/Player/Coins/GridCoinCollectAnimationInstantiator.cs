using System.Collections;
using System.Numerics;

namespace Glyphora.Client;

/// <summary>
/// A balance of coins on a popup, and the coins that fly to it. It starts to count when the first one arrives, and the
/// other balances of coins count along. Most popups only need <see cref="CoinGrid.Play"/>.
/// </summary>
public sealed class GridCoinCollectAnimationInstantiator : Component
{
    const float SlideSeconds = 0.5f;

    /// <summary>Those that tell the story of the current play, instead of the player's balance.</summary>
    readonly List<CurrencyStatView> counting = [];

    Routine? playing;
    bool firstCoinReached;

    GridCoinCollectAnimationInstantiator(SceneObject place)
    {
        var coins = Currency.Coins;
        var statPlace = new SceneObject("Balance", place) { Anchor = coins.Anchor, Position = coins.Position }
            .KeepInCorner();
        App.GetBehavior().MetaGameBehavior.SetToStatViewPos(statPlace, coins.Type);
        PlayerCoinAddedBalance = PlayerCoinAddedBalance.Below(statPlace);
        StatView = CurrencyStatView.Add(statPlace, coins);
        StatView.AutoUpdate = false;
        StatView.Text.Set(coins.Balance());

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

    /// <summary>The balance goes at the end.</summary>
    public bool DisableWhenComplete { get; set; }

    /// <summary>How long the balance counts.</summary>
    public float TextTweenTime { get; set; } = 2;

    /// <summary>From then to the end.</summary>
    public float DelayBeforeAnimationConclusion { get; set; } = 0.25f;

    /// <summary>Where the balance comes from and goes to, seen from its place. Zero: it is simply there.</summary>
    public Vector2 TweenPointBeforePlay { get; set; }

    /// <summary>Runs at the end of the last play.</summary>
    public Action? OnCompleteCallback { get; set; }

    decimal Gain { get; set; }

    /// <summary>The window's own, above all else on it. It is made when it is first asked for.</summary>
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
        StatView.Object.IsOn = true;
        StatView.Text.Set(value);
    }

    /// <summary>The coins appear where this object is.</summary>
    public void SetCoinStartPosition(SceneObject origin) => Anim.Object.Position = Anim.Object.PositionOn(origin);

    /// <summary>Plays one gain, in place of one that still plays. A time that is given holds for later plays.</summary>
    /// <param name="showCoinAnimation">False: the coins are neither seen nor heard, and take their time.</param>
    public Routine Play(
        decimal fromValue, decimal toValue, float textTickTime = -1, float delayBeforeComplete = -1,
        bool showCoinAnimation = true)
    {
        if (textTickTime >= 0)
            TextTweenTime = textTickTime;
        if (delayBeforeComplete >= 0)
            DelayBeforeAnimationConclusion = delayBeforeComplete;
        (Anim.ShowCoinAnimation, Gain) = (showCoinAnimation, toValue - fromValue);

        playing?.Stop();
        Set(fromValue);
        GatherBalances(fromValue, toValue);
        return playing = Run(Collect(toValue));
    }

    /// <summary>No balance is left behind with a number of the story.</summary>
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

        firstCoinReached = false;
        Anim.Play(Math.Min(Gain, Anim.MaxCoins).Whole());
        yield return Wait.Until(() => firstCoinReached);
        foreach (var view in counting.Where(view => !view.IsDestroyed))
            view.Text.CountUp(to, TextTweenTime);
        yield return Wait.Seconds(TextTweenTime + DelayBeforeAnimationConclusion);

        counting.Clear();
        OnCompleteCallback?.Invoke();
        CurrencyController.HandleBalanceChanged(CurrencyType.Credits);
        if (!DisableWhenComplete || counting.Count > 0) // the callback may have begun the next play
            yield break;
        if (TweenPointBeforePlay != default)
            yield return StatView.Object.Move(to: TweenPointBeforePlay, SlideSeconds);
        StatView.Object.IsOn = false;
    }

    /// <summary>Those that can be seen will count along; the others are at the end at once.</summary>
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

    /// <summary>Each coin stands for its share of the gain.</summary>
    void Count(BalanceCountOptions moment, int coin)
    {
        if (moment == BalanceCountOptions.OnDeposit && Anim.ShowCoinAnimation)
            StatView.Nudge();
        if (moment == WhenToCount && Gain >= 1)
            PlayerCoinAddedBalance.Add(Share(coin + 1) - Share(coin));

        int Share(int coins) => (Gain * coins / Anim.NumberOfCoinsToShow).Whole();
    }
}
