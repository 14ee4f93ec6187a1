using Glyphora.Client;
using Glyphora.Engine;
using Glyphora.Minigames;

namespace Glyphora.Player;

/// <summary>Plays the open minigame by touches alone. It asks the game where to touch, as one asks a friend.</summary>
public sealed class Bot(Session session)
{
    const double Glance = 0.1, Patience = 400, SecondsPerStep = 0.05;
    const int MostTurns = 20; // of the mouse wheel

    /// <summary>The windows that it leaves by itself, on its way to the next level.</summary>
    static readonly string[] Celebrations = ["MinigamesCheckpoint_Window", "MinigamesRankup_Window"];

    readonly Hand hand = new(session);

    static Handling Handling => MinigameManager.Instance?.Game.Handling ?? Handling.Calm;

    static string? Window => MinigamesWindowManager.Instance?.CurrentWindow?.Name;

    /// <summary>Goes to a game by way of the lobby, the tent and the list.</summary>
    public void Enter(string game)
    {
        new Solver(session).GoHome();
        session.Touch([session.Eyes.Middle(Await("Minigames"))], 0);
        var tents = Await("Tents");
        session.Pass(0.5);

        var list = tents.Parent!.Find<ScrollView>()!.Object;
        for (var turns = 0; turns < MostTurns && session.Eyes.Find(game, isText: false, out _) == null; turns++)
        {
            session.Send(new(InputKind.Wheel, session.Eyes.Middle(list), Amount: -2));
            session.Pass(0.5);
        }

        session.Touch([session.Eyes.Middle(Await(game))], 0);
        if (!session.PassUntil(() => MinigameManager.Instance != null && !Bootstrapper.IsLoadingScene, Patience))
            throw new Failure($"{game} doesn't open. {session.Eyes.Visible()}");
    }

    /// <summary>Leaves the fair, and collects what was won.</summary>
    public void Leave()
    {
        string[] ways = ["Back", "Collect", "home_upper", "quit_upper", "continue_upper", "give_up_upper", "Pause"];
        if (!session.PassUntil(() => MinigameManager.Instance == null || Step(), Patience))
            throw new Failure($"There is no way out of the fair. {session.Eyes.Visible()}");

        bool Step()
        {
            if (ways.Select(way => session.Eyes.Find(way, false, out _)).FirstOrDefault(way => way != null) is { } way)
                Tap(way);
            session.Pass(Glance);
            return MinigameManager.Instance == null;
        }
    }

    /// <summary>Wins so many levels. It stops at the last win, before any window that this may bring.</summary>
    public void Win(int levels)
    {
        var goal = Count("wins") + levels;
        while (Count("wins") is var won && won < goal)
            Play("wins", until: () => Count("wins") > won);
    }

    public void Lose()
    {
        var lost = Count("losses");
        Play("fails", until: () => Count("losses") > lost);
    }

    static int Count(string fact) => Facts.Ask(fact, out var count) && count is int number
        ? number
        : throw new Failure("No minigame is being played.");

    SceneObject Await(string name)
    {
        SceneObject? found = null;
        var obstacle = "";
        session.PassUntil(() => (found = session.Eyes.Find(name, isText: false, out obstacle)) != null, limit: 5);
        return found ?? throw new Failure(obstacle);
    }

    void Tap(SceneObject button) => session.Touch([session.Eyes.Middle(button)], 0);

    /// <summary>
    /// Plays a game that doesn't wait, until a window opens. The bot may lose such a game though it means to win, and
    /// then pays to go on.
    /// </summary>
    void PlayLive(string wish, Func<bool> until)
    {
        if (Window == null)
        {
            var end = session.Stage.Clock.RealNow + Patience;
            hand.Play(Handling, () => [.. Facts.Way("bot", wish)!],
                until: () => until() || Window != null || session.Stage.Clock.RealNow > end);
            return;
        }

        if (Window == nameof(MinigamesContinue_Window) && session.Eyes.Find("Pay", false, out _) is { } pay)
            Tap(pay);
        session.Pass(Glance);
    }

    void Play(string wish, Func<bool> until)
    {
        var end = session.Stage.Clock.RealNow + Patience;
        while (!until())
        {
            if (session.Stage.Clock.RealNow > end)
                throw new Failure($"The bot is stuck at level {Count("minigame level")}. {session.Eyes.Visible()}");

            if (Celebrations.Contains(Window) && session.Eyes.Find("continue_upper", false, out _) is { } button)
                Tap(button);
            else if (Handling != Handling.Calm)
            {
                PlayLive(wish, until);
                continue;
            }
            else if (Facts.Way("bot", wish)!.Select(session.Stage.Screen.ToPixels).ToList() is [_, ..] way)
                session.Touch(way, SecondsPerStep);
            session.PassUntil(until, Glance);
        }
    }
}
