/*
 * Runs levels in which the player puts mixed letters back in order, one WordJumbleWordArea for
 * each word. StartLevel draws the words from the parser, mixes them and listens to every area; the
 * areas judge their own letters and report a finished word to OnWordComplete. When the last one is
 * right, Celebrate counts the level and HandleComplete moves on. The list wordAreas and the
 * children of wordAreaParent are replaced together.
 */
using System.Collections;
using System.Numerics;
using Glyphora.Client.Features.Store;

namespace Glyphora.Minigames.WordJumble;

/// <summary>
/// A game with words of one theme, whose letters are mixed up. A level is won when all words are right, and can't be
/// lost.
/// </summary>
public sealed class WordJumbleGameplayController : Minigame
{
    /// <summary>
    /// The level data is numbered from 0, so the lesson belongs to its second entry.
    /// </summary>
    const int LessonLevel = 1;

    readonly WordJumbleDataParser parser =
        new(MinigameFiles.Read("WordJumble", "word_data"), MinigameFiles.ReadShared("WordJumble", "level_data"));

    readonly Mixer mixer = new(Json.Read<string[]>(MinigameFiles.Read("WordJumble", "refused"))!);
    readonly List<WordJumbleWordArea> wordAreas = [];
    SceneObject legs = null!, frame = null!, wordAreaParent = null!;
    ThemeRibbon theme = null!;
    HintButton hint = null!;
    Guide guide = null!;
    Mark mark = null!;

    public IReadOnlyList<WordJumbleWordArea> WordAreas => wordAreas;

    public override bool IsPauseIgnored => IsSolved;

    /// <summary>
    /// Also true while there are no words, as before the first level.
    /// </summary>
    bool IsSolved => wordAreas.TrueForAll(area => area.IsCompleted);

    public override void Build(SceneObject field)
    {
        (legs, frame) = Easel.Stand(field);
        wordAreaParent = new("Words", frame);
        theme = new(frame);
        mark = Mark.Add(frame);
        mark.Object.Anchor = new(1, 1);
        mark.Object.Position = new(-70, -60);

        hint = HintButton.Add(field);
        hint.PurchasePoint = TrackerPurchasePoints.MG_WordJambalaya_Hint_OOC;
        // Also keeps Hint from drawing out of an empty list: there must be a word that is neither
        // finished nor led by the lesson.
        hint.CanGive = () => hint.Object.IsOn && wordAreas.Exists(area => area.IsOpen);
        hint.Paid += Hint;
        guide = new(field);
        field.Add(new Shaped(Arrange));
    }

    public override IEnumerable<Vector2> NextTouch(bool toWin) =>
        wordAreas.Find(area => !area.IsCompleted) is { } area ? area.AnswerArea.NextTouch(area.InputArea, toWin) : [];

    /// <summary>
    /// Skips Celebrate, and with it the counting, the mark and the sound.
    /// </summary>
    public void HACK_InstantWin() => HandleComplete();

    protected override void StartLevel()
    {
        var level = parser.GetLevel(Host.CurrentPlayerLevel);
        // Ends a celebration still under way, which would otherwise complete the new level after
        // its wait.
        StopRoutines();
        guide.End();
        mark.Hide();
        theme.Show(level.Category);
        wordAreaParent.DestroyChildren();
        wordAreas.Clear();
        wordAreas.AddRange(level.LevelWords.Select(word =>
            new WordJumbleWordArea(wordAreaParent, word, mixer.Mix(word))));
        wordAreas.ForEach(area => area.OnWordComplete += OnWordComplete);
        Arrange(new(Stage.Screen.Canvas.Y));

        hint.Object.IsOn = Host.CurrentPlayerLevel != LessonLevel;
        if (Host.CurrentPlayerLevel == LessonLevel)
            WordJumbleFTUX.Init(wordAreas[0], guide);
    }

    protected override void OnKey(Key key)
    {
        if (key == Key.Space)
            hint.Press();
    }

    void Hint()
    {
        MinigameAudioController.PlayButtonSound(3);
        wordAreas.FindAll(area => area.IsOpen).Draw().Hint();
    }

    void OnWordComplete()
    {
        // The area marks itself completed before it raises the event, so the word just finished is
        // already included in both checks.
        hint.Object.IsOn |= wordAreas[0].IsCompleted; // the lesson has left the hint's place
        if (IsSolved)
            Run(Celebrate());
    }

    IEnumerator Celebrate()
    {
        // Counted before the waits, so that it doesn't depend on the celebration reaching its end.
        Host.CountLevel();
        yield return Wait.Seconds(0.4);
        mark.Show(right: true);
        MinigameAudioController.PlayGameSpecificSound("Win");
        yield return Wait.Seconds(0.7);
        HandleComplete();
    }

    void HandleComplete()
    {
        // If Win returns true, the next level isn't started from here.
        if (!Win())
            StartLevel();
    }

    /// <summary>
    /// Places the parts. The paper is as high as its words, and they are as large as the window allows.
    /// </summary>
    void Arrange(Shape shape)
    {
        const float margin = 90;
        var between = shape.Pick(92, 116, 116); // what a word takes besides its two rows of tiles
        var top = shape.Pick(76, 130, 210);
        // At least one, so that nothing is divided by zero before the first level.
        var words = Math.Max(wordAreas.Count, 1);
        var room = Easel.Room(shape) - top;
        var step = Math.Min((room - margin) / words, shape.Pick(350, 390, 420));
        // Two rows of tiles share what is left of a step: 300 less 92 gives tiles of 104, while
        // 350 would give 129 and is held at 114.
        var tile = MathF.Floor(Math.Min((step - between) / 2, 114));
        frame.Size = new(1010, step * words + margin);
        // The step leaves the paper no higher than the room, so the rest is never negative; three
        // tenths of it go above the paper.
        frame.Y = -top - (room - frame.Height) * 0.3f;
        // Spreads the words evenly about the middle, the first on top: three words lie at one
        // step, 0 and minus one step, all lowered by 14.
        foreach (var (index, area) in wordAreas.Index())
            area.Arrange(((words - 1) / 2f - index) * step - 14, tile);
        Easel.ArrangeFoot(shape, legs, top: -frame.Y + 30, hint, guide);
    }
}
