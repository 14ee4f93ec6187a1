using System.Collections;
using Glyphora.Client.Painters;

namespace Glyphora.Client;

/// <summary>Coins or apples that fly to a display, which counts up when they arrive.</summary>
public sealed class CurrencyParticles : Component
{
    /// <summary>The time from the start of the flight until the display is told to update.</summary>
    public const float StatViewDelay = 0.65f;

    const int Most = 15;

    /// <summary>The shortest time between the sounds of two coins, in seconds.</summary>
    const double BetweenCoins = 0.05;

    readonly Currency currency;
    readonly Particles trail;
    double lastCoin;

    CurrencyParticles(SceneObject place, Currency currency)
    {
        this.currency = currency;
        var sparks = new SceneObject("Sparks", place).Add(new Particles
        {
            Speed = (60, 220), Life = (0.2f, 0.4f), Size = (6, 14), Sizes = [1, 0], Tints = [Palette.Glow],
        });
        trail = new SceneObject("Flight", place).Add(new Particles(currency.Picture)
        {
            Most = Most, Area = new(60), Speed = (150, 700), Life = (0.45f, 0.8f),
            Size = (54, 66), Sizes = [0.7f, 1, 0.8f], Spin = (-120, 120), Ending = sparks, EndingCount = 3,
        });
        if (AreCoins)
            trail.Ended += LandCoin;
    }

    bool AreCoins => currency.Type == CurrencyType.Credits;

    public static CurrencyParticles Add(SceneObject parent, Currency currency)
    {
        var place = new SceneObject($"Flying {currency.Type}", parent, active: false);
        var particles = place.Add(new CurrencyParticles(place, currency));
        place.IsOn = true;
        return particles;
    }

    /// <summary>Lets the things start from another object.</summary>
    public void SetOrigin(SceneObject origin) => Object.Position = Object.PositionOn(origin);

    /// <param name="animateStatView">Whether the display counts to the new balance, instead of jumping.</param>
    public void PlayParticles(SceneObject destination, int particleCount, bool animateStatView = true)
    {
        if (AreCoins)
            TZAudioController.Play(GeneralClip.CoinCollect);
        trail.Fly((int)Math.Min(Math.Abs((long)particleCount), Most), to: destination);
        Run(UpdateStatView(StatViewDelay, animateStatView, playSound: true));
    }

    public IEnumerator UpdateStatView(float delay, bool animate, bool playSound)
    {
        yield return Wait.Seconds(delay);
        if (playSound && !AreCoins)
            TZAudioController.Play(GeneralClip.GoldenApplesCollect);
        Bus.Post(
            this, currency.Notification, new Dictionary<string, object?> { ["animate"] = animate });
    }

    void LandCoin()
    {
        if (Stage.Clock.RealNow - lastCoin < BetweenCoins)
            return;

        lastCoin = Stage.Clock.RealNow;
        TZAudioController.Play(GeneralClip.CoinDeposit);
    }
}
