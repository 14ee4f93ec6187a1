/*
 * Joins a club by tapping through the screens, then measures the race at rest, the scrolling
 * through the members and the chat, and the arrival of that chat. The members are put straight
 * into the club's data before their page is opened. The chat's page is open already when its
 * messages are merged, so a notification tells it of them. Scroll serves both lists, and needs the
 * page to be in the scene.
 */
using System.Diagnostics;
using Glyphora.Client.Features.Clubs;
using Glyphora.Engine;

namespace Glyphora.Bench;

/// <summary>A club of a hundred members with a full chat, in 972 x 1728 without a graphics card.</summary>
static class ClubScreenFigures
{
    const int Most = 100;

    public static void Measure(Figures figures)
    {
        using var game = new PlayedGame();
        game.Do("given level 30", "start");
        game.Draw();

        foreach (var text in new[] { "LEAGUE", "Snowdrop Society", "JOIN CLUB", "SKIP" })
            Tap(text);
        game.Session.Pass(2);
        figures.Add("The race at rest, each frame",
            Enumerable.Range(0, 120).Average(_ => game.TimeFrame()), most: PlayedGame.Frame, "ms");

        var club = LeaguesManager.DAO!.MyGuild!;
        // Fills up from the members already there: with 20 of them, i runs from 20 to 99, and the
        // new ids from -22 to -101, each different.
        for (var i = club.Members.Count; i < Most; i++)
            club.AddMember(new() { ServerId = -2 - i, Name = $"Member {i}", AvatarId = i % 30, LeaguePoints = 7 * i });
        club.MemberCount = Most;
        Tap("Members");
        Scroll(figures, game, "a hundred members", game.Session.Stage.Scenes.Find<LeaguesUIMembersView>()!);

        Tap("Chat");
        game.Session.Pass(1);
        // The phrase is repeated 1 to 12 times, so the messages have between 3 and 36 words after
        // the name.
        club.MergeChat([.. Enumerable.Range(0, Most).Select(i => $"Member {i}: {string.Concat(
            Enumerable.Repeat("word after word ", 1 + i % 12))}")]);
        var start = Stopwatch.GetTimestamp();
        LeaguesManager.NOTIFY_API!.Notify(LeaguesNotifyType.OnMyGuildChatUpdate);
        // The frame after the notification is timed with it, so that work put off until then
        // counts too.
        game.TimeFrame();
        figures.Add("A full chat arrives", Stopwatch.GetElapsedTime(start).TotalMilliseconds, most: 250, "ms");
        Scroll(figures, game, "a full chat", game.Session.Stage.Scenes.Find<LeaguesUIChatView>()!);

        void Tap(string text) => game.Do($"until \"{text}\"", "wait 1", $"tap \"{text}\"");
    }

    /// <summary>Scrolls through the page's list, from top to bottom.</summary>
    public static void Scroll(Figures figures, PlayedGame game, string what, Component page)
    {
        game.Session.Pass(0.5);
        var view = page.Object.Find<ScrollView>()!;
        var frames = new List<double>();
        for (view.Offset = 0; view.Progress < 1; view.Offset += 30)
            frames.Add(game.TimeFrame());
        figures.Add($"Scrolling through {what}, each frame", frames.Average(), most: PlayedGame.Frame, "ms");
        // Takes the frame at 95% of the sorted times: of 200 frames that is index 190, so the 9
        // behind it may be slower without harm.
        figures.Add($"Scrolling through {what}, 19 of 20 frames",
            frames.Order().ElementAt(frames.Count * 19 / 20), most: PlayedGame.Frame, "ms");
    }
}
