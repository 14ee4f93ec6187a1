/*
 * Times the pets' home and the daily calendar in one played game, whose state carries over from
 * step to step. Open measures how long the home takes to appear, once at first and once after it
 * has been left. The steady scenes in between and at the end are measured by processor time per
 * frame instead.
 */
using Glyphora.Client;
using Glyphora.Client.Features.DailyBonus;
using Glyphora.Client.Features.Pets;
using Glyphora.Engine;

namespace Glyphora.Bench;

/// <summary>The pets' home and the calendar's chest, in 972 x 1728 without a graphics card.</summary>
static class PetFigures
{
    public static void Measure(Figures figures)
    {
        using var game = new PlayedGame();
        game.Do("given level 66", "start");
        game.Draw();
        game.Session.Pass(4);
        KLVPetsManager.Instance!.HackUnlockAllPets();
        game.Session.Pass(2);
        Thread.Sleep(1000); // a player looks at the lobby for a moment, while workers paint

        figures.Add("From the tap to the first picture of the pets' home", Open(), most: 250, "ms");
        game.Session.Pass(8);
        TZWindowManager.Instance?.CloseAllWindows(forceKill: true);
        game.Do("tap Feed");
        figures.Add("Seven pets at their meal, each frame",
            game.WorkPerFrame(seconds: 5), most: PlayedGame.Frame, "ms");
        // These five seconds follow straight on those of the meal, so the order of the two figures
        // matters.
        figures.Add("Seven pets at rest, each frame",
            game.WorkPerFrame(seconds: 5), most: PlayedGame.Frame, "ms");
        KLVPetsScreenUI.Exit();
        game.Session.Pass(1);
        figures.Add("From the tap to the first picture of the pets' home, later", Open(), most: 250, "ms");
        KLVPetsScreenUI.Exit();

        // A day has to pass in the game before the calendar is shown, and windows that this brings
        // up are closed first.
        game.Session.Leap(TimeSpan.FromDays(1));
        TZWindowManager.Instance!.CloseAllWindows(forceKill: true);
        TZWindowManager.Instance.ShowUGUIMonolith<TZDailyBonusCalendarPopup>();
        game.Session.Pass(1.5);
        figures.Add("The calendar's chest flies and opens, each frame",
            game.WorkPerFrame(seconds: 3.5), most: PlayedGame.Frame, "ms");

        double Open()
        {
            KLVPetsScreenUI.ShowMainScreen();
            var time = 0.0;
            // It waits until the home's group is there and no longer fully transparent. A quick
            // frame still counts as a whole one of a screen: frames of 5 and 40 ms add up to about
            // 56.7.
            while (KLVPetsScreenUI.Instance?.Get<Group>() is not { Alpha: > 0 })
                time += Math.Max(game.TimeFrame(), PlayedGame.Frame);
            return time;
        }
    }
}
