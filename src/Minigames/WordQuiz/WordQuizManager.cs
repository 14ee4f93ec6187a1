using System.Numerics;
using Glyphora.Client.Features.Store;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Minigames.WordQuiz;

/// <summary>The player reads a definition and spells its word.</summary>
public sealed class WordQuizManager : SpellingQuiz<WordQuizLevel>
{
    readonly List<WordQuizLevel> removedLevels = [];
    Label description = null!;
    int lossesAtStart;

    protected override TrackerPurchasePoints PurchasePoint => TrackerPurchasePoints.MG_Wordquiz_Hint_OOC;

    protected override string Lesson =>
        Texts.Say("word_quiz_lesson", "Read the clue, then tap the letters of its word.");

    public string ReturnCurrentAnswer() => CurrentLevel.Word;

    /// <summary>For testers: the words that are still to come in this round, and those that have been played.</summary>
    public string ReturnWordPool() => string.Concat(((string[])
    [
        "CURRENT LEVEL POOL",
        .. AllLevels.Except(removedLevels).Select(level => $"Word: <color=#F2240D>{level.Word}</color>"),
        "WORD GRAVEYARD",
        .. removedLevels.Select(level => $"Used Word: <color=#F2240D>{level.Word}</color>"),
    ]).Select(line => line + Environment.NewLine));

    protected override IReadOnlyList<WordQuizLevel> ReadLevels() =>
        WordQuizLevel.Parse(MinigameFiles.Read("WordQuiz", "word_data"));

    protected override void Furnish(SceneObject paper)
    {
        var owl = new SceneObject("Owl", paper) { Anchor = new(0.5f, 1), Pivot = new(0.5f, 1) };
        owl.Add(new Painting(PaintOwl, margin: 20, state: "quiz's owl"));
        var words = new SceneObject("Definition", paper);
        description = words.Add(new Label());
        paper.Add(new Shaped(shape =>
        {
            owl.Size = new Vector2(700, shape.Pick(96, 190, 250));
            words.Fill(left: 10, top: owl.Height, right: 10);
            description.Style = Theme.Skin.Body with { Size = shape.Pick(50, 60, 66) };
        }));
    }

    protected override void Show(WordQuizLevel level) => description.Text = level.Definition;

    protected override void Begin()
    {
        Host.OnInjectTracking += report => report["Total Continues Used"] = Losses - lossesAtStart;
        base.Begin();
    }

    protected override void OnRestart()
    {
        lossesAtStart = Losses;
        StartLevel();
    }

    protected override WordQuizLevel GetNewLevel()
    {
        if (CurrentLevel != null)
            removedLevels.Add(CurrentLevel);
        if (removedLevels.Count >= AllLevels.Count)
            removedLevels.Clear();
        return base.GetNewLevel();
    }

    protected override void OnTileDeselected(AnswerCell cell)
    {
        if (!ShouldShowFTUX)
            base.OnTileDeselected(cell);
    }

    protected override void OnVerdict(bool isRight) =>
        MinigameAudioController.PlayGameSpecificSound(isRight ? "Win" : "Lose");

    protected override void Reveal()
    {
        Easel.Mark.Hide();
        base.Reveal();
    }

    /// <summary>The quizmaster, between two rules.</summary>
    static void PaintOwl(SKCanvas canvas, Look look, SKRect box)
    {
        foreach (var side in (int[])[-1, 1])
        {
            var (from, to) = (box.At(0.5f, 0.6f).Moved(side * box.Height * 0.62f, 0), box.At(0.5f + side * 0.5f, 0.6f));
            using var rule = Shapes.Polygon(from.Moved(0, -3), to, from.Moved(0, 3));
            using var bead = Shapes.Circle(from, 8);
            canvas.Fill(rule, look.Skin.Wood.Deep);
            canvas.Fill(bead, look.Skin.Wood.Deep);
        }

        look.Pictures.Show(canvas, "quiz-owl", box.Centre, box.Height);
    }
}
