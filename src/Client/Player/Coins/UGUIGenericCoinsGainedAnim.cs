using System.Collections;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>
/// Lets a stream of coins fly to a balance on the screen, one for each that was gained. The balance counts them as they
/// arrive. The player already has the coins.
/// </summary>
public class UGUIGenericCoinsGainedAnim(CurrencyStatView balance) : Component
{
    Particles? coinFlyParticles;
    Sequence? timed;
    decimal finalCoins, owned;
    bool isPlaying, forceTextTweenOnAnimFinished;

    public Action? OnClosedCallback { get; set; }

    public bool StopOnDisable { get; init; } = true;

    public bool DisableWhenComplete { get; init; }

    /// <summary>
    /// Whether the balance counts for a fixed time instead of with each coin. The animation then also ends after a
    /// fixed time.
    /// </summary>
    public bool UseTweenCounter { get; init; }

    /// <summary>For how many seconds new coins appear.</summary>
    public float BurstsTime { get; init; } = 1;

    public float TotalTime { get; init; } = 4;

    /// <summary>When counting for a fixed time begins and ends, as fractions of the total time.</summary>
    public (float First, float Last) CoinPercent { get; init; } = (0.5f, 1.5f);

    protected CurrencyStatView Balance => balance;

    protected float CountUpDuration => TotalTime * (CoinPercent.Last - CoinPercent.First);

    protected virtual float EmittingTime => BurstsTime;

    /// <summary>The final number, less what the player has paid while the coins fly.</summary>
    decimal Goal => finalCoins + balance.Currency.Balance() - owned;

    /// <param name="startPoint">
    /// The object from which the coins come. Without one, they come from the same place as before.
    /// </param>
    /// <param name="forceTextTweenOnAnimFinished">
    /// Whether the balance counts up to the final number at the end, instead of jumping.
    /// </param>
    public virtual void Play(
        decimal startCoins, decimal finalCoins, SceneObject? startPoint = null,
        bool forceTextTweenOnAnimFinished = false)
    {
        Object.IsOn = true;
        (this.finalCoins, owned) = (finalCoins, balance.Currency.Balance());
        this.forceTextTweenOnAnimFinished = forceTextTweenOnAnimFinished;
        isPlaying = true;
        balance.Text.Set(startCoins);

        var coins = coinFlyParticles ??= MakeCoins();
        if (startPoint != null)
            coins.Object.Position = coins.Object.PositionOn(startPoint);

        // The first coin comes at once, even if there is only one.
        var count = Math.Abs(finalCoins - startCoins).Whole();
        coins.Rate = Math.Max(count - 1, 0) / EmittingTime;
        coins.Duration = EmittingTime;
        coins.Emit(Math.Min(count, 1)).Play();

        timed?.Stop();
        if (UseTweenCounter)
            timed = Object.Sequence().Wait(TotalTime).Call(CountUp, CoinPercent.First * TotalTime).Call(Conclude);
        else
            Run(Watch(coins));
    }

    protected override void OnDisable()
    {
        if (!StopOnDisable || !isPlaying)
            return;

        isPlaying = false;
        timed?.Stop();
        balance.Alive()?.Text.Set(Goal);
    }

    protected virtual void CountUp() => balance.Text.CountUp(Goal, CountUpDuration);

    Particles MakeCoins()
    {
        var coins = new SceneObject("Flying coins", Object).Add(new Particles("coin")
        {
            Most = 120, Area = new(70), Speed = (300, 900), Drag = 6, Life = 4, Size = (52, 68), Spin = (-160, 160),
            Colours = [SKColors.White],
        });
        var attraction = Object.Add(new ParticleAttraction(coins)
        {
            EndPoint = balance.CurrencyIcon, AttractionSpeed = 14, DestroyWhenReached = true, DestroyRadius = 0.2f,
        });
        coins.Ended += CountCoin;
        attraction.OnParticleHitCallback += balance.Nudge;
        return coins;
    }

    /// <summary>Waits until no more coins will come.</summary>
    IEnumerator Watch(Particles coins)
    {
        yield return coins;
        Conclude();
    }

    void CountCoin()
    {
        var shown = balance.Text.CurrentTextValue;
        if (isPlaying && !UseTweenCounter && !balance.Text.IsTweening)
            balance.Text.Set(shown + Math.Clamp(Goal - shown, -1, 1));
    }

    void Conclude()
    {
        if (!isPlaying)
            return;

        isPlaying = false;
        if (forceTextTweenOnAnimFinished && !UseTweenCounter)
            CountUp();
        else
            balance.Text.Set(Goal);
        OnClosedCallback?.Invoke();
        if (DisableWhenComplete)
            Object.IsOn = false;
    }
}
