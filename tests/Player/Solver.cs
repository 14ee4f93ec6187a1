using System.Globalization;
using System.Numerics;
using Glyphora.Client;
using Glyphora.Client.Features.DailyChallenge;
using Glyphora.Client.Features.KeyToRiches;
using Glyphora.Client.Features.LetterShelf;
using Glyphora.Client.Features.Offers;
using Glyphora.Client.Features.Pets;
using Glyphora.Client.Features.Store;
using Glyphora.Debug;
using Glyphora.Engine;

namespace Glyphora.Player;

/// <summary>
/// Plays levels as somebody who knows every word and buys nothing. It knows no popup by name: it leaves each by what
/// its buttons are for.
/// </summary>
/// <param name="isCalm">
/// Whether it takes what it is given, and waits for a button that leads on before it tries others.
/// </param>
/// <param name="feedsPets">Whether it spends food on the pets when they are hungry.</param>
public sealed class Solver(Session session, bool isCalm = false, bool feedsPets = true)
{
    /// <summary>In seconds: between two looks, until a window counts as a lesson, and until it gives up.</summary>
    const double Glance = 0.25, Hesitation = 10, Patience = 90;

    const double SecondsPerLetter = 0.05;

    /// <summary>How long a calm player waits, in seconds, and how often it tries the same way on.</summary>
    const double Calm = 5;
    const int Trust = 3;

    /// <summary>What a calm player leaves alone though it costs nothing.</summary>
    static readonly string[] Unwanted = ["WATCH", "GET FREE COINS", "SHARE", "INVITE", "E-MAIL", "SKIP AHEAD"];

    /// <summary>
    /// How often each button was tapped since the last word. One that led nowhere is tried again after the others.
    /// </summary>
    readonly Dictionary<string, int> tried = [];

    double lastProgress, lastTap;

    /// <summary>
    /// How long it waits after each tap, in seconds. What has come to the same place hears no second half of a double
    /// click, so who always hurries may never press it.
    /// </summary>
    public double Pause { get; init; }

    /// <summary>When it last pressed what may open something, by the stage's real clock.</summary>
    public double LastStep { get; private set; } = double.NegativeInfinity;

    Stage Stage => session.Stage;

    double Idle => Stage.Clock.RealNow - lastProgress;

    static bool IsSolved => MainController.Instance?.IsGameComplete == true;

    static LineWord? Missing => WordRegion.Instance?.Lines.FirstOrDefault(line => !line.IsShown);

    List<VLMWindow> Windows => [.. Stage.Scenes.FindAll<VLMWindow>().Where(window => window.IsWorking)];

    /// <summary>Plays so many levels, until the board after them can be played.</summary>
    /// <param name="goesOn">Whether it goes on to the next board. Without this, it ends with the last word.</param>
    public void Play(int levels, bool goesOn = true)
    {
        Progress();
        var wasSolved = IsSolved;
        var before = Array.Empty<Vector2>();
        while (goesOn || levels > 0)
        {
            var word = Missing;
            var way = WayOfNextWord();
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

    /// <summary>Goes to the lobby, and leaves all that comes by itself on the way or there.</summary>
    public void GoHome()
    {
        var calmGlances = isCalm ? 16 : 6; // what opens by itself may wait for a moment
        Progress();
        for (var calm = 0; calm < calmGlances; session.Pass(Glance))
        {
            var isBusy = Windows.Count > 0 || TZWindowManager.Instance?.HasQueuedWindows() == true;
            var wayHome = Find("home_upper") ?? Find("LeaveCup") ?? Find("Back");
            calm = !isBusy && wayHome == null && (Find("Play") ?? Find("SpellingBee")) != null ? calm + 1 : 0;
            var wayOut = WayOut();
            var next = wayOut != null && IsGift(wayOut) ? wayOut : wayHome ?? (isBusy ? null : Find("Pause")) ?? wayOut;
            if (next is { Object.Name: not ("Play" or "SpellingBee") })
                Tap(next);
            if (Idle > Patience)
                throw new Failure($"{Obstacle()} {session.Eyes.Visible()}");
        }

        Button? Find(string name) => session.Eyes.Find(name, isText: false, out _)?.Get<Button>();
    }

    /// <summary>Taps once, on what leads out of a window that lies over the game, or into the level.</summary>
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

    /// <returns>The way in pixels; empty while the wheel can't be touched.</returns>
    Vector2[] WayOfNextWord()
    {
        if (IsSolved || Missing is not { } line || Pan.Instance is not { } wheel)
            return [];

        var way = wheel.GetWayOf(line.Answer)?.ToList() ?? [];
        return way.All(point => Stage.Input.Find(point)?.FindAbove<Pan>() == wheel)
            ? [.. way.Select(Stage.Screen.ToPixels)]
            : [];
    }

    /// <summary>
    /// The button to press next: one of an open window or, without a window, one that leads on from the screen, such as
    /// the lobby's sign. When nothing else has helped for a while, it may be whatever a lesson has lit. While it isn't
    /// heard yet, the solver takes no worse way instead, but waits.
    /// </summary>
    Button? WayOut() => BestWayOut() is { } way && session.Eyes.CanTouch(way.Object) ? way : null;

    Button? BestWayOut() => Stage.Scenes.FindAll<Button>()
        .Where(button => button.Object.FindAbove<VLMWindow>() is { } window
            ? !window.IsClosing && (button is PressedButton || !LetsThrough(window) || Idle > Hesitation)
            : button is CloseButton || Idle > Hesitation && Windows.Count > 0 ||
                button.Object.Name is "Play" or "SpellingBee" or "skip_upper" or "LeaveCup" or "Back" or "Put away" or
                    "card_give_up_upper" ||
                isCalm && button.Object.Name == "collect_upper") // the bee's is in no window
        .Where(button => !Costs(button) && (!isCalm || IsWanted(button)) && session.Eyes.CanReach(button.Object))
        .Where(button => !IsForTesters(button.Object))
        .Where(button => feedsPets || button is CloseButton || button.Object.FindAbove<KLVPetsFeedFoodPopup>() == null)
        .OrderBy(button => tried.GetValueOrDefault(NameOf(button)) / (isCalm && LeadsOn(button) ? Trust : 1))
        .ThenBy(button => button switch
        {
            _ when isCalm && IsGift(button) => 0,
            CloseButton => isCalm ? 1 : 0,
            PushButton { Tone: Tone.Primary } => isCalm ? 0 : 1,
            PushButton { Tone: Tone.Quiet } => 2,
            _ => 3,
        })
        .FirstOrDefault();

    /// <summary>Whether this is a notice. Most go by themselves, and a tap on one may open something.</summary>
    static bool LetsThrough(VLMWindow window) =>
        window.Get<VLMWindowSetting>() is { BackgroundType: TZWindowBackgroundType.Unblocked };

    /// <summary>Whether a thing belongs to the tester's panel, which could stop the game.</summary>
    public static bool IsForTesters(SceneObject? thing) => thing != null &&
        (thing.Components.Any(part => part.GetType().Assembly == typeof(DebugPanel).Assembly) ||
            IsForTesters(thing.Parent));

    /// <summary>
    /// Whether a calm player presses this button now. They press one that leads on at once, and any other only after a
    /// while.
    /// </summary>
    bool IsWanted(Button button) => LeadsOn(button)
        ? !IsUnwanted(button)
        : Stage.Clock.RealNow - Math.Max(lastTap, lastProgress) > Calm;

    static bool LeadsOn(Button button) =>
        button is CloseButton or PushButton { Tone: Tone.Primary or Tone.Quiet } ||
        button.Object.Name is "Play" or "Back" || IsGift(button);

    /// <summary>
    /// Whether this gives something, though it looks like no other button that does: a chest that a key opens, which is
    /// offered before each level until then, or the gift at a full bar of stars.
    /// </summary>
    static bool IsGift(Button button) => button.Object.FindAbove<KeyToRichesChest>() is { IsOpened: false } ||
        button.IsInteractable && button.Object.FindAbove<DailyChallengeProgressUI>() != null;

    public static bool IsUnwanted(Button button) => button is PushButton push && Unwanted.Any(push.Text.Contains);

    /// <summary>A sale, a letter on a shelf, or whatever names a price.</summary>
    public static bool Costs(Button button) => button switch
    {
        PushButton { Tone: Tone.Primary } when button.Object.FindAbove<BillingSheet>() != null => true,
        _ when button.Get<LimitedTimeSaleButton>() != null => true,
        not CloseButton when button.Object.FindAbove<LetterShelfPopup>() != null => true,
        PushButton push => push.Tone == Tone.Price ||
            push.Text.Any(letter => char.GetUnicodeCategory(letter) == UnicodeCategory.CurrencySymbol),
        _ => false,
    };

    void Tap(Button button)
    {
        var name = NameOf(button);
        var coins = App.Player.Credits;
        tried[name] = tried.GetValueOrDefault(name) + 1;
        lastTap = Stage.Clock.RealNow;
        if (!LeadsOn(button))
            LastStep = lastTap;
        session.Touch([session.Eyes.Middle(button.Object)], 0);
        if (Pause > 0)
            session.Pass(Pause);
        if (button.Object.Name == "skip_upper")
            Progress(); // what led to the bee leads to the next level now
        if (App.Player.Credits < coins)
            throw new Failure($"{name} took coins, and doesn't look like a price.");
    }

    static string NameOf(Button button) => $"{button.Object.FindAbove<VLMWindow>()?.Object.Name}/" +
        $"{button.Object.Parent?.SiblingIndex}/{button.Object.SiblingIndex}/{button.Object.Name}";

    string Obstacle() => Windows is [.., var top]
        ? $"{top.Object.Name} has no way out."
        : $"No word could be played for {Patience} seconds.";
}
