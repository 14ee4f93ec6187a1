/*
 * Times rankings from both ends. Measure starts a real server on a fresh world and times its
 * replies over HTTP, through the local Ask and Time. MeasureScreens plays the game up to the
 * lobby, opens the leaderboard, a tier and a cup one after the other, and has ClubScreenFigures
 * scroll each. The two share no state and can run in either order.
 */
using System.Diagnostics;
using System.Net.Http.Json;
using System.Text.Json.Nodes;
using Glyphora.Client.Features.Cup;
using Glyphora.Client.Features.Leaderboard;
using Glyphora.Client.Features.TierTournaments;
using Glyphora.Player;
using Glyphora.Server;

namespace Glyphora.Bench;

/// <summary>The three kinds of ranking: over HTTP, and on a screen of 972 x 1728 without a graphics card.</summary>
static class RankingFigures
{
    public static void MeasureScreens(Figures figures)
    {
        using var game = new PlayedGame();
        game.Do("given level 160", "play 1", "lobby");
        game.Draw();
        game.Session.Pass(1);

        var windows = Client.TZWindowManager.Instance!;
        var rankings = TZLeaderboardManager.Instance!;
        // The reply is recognised by this reference being replaced, so it has to be read before
        // the window opens.
        var former = rankings.RankedPlayersInfo;
        var start = Stopwatch.GetTimestamp();
        var board = windows.ShowUGUIMonolith<TZLeaderboardWindow>();
        if (!game.Session.PassUntil(HasCome, limit: 5))
            throw new Failure("No leaderboard has come.");
        // The clock still runs during this one frame, so the figure covers the work from the reply
        // to the rows.
        game.Session.Pass(1 / 60.0);
        figures.Add("From the leaderboard's reply to its rows",
            Stopwatch.GetElapsedTime(start).TotalMilliseconds, most: 500, "ms");
        ClubScreenFigures.Scroll(figures, game, "the leaderboard", board);
        board.Close();

        var tier = windows.ShowUGUIMonolith<TournamentsPopup>();
        game.Session.Pass(2);
        ClubScreenFigures.Scroll(figures, game, "a tier", tier);
        tier.Close();

        var cups = Tournaments2Manager.Instance!;
        cups.SetTournamentPlayerProfile("Bench");
        Tournaments2MainScreen.Open(cups.Running);
        game.Session.Pass(4);
        ClubScreenFigures.Scroll(figures, game, "a cup", Tournaments2MainScreen.Instance!);

        // PassUntil asks this again and again, and each miss moves the start forward. If the reply
        // comes after two seconds of waiting, those two seconds are not counted, just what follows
        // the last miss.
        bool HasCome()
        {
            if (rankings.RankedPlayersInfo != former)
                return true;

            start = Stopwatch.GetTimestamp(); // the next frame may bring it
            return false;
        }
    }

    public static void Measure(Figures figures)
    {
        using var profile = new Profile(null);
        var world = new World(Options.UsualStart, profile.Folder);
        // Port 0 lets the system pick a free port, so the client has to take the address from the
        // started server.
        var server = GameServer.Start(new() { Port = 0, Data = profile.Folder }, world, Console.Error.WriteLine).Result;
        using var http = new HttpClient { BaseAddress = new(server.Address) };
        http.DefaultRequestHeaders.Add("X-Device", "bench");
        var id = $"{Ask("/api/users", new { device = "bench" })["user"]!["id"]}";
        var cup = $"/api/tournament_events/{Ask("/api/tournament_events")["tournament_events"]![0]!["id"]}";
        // The bench's user enters the cup with a score, and asks for its tier once, before the
        // world's clock moves on a day. The groups timed below are then asked for with a user who
        // takes part.
        Ask($"{cup}/add_score", new { user_id = id, score = 100 });
        Ask($"/api/tournaments/{id}");
        world.Pass(TimeSpan.FromDays(1));

        Time("The world's leaderboard", $"/api/leaderboards/{id}?type=global&interval=monthly");
        Time("A cup's group", $"{cup}/leaderboard?user_id={id}");
        Time("A tier's group", $"/api/tournaments/{id}");
        server.DisposeAsync().AsTask().Wait();

        // What is timed is the whole round trip: the request, reading the body and parsing it as
        // JSON.
        void Time(string name, string path) => figures.Add(name, Figures.Time(() => Ask(path), 40), most: 20, "ms");

        // Without a body this is a GET, with one a POST. It blocks until the reply is there, and
        // throws on an error status, so a failing route stops the bench instead of passing for a
        // quick one.
        JsonNode Ask(string path, object? body = null)
        {
            using var response = (body == null ? http.GetAsync(path) : http.PostAsJsonAsync(path, body)).Result;
            return JsonNode.Parse(response.EnsureSuccessStatusCode().Content.ReadAsStream())!;
        }
    }
}
