using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Tests;

/// <summary>A board with live events on it, which the test announces in the server's place.</summary>
public abstract class LiveBoardFixture : BoardFixture
{
    protected const string Answers = "ACT|CAT|CARS|CART|CARTS";

    /// <summary>After a restart, too.</summary>
    protected void Announce(string type, string economy = "{}", int run = 1)
    {
        if (GameEventsManager.Instance == null)
        {
            new SceneObject("Managers").Add(new TZManagerLoader { Managers = [.. Managers.AtStart] });
            AsyncExecution.StopAllExecution(); // nobody asks a server
            Frames(2);
        }

        var end = DateTimeCheat.UtcNow.AddDays(1);
        GameEventsManager.Instance!.UpdateGameEvent(new()
        {
            Id = run, Type = type, TimeEnd = end, TimeExpire = end, EventDataJson = $$"""{"economy":{{economy}}}""",
        });
        Player.Level = Math.Max(Player.Level, 30);
        GameEventsManager.Instance.Announce();
    }

    protected static void Find(params string[] words) => Array.ForEach(words, Board.CheckAnswer);
}
