using System.Collections;
using System.Numerics;

namespace Glyphora.Client;

/// <summary>
/// Shows something that the player has just received: it flies to the balance, which counts up. The real balance has
/// changed before, so a player who leaves early loses nothing.
/// </summary>
public sealed class CurrencyCollectAnimation : Component
{
    const float SlideSeconds = 0.5f;

    readonly Currency currency;
    int plays;

    CurrencyCollectAnimation(SceneObject place, Currency currency, Vector2? anchor, Vector2? position, bool hides)
    {
        this.currency = currency;
        DisableOnComplete = hides;
        var statPlace = new SceneObject("Balance", place.Parent)
        {
            Anchor = anchor ?? currency.Anchor, Position = position ?? currency.Position,
        };
        if (position == null)
            statPlace.KeepInCorner();
        App.GetBehavior().MetaGameBehavior.SetToStatViewPos(statPlace, currency.Type);
        StatView = CurrencyStatView.Add(statPlace, currency);
        StatView.AutoUpdate = false;
        StatView.Object.IsOn = currency.IsShown && !hides;
        Particles = CurrencyParticles.Add(place, currency);
    }

    public CurrencyStatView StatView { get; }

    /// <summary>The flying things. Features can also let them fly without changing the balance.</summary>
    public CurrencyParticles Particles { get; }

    /// <summary>Whether the balance is hidden at the end.</summary>
    public bool DisableOnComplete { get; set; }

    /// <summary>The wait after the balance has finished counting.</summary>
    public float DelayBeforeAnimationConclusion { get; set; } = 0.25f;

    /// <summary>
    /// Where the balance slides in from and out to, relative to its place. With zero, it doesn't slide.
    /// </summary>
    public Vector2 TweenPointBeforePlay { get; set; }

    /// <summary>Runs at the end of the last play.</summary>
    public Action? OnCompleteCallback { get; set; }

    /// <param name="anchor">The balance's anchor. By default, it is in its usual place at the upper edge.</param>
    /// <param name="hides">Whether the balance is shown only while something arrives.</param>
    public static CurrencyCollectAnimation Add(
        SceneObject parent, Currency currency, Vector2? anchor = null, Vector2? position = null, bool hides = false)
    {
        var place = new SceneObject($"Collect {currency.Type}", parent, active: false);
        var animation = place.Add(new CurrencyCollectAnimation(place, currency, anchor, position, hides));
        place.IsOn = true;
        return animation;
    }

    /// <summary>Shows one gain. A second one before the end of the first goes on from there.</summary>
    /// <param name="originObject">The object from which things fly. By default, it is this one.</param>
    /// <param name="destinationObject">The object to which things fly. By default, it is the balance.</param>
    public Routine Play(
        decimal fromValue, decimal toValue, float delayBeforeComplete = -1,
        SceneObject? destinationObject = null, SceneObject? originObject = null)
    {
        if (currency.Type == CurrencyType.Credits)
            (fromValue, toValue) = CurrencyController.BeginShow(fromValue, toValue);
        fromValue = Math.Max(0, fromValue); // some may have been spent since
        if (delayBeforeComplete >= 0)
            DelayBeforeAnimationConclusion = delayBeforeComplete;
        return Run(Collect(++plays, fromValue, toValue, destinationObject ?? StatView.CurrencyIcon, originObject));
    }

    /// <summary>When the show is cut off, nothing lands any more: the other balances hear of it now.</summary>
    protected override void OnDisable()
    {
        if (plays > 0)
            CurrencyController.Refresh(currency.Type);
        plays = 0;
    }

    IEnumerator Collect(int play, decimal from, decimal to, SceneObject destination, SceneObject? origin)
    {
        if (currency.IsShown)
        {
            var view = StatView.Object;
            view.IsOn = true;
            if (play == 1)
                StatView.Text.Set(from); // a later one goes on from what is shown
            if (TweenPointBeforePlay != default)
                yield return view.Move(to: default, SlideSeconds, from: TweenPointBeforePlay);

            StatView.ArtificalTargetBalance = to;
            var flight = play == 1 ? Particles : CurrencyParticles.Add(Object, currency); // the others still fly
            if (origin != null)
                flight.SetOrigin(origin);
            flight.PlayParticles(destination, decimal.Subtract(to, from).Whole());
            yield return Wait.Seconds(CurrencyParticles.StatViewDelay);
            yield return null; // the display is told in this frame
            yield return Wait.While(() => StatView.ArtificalTargetBalance != null && StatView.IsWorking);
        }

        yield return Wait.RealSeconds(DelayBeforeAnimationConclusion);
        if (play != plays)
            yield break;

        plays = 0;
        OnCompleteCallback?.Invoke();
        if (!DisableOnComplete)
            yield break;
        if (TweenPointBeforePlay != default)
            yield return StatView.Object.Move(to: TweenPointBeforePlay, SlideSeconds);
        StatView.Object.IsOn = false;
    }
}
