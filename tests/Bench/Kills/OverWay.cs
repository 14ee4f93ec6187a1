using Glyphora.Client;
using Glyphora.Client.Features.Clubs;
using Glyphora.Client.Features.Cup;
using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Features.Offers;
using Glyphora.Client.Features.Tickets;
using Glyphora.Client.Features.TierTournaments;
using Glyphora.Engine;

namespace Glyphora.Bench;

/// <summary>
/// What runs comes to its end while the player has the game open. They have then what they would have if they had
/// closed it before.
/// </summary>
sealed class OverWay : Way
{
    const string Run = "a run", Day = "the day", LookingOn = "looking on", Minimised = "minimised";

    static readonly TimeSpan Before = TimeSpan.FromMinutes(1), After = TimeSpan.FromMinutes(10);

    public override string Name => "over";

    public override bool Stays => true;

    /// <summary>A gift for coming back, or a first tuning, is for whoever starts again.</summary>
    public override bool Suits(string script) => script is not ("extras/return-gift" or "clubs/no-traffic");

    /// <summary>What others do meanwhile.</summary>
    protected override string[] Apart => ["club fund", "tier score"];

    public override IReadOnlyList<string> FormsOf(string script) =>
        [$"{Run}, {LookingOn}", $"{Run}, {Minimised}", $"{Day}, {LookingOn}", $"{Day}, {Minimised}"];

    public override void Go(Comer player)
    {
        var session = player.Session;
        if (player.Form.StartsWith(Day))
            session.PassUntilAnswered(); // or the next day would still bring the gifts that are left out
        session.Leap(UntilShortlyBefore(player));
        var isMinimised = player.Form.EndsWith(Minimised);
        if (isMinimised)
            session.Minimise(true);
        session.Leap(Before);
        session.Pass(5);
        session.Leap(After);
        if (isMinimised)
            session.Minimise(false);
        session.Pass(5);
        player.FindHome();
    }

    public override void GoAtEase(Comer player)
    {
        player.Session.Leap(UntilShortlyBefore(player));
        player.Session.Kill();
        player.Session.Leap(Before + After);
        player.Session.Start();
    }

    static TimeSpan UntilShortlyBefore(Comer player)
    {
        var day = DateTimeCheat.Today.AddDays(1) - DateTimeCheat.Now;
        TimeSpan[] runs = [.. Runs().Where(left => left > Before)];
        return (player.Form.StartsWith(Run) && runs is [_, ..] ? runs.Min() : day) - Before;
    }

    /// <summary>How much time each thing has left that runs now.</summary>
    static IEnumerable<TimeSpan> Runs() =>
    [
        .. TavroEventsController.Instance?.CurrentEventHandlers.Select(run => run.GetTimeLeft()) ?? [],
        .. Stage.Current.Scenes.FindAll<LimitedTimeSaleFeatureButton>().Select(sale => sale.GetOfferTimeLeft()),
        .. SubscriptionHandler.Instance.AllSubscriptionData.Where(ticket => ticket.IsActive)
            .Select(ticket => ticket.SubModel!.ExpireTime - DateTimeCheat.ServerNow),
        Tournaments2Manager.Instance?.Running?.TimeLeft ?? default,
        TournamentsManager.Running?.EndTime - DateTimeCheat.ServerNow ?? default,
        LeaguesManager.IsAvailableAndInGuild() ? LeaguesManager.GetSeasonTimeRemaining() : default,
    ];
}
