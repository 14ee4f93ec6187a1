/*
 * Builds what the player sees of the quiz: the honeycomb with its honey, the intro card, the game
 * window, the failure card and the success window. Build makes the background and the component;
 * the game window follows on the first Play and is kept for retries. Each step also sets what the
 * close button means, so a tap always goes through CloseWindow to CloseScene with the action that
 * fits the moment.
 */
using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.SpellingBee;

// The windows of the quiz. They appear one after the other, in front of the honeycomb.
public sealed partial class TZCorrectSpellingScene
{
    const int MostPictures = 5;

    static readonly SKColor Shade = Palette.Hex("#2A1204", 0.75f);

    readonly List<CorrectSpellingAnswerItem> answerItemBtns = [];
    SceneObject honeyBg = null!;
    SceneObject? card, gameWindow;
    /// <summary>
    /// ShowGame fills these fields, down to the answers, on the first Play. Until then they are
    /// null, and code that runs during the intro must not touch them.
    /// </summary>
    SceneObject questionsRoot = null!, closeGameBtn = null!;
    QuizTimer timer = null!;
    HivePath path = null!;
    WaxCell levelImg = null!;
    Group answers = null!;

    /// <summary>What the close button does now; null while there is none.</summary>
    ActionDone? closing = ActionDone.closeIntro;

    internal static void Build(Scene scene)
    {
        var root = new SceneObject("Spelling bee").Fill();
        var quiz = root.Add(new TZCorrectSpellingScene());

        var wall = new SceneObject("Comb", root).CoverScreen();
        wall.Add(new Painting(Apiary.Wall, state: "comb") { IsTouchable = true });
        wall.Add(new Opaque());
        // The honey hangs by its upper edge from the top of the screen, 280 lower, so that
        // ShowTime can drain it by changing Y alone.
        quiz.honeyBg = new SceneObject("Honey", wall) { Anchor = new(0.5f, 1), Pivot = new(0.5f, 1), Y = -AboveHoney }
            .CoverScreen();
        quiz.honeyBg.Add(new Painting(Apiary.Honey, state: "honey"));
    }

    void CloseWindow()
    {
        // During the success show the action is null, and a tap does nothing.
        if (closing is { } action)
            CloseScene(action);
    }

    /// <summary>
    /// The cross and SKIP differ: SKIP goes through Skip, which also finishes the level as not won,
    /// while the cross only closes the scene with closeIntro.
    /// </summary>
    void ShowIntro() => ShowCard(intro => intro
        .Shine()
        .Title(out _, "spell_bee_upper", "SPELL BEE", Tone.Alert)
        .Close(out _, CloseWindow, byTapBeside: false)
        .Own("Pictures", new(800, 490), AddPictures)
        .Text(out _, "bee_intro", "Choose the Correct Spellings before the timer runs out and get sweet rewards!")
        .Row(gap: 8, content: prize => prize.Art(out _, "coin", height: 96).Number(out _, $"{Manager.CoinReward}", 76))
        .Primary(out _, "play_upper", "PLAY", Play)
        .Quiet(out _, "skip_upper", "SKIP", () => Skip(ActionDone.skip)));

    /// <summary>
    /// Adds the pictures of the questions. Up to four stand in a row below the bee. A fifth stands above them, beside
    /// the bee.
    /// </summary>
    void AddPictures(SceneObject place)
    {
        const float pitch = 198;
        var shown = questions.Take(MostPictures).ToList();
        // Integer division gives 1 for five pictures and 0 for fewer, so this is both the number
        // of pictures above the row and the switch that moves the bee aside.
        var above = shown.Count / MostPictures;
        CorrectSpellingBee.Add(place, 300).Object.Position = new(-230 * above, 110);
        foreach (var (index, question) in shown.Index())
        {
            // Centres the row without the picture above it. Three pictures stand at -198, 0 and
            // 198; of five, those with index 1 to 4 stand at -297, -99, 99 and 297.
            var inRow = new Vector2((index - (shown.Count + above - 1) / 2f) * pitch, -132);
            var position = index < above ? new(0, 42) : inRow;
            var cell = new SceneObject("Picture", place) { Position = position, Size = new(220), Scale = default };
            cell.Add(new WaxCell { Picture = question.GetImg() });
            // Cells begin at scale zero and pop up one after the other, the first after 0.2 s and
            // a fifth after 0.52 s.
            cell.Grow(1, 0.35f, Ease.OutBack).After(0.2f + 0.08f * index);
        }
    }

    void ShowGame()
    {
        // On the first call this removes the intro, on a retry the failure card. The window itself
        // is built once, since a second pass would add four more buttons to the list.
        card?.Destroy();
        closing = ActionDone.close;
        if (gameWindow != null)
            return;

        var window = gameWindow = new("Game", Object, active: false);
        window.Add(new Shaped(shape => window.Scale = new(shape.Pick(0.79f, 1, 1.04f))));
        timer = new SceneObject("Timer", window) { Y = 830, Size = new(640, 92) }.Add(new QuizTimer());
        questionsRoot = new("Question", window);
        levelImg = new SceneObject("Picture", questionsRoot) { Y = 180, Size = new(580) }.Add(new WaxCell());
        answers = questionsRoot.Add(new Group());
        // SetQuestion fills these four buttons in list order, from -230 down to -728.
        for (var i = 0; i < 4; i++)
            answerItemBtns.Add(CorrectSpellingAnswerItem.Add(questionsRoot, y: -230 - 166 * i, SelectAnswer));
        path = new(new SceneObject("Path", window) { Y = 560 }, questions.Count);
        window.IsOn = true;

        // The button belongs to the scene's object and not to the window, so OnGameSuccess has to
        // hide it separately.
        closeGameBtn = new("Close", Object) { Anchor = Vector2.One, Position = new(-76), Size = new(96) };
        closeGameBtn.Add(new CloseButton()).Clicked += CloseWindow;
    }

    void ShowGameFailed(bool isOutOfTime)
    {
        // This action and Quit both lead to the lobby, but only Quit sends its own tracking event.
        closing = ActionDone.failed;
        var (key, title) = isOutOfTime ? ("bee_times_up_upper", "TIME'S UP!") : ("bee_oops_upper", "OOPS!");
        ShowCard(dims: true, content: failed => failed
            .Title(out _, key, title)
            .Close(out _, CloseWindow, byTapBeside: false)
            .Own("Sorrow", new(420), AddSadBee)
            .Text(out _, "bee_failed", "The honey is still waiting for you. Try again?")
            .Primary(out _, "retry_upper", "RETRY", Retry)
            .Quiet(out _, "quit_upper", "QUIT", Quit));
    }

    static void AddSadBee(SceneObject place)
    {
        var bee = CorrectSpellingBee.Add(place, place.Width);
        var cross = new SceneObject("Cross", place) { Position = new(-230, 130), Size = new(150), Scale = default };
        cross.Add(new Painting(
            (canvas, look, box) => LineIcon.Close.Paint(canvas, box.Centre, box.Width, look.Skin.Alert.Deep)));
        bee.Object.Position = new(-120, -500);
        bee.Object.Scale = default;
        // The bee rises from below while it grows, from 0.2 to 0.5 s; the cross pops up only when
        // it has arrived.
        place.Sequence()
            .Wait(0.2f)
            .Call(bee.PlaySadBee)
            .Append(bee.Object.Move(default, 0.3f, Ease.InOutSine))
            .Join(bee.Object.Grow(1, 0.3f))
            .Append(cross.Grow(1, 0.2f, Ease.OutBack));
    }

    void OnGameSuccess(int coins)
    {
        // The success window closes the scene itself through its callback, so the close button
        // loses its action. The game window is faded and not destroyed, because the show still
        // uses the hive in it.
        closing = null;
        closeGameBtn.IsOn = false;
        gameWindow!.Fade(0, 0.2f);
        new SceneObject("Success", Object).Fill().Add(new CorrectSpellingCompleteSuccessfulWindow())
            .StartSuccess(path.Hive, coins, then: () => CloseScene(ActionDone.success));
    }

    void ShowCard(Action<Card> content, bool dims = false)
    {
        card = new SceneObject("Window", Object, active: false).Fill();
        if (dims)
            new SceneObject("Dim", card).CoverScreen().Add(new Sheet(Shade) { IsTouchable = true });
        // Only this inner object grows. The dimming sheet lies outside it and just fades in with
        // the card, so it covers the screen from the first frame.
        var pop = new SceneObject("Entrance", card).Fill();
        new Ui(pop).Card(content);
        card.IsOn = true;
        card.Fade(1, 0.15f, from: 0);
        pop.Grow(1, 0.3f, Ease.OutBack, from: 0.7f);
    }
}
