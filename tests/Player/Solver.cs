using System.Globalization;
using System.Numerics;
using Glyphora.Client;
using Glyphora.Client.Features.LetterShelf;
using Glyphora.Client.Features.Offers;
using Glyphora.Engine;

namespace Glyphora.Player;

/// <summary>
/// Plays levels as somebody who knows every word and buys nothing. It knows no popup by name: it leaves each by what
/// its buttons are for.
/// </summary>
public sealed class Solver(Session session)
{
    /// <summary>In seconds: between two looks, until a window counts as a lesson, and until it gives up.</summary>
    const double Glance = 0.25, Hesitation = 10, Patience = 90;

    const double SecondsPerLetter = 0.05;

    /// <summary>Taps on each button since the last word. One that led nowhere waits for the others.</summary>
    readonly Dictionary<string, int> tried = [];

    double lastProgress;

    /// <summary>When it last pressed a button that may lead somewhere, by the stage's real clock.</summary>
    public double LastStep { get; private set; } = double.NegativeInfinity;

    Stage Stage => session.Stage;

    double Idle => Stage.Clock.RealNow - lastProgress;

    static bool IsSolved => MainController.Instance?.IsGameComplete == true;

    static LineWord? Missing => WordRegion.Instance?.Lines.FirstOrDefault(line => !line.IsShown);

    List<VLMWindow> Windows => [.. Stage.Scenes.FindAll<VLMWindow>().Where(window => window.IsWorking)];

    /// <summary>Ends when the board after the last of them can be played.</summary>
    /// <param name="goesOn">Without this, it ends with the last word.</param>
    public void Play(int levels, bool goesOn = true)
    {
        Progress();
        var (wasSolved, before) = (IsSolved, Array.Empty<Vector2>());
        while (goesOn || levels > 0)
        {
            var (word, way) = (Missing, WayOfNextWord());
            if (way.Length > 0 && way.SequenceEqual(before)) // the letters have come to rest
            {
                if (levels <= 0)
                    return;

                session.Touch(way, SecondsPerLetter);
                session.PassUntil(() => word!.IsShown, limit: 1);
                if (word!.IsShown)
                    Progress();
            }
            else if (way.Length == 0 && WayOut() is { } button)
                Tap(button);

            before = way;
            session.Pass(Glance);
            if (IsSolved && !wasSolved)
                levels--;
            wasSolved = IsSolved;
            if (Idle > Patience)
                throw new Failure($"{Obstacle()} {session.Eyes.Visible()}");
        }
    }

    /// <summary>Ends in the lobby, when all that came by itself has been left.</summary>
    public void GoHome()
    {
        const int calmGlances = 6;
        Progress();
        for (var calm = 0; calm < calmGlances; session.Pass(Glance))
        {
            var isBusy = Windows.Count > 0 || TZWindowManager.Instance?.HasQueuedWindows() == true;
            var wayHome = Find("home_upper") ?? Find("LeaveCup") ?? Find("Back");
            calm = !isBusy && wayHome == null && (Find("Play") ?? Find("SpellingBee")) != null ? calm + 1 : 0;
            var next = wayHome ?? (isBusy ? null : Find("Pause")) ?? WayOut();
            if (next is { Object.Name: not ("Play" or "SpellingBee") })
                Tap(next);
            if (Idle > Patience)
                throw new Failure($"{Obstacle()} {session.Eyes.Visible()}");
        }

        Button? Find(string name) => session.Eyes.Find(name, isText: false, out _)?.Get<Button>();
    }

    /// <summary>One tap on the way out of what lies over the game, or into the level.</summary>
    internal void LeaveWindow()
    {
        if (WayOut() is { } button)
            Tap(button);
    }

    void Progress()
    {
        lastProgress = Stage.Clock.RealNow;
        tried.Clear();
    }

    /// <returns>In pixels; nothing while the wheel can't be touched.</returns>
    Vector2[] WayOfNextWord()
    {
        if (IsSolved || Missing is not { } line || Pan.Instance is not { } wheel)
            return [];

        var way = wheel.GetWayOf(line.Answer)?.ToList() ?? [];
        return way.All(point => Stage.Input.Find(point)?.FindAbove<Pan>() == wheel)
            ? [.. way.Select(Stage.Screen.ToPixels)]
            : [];
    }

    /// <summary>A button of a window; else the lobby's sign, or past the bee; at last what a lesson has lit.</summary>
    Button? WayOut() => Stage.Scenes.FindAll<Button>()
        .Where(button => button.Object.FindAbove<VLMWindow>() is { } window
            ? !window.IsClosing
            : button is CloseButton || button.Object.Name is "Play" or "SpellingBee" or "skip_upper" or "LeaveCup" ||
                Idle > Hesitation && Windows.Count > 0)
        .Where(button => !Costs(button) && session.Eyes.CanTouch(button.Object))
        .OrderBy(button => tried.GetValueOrDefault(NameOf(button)))
        .ThenBy(button => button switch
        {
            CloseButton => 0,
            PushButton { Tone: Tone.Primary } => 1,
            PushButton { Tone: Tone.Quiet } => 2,
            _ => 3,
        })
        .FirstOrDefault();

    /// <summary>A sale, a letter on a shelf, or whatever names a price.</summary>
    static bool Costs(Button button) => button switch
    {
        _ when button.Get<LimitedTimeSaleButton>() != null => true,
        not CloseButton when button.Object.FindAbove<LetterShelfPopup>() != null => true,
        PushButton push => push.Tone == Tone.Price ||
            push.Text.Any(letter => char.GetUnicodeCategory(letter) == UnicodeCategory.CurrencySymbol),
        _ => false,
    };

    void Tap(Button button)
    {
        var (name, coins) = (NameOf(button), App.Player.Credits);
        tried[name] = tried.GetValueOrDefault(name) + 1;
        if (button is not CloseButton)
            LastStep = Stage.Clock.RealNow;
        session.Touch([session.Eyes.Middle(button.Object)], 0);
        if (App.Player.Credits < coins)
            throw new Failure($"{name} took coins, and doesn't look like a price.");
    }

    static string NameOf(Button button) => $"{button.Object.FindAbove<VLMWindow>()?.Object.Name}/" +
        $"{button.Object.Parent?.SiblingIndex}/{button.Object.SiblingIndex}/{button.Object.Name}";

    string Obstacle() => Windows is [.., var top]
        ? $"{top.Object.Name} has no way out."
        : $"No word could be played for {Patience} seconds.";
}
