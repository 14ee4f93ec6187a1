/*
 * Shows a level, runs its countdown and plays the outcome, while WhackGameManager decides what
 * comes next. Initialize fills the holes and opens the board. OnUpdate then counts down until a
 * whack leads to DisplayResult or the time runs out, and both ways close the board. ClearUI has to
 * finish before the next Initialize, so that the melons are gone when the items are set up again.
 * The lives belong to the game and are only read here.
 */
using System.Collections;
using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Minigames.MinigameAudioController;

namespace Glyphora.Minigames.Whack;

/// <summary>Shows the patch with its seven holes, the countdown above it, and the mallet.</summary>
public sealed class WhackUIController : Component
{
    /// <summary>
    /// The game subtracts this from its pause between levels, so a slower dive doesn't lengthen the
    /// pause.
    /// </summary>
    public const float DiveSeconds = 0.15f;

    const string Taught = "WhackFTUX";
    const float ResultSeconds = 0.5f, HackSeconds = 15, HoleDistance = 326;

    /// <summary>The holes, in steps from the middle one.</summary>
    static readonly Vector2[] Slots =
        [new(-0.5f, 1), new(0.5f, 1), new(-1, 0), new(0, 0), new(1, 0), new(-0.5f, -1), new(0.5f, -1)];

    static readonly SKColor Stopped = Palette.Hex("#FF7A66"), Hacked = Palette.Hex("#3C7BF0");

    readonly WhackGameManager game;
    readonly RoundHead head;
    readonly Guide ftuxText;
    readonly Label timer;
    readonly SceneObject patch, hammer, mallet;
    readonly WhackItem[] whackItems;
    /// <summary>
    /// Both are in seconds. The whole time stays as it was at the start of the level, and the bar
    /// shows the ratio of the two.
    /// </summary>
    float remainingTime, wholeTime;
    bool firstLevelThisSession = true, isHeldByHack;

    public WhackUIController(SceneObject field, WhackGameManager game)
    {
        this.game = game;
        patch = new SceneObject("Patch", field);
        patch.Add(new Painting(MelonPatch.PaintBed, margin: 70, state: "melon patch"));
        whackItems = [.. Slots.Select(_ => WhackItem.Add(patch, game.ItemClicked))];
        // The hammer carries the position and the mallet inside it the rotation, so a swing
        // doesn't disturb the placing. The pivot near the right end makes the mallet turn about
        // the end of its handle.
        hammer = new SceneObject("Hammer", patch, active: false);
        mallet = new SceneObject("Mallet", hammer) { Pivot = new(0.95f, 0.5f), Position = new(222, 62) };
        mallet.Size = new(300, 170);
        mallet.Add(new Painting(MelonPatch.PaintMallet, margin: 20, state: "mallet"));

        head = new(field);
        head.Lives.Init(WhackGameManager.PlayerLifeTotalNum);
        timer = new SceneObject("Seconds", head.Plaque) { X = -80, Size = new(140, 54) }.Add(new Label(
            "N/A", new(40, SKColors.White) { Anchor = Side.Left, Edge = Theme.Skin.Felt.Shade, EdgeWidth = 5 }));
        ftuxText = new(field);
        field.Add(new Shaped(Arrange));
    }

    public IReadOnlyList<WhackItem> Items => whackItems;

    /// <summary>Whether the level waits for the player's whack.</summary>
    public bool IsOpen { get; private set; }

    static bool IsPauseShown => MinigamesWindowManager.Instance?.CurrentWindow?.Get<MinigamesPause_Window>() != null;

    IEnumerable<WhackItem> Melons => whackItems.Where(item => item.WordDefinition != null);

    /// <summary>
    /// The clock stands still in the first level of a session, during a hack, while the lesson is
    /// shown, and until the melons are up.
    /// </summary>
    bool IsCounting => IsOpen && !firstLevelThisSession && !isHeldByHack && !ftuxText.Slip.IsOn &&
        whackItems.All(item => item.IsUp);

    public void Initialize(WhackLevel level, int playerLevel)
    {
        // Five words and two empty places fill the seven holes. With fewer than five words the
        // list would be too short for the loop over the holes.
        List<WhackWord?> words = [.. level.WhackWords.Take(Slots.Length - 2)];
        // The places must come in ascending order, since each insertion moves the later words.
        // With 2 and 5, the words a b c d e become a b _ c d _ e, and both gaps are where they
        // were meant to be.
        foreach (var empty in CreateEmptySlots())
            words.Insert(empty, null);
        // The holes follow each other by 0.025 seconds, so the last melon starts after 0.15
        // seconds and is up after 0.37.
        foreach (var (hole, item) in whackItems.Index())
            item.Setup(words[hole], delay: hole * 0.025f);
        PlayGameSpecificSound("MelonsUp");

        IsOpen = true;
        isHeldByHack = false;
        hammer.IsOn = false;
        timer.Tint = SKColors.White;
        remainingTime = wholeTime = WhackLevel.TimeRemaining(playerLevel);
        ShowTime();
        head.Lives.UpdateLivesDisplay(game.PlayerLife);

        // The key is set only by a win, so a player who fails the first level gets the lesson
        // again.
        var isLesson = CPlayerPrefs.GetInt(Taught) == 0 && playerLevel == 0;
        var lesson = Texts.Say("whack_lesson", "Whack the word that doesn't belong with the others!");
        ftuxText.Say(isLesson ? lesson : null);
        head.Title.IsOn = !isLesson;
    }

    public IEnumerator DisplayResult(WhackItem item, bool won)
    {
        // Closing the board first keeps a second click from being judged while this result is
        // shown.
        IsOpen = false;
        firstLevelThisSession = false;
        item.SetDisplayState(MelonState.Hit);
        HammerHit(item);
        yield return Wait.Seconds(ResultSeconds);

        hammer.IsOn = false;
        if (won)
            UIWon();
        else
            UILose(item);
    }

    /// <summary>Lets the melons disappear, to make room for the next level.</summary>
    public IEnumerator ClearUI()
    {
        foreach (var item in Melons)
            item.Dive(DiveSeconds);
        yield return Wait.Seconds(DiveSeconds);
    }

    /// <summary>
    /// Expects the game to have taken the life already, because it shows the number it finds there.
    /// </summary>
    public void UILoseLife()
    {
        head.Lives.UpdateLivesDisplay(game.PlayerLife);
        PlayGameSpecificSound("Lose");
    }

    /// <summary>
    /// Holds the clock for HackSeconds and then lets it go. While the pause window is open, neither
    /// the hold nor the timed release is started.
    /// </summary>
    public void PauseHack()
    {
        StopTimerHack();
        if (!IsPauseShown)
            Object.Sequence().Wait(HackSeconds).Call(ResumeTimerHack);
    }

    public void StopTimerHack()
    {
        if (!IsPauseShown)
            Hack(holds: true);
    }

    public void ResumeTimerHack() => Hack(holds: false);

    protected override void OnStart()
    {
        head.ShowTheme(Texts.Say("whack_odd_one", "Odd one out"));
        // The red stays until Initialize makes the timer white again for the next level.
        MinigameManager.Instance!.OnPauseClicked += () => timer.Tint = Stopped;
    }

    protected override void OnUpdate()
    {
        if (!IsCounting)
            return;

        remainingTime -= Stage.Clock.Delta;
        ShowTime();
        if (remainingTime >= 0)
            return;

        // When time runs out no DisplayResult follows to close the board. Without this the next
        // frame would report the end again and cost another life.
        IsOpen = false;
        game.TimeIsUp();
    }

    static IEnumerable<int> CreateEmptySlots()
    {
        var holes = new RandomSet();
        holes.AddIntRange(0, Slots.Length - 1);
        // Sorted because Initialize inserts the gaps one after the other.
        return holes.Stream(2).Order();
    }

    void Hack(bool holds)
    {
        isHeldByHack = holds;
        ShowTime();
    }

    void ShowTime()
    {
        // The last frame usually goes a little below zero, which neither the bar nor the text
        // should show.
        var left = Math.Max(remainingTime, 0);
        head.ShowTime(left / wholeTime, color: isHeldByHack ? Hacked : null);
        // Three decimals are always shown: player level 1 starts with 4.98793 seconds, which reads
        // 4.988 where the decimal sign is a point.
        timer.Text = left.ToString("##,##0.000", Localization.Numbers);
    }

    void HammerHit(WhackItem item)
    {
        hammer.Position = item.Object.Position + new Vector2(0, 100);
        hammer.IsOn = true;
        mallet.StopTweens();
        mallet.Rotation = -50;
        // Positive angles turn counterclockwise, and the head is left of the pivot. So the mallet
        // starts raised at -50, strikes down to 10 in 0.06 seconds and bounces back to -14, all
        // before ResultSeconds have passed.
        mallet.Sequence().Append(mallet.Turn(10, 0.06f, Ease.InQuad)).Append(mallet.Turn(-14, 0.3f, Ease.OutCubic));
        PlayGameSpecificSound("Whack");
    }

    void UIWon()
    {
        timer.Tint = Stopped;
        PlayGameSpecificSound("Win");
        CPlayerPrefs.SetInt(Taught, 1);
        foreach (var item in Melons)
            item.SetDisplayState(item.IsOdd ? MelonState.HitVictorySelected : MelonState.HitVictory);
    }

    void UILose(WhackItem whacked)
    {
        UILoseLife();
        foreach (var item in Melons)
        {
            // The odd melon is checked first and keeps its word on show, so the player learns the
            // answer. The whacked one gets the cross, and the rest sink.
            item.SetDisplayState(item.IsOdd ? MelonState.HitLossCorrect
                : item == whacked ? MelonState.HitLoss
                : MelonState.HitLossOther);
        }
    }

    /// <summary>Places the parts. The lesson takes the place of the title.</summary>
    void Arrange(Shape shape)
    {
        var rowDistance = shape.Pick(268, 360, 400);
        patch.Y = -RoundHead.Height / 2;
        patch.Size = new(1040, 3 * rowDistance + 80);
        // Slots count in steps from the middle, with y upwards. With rows 268 apart, the slot
        // (0.5, 1) lands at (163, 282), where 14 of the height is the common offset.
        foreach (var (item, slot) in whackItems.Zip(Slots))
            item.Object.Position = slot * new Vector2(HoleDistance, rowDistance) + new Vector2(0, 14);
        ftuxText.Slip.Anchor = head.Title.Anchor;
        ftuxText.Slip.Y = head.Title.Y + 10;
    }
}
