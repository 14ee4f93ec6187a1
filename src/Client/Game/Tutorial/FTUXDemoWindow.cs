using System.Collections;
using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>
/// The lesson of the first level. The screen grows dark except for a word on the board and the wheel, where its letters
/// are framed. A hand sweeps them again and again until the player does it. Two words are taught.
/// </summary>
public class FTUXDemoWindow : Popup
{
    const string StoredStep = "t_step", StoredLanguage = "current_language_tutorial";

    const int WordsTaught = 2;
    const float Darkness = 0.45f, DarkenSeconds = 0.5f, LightenSeconds = 0.15f;
    const float SecondsUntilNextWord = 1.1f, SecondsUntilHandReturns = 0.6f;
    const float HandSize = 190, Pressing = 0.88f;

    /// <summary>From the hand's middle to its fingertip.</summary>
    static readonly Vector2 Fingertip = new(-18, 82);

    readonly List<Raised> lit = [], litLine = [];
    SceneObject dark = null!, frame = null!, hand = null!, advice = null!;
    SceneObject? wheelFrame;
    PushButton skipButton = null!;
    Sequence? sweep;
    Routine? handReturn;
    LineWord? taught;
    bool isPlayerSweeping, isHandDown;

    /// <summary>Which word is taught, counted from 1.</summary>
    int step = 1;

    public override void Build(Ui ui)
    {
        ui.Window.Add(new VLMWindowSetting { BackgroundType = TZWindowBackgroundType.Unblocked });
        ui.Window.Add(new WindowTransitionTween { EnterDirection = Direction.None });

        dark = new SceneObject("Dark", ui.Window).CoverScreen();
        dark.Add(new Sheet(SKColors.Black.Opacity(Darkness)) { IsTouchable = true });
        dark.Add(new Group { Alpha = 0, IgnoresParents = true });

        frame = new SceneObject("Frame", ui.Window, active: false);
        frame.Add(new Painting(PaintFrame, margin: 40));
        frame.Add(new Raised { Order = 2 });

        hand = new SceneObject("Hand", ui.Window, active: false) { Size = new(HandSize) };
        hand.Add(new Artwork { Name = "hand" });
        hand.Add(new Raised { Order = 3 });

        advice = new SceneObject("Advice", ui.Window, active: false) { Anchor = new(0.5f, 0), Size = new(980, 92) };
        advice.Add(new Shaped(shape => advice.Y = LevelPlace.PreviewY(shape)));
        advice.Add(new Painting(PaintAdvice, margin: 30));
        advice.Add(new Raised());
        new SceneObject("Words", advice).Fill(left: 36, right: 36).Add(new Label(
            Texts.Say("lesson_hold_and_drag", "Hold the mouse button and drag over the letters"), Theme.Skin.Heading)
        {
            Wraps = false,
        });

        skipButton = SkipButton.Add(ui.Window, OnSkipTutorialClick, y: 70);
    }

    protected override void OnStart()
    {
        var language = App.GetBehavior().MetaGameBehavior.GetCurrentLanguage();
        if (Stage.Settings.GetString(StoredLanguage, "en") == language)
            step = Stage.Settings.GetInt(StoredStep, 1);
        Stage.Settings.SetString(StoredLanguage, language);

        WordRegion.Instance?.OnWordFound.Add(OnWordFound);
        Bus.Hear(Notifications.OnFadeInBegin, OnFadeInBegin);
        Bus.Hear(Notifications.OnFadeOutBegin, OnFadeOutBegin);
        Stage.Screen.Resized += FollowBoard;

        // Nothing else can be clicked. A menu that is opened now would have to wait until the lesson is over.
        Component?[] open = [Pan.Instance, TextPreview.Instance, TZGameplayMessage.Instance];
        lit.AddRange(open.OfType<Component>().Select(part => part.Object.Add(new Raised())));
        Progress();
    }

    protected override void OnLateUpdate()
    {
        LineDrawer.Instance?.Demonstrate(isHandDown ? hand.Parent!.AtWorld(hand.Position + Fingertip) : null);
    }

    protected override void OnDisable()
    {
        WordRegion.Instance?.OnWordFound.Remove(OnWordFound);
        Stage.Screen.Resized -= FollowBoard;
        Lighten();
        LineDrawer.Instance?.Demonstrate(null);
        lit.ForEach(raised => raised.Alive()?.Remove());
        TZFTUXManager.Instance.Show(null);
    }

    /// <summary>Called when the lesson turns to a word.</summary>
    protected virtual void OnTeaching(LineWord line)
    {
    }

    /// <summary>Goes on after any word, not only after the one that was taught.</summary>
    protected virtual void OnWordFound(string word)
    {
        Lighten();
        Store(step);
        step++;
        if (step > WordsTaught)
            Progress(); // the window after the level waits until this one has closed
        else
            Run(ProgressSoon());
    }

    internal static void Outline(SKCanvas canvas, SKPath edge, SKColor colour)
    {
        canvas.Stroke(edge, Palette.Glow.Opacity(0.8f), 12, blur: 18);
        canvas.Stroke(edge, colour, 6);
    }

    /// <summary>Teaches the next word, or ends the lesson.</summary>
    void Progress()
    {
        skipButton.Object.IsOn = step == 1 && TZFTUXManager.Instance.DisplaySkipTutorial;
        if (step > WordsTaught || MainController.Instance is not { IsGameComplete: false } ||
            WordRegion.Instance?.Lines.FirstOrDefault(line => !line.IsShown) is not { } line ||
            Pan.Instance?.GetWayOf(line.Answer) == null)
        {
            Store(resumeAt: 1);
            Close();
            return;
        }

        if (step > 1)
            Bus.Post(this, Notifications.OnEnableAllLetters);

        var crossings = line.Cells.Select(cell => cell.Object).Where(cell => cell.Parent != line.Object);
        litLine.AddRange(crossings.Prepend(line.Object).Select(part => part.Add(new Raised())));
        dark.Fade(1, DarkenSeconds);
        frame.IsOn = true;
        frame.Fade(1, DarkenSeconds, from: 0);
        wheelFrame = WheelFrame.Add(Pan.Instance, line.Answer);
        wheelFrame.Fade(1, DarkenSeconds, from: 0);
        Point(line);
        OnTeaching(line);
    }

    /// <summary>Frames the word on the board, and lets the hand sweep it on the wheel.</summary>
    void Point(LineWord line)
    {
        taught = line;
        Frame(line.Object);
        LetGo();
        if (isPlayerSweeping)
            return;

        sweep = Sweep([.. Pan.Instance!.GetWayOf(line.Answer)!.Select(hand.Parent!.FromWorld)]);
        if (!advice.IsOn)
            advice.Grow(1, 0.3f, Ease.OutBack, from: 0.7f);
        advice.IsOn = true;
    }

    void Frame(SceneObject line) => frame.KeepBeside(line, at =>
    {
        frame.Size = line.Size + new Vector2(28);
        frame.Position = at + line.Size / 2; // the position of a line is its corner
    });

    /// <summary>Points again when the window was resized, as soon as everything has its new place.</summary>
    void FollowBoard()
    {
        Run(PointAgain());

        IEnumerator PointAgain()
        {
            yield return Wait.EndOfFrame;
            if (taught != null)
                Point(taught);
        }
    }

    /// <summary>Lets the hand press, move over the letters with a second for each, let go, and begin again.</summary>
    Sequence Sweep(Vector2[] letters)
    {
        const float pressing = 0.25f, resting = 0.3f;
        letters = [.. letters.Select(letter => letter - Fingertip)];
        var sweeping = letters.Length - 1;
        var lift = pressing + sweeping + resting;
        hand.Position = letters[0];
        hand.IsOn = true;
        return hand.Sequence()
            .Append(hand.Grow(Pressing, pressing, from: 1))
            .Join(hand.Fade(1, 0))
            .Join(hand.Move(letters[0], 0))
            .Call(() => isHandDown = true)
            .Append(hand.Follow(letters[1..], sweeping, Ease.Linear, curved: false))
            .Append(hand.Fade(0, 0.75f))
            .Call(() => isHandDown = false, lift)
            .Insert(lift, hand.Grow(1, 0.15f))
            .Loop();
    }

    /// <summary>Called when the player begins to sweep. The hand makes room.</summary>
    void OnFadeInBegin()
    {
        isPlayerSweeping = true;
        handReturn?.Stop();
        LetGo();
        hand.Fade(0, 0.15f);
        advice.IsOn = false; // the player's word appears in its place
    }

    /// <summary>Called when the player has let go. If that was no word, the hand shows the word again.</summary>
    void OnFadeOutBegin()
    {
        isPlayerSweeping = false;
        handReturn?.Stop();
        handReturn = Run(Return());

        IEnumerator Return()
        {
            yield return Wait.Seconds(SecondsUntilHandReturns);
            if (taught != null)
                Point(taught);
        }
    }

    IEnumerator ProgressSoon()
    {
        yield return Wait.Seconds(SecondsUntilNextWord);
        Progress();
    }

    void OnSkipTutorialClick()
    {
        TZFTUXManager.Instance.SkipTutorial();
        Close();
    }

    void Lighten()
    {
        LetGo();
        taught = null;
        hand.IsOn = frame.IsOn = advice.IsOn = false;
        if (wheelFrame.Alive() is { } leaving)
            leaving.Fade(0, LightenSeconds).Then(leaving.Destroy);
        wheelFrame = null;
        litLine.ForEach(raised => raised.Alive()?.Remove());
        litLine.Clear();
        dark.Fade(0, LightenSeconds);
    }

    void LetGo()
    {
        sweep?.Stop();
        isHandDown = false;
    }

    void Store(int resumeAt) => Stage.Settings.SetInt(StoredStep, resumeAt);

    static void PaintAdvice(SKCanvas canvas, Look look, SKRect box)
    {
        using var paper = Shapes.Pill(box);
        canvas.DropShadow(paper, look.Skin.Shadow.Opacity(0.5f), drop: 8, blur: 18);
        Surfaces.Enamel(canvas, look.Skin.Quiet, paper);
    }

    static void PaintFrame(SKCanvas canvas, Look look, SKRect box)
    {
        using var edge = Shapes.Rounded(box, 26);
        Outline(canvas, edge, look.Skin.Price.Light);
    }
}
