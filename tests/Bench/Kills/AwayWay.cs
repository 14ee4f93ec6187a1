namespace Glyphora.Bench;

/// <summary>
/// The player is away for a while, gives the window another shape, or only looks on. What lay before them still leads
/// home, and what comes once comes all the same.
/// </summary>
sealed class AwayWay : Way
{
    const string Moment = "for two seconds", Hours = "for two hours", Wide = "in a wide window", Looking = "looking on";

    static readonly TimeSpan TwoHours = TimeSpan.FromHours(2);

    public override string Name => "away";

    public override bool Stays => true;

    /// <summary>A gift for coming back, or a first tuning, is for whoever starts again.</summary>
    public override bool Suits(string script) => script is not ("extras/return-gift" or "clubs/no-traffic");

    /// <summary>What others do meanwhile.</summary>
    protected override string[] Apart => ["club fund", "tier score"];

    public override IReadOnlyList<string> FormsOf(string script) => [Moment, Hours, Wide, Looking];

    public override void Go(Comer player)
    {
        var session = player.Session;
        if (player.Form == Wide)
            session.Resize(1920, 1080);

        var isMinimised = player.Form is Moment or Hours;
        if (isMinimised)
            session.Minimise(true);
        session.Pass(2);
        if (player.Form == Hours)
            session.Leap(TwoHours);
        if (isMinimised)
            session.Minimise(false);
        session.Pass(4); // what lies over the game for a moment has gone then

        player.FindHome();
        player.PlaysLonger = true; // what was put off may still come
    }

    public override void GoAtEase(Comer player)
    {
        player.FindHome();
        if (player.Form != Hours)
            return;

        player.Session.Kill();
        player.Session.Leap(TwoHours);
        player.Session.Start();
    }

    public override string Judge(string form, Estate back, Estate before, Estate after) =>
        base.Judge(form, back, before, after) is not "" and var fault ? fault : back.HasNotSeen(after);
}
