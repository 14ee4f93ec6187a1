using Glyphora.Engine;
using Glyphora.Player;

namespace Glyphora.Bench;

/// <summary>A bot plays three levels a day on the shipped rota: for ten weeks, and again twenty years later.</summary>
static class RotaFigures
{
    const int Days = 70;

    public static void Measure(Figures figures)
    {
        using var profile = new Profile(null);
        using var session = new Session(new RealGame(), new("", null), profile.Folder);
        var script = new Script(session, TextWriter.Null);

        script.Do("given level 70");
        script.Do("play 1");
        figures.Add("Days without an event", EmptyDays(), most: 0);
        script.Do("clock +7305d");
        figures.Add("The same, twenty years later", EmptyDays(), most: 0);
        session.Errors.Judge();

        int EmptyDays() => Enumerable.Range(0, Days).Count(_ =>
        {
            script.Do("clock +1d");
            script.Do("play 3");
            return !Facts.Ask("events", out var running) || running is 0;
        });
    }
}
