using Glyphora.Player;

namespace Glyphora.Bench;

/// <summary>
/// Plays as nobody should: it taps at random, buys, watches, resizes and minimises the window, loses the network, and
/// kills the game whenever it likes.
/// </summary>
sealed class Rascal(Session session, Diary diary, Random chance)
{
    const int Taps = 12;

    static readonly (int Width, int Height)[] Shapes = [(1080, 1920), (1080, 1440), (1080, 2400), (1600, 1000)];

    readonly Solver solver = new(session) { Pause = 0.15 };
    readonly Script script = new(session, TextWriter.Null);

    /// <summary>Plays one sitting, from opening the game to its violent end.</summary>
    public void Sit(int levels)
    {
        diary.LastStep = () => solver.LastStep;
        session.Start();
        for (var level = 0; level < levels; level++)
        {
            Annoy();
            solver.GoHome();
            solver.Play(levels: 1);
        }

        if (chance.Next(2) == 0)
            session.Kill();
        else
            session.Dispose();
    }

    void Annoy()
    {
        var (name, act) = new (string, Action)[]
        {
            ("taps at random", TapAround),
            ("resizes", Resize),
            ("minimises", () => Do("minimise", $"wait {chance.Next(1, 60)}", "restore", "wait 1")),
            ("goes offline", () => Do("server down", "wait 5")),
            ("comes back", () => Do("server up", "wait 5")),
            ("kills", Restart),
            ("buys", Buy),
        }[chance.Next(7)];
        diary.Write($"        {name}");
        act();
    }

    void Resize()
    {
        var (width, height) = Shapes[chance.Next(Shapes.Length)];
        session.Resize(width, height);
    }

    void TapAround()
    {
        for (var tap = 0; tap < Taps && session.IsRunning; tap++)
        {
            var size = session.Stage.Host.Size;
            session.Touch([new(chance.Next(size.Width), chance.Next(size.Height))], 0);
            session.Pass(chance.NextDouble());
        }

        if (!session.IsRunning) // it has found the way out
            session.Start();
    }

    /// <summary>Kills the game in the middle of whatever goes on, and starts it again.</summary>
    void Restart()
    {
        session.Pass(chance.NextDouble() * 3);
        session.Kill();
        session.Start();
    }

    void Buy()
    {
        solver.GoHome();
        if (session.Eyes.Find("Store", isText: false, out _) == null)
            return;

        Do("tap Store", "until Back", "wait 1");
        if (session.Eyes.Find("$", isText: true, out _) is { } price)
        {
            session.Touch([session.Eyes.Middle(price)], 0);
            Do("billing pay", "wait 4");
        }
    }

    void Do(params string[] lines) => script.Do(lines);
}
