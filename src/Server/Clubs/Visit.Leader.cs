/*
 * Carries out what a club's leadership asks: removing members, answering requests to join,
 * inviting, giving roles and changing settings. Except when players remove themselves, the club
 * first passes through Led, which refuses a caller whose role is too low. Changes then go through
 * the shared league or straight into the invited player's list, and a broken rule ends the request
 * with a Refusal.
 */
using System.Text.Json.Nodes;
using Glyphora.Server.Members;

namespace Glyphora.Server.Clubs;

// What a club's leader and its co-leaders may do.
sealed partial class Visit
{
    /// <summary>
    /// Removes a member. Anybody may remove themselves; others can be removed only by somebody of a higher role.
    /// </summary>
    public JsonObject Remove()
    {
        var id = said.Number("membership_id_to_remove", least: Roster.Mine);
        if (id == me.Id || id == Roster.Mine)
        {
            _ = OwnClub; // refuses a player who names another club
            league.Leave(me.Id);
            return [];
        }

        var club = Led(NamedClub, Role.CoLeader);
        var seat = SeatOf(club, id);
        // Equal roles are refused too, so one co-leader can't remove another. Led has already
        // found the caller's seat, so it isn't null here.
        if (seat.Role >= club.SeatOf(me.Id)!.Role)
            throw new Refusal("Forbidden");

        league.Expel(club, seat);
        return About(club);
    }

    public JsonObject AnswerRequest(bool accepts)
    {
        var id = path.Number("request", least: int.MinValue);
        var club = Led(MyClub, Role.CoLeader);
        if (!club.Requests.Exists(request => request.Member == id))
        {
            // Tells a player who has asked some other club from an id with no open request at all.
            var isAnothers = league.Roster.Find(id) is { IsComputer: false } && league.StandingOf(id).Asked != null;
            throw new Refusal(isAnothers ? "Forbidden" : "No such request");
        }

        // WithRoom throws when the club is full, before anybody is admitted.
        if (accepts)
            league.Admit(WithRoom(club), id, league.Now);
        else
            league.Reject(club, id);

        var reply = About(club);
        reply["invites"] = league.DescribeRequests(club, me);
        if (accepts)
            reply["membership"] = league.Describe(league.Roster.Seen(id), club, me);
        return reply;
    }

    public JsonObject Invite()
    {
        var id = said.Number("invited_membership_id");
        var club = Led(NamedClub, Role.CoLeader);
        if (league.Roster.Find(id) is not { IsComputer: false })
            throw new Refusal("No such member");

        var invitations = league.StandingOf(id).Invitations;
        if (club.SeatOf(id) != null || invitations.Contains(club.Id))
            return [];

        // Nobody may crowd out the others' invitations, not even by leading many clubs as many players.
        var companions = Companions;
        var alike = invitations.FindAll(invited => league.Find(invited)?.Seats
            .Exists(seat => seat.Role >= Role.CoLeader && companions.Contains(seat.Member)) == true);
        // New invitations go to the end, so the first is the oldest. With three from this network
        // already there, a fourth replaces the oldest of those three, and other networks'
        // invitations stay.
        if (alike.Count >= MostInvitationsOfOneNetwork)
            invitations.Remove(alike[0]);
        invitations.Add(club.Id);
        if (invitations.Count > MostInvitations)
            invitations.RemoveAt(0);
        return [];
    }

    public JsonObject Appoint(Role role)
    {
        var id = said.Number("co_leader_membership_id");
        var club = Led(NamedClub, Role.Leader);
        if (id == me.Id)
            throw new Refusal("Forbidden");

        league.Appoint(club, SeatOf(club, id), role);
        return new() { ["membership"] = league.Describe(league.Roster.Seen(id), club, me) };
    }

    public JsonObject Edit()
    {
        var club = Led(NamedClub, Role.Leader);
        TakeSettings(club);
        league.Talk.Tell(club, News.Edited, me.Id);
        return About(club);
    }

    static Seat SeatOf(Club club, int member) => club.SeatOf(member) ?? throw new Refusal("No such member");

    /// <summary>
    /// A missing club or seat makes the role null, and null &gt;= least is false, so both are
    /// refused like too low a role.
    /// </summary>
    Club Led(Club? club, Role least) => club?.SeatOf(me.Id)?.Role >= least ? club! : throw new Refusal("Forbidden");
}
