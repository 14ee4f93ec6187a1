/*
 * Add puts a coin balance on top of the screen, hidden and with automatic updating off, and Play
 * shows it before the inherited animation starts. CountUp then schedules hiding it again after
 * CountUpDuration.
 */
namespace Glyphora.Client.Spare;

/// <summary>
/// The same animation with its own balance, which appears with the coins and counts for a fixed time.
/// </summary>
public sealed class UGUIGenericCoinsGainedParticleAnim : UGUIGenericCoinsGainedAnim
{
    UGUIGenericCoinsGainedParticleAnim(CurrencyStatView balance) : base(balance)
    {
        UseTweenCounter = true;
        DisableWhenComplete = true;
    }

    public bool DisableStatViewWhenComplete { get; set; } = true;

    protected override float EmittingTime => CountUpDuration;

    /// <param name="screen">An object that fills the screen.</param>
    public static UGUIGenericCoinsGainedParticleAnim Add(SceneObject screen)
    {
        var balance = CurrencyStatView.AddOnTop(screen, Currency.Coins);
        balance.AutoUpdate = false;
        balance.Object.IsOn = false;
        var place = new SceneObject("Coins gained", screen, active: false);
        return place.Add(new UGUIGenericCoinsGainedParticleAnim(balance));
    }

    public override void Play(
        decimal startCoins, decimal finalCoins, SceneObject? startPoint = null,
        bool forceTextTweenOnAnimFinished = false)
    {
        // Add leaves the balance switched off, and so does a finished run, so each run has to show
        // it first.
        Balance.Object.IsOn = true;
        base.Play(startCoins, finalCoins, startPoint, forceTextTweenOnAnimFinished);
    }

    protected override void CountUp()
    {
        base.CountUp();
        // Read once, as the count starts: a later change doesn't affect a hiding already
        // scheduled.
        if (DisableStatViewWhenComplete)
            Balance.Object.Sequence().Wait(CountUpDuration).Call(() => Balance.Object.IsOn = false);
    }
}
