/*
 * Times the frames of the fairground's scrolling list and of five minigames, and holds each
 * average against PlayedGame.Frame. Measure runs Stroll, then Play once for each game, with a
 * callback that puts the load on that game before the clock starts. Each run creates and disposes
 * its own PlayedGame.
 */
using System.Diagnostics;
using Glyphora.Engine;
using Glyphora.Minigames;
using Glyphora.Minigames.SnackBlock;
using Glyphora.Minigames.WordDrop;
using Glyphora.Player;

namespace Glyphora.Bench;

/// <summary>
/// The fairground, and its games that never stand still, played by the bot in 972 x 1728 without a graphics card.
/// </summary>
static class ArcadeFigures
{
    public static void Measure(Figures figures)
    {
        Stroll(figures);
        Play(figures, "Whack", "Melons against the clock", _ => { });
        Play(figures, "TwistyArrow", "The turning target", _ => { });
        Play(figures, "WordBalloons", "Balloons on their strings", _ => { });
        Play(figures, "SnakeBlock", "A caterpillar with a tail of 30",
            game => ((SnakeBlockManager)game).MySnake.AddTail(27));
        Play(figures, "WordDrop", "A cone with 100 scoops", game =>
        {
            // The remainder keeps the flavour's index below IceCream.Flavours, so the scoops go
            // through the flavours in turn.
            for (var i = 0; i < 100; i++)
                ((WordDropManager)game).IceCreamController.AddTail("VANILLA", i % IceCream.Flavours);
        });
    }

    /// <summary>Past all booths, with the big wheel behind them.</summary>
    static void Stroll(Figures figures)
    {
        using var played = new PlayedGame();
        played.Do("given level 550", "lobby");
        played.Draw();
        played.Do("tap Minigames", "until Tents", "wait 4");
        var booths = played.Session.Stage.Scenes.Find<MinigamesPopup>()!.Object.Find<ScrollView>()!;
        var frames = new List<double>();
        // Progress is read again after each step of 12, so the loop ends with the list, whatever
        // its length. The list must start short of its end, since an average of no frames throws.
        for (booths.Offset = 0; booths.Progress < 1; booths.Offset += 12)
            frames.Add(played.TimeFrame());

        figures.Add("Scrolling through the fairground, each frame", frames.Average(), most: PlayedGame.Frame, "ms");
    }

    static void Play(Figures figures, string id, string name, Action<Minigame> load)
    {
        using var played = new PlayedGame();
        var session = played.Session;
        var bot = new Bot(session);
        played.Do("given level 800", "start", "window 972 1728");
        bot.Enter(id);
        // Runs the code that is timed below once before, so that its compilation isn't measured.
        bot.Win(2);
        load(MinigameManager.Instance!.Game);
        session.Pass(0.5);
        played.Draw();
        session.Pass(0.3);

        var first = session.Stage.Clock.Frame;
        var start = Stopwatch.GetTimestamp();
        bot.Win(2);
        // How many frames the bot needs isn't fixed, so the time is divided by those that the
        // stage counted: 900 ms over 300 frames make 3 ms each. The bot's own work is part of it.
        var each = Stopwatch.GetElapsedTime(start).TotalMilliseconds / (session.Stage.Clock.Frame - first);
        figures.Add($"{name}, each frame", each, most: PlayedGame.Frame, "ms");
    }
}
