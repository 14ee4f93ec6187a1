using System.Text.Json.Nodes;

namespace Glyphora.Server.Tickets;

/// <summary>What the tickets cost and pay, which of them a player has, and whether today's reward was taken.</summary>
sealed class TicketsFeature(Backend server)
{
    const string Schema = """
        CREATE TABLE IF NOT EXISTS tickets (
            player INTEGER, token TEXT, package TEXT NOT NULL, started INTEGER NOT NULL, trial_days INTEGER NOT NULL,
            period_days INTEGER NOT NULL, cancelled INTEGER, PRIMARY KEY (player, token)) WITHOUT ROWID;
        CREATE TABLE IF NOT EXISTS ticket_collects (
            player INTEGER, kind TEXT, collected INTEGER NOT NULL, PRIMARY KEY (player, kind)) WITHOUT ROWID;
        """;

    const int LongestToken = 100, LongestTrial = 30, LongestPeriod = 366, MostTickets = 300;

    readonly Records records = server.Records;
    readonly Func<Dictionary<string, JsonObject>> kinds =
        server.Tuning.Section<Dictionary<string, JsonObject>>("tickets");

    long Now => server.Now.ToUnixTimeSeconds();

    public static void Plug(Backend server)
    {
        var tickets = new TicketsFeature(server);
        server.Records.Execute(Schema);

        var routes = server.Routes.MapGroup("/api/subscriptions/{id:int:min(1)}");
        routes.MapGet("", (int id, Caller caller) => caller.For(id, tickets.Describe));
        routes.MapPut("", (int id, Caller caller, Body body) => caller.For(id, own => tickets.Collect(own, body)));

        // The billing uses these.
        routes.MapGet("/purchases", (int id, Caller caller) => caller.For(id, tickets.List));
        routes.MapPost(
            "/purchases", (int id, Caller caller, Body body) => caller.For(id, own => tickets.Begin(own, body)));
        routes.MapPost(
            "/cancellations", (int id, Caller caller, Body body) => caller.For(id, own => tickets.Cancel(own, body)));
    }

    /// <summary>Whether a golden ticket of any kind runs for a player.</summary>
    public static bool HasGolden(Records records, int player, long now) => TicketsOf(records, player)
        .Exists(ticket => Ticket.Packages[ticket.Package].Kind != "silver" && ticket.PeriodAt(now).End > now);

    /// <summary>Gives a player the tickets that another has, too.</summary>
    public static void Share(Records records, Player from, Player to) => records.Execute(
        "INSERT OR IGNORE INTO tickets SELECT $2, token, package, started, trial_days, period_days, cancelled " +
        "FROM tickets WHERE player = $1", from.Id, to.Id);

    JsonObject Describe(Player player)
    {
        var all = TicketsOf(player);
        var sections = new JsonObject();
        foreach (var (package, (name, _)) in Ticket.Packages)
        {
            var own = all.FindAll(ticket => ticket.Package == package);
            var section = sections[name] = new JsonObject
            {
                ["non_trial_count"] = own.Sum(ticket => ticket.PeriodAt(Now).Number),
                ["trial_count"] = own.Count(ticket => ticket.TrialDays > 0),
            };
            if (Running(own) is { } running)
                section["active"] = Write(player, running);
            else if (own is [var ended, ..])
                section["collected_at"] = Collected(player, ended); // for a game that missed the last answer
        }

        var reply = new JsonObject(kinds().Select(kind => KeyValuePair.Create(kind.Key, kind.Value?.DeepClone())));
        reply["subscriptions"] = sections;
        return Reply.Success(reply);
    }

    /// <summary>
    /// Collects a ticket's reward, once a day. A game that missed the answer asks again, and gets the same record. The
    /// reward of the last day can be collected for one more, since the ticket may run out while the player looks at it.
    /// </summary>
    JsonObject Collect(Player player, Body body)
    {
        var package = body.Text("package_name");
        if (!body.Asks("collect"))
            throw Wrong.Request("A ticket can only be collected");
        if (Running(TicketsOf(player).Where(ticket => ticket.Package == package), grace: Ticket.Day) is not { } ticket)
            return Reply.Refusal();

        var time = Math.Min(Now, ticket.PeriodAt(Now).End - 1);
        if (Collected(player, ticket) / Ticket.Day < time / Ticket.Day)
        {
            records.Execute(
                "INSERT OR REPLACE INTO ticket_collects VALUES ($1, $2, $3)",
                player.Id, Ticket.Packages[package].Kind, time);
        }

        return Reply.Success(new() { ["subscription"] = Write(player, ticket) });
    }

    JsonObject Begin(Player player, Body body)
    {
        var package = body.Text("package_name");
        if (!Ticket.Packages.ContainsKey(package))
            throw Wrong.Request("There is no such ticket");
        if (TicketsOf(player).Count >= MostTickets)
            throw Wrong.Request($"Nobody has more than {MostTickets} tickets");

        records.Execute(
            "INSERT OR IGNORE INTO tickets VALUES ($1, $2, $3, $4, $5, $6, NULL)",
            player.Id, Token(body), package, Math.Min(body.Number("started_at"), Now),
            body.Number("trial_days", most: LongestTrial), body.Number("period_days", 1, LongestPeriod));
        return Reply.Success();
    }

    /// <summary>Cancels a ticket, also for all who have it through a restored progress.</summary>
    JsonObject Cancel(Player player, Body body)
    {
        var token = Token(body);
        var time = Math.Min(body.Number("cancelled_at"), Now);
        if (!TicketsOf(player).Exists(ticket => ticket.Token == token))
            return Reply.Refusal();

        records.Execute("UPDATE tickets SET cancelled = $2 WHERE token = $1 AND cancelled IS NULL", token, time);
        return Reply.Success();
    }

    JsonObject List(Player player) => Reply.Success(new()
    {
        ["purchases"] = new JsonArray([.. TicketsOf(player).Select(ticket => new JsonObject
        {
            ["token"] = ticket.Token,
            ["package_name"] = ticket.Package,
            ["started_at"] = ticket.Started,
            ["trial_days"] = ticket.TrialDays,
            ["period_days"] = ticket.PeriodDays,
            ["cancelled_at"] = ticket.Cancelled ?? -1,
        })]),
    });

    static string Token(Body body) => body.Text("token") is { Length: > 0 and <= LongestToken } token
        ? token
        : throw Wrong.Request($"A token has 1 to {LongestToken} characters");

    /// <param name="grace">For how many seconds after its end a ticket still counts.</param>
    Ticket? Running(IEnumerable<Ticket> tickets, long grace = 0) =>
        tickets.Where(ticket => ticket.PeriodAt(Now).End + grace > Now).MaxBy(ticket => ticket.PeriodAt(Now).End);

    JsonObject Write(Player player, Ticket ticket)
    {
        var period = ticket.PeriodAt(Now);
        return new()
        {
            ["package_name"] = ticket.Package,
            ["product_id"] = Ticket.Packages[ticket.Package].Section,
            ["start_at"] = period.Start,
            ["expire_at"] = period.End,
            ["collected_at"] = Collected(player, ticket),
            ["trial"] = period.Number == 0,
        };
    }

    /// <summary>
    /// When a ticket's reward was last collected. A time that lies days ahead doesn't count: the clock was wrong then,
    /// and has been set right.
    /// </summary>
    long Collected(Player player, Ticket ticket) => records.Query(
        "SELECT collected FROM ticket_collects WHERE player = $1 AND kind = $2 AND collected <= $3",
        row => row.GetInt64(0),
        player.Id, Ticket.Packages[ticket.Package].Kind, Now + Ticket.Day).SingleOrDefault();

    List<Ticket> TicketsOf(Player player) => TicketsOf(records, player.Id);

    static List<Ticket> TicketsOf(Records records, int player) => records.Query(
        "SELECT token, package, started, trial_days, period_days, cancelled FROM tickets WHERE player = $1",
        row => new Ticket(
            row.GetString(0), row.GetString(1), row.GetInt64(2), row.GetInt32(3), row.GetInt32(4),
            row.IsDBNull(5) ? null : row.GetInt64(5)),
        player);
}
