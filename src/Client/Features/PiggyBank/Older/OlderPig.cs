using System.Numerics;
using SkiaSharp;

namespace Glyphora.Client.Features.PiggyBank;

/// <summary>How the clay pig of the older bank looks and moves, on its button and in its window.</summary>
static class OlderPig
{
    /// <summary>The time from the first coin's start to the moment at which the number begins to count.</summary>
    public const float FlightSeconds = 0.8f;

    const int MostCoins = 10;

    public static void Hold(this PigFigure pig, int coins)
    {
        pig.Filled = (float)coins / PiggyBankV3Econ.MAX_BALANCE;
        pig.IsFull = coins >= PiggyBankV3Econ.MAX_BALANCE;
        pig.Sparkles = pig.IsFull ? 3 : 0;
    }

    /// <summary>Lets coins fly into the slot, and then counts the number up.</summary>
    /// <param name="from">Where the coins start, as seen from the pig.</param>
    public static Tween Feed(this PigFigure pig, Vector2 from, int old, int now, Action<int> show)
    {
        var coins = AddCoins(pig, from);
        coins.Area = new(80);
        coins.Speed = (150, 500);
        coins.Life = (0.55f, 1);
        var audio = coins.Object.Add<PiggyBankV3Audio>();
        coins.Ended += audio.OnParticleCollision;
        coins.Ended += pig.Bounce;
        coins.Fly(Math.Min(now - old, MostCoins), to: pig.Slot);
        return pig.Object.Count(old, now, 0.5f, count => show((int)count))
            .After(FlightSeconds).Then(() => pig.Hold(now));
    }

    /// <summary>Lets coins jump out of the slot, since the pig is full.</summary>
    public static void Spill(this PigFigure pig, int count)
    {
        var coins = AddCoins(pig, pig.Slot.Position);
        coins.Direction = (55, 135);
        coins.Speed = (300, 720);
        coins.Gravity = new(0, -1900);
        coins.Life = (0.6f, 0.9f);
        coins.Emit(count);
        pig.Bounce();
    }

    static Particles AddCoins(PigFigure pig, Vector2 position) =>
        new SceneObject("Coins", pig.Object) { Position = position }.Add(new Particles("coin")
        {
            Most = 60, Size = 34 + 60 * pig.Unit, Sizes = [0.6f, 1, 0.8f], Spin = (-160, 160),
            Colours = [SKColors.White, SKColors.White, SKColors.White, SKColors.White, SKColors.Transparent],
        });
}

/// <summary>The clink of a coin that hits the bank.</summary>
public sealed class PiggyBankV3Audio : Component
{
    public bool UseGeneralClip { get; init; } = true;

    public GeneralClip GeneralClip { get; init; } = GeneralClip.CoinDeposit;

    public string AudioName { get; init; } = "";

    public void OnParticleCollision()
    {
        if (UseGeneralClip)
            TZAudioController.Play(GeneralClip);
        else
            TZAudioController.Play(AudioName);
    }
}
