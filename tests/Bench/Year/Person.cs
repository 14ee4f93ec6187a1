using Glyphora.Client;
using Glyphora.Engine;
using Glyphora.Player;

namespace Glyphora.Bench;

/// <summary>
/// Plays as a person does: with slips, with a hint when a board is hard, and curious about whatever has a badge. It
/// never buys.
/// </summary>
sealed class Person(Session session, Diary diary, Random chance)
{
    const int HardLetters = 7;

    readonly HashSet<string> visited = [];
    readonly Solver solver = new(session);

    /// <summary>From opening the game to closing it.</summary>
    public void Sit(int levels)
    {
        diary.Moment = Moment.Beginning;
        diary.LastStep = () => solver.LastStep;
        session.Start();
        solver.GoHome();

        diary.Moment = Moment.Looking;
        LookRound();
        diary.Moment = Moment.Playing;
        for (var level = 0; level < levels; level++)
            Play();

        diary.Moment = Moment.Looking;
        solver.GoHome();
        LookRound();
        session.Dispose();
    }

    void Play()
    {
        solver.Play(levels: 0);
        if (chance.Next(4) == 0)
            Slip();
        if (Pan.Instance?.NumberOfLetters >= HardLetters && chance.Next(2) == 0)
            Tap("Hint");
        solver.Play(levels: 1);
    }

    /// <summary>Two letters that are seldom a word.</summary>
    void Slip()
    {
        if (Pan.Instance is not { NumberOfLetters: > 2 } wheel)
            return;

        var way = new[] { 0, wheel.NumberOfLetters - 1 }
            .Select(place => session.Stage.Screen.ToPixels(wheel.GetLetterPosition(place)));
        session.Touch([.. way], seconds: 0.1);
    }

    /// <summary>Opens what calls for a look, once each.</summary>
    void LookRound()
    {
        visited.Clear();
        while (Calling() is { } button)
        {
            visited.Add(button.Name);
            diary.Write($"        looks at {button.Name}");
            session.Touch([session.Eyes.Middle(button)], 0);
            session.Pass(1);
            solver.GoHome();
        }
    }

    SceneObject? Calling() => session.Stage.Scenes.FindAll<Button>()
        .Where(button => button is LobbyButton { Badge: not "" } or RoundButton { Badge: not "" })
        .Select(button => button.Object)
        .FirstOrDefault(button => !visited.Contains(button.Name) && session.Eyes.CanTouch(button));

    void Tap(string name)
    {
        if (session.Eyes.Find(name, isText: false, out _) is { } thing)
            session.Touch([session.Eyes.Middle(thing)], 0);
    }
}
