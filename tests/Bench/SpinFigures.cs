using Glyphora.Client.Features.SpinKing;

namespace Glyphora.Bench;

/// <summary>
/// The cider press at work, in 972 x 1728, without a graphics card. These are the processor's times; the limit leaves
/// 2 ms a picture for the display.
/// </summary>
static class SpinFigures
{
    /// <summary>
    /// How many spins are measured. The first one doesn't count, since its symbols are still being painted.
    /// </summary>
    const int Spins = 4;

    public static void Measure(Figures figures)
    {
        using var game = new PlayedGame(now: new(2026, 1, 30));
        game.Do("given level 46", "until Events", "play 0");
        game.Draw();
        game.Session.Arrange(() =>
        {
            RiroRuzoSlotMachine.Instance.HackSpinType = SpinType.Cherry; // the longest spin, and many coins
            RiroRuzoEventHandler.Instance!.ShowSlotPopup();
        });
        game.Session.Pass(2);

        var rolling = 0.0;
        var paying = 0.0;
        for (var spin = 1; spin <= Spins; spin++)
        {
            game.Do("tap \"SPIN\"");
            var drums = game.WorkPerFrame(seconds: 2);
            var coins = game.WorkPerFrame(seconds: 2);
            rolling = spin == 1 ? 0 : Math.Max(rolling, drums);
            paying = spin == 1 ? 0 : Math.Max(paying, coins);
            game.Session.Pass(2);
        }

        figures.Add("A spin's drums, each frame", rolling, most: 14, "ms");
        figures.Add("A spin's win, each frame", paying, most: 14, "ms");
    }
}
