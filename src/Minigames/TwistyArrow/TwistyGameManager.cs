using System.Collections;
using System.Numerics;
using static System.FormattableString;

namespace Glyphora.Minigames.TwistyArrow;

/// <summary>
/// A game in which five words turn on a target. Four belong together and have to be hit; the fifth costs a heart.
/// </summary>
public sealed class TwistyGameManager : Minigame
{
    public const int MaxHearts = 3, ExpectedWordCount = 5;

    const string UsedLevelsKey = "twisty_arrow_used_levels";
    const int Remembered = 100, MostFailures = 4;
    const float BetweenLevels = 0.5f;

    TwistyUIController screen = null!;
    TwistyArrowLogic logic = null!;
    string[]? levels;
    int currentLevel = -1, livesUsed, consecutiveFailures;

    public event Action<bool>? OnPlayingStateChanged;

    public bool IsPlaying
    {
        get;
        private set
        {
            if (field != value)
                OnPlayingStateChanged?.Invoke(value);
            field = value;
        }
    }

    /// <summary>The hearts that are left. They carry over from level to level.</summary>
    public int Hearts { get; private set; } = MaxHearts;

    public override int? LivesLeft => Hearts;

    public override Handling Handling => Handling.Timed;

    public override bool LacksLevel => consecutiveFailures >= MostFailures;

    /// <summary>
    /// Reads the levels: a header, and then a line for each level with its five words, the bad one first.
    /// </summary>
    public Func<string> WordLevelList { get; set; } = () => MinigameFiles.Read("twistyarrow", "word_level_list");

    public string[] Levels => levels ??= WordLevelList().Split(['\r', '\n'], StringSplitOptions.RemoveEmptyEntries);

    public string[]? LevelWords => Levels.ElementAtOrDefault(currentLevel)?.Split(',');

    /// <summary>The lines that were played last, the oldest first.</summary>
    public List<int> UsedLevels => field ??= Json.Read<List<int>>(Stage.Settings.GetString(Stored, "[]")) ?? [];

    public bool IsCurrentLevelUsed => UsedLevels.Count(level => level == currentLevel) > 1;

    /// <summary>Seconds for a turn of the wheel, until a word is hit.</summary>
    public float LevelRotation => 8 * MathF.Pow(0.996651f, Host.CurrentPlayerLevel);

    public float AdjustedRotation => LevelRotation / logic.Wheel.SpeedMultiplier;

    static string Stored => MinigameFiles.Key(UsedLevelsKey);

    string LevelWordsString => LevelWords is not { Length: >= ExpectedWordCount } words ? "" : string.Concat(
        words.Select((word, place) => (place == 0 ? $"<color=#cd0202><b>{word}</b></color>" : Gold(word)) + ", "));

    string UsedLevelsString => string.Concat(UsedLevels.Select(level => $"{level},"));

    /// <summary>Describes the level for the testers' panel.</summary>
    public static string CurrentLevelInfo() => MinigameManager.Instance?.Game is not TwistyGameManager game
        ? "Word Arrows not running."
        : $"Current word set is #{game.currentLevel}: \n{Gold(game.LevelWordsString)}\n\n" +
            $"Is word set used in last 100 levels: \n{Gold($"{game.IsCurrentLevelUsed}")}\n\n" +
            $"Rotation speed: \n{Pace(game.LevelRotation)}\n\n" +
            $"Adjusted rotation speed: \n{Pace(game.AdjustedRotation)}\n\n" +
            $"Used word sets: \n{Gold(game.UsedLevelsString)}\n\n";

    public override void Build(SceneObject field)
    {
        screen = new(field, OnTapped);
        logic = screen.Range.Add(new TwistyArrowLogic(screen, this));
    }

    public override IEnumerable<Vector2> NextTouch(bool toWin) =>
        IsPlaying && logic.WouldHit(toWin, after: ReactionSeconds) ? [logic.Bow.Object.ToWorld.Translation] : [];

    /// <returns>The number of the level's line; -1 when the file has no levels.</returns>
    public int GetRandomLevel()
    {
        if (Levels.Length < 2)
            return -1;

        List<int> candidates;
        while ((candidates = [.. Enumerable.Range(1, Levels.Length - 1).Except(UsedLevels)]).Count == 0)
            UsedLevels.RemoveAt(0);

        UsedLevels.Add(candidates[Stage.Dice.Next(candidates.Count)]);
        UsedLevels.RemoveRange(0, Math.Max(0, UsedLevels.Count - Remembered));
        Stage.Settings.SetString(Stored, Json.Write(UsedLevels));
        return UsedLevels[^1];
    }

    /// <summary>Called when all four good words are hit.</summary>
    public void HandleLevelComplete()
    {
        IsPlaying = false;
        if (!Win())
            Run(Later(StartLevel));
    }

    /// <summary>Called when the bad word is hit, which ends the level.</summary>
    public void HandleFailure()
    {
        IsPlaying = false;
        HandleSoftFailure();
        if (Hearts > 0)
            Run(Later(StartLevel));
    }

    /// <summary>Takes a heart. If an arrow has only hit another one, the level goes on.</summary>
    public void HandleSoftFailure()
    {
        livesUsed++;
        screen.UpdateUIHearts(--Hearts);
        if (Hearts > 0)
            return;

        IsPlaying = false;
        Run(Later(Lose));
    }

    protected override void Begin()
    {
        Host.OnInjectTracking += report => report[TotalLivesUsed] = livesUsed;
        StartLevel();
    }

    protected override void StartLevel()
    {
        for (; consecutiveFailures < MostFailures; consecutiveFailures++)
        {
            currentLevel = GetRandomLevel();
            if (LevelWords is { Length: ExpectedWordCount } words)
            {
                consecutiveFailures = 0;
                logic.Setup(words, LevelRotation);
                screen.UpdateUIHearts(Hearts);
                screen.SetActiveInfoText(true);
                IsPlaying = true;
                return;
            }

            ReportBrokenLevels();
            levels = null;
        }

        MinigamesUIController.ShowMessage(
            Texts.Say("error_upper", "ERROR"), Texts.Say("arrows_no_level", "Failed to load new level."),
            Texts.Say("home_upper", "HOME"), Host.HandleHomeClicked);
    }

    protected override void OnContinue()
    {
        Hearts = MaxHearts;
        StartLevel();
    }

    protected override void OnRestart()
    {
        livesUsed = 0;
        OnContinue();
    }

    protected override void OnKey(Key key)
    {
        if (key == Key.Space)
            OnTapped();
    }

    static string Gold(string text) => $"<color=#D5CF01><b>{text}</b></color>";

    static string Pace(float seconds) => $"{Gold(Invariant($"{seconds:0.000}"))} seconds per rotation ";

    static IEnumerator Later(Action next)
    {
        yield return Wait.Seconds(BetweenLevels);
        next();
    }

    void OnTapped()
    {
        if (!IsPlaying)
            return;

        logic.FireArrow();
        screen.SetActiveInfoText(false);
    }

    void ReportBrokenLevels()
    {
        var broken = Levels.Index().Where(line => line.Item.Split(',').Length != ExpectedWordCount)
            .Select(line => $"{line.Index} : {line.Item}\n");
        var words = LevelWords is { } some ? $"LevelWords.Length:{some.Length}" : "LevelWords:null";
        Log.Error($"TwistyGameManager.StartNewLevel() error: currentLevel:{currentLevel}, {words}, " +
            $"BrokenLevels:\n{string.Concat(broken)}");
    }
}
