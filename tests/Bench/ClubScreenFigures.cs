using System.Diagnostics;
using Glyphora.Client.Features.Clubs;
using Glyphora.Engine;
using Glyphora.Player;
using SkiaSharp;

namespace Glyphora.Bench;

/// <summary>A club of a hundred members with a full chat, in 972 x 1728 without a graphics card.</summary>
static class ClubScreenFigures
{
    const double Frame = 1000 / 60.0;
    const int Most = 100;

    public static void Measure(Figures figures)
    {
        using var surface = SKSurface.Create(new SKImageInfo(972, 1728));
        using var profile = new Profile(null);
        using var session = new Session(new RealGame(), new("", null), profile.Folder);
        session.Give("level", 30);
        session.Start();
        session.Resize(972, 1728);
        ((HeadlessHost)session.Stage.Host).Canvas = surface.Canvas;

        foreach (var text in new[] { "Clubs", "Snowdrop Society", "JOIN CLUB", "SKIP" })
            Tap(text);
        session.Pass(2);
        figures.Add("The race at rest, each frame",
            Enumerable.Range(0, 120).Average(_ => Pass(session)), most: Frame, "ms");

        var club = LeaguesManager.DAO!.MyGuild!;
        for (var i = club.Members.Count; i < Most; i++)
            club.AddMember(new() { ServerId = -2 - i, Name = $"Member {i}", AvatarId = i % 30, LeaguePoints = 7 * i });
        club.MemberCount = Most;
        Tap("Members");
        Scroll(figures, session, "a hundred members", session.Stage.Scenes.Find<LeaguesUIMembersView>()!);

        Tap("Chat");
        session.Pass(1);
        club.MergeChat([.. Enumerable.Range(0, Most).Select(i => $"Member {i}: {string.Concat(
            Enumerable.Repeat("word after word ", 1 + i % 12))}")]);
        var start = Stopwatch.GetTimestamp();
        LeaguesManager.NOTIFY_API!.Notify(LeaguesNotifyType.OnMyGuildChatUpdate);
        Pass(session);
        figures.Add("A full chat arrives", Stopwatch.GetElapsedTime(start).TotalMilliseconds, most: 250, "ms");
        Scroll(figures, session, "a full chat", session.Stage.Scenes.Find<LeaguesUIChatView>()!);

        void Tap(string text)
        {
            if (!session.PassUntil(() => session.Eyes.Find(text, isText: true, out _) != null, limit: 20))
                throw new Failure($"There is no {text}. {session.Eyes.Visible()}");
            session.Pass(1);
            session.Touch([session.Eyes.Middle(session.Eyes.Find(text, isText: true, out _)!)], 0);
        }
    }

    /// <summary>Through the page's list, from top to bottom.</summary>
    public static void Scroll(Figures figures, Session session, string what, Component page)
    {
        session.Pass(0.5);
        var (view, frames) = (page.Object.Find<ScrollView>()!, new List<double>());
        for (view.Offset = 0; view.Progress < 1; view.Offset += 30)
            frames.Add(Pass(session));
        figures.Add($"Scrolling through {what}, each frame", frames.Average(), most: Frame, "ms");
        figures.Add($"Scrolling through {what}, 19 of 20 frames",
            frames.Order().ElementAt(frames.Count * 19 / 20), most: Frame, "ms");
    }

    static double Pass(Session session)
    {
        var start = Stopwatch.GetTimestamp();
        session.Pass(Frame / 1000);
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}
