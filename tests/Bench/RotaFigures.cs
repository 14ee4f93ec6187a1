using Glyphora.Engine;

namespace Glyphora.Bench;

/// <summary>A bot plays three levels a day on the shipped rota: for ten weeks, and again twenty years later.</summary>
static class RotaFigures
{
    const int Days = 70;

    public static void Measure(Figures figures)
    {
        using var game = new PlayedGame();
        game.Do("given level 70", "play 1");
        figures.Add("Days without an event", EmptyDays(), most: 0);
        game.Do("clock +7305d");
        figures.Add("The same, twenty years later", EmptyDays(), most: 0);
        game.Session.Errors.Judge();

        int EmptyDays() => Enumerable.Range(0, Days).Count(_ =>
        {
            game.Do("clock +1d", "play 3");
            return !Facts.Ask("events", out var running) || running is 0;
        });
    }
}
