/*
 * Answers the game's two event feeds and takes players' writes to the main one. For each run,
 * Attend loads what the player has stored, and Data lets the EventKind of the run's type shape the
 * run's data for that player. A write goes the other way: the kind's Store changes the loaded
 * attendance, Save puts it into the table, and the reply describes the result. Each handler runs
 * within Records.Transact, and the class itself remembers nothing between requests.
 */
using System.Text.Json.Nodes;

namespace Glyphora.Server.LiveEvents;

/// <summary>Tells which events run, and remembers what players write of them.</summary>
sealed class LiveEventsFeature(Backend server)
{
    public static void Plug(Backend server)
    {
        // Attendance.Table has no closing semicolon, so it must stay last in the joined script.
        server.Records.Execute(Runs.Table + Attendance.Table);
        var events = new LiveEventsFeature(server);
        server.Routes.MapGet("/api/game_events", events.List);
        server.Routes.MapPut("/api/game_events/{id:int}", events.Write);
        server.Routes.MapGet("/api/events", events.ListSecondFeed);
    }

    JsonObject List(Caller caller, int? user_id) => server.Records.Transact(() =>
    {
        // Without a user id, each run is described as for a newcomer, with nothing stored.
        var player = user_id is { } id ? caller.OwnOrNew(id) : null;
        // The time is read once, so that srv_time and all times counted from it agree.
        var now = server.Now;
        return Reply.Success(new()
        {
            ["srv_time"] = now.ToUnixTimeSeconds(),
            ["game_events"] = new JsonArray(
                [.. Listed(now).Select(run => Describe(Attend(player, run), now))]),
        });
    });

    JsonObject Write(Caller caller, int id, Body body) => server.Records.Transact(() =>
    {
        // The bound lets every int through, so caller.Own alone decides about the player. Save
        // needs a player, which is why Own stands here and not OwnOrNew.
        var player = caller.Own(body.Number("user_id", least: int.MinValue));
        var now = server.Now;
        // Only a run that List would show now can be written; an id from the second feed is
        // unknown here.
        var run = Listed(now).FirstOrDefault(run => run.Id == id);
        var attendance = Attend(player, run ?? throw Wrong.Unknown("No such event"));
        // Store works on what was loaded, and Save replaces the row with all of it, so members
        // that this write leaves out survive. Even a kind that stores nothing leaves a row.
        server.Rota.KindOf(run.Entry.Type).Store(body, attendance);
        attendance.Save(server.Records);
        return Reply.Success(Describe(attendance, now));
    });

    /// <summary>The events of the second feed. There an event consists of its data, its id and its type.</summary>
    JsonObject ListSecondFeed(Caller caller) => server.Records.Transact(() =>
    {
        var player = server.Records.FindByDevice(caller.Device);
        var events = new JsonArray();
        foreach (var run in server.Rota.Announced(server.Now).Where(run => run.Entry.Feed == RotaEntry.SecondFeed))
        {
            var data = Data(Attend(player, run));
            // An id that the data has already is kept, whereas the type is always overwritten.
            data.TryAdd("id", run.Id);
            data["event_type"] = run.Entry.Type;
            events.Add(data);
        }

        return Reply.Success(new() { ["events"] = events });
    });

    IEnumerable<EventRun> Listed(DateTimeOffset now) =>
        server.Rota.At(now).Where(run => run.Entry.Feed == RotaEntry.MainFeed);

    Attendance Attend(Player? player, EventRun run) => Attendance.Of(player, run, server.Records);

    JsonObject Describe(Attendance attendance, DateTimeOffset now)
    {
        var (name, entry, run) = attendance.Event;
        var description = new JsonObject
        {
            ["id"] = attendance.Event.Id,
            ["timestamp"] = attendance.Event.Timestamp,
            ["type"] = entry.Type,
            ["name"] = name,
            ["start"] = FromNow(run.Start),
            ["end"] = FromNow(run.End),
            ["expire"] = FromNow(run.Expiry),
            ["enable"] = !run.IsTakenOut,
            ["in_expire_interval"] = now >= run.End,
            ["unlock_level"] = entry.UnlockLevel,
            ["data"] = Data(attendance).ToJsonString(),
        };
        // Without changed data the member is left out altogether, not sent as null.
        if (attendance.Event.ChangedData is { } changed)
            description["changed_data"] = changed; // the game names what is misspelt in it
        return description;

        // Times are sent as seconds from now, negative once past: a run that began an hour ago and
        // ends in two has start -3600 and end 7200.
        long FromNow(DateTimeOffset time) => time.ToUnixTimeSeconds() - now.ToUnixTimeSeconds();
    }

    /// <summary>
    /// Shape writes into the object that it gets, so each attendance must start from data of its
    /// own.
    /// </summary>
    JsonObject Data(Attendance attendance)
    {
        var data = attendance.Event.NewData();
        server.Rota.KindOf(attendance.Event.Entry.Type).Shape(data, attendance);
        return data;
    }
}
