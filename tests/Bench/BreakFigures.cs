using Glyphora.Client.Features.PiggyBank;

namespace Glyphora.Bench;

/// <summary>The diamond piggy bank is broken, in 972 x 1728 without a graphics card.</summary>
static class BreakFigures
{
    /// <summary>So many frames pass from the tap until the last coin has fallen.</summary>
    const int Frames = 170;

    public static void Measure(Figures figures)
    {
        using var game = new PlayedGame();
        game.Do("given level 52", "start");
        game.Draw();
        game.Session.Pass(5);

        var bank = TZPiggyBankV4Manager.Instance!;
        bank.SetTier_Hack("diamond");
        bank.SetFullPot_Hack();
        bank.Purchase_Hack();
        game.Do("wait 3", "tap Break");

        var frames = Enumerable.Range(0, Frames).Select(_ => game.TimeFrame()).ToList();
        figures.Add("A piggy bank's break, each frame", frames.Average(), most: PlayedGame.Frame, "ms");
        figures.Add("A piggy bank's break, the longest frame", frames.Max(), most: 2 * PlayedGame.Frame, "ms");
    }
}
