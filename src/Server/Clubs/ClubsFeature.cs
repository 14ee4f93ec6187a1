/*
 * Maps the clubs' routes under /api/league and takes each request through the same steps. Plug
 * prepares the tables, then registers the entries of Routes with Serve as their handler. Serve
 * reads the caller, the path, and the query or body, and opens the league. Inside it, WhoAsks
 * settles which player is meant, and the route's Answer runs on a new Visit. A Refusal thrown
 * there is turned into a JSON reply.
 */
using System.Text.Json.Nodes;
using Glyphora.Server.Members;

namespace Glyphora.Server.Clubs;

/// <summary>
/// The clubs' routes. One method finds out who has sent a request, and a <see cref="Visit"/> answers it.
/// </summary>
sealed class ClubsFeature(Backend server)
{
    const string Club = "/clubs/{club:int}", Membership = "/memberships/{member:int}";

    /// <summary>
    /// The order of the entries doesn't decide which one answers: routing prefers literal segments
    /// to parameters, and parameters to a catch-all. A GET below /clubs/ that fits no other pattern
    /// therefore ends at RanksOfTier, even /clubs/abc, as {club:int} takes only whole numbers.
    /// </summary>
    static readonly Route[] Routes =
    [
        new("GET", "/clubs/", visit => visit.Arrive()),
        new("PUT", Membership, visit => visit.UpdateProfile()),
        new("PUT", "/resets/{member:int}", visit => visit.Reset()),
        new("POST", $"{Membership}/pro/", visit => visit.BecomePro()),
        new("POST", $"{Membership}/pro/collect", _ => throw new Refusal("Nothing to collect")),

        new("GET", "/clubs/open/", visit => visit.ListOpen()),
        new("GET", "/clubs/search/", visit => visit.Search()),
        new("GET", Club, visit => visit.View()),
        new("GET", $"{Club}/ranks/", visit => visit.RanksOfClub()),
        new("GET", "/clubs/{*rest}", visit => visit.RanksOfTier()), // "/clubs//ranks/", which no pattern can describe

        new("POST", "/clubs/", visit => visit.Found(), Allowance.Club),
        new("POST", $"{Club}/join/", visit => visit.Join(), Allowance.Invitation),
        new("POST", "/invites/", visit => visit.Ask(), Allowance.Invitation),
        new("GET", $"{Membership}/invites/", visit => visit.ListInvitations()),
        new("POST", $"{Membership}/invites/accept", visit => visit.AnswerInvitation(accepts: true)),
        new("POST", $"{Membership}/invites/reject", visit => visit.AnswerInvitation(accepts: false)),

        new("POST", "/clubs/non_club_points", visit => visit.Score()),
        new("POST", $"{Club}/points/", visit => visit.ScoreForClub()),
        new("POST", $"{Club}/coins/", visit => visit.GiveCoins()),
        new("POST", $"{Club}/points_multiplier/", visit => visit.Multiply()),
        new("GET", $"{Club}/chat/", visit => visit.ReadChat()),
        new("POST", $"{Club}/chat/", visit => visit.Say(), Allowance.Message),
        new("GET", $"{Club}/log/", visit => visit.ReadLog()),
        new("DELETE", $"{Club}/members/", visit => visit.Remove()),

        new("POST", "/invites/{request:int}/accept/", visit => visit.AnswerRequest(accepts: true)),
        new("POST", "/invites/{request:int}/reject/", visit => visit.AnswerRequest(accepts: false)),
        new("POST", $"{Club}/invites/", visit => visit.Invite(), Allowance.Invitation),
        new("POST", $"{Club}/co_leaders/", visit => visit.Appoint(Role.CoLeader)),
        new("DELETE", $"{Club}/co_leaders/", visit => visit.Appoint(Role.Member)),
        new("PUT", Club, visit => visit.Edit()),
    ];

    /// <summary>
    /// Allowance is null for a route that has none of its own. Plug then attaches Allowance.Usual,
    /// so every route carries one.
    /// </summary>
    sealed record Route(string Method, string Path, Func<Visit, JsonObject> Answer, Allowance? Allowance = null);

    public static void Plug(Backend server)
    {
        server.Tuning.Section<LeagueTuning>("league");
        server.Records.Execute(Roster.Tables + Posts.Table + League.Tables + Talk.Table);
        server.Records.Extend("club_lines", "writer", Talk.WriterForm);
        server.Records.Extend("club_seasons", "terms", SeasonTerms.Form);
        // Leaving takes back the member's request to join, and makes an heir the leader or
        // abandons the club if no person is left. The lambda returns the member only because
        // League.With hands back a result.
        server.Roster.Abandoned += member => League.With(server, league =>
        {
            league.Leave(member.Id);
            return member;
        });

        var clubs = new ClubsFeature(server);
        foreach (var (method, path, answer, allowance) in Routes)
        {
            server.Routes.MapMethods($"/api/league{path}", [method], context => clubs.Serve(context, answer))
                .WithMetadata(allowance ?? Allowance.Usual);
        }
    }

    async Task Serve(HttpContext context, Func<Visit, JsonObject> answer)
    {
        var caller = await Caller.BindAsync(context);
        var path = Body.Of(context.Request.RouteValues);
        // GET and DELETE carry their values in the query, the other methods in the body. From here
        // on, said hides that difference from the visit.
        var said = context.Request.Method is "GET" or "DELETE"
            ? Body.Of(context.Request.Query)
            : await Body.BindAsync(context);
        JsonObject reply;
        try
        {
            // WhoAsks, the answer and Complete all run inside League.With, so a Refusal from any
            // of them passes through it as an exception, and no result is returned. Work moved out
            // of this lambda would no longer be undone with the rest.
            reply = League.With(server, league =>
            {
                var visit = new Visit(server, league, WhoAsks(caller, path, said), caller.Language, path, said);
                return visit.Complete(answer(visit));
            });
        }
        catch (Refusal refusal)
        {
            // The status code isn't changed here, so the game learns of a refusal from the reply's
            // body. Other exceptions aren't caught.
            reply = refusal.Reply;
        }

        await context.Response.WriteAsJsonAsync(reply);
    }

    /// <summary>
    /// The player who has sent a request. Whoever it names as its sender, in whatever way, must be the device's own
    /// player.
    /// </summary>
    Player WhoAsks(Caller caller, Body path, Body said)
    {
        // The players that the request names, in the order path, membership_id, user_id. Each name
        // is looked up even when an earlier one has given a player, so that none goes unchecked;
        // the first player is the one returned.
        var named = new List<Player>();
        foreach (var (part, name) in new[] { (path, "member"), (said, "membership_id") })
        {
            // Roster.Mine names nobody in particular. It is skipped, so that the device's own
            // player is used below if nothing else names one.
            if (part.Has(name) && part.Number(name, least: Roster.Mine) is not Roster.Mine and var member)
                named.Add(server.Roster.Own(caller, member));
        }

        var own = server.Records.FindByDevice(caller.Device);
        if (said.Has("user_id") && said.Number("user_id", least: Roster.Mine) is not Roster.Mine and var id)
        {
            // When OwnOrNew gives null, the outcome depends on the device. If it already has a
            // player, the request is forbidden. If it has none, the id is passed over, and unless
            // the path or membership_id has named somebody, the request ends in the empty Refusal
            // below.
            if (caller.OwnOrNew(id) is { } player)
                named.Add(player);
            else if (own != null)
                throw Wrong.Forbidden("This is not the device's player");
        }

        // A game may send its points before its first sync. It is refused then, and tries again later.
        return named.FirstOrDefault() ?? own ?? throw new Refusal();
    }
}

/// <summary>Refuses a valid request. What was done for it so far is undone.</summary>
/// <param name="error">A text that the game recognises.</param>
/// <param name="about">A club that the game should ask about again.</param>
sealed class Refusal(string? error = null, Club? about = null) : Exception
{
    public JsonObject Reply
    {
        get
        {
            // Within this class, Reply alone would mean this property, so the helper needs its
            // namespace in front. Without an error, the helper gets null and the reply has no list
            // of errors from here.
            var reply = Server.Reply.Refusal(error == null ? null : new() { ["errors"] = new JsonArray(error) });
            if (about != null)
                reply["guild"] = about.Id;
            return reply;
        }
    }
}
