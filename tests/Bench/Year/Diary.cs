using System.Collections;
using Glyphora.Client;
using Glyphora.Engine;
using Glyphora.Player;

namespace Glyphora.Bench;

/// <summary>What the player is doing when something comes by itself.</summary>
enum Moment
{
    /// <summary>The game has started, and no board could be played yet.</summary>
    Beginning,

    /// <summary>A board waits for words.</summary>
    Playing,

    /// <summary>The last word is found, and the next board can't be played yet.</summary>
    Between,

    /// <summary>The player has opened something themselves.</summary>
    Looking,
}

/// <summary>What has no price in coins. Nothing of it may change between two runs of the game.</summary>
record struct Possessions(int Apples, int Food, int Hints, int Pickers, int Wands)
{
    public static Possessions Now =>
        new(App.Player.Stars, App.Player.Food, App.Player.Hints, App.Player.HintPicker, App.Player.MegaHints);

    public readonly int From(Possessions before) =>
        Math.Abs(Apples - before.Apples) + Math.Abs(Food - before.Food) + Math.Abs(Hints - before.Hints) +
        Math.Abs(Pickers - before.Pickers) + Math.Abs(Wands - before.Wands);
}

/// <summary>Writes down which windows a player met, when, and what stood in their way.</summary>
sealed class Diary(Session session, TextWriter page)
{
    /// <summary>
    /// In seconds. A window that opens later than this after a press of a button has opened by itself.
    /// </summary>
    const double Answer = 1;

    /// <summary>How long the diary waits between two looks at the screen, in seconds.</summary>
    const double Glance = 0.2;

    readonly HashSet<VLMWindow> open = [];
    readonly Dictionary<string, int> met = [];
    readonly HashSet<string> buttons = [];
    readonly List<int> firsts = [];
    readonly Ledger ledger = new();
    decimal? coins;
    Possessions? owned;
    int awarded;
    (Moment? Moment, int Level) now;

    /// <summary>When the player last pressed a button.</summary>
    public Func<double> LastStep { get; set; } = () => double.NegativeInfinity;

    /// <summary>What the player means to do. The diary itself notices when a level is over.</summary>
    public Moment Moment
    {
        get;
        set
        {
            field = value;
            now = default;
        }
    }

    /// <summary>How many windows came by themselves, each time that a game began or a level ended.</summary>
    public Dictionary<Moment, List<int>> Opened { get; } = new() { [Moment.Beginning] = [], [Moment.Between] = [] };

    /// <summary>Coins that appeared or went without anybody having paid or charged them.</summary>
    public decimal Unexplained { get; private set; }

    /// <summary>Apples that nobody awarded, and all things that were more or fewer after a start than before.</summary>
    public int UnexplainedThings { get; private set; }

    /// <summary>The levels at which a window or a button was met for the first time.</summary>
    public IReadOnlyList<int> Firsts => firsts;

    static int Level => App.Player.Level;

    /// <summary>Keeps the diary in this run of the game and in all that follow.</summary>
    public void Keep() => session.Arrange(() =>
    {
        open.Clear();
        Stage.Current.Routines.Run(Watch());
    });

    public void Write(string line) => page.WriteLine(line);

    /// <summary>What was earned and spent, and the windows that were met, the commonest first.</summary>
    public void Sum()
    {
        Write("");
        foreach (var line in ledger.Lines)
            Write(line);
        Write("");
        foreach (var (name, times) in met.OrderByDescending(window => window.Value))
            Write($"{times,6} {name}");
    }

    IEnumerator Watch()
    {
        yield return Wait.Until(() => App.HasAppComponentsFinishedLoading);
        TrackerManager.Instance.AddTracker(ledger);
        App.Player.OnCreditsChanged.Add(change => coins += change);
        GoldenApplesManager.OnAppleAwarded.Add(apples => awarded += apples);
        Expect(Possessions.Now.From(owned ?? Possessions.Now), "tokens, food or apples changed while the game was off");

        var nextGlance = 0d;
        while (true)
        {
            Turn();
            if (Stage.Current.Clock.RealNow >= nextGlance)
            {
                LookAtButtons();
                LookAtWindows();
                nextGlance = Stage.Current.Clock.RealNow + Glance;
            }

            var difference = App.Player.Credits - (coins ?? App.Player.Credits);
            if (difference != 0)
                Write($"  {Level,5} {difference} coins came from nowhere");
            Unexplained += Math.Abs(difference);
            coins = App.Player.Credits;
            Expect(Math.Max(0, Possessions.Now.Apples - (owned ?? Possessions.Now).Apples - awarded),
                "apples that nobody has awarded");
            owned = Possessions.Now;
            awarded = 0;
            yield return null;
        }
    }

    void Expect(int difference, string fault)
    {
        UnexplainedThings += difference;
        if (difference != 0)
            Write($"  {Level,5} {difference} {fault}");
    }

    void LookAtWindows()
    {
        foreach (var window in Stage.Current.Scenes.FindAll<VLMWindow>().Where(window => window.IsWorking))
        {
            if (open.Add(window) && window.Object.Parent?.FindAbove<VLMWindow>() == null)
                Note(window.Object.Name);
        }
    }

    /// <summary>A feature often comes with a button, and without a window.</summary>
    void LookAtButtons()
    {
        foreach (var button in Stage.Current.Scenes.FindAll<PressedButton>())
        {
            if (button is { IsWorking: true } and (LobbyButton or RoundButton) &&
                button.Object.FindAbove<VLMWindow>() == null && !buttons.Contains(button.Object.Name) &&
                session.Eyes.CanTouch(button.Object))
            {
                buttons.Add(button.Object.Name);
                firsts.Add(Level);
                Write($"  {Level,5}           NEW button {button.Object.Name}");
            }
        }
    }

    void Turn()
    {
        var isOver = Moment == Moment.Playing &&
            (now.Moment == Moment.Between || MainController.Instance?.IsGameComplete != false);
        var next = (isOver ? Moment.Between : Moment, Level);
        if (next == now)
            return;

        // The level's number also changes while the windows after a level come. That begins no new count.
        if (next.Item1 != now.Moment && Opened.TryGetValue(next.Item1, out var counts))
            counts.Add(0);
        now = next;
    }

    /// <summary>
    /// Whether a window doesn't count: it closes by itself, or only shows what the window before it has given.
    /// </summary>
    static bool IsTrifle(string window) => window.Contains("Flyout") ||
        window is "UGUIClickableMask" or "TZGiftRewardPopup" or "TZChestRevealPopup" or "TZDailyChestRewardPopup";

    void Note(string window)
    {
        var isNew = !met.ContainsKey(window);
        met[window] = met.GetValueOrDefault(window) + 1;
        if (isNew)
            firsts.Add(Level);
        var isAsked = Stage.Current.Clock.RealNow - LastStep() < Answer;
        if (!isAsked && !IsTrifle(window) && now.Moment is { } moment && Opened.TryGetValue(moment, out var counts))
            counts[^1]++;
        Write($"  {Level,5} {now.Moment,-9} {(isNew ? "NEW " : "    ")}{(isAsked ? "> " : "")}{window}");
    }
}
