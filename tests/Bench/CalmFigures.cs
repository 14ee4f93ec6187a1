using Glyphora.Client;
using Glyphora.Client.Features.Offers;

namespace Glyphora.Bench;

/// <summary>
/// A bot plays 250 levels in five weeks with the shipped tuning, short of coins, and the last of them offline.
/// </summary>
static class CalmFigures
{
    const int Weeks = 5, LastLevel = 250;

    public static void Measure(Figures figures)
    {
        using var game = new PlayedGame();
        var opened = 0;
        var standing = 0;

        Play(10);
        for (var week = 0; week < Weeks; week++)
        {
            Restart("clock +3d");
            game.Do("play 0");
            if (GameMaskOverlay.Instance?.IsEnabled == true)
                game.Do("back"); // sends a lesson away
            game.Do("until Credits", "tap Credits", "until Back", "tap Back");
            Play(22);
            game.Do("sweep 1", "sweep each letters", "wait 1", "sweep 2"); // a broken streak, and a word after it
            Look();
            game.Do("clock +4d");
            Play(22);
        }

        Restart("server down");
        Play(20);
        game.Do($"expect level {LastLevel + 1}");

        figures.Add("Paid offers that opened by themselves", opened + OfferPopup.Shown.Count, most: 0);
        figures.Add("Times that one stood on the level's screen", standing, most: 0);
        game.Session.Errors.Judge();

        void Look() => standing += new[] { LevelEntry.TopUpTag, LevelEntry.StarterPack }
            .Count(entry => LevelScreen.Instance!.Find(entry) != null);

        void Play(int levels)
        {
            for (var i = 0; i < levels; i++)
            {
                game.Do("play 1");
                Look();
            }
        }

        void Restart(string meanwhile)
        {
            opened += OfferPopup.Shown.Count;
            game.Do("kill", "given coins 0", meanwhile, "start");
        }
    }
}
