/*
 * Runs the hedgehog's talk as a chain of states within one popup. Build makes all the parts, then
 * Setup hides the optional ones and lets the state's method fill in the text, picture and button
 * action through Say. That action closes the popup or calls Setup again with the next state.
 * OnStart animates each page; newStar carries a fresh star's index from PraiseStar to it, to be
 * stamped once. Progress is read from NewUserMilestonesManager, which also keeps the flags for
 * what the player has seen.
 */
using System.Collections;
using System.Numerics;
using Glyphora.Client.Features.Clubs;
using Glyphora.Client.Features.Goals;
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Features.Milestones.NewUserMilestonesUiState;

namespace Glyphora.Client.Features.Milestones;

/// <summary>
/// Intro leads to Goal_Start. Goal_Completed leads there too, the first time by way of Collect_5.
/// Congratulations leads to Portrait_Intro, and on to Goals_Intro if the challenges are unlocked.
/// </summary>
public enum NewUserMilestonesUiState
{
    Intro = 2, Goal_Start, Goal_Completed, Collect_5, Congratulations, Portrait_Intro, Goals_Intro,
}

/// <summary>
/// Lets the hedgehog speak to the player. Each state has its own text, and its button leads to the next state.
/// </summary>
public sealed class NewUserMilestonesPopup : Popup
{
    const string NONCOIN_REWARD_SOURCE = "New User Milestones";
    const float BubbleWidth = 900, GuideX = -230, GuideY = -150, ThingX = 250, StarSize = 124;

    readonly List<SceneObject> goalStars = [];
    SceneObject bubble = null!, goalStarsContainer = null!, guide = null!;
    Label bubbleText = null!, count = null!;
    ProgressBar bar = null!;
    Artwork thing = null!, portrait = null!;
    PushButton interactionButton = null!;
    Action? interaction;
    /// <summary>
    /// The index of the star to stamp in; -1 for none, for which ElementAtOrDefault finds no star.
    /// </summary>
    int newStar = -1;

    static NewUserMilestonesManager Milestones => NewUserMilestonesManager.Instance!;

    public override void Build(Ui ui)
    {
        var beside = new SceneObject("Beside", ui.Window).CoverScreen();
        // The button is passed as a function because it is created only at the end of Build.
        beside.Add(new TapBeside(() => interactionButton));
        beside.Add(new EscapeKey(() => interactionButton));
        var stage = new SceneObject("Scene", ui.Window) { Y = -20 };
        new SceneObject("Knoll", stage) { Y = GuideY - 190, Size = new(940, 170) }
            .Add(new Painting(PaintKnoll, margin: 360, state: "guide's knoll"));
        guide = new SceneObject("Guide", stage) { Pivot = new(0.5f, 0), Position = new(GuideX, GuideY - 235) };
        guide.Size = new(470);
        // The picture is mirrored on a child, so the tweens that OnStart runs on the guide don't
        // touch the flip.
        new SceneObject("Picture", guide) { Size = guide.Size, Scale = new(-1, 1) }
            .Add(new Artwork { Name = "hedgehog" });
        thing = new SceneObject("Thing", stage) { Position = new(ThingX, GuideY - 60), Size = new(290) }.Add<Artwork>();
        portrait = new SceneObject("Portrait", stage) { Position = new(ThingX, GuideY + 40), Size = new(280) }
            .Add(new Artwork { Name = ClubArt.Avatar(ClubArt.GoldRimmedAvatar) });

        // The pivot is at the lower edge and the width is fixed, so a longer text makes the bubble
        // grow upwards, away from the guide.
        bubble = new SceneObject("Bubble", stage) { Pivot = new(0.5f, 0), Y = GuideY + 200, Width = BubbleWidth };
        bubble.Add(new Painting(PaintBubble, margin: 50, state: "guide's bubble"));
        bubble.Add(new Fit { Width = false });
        new Flow(bubble, isColumn: true) { Layout = { Padding = 48 } }
            .Write(out bubbleText, "", "", Theme.Skin.Body with { Size = 48 })
            .Progress(out bar)
            .Row(BuildStars, gap: 20, height: StarSize);
        count = new SceneObject("Count", bar.Object).Fill().Add(new Label("", Theme.Skin.Heading with { Size = 34 }));

        new Flow(new SceneObject("Foot", stage) { Y = GuideY - 400, Size = new(660, 138) }, isColumn: true)
            .Primary(out interactionButton, "", "", OnClick);
        interactionButton.Object.Name = "Next";
    }

    public void Setup(NewUserMilestonesUiState uiState)
    {
        // The same parts serve one state after another, so everything optional is cleared first
        // and each state turns on only what it needs.
        bar.Object.IsOn = false;
        goalStarsContainer.IsOn = false;
        portrait.Object.IsOn = false;
        thing.Name = "";
        Action speak = uiState switch
        {
            Intro => Welcome,
            Goal_Start => ShowTask,
            Goal_Completed => PraiseStar,
            Collect_5 => PromiseGift,
            Congratulations => GivePortrait,
            Portrait_Intro => ShowPortrait,
            _ => PointToGoals,
        };
        speak();
        // A page that follows another in the open popup gets its animation from here.
        if (Object.IsActive)
            OnStart();
    }

    /// <summary>Shows the new text. The guide hops whenever it says something.</summary>
    protected override void OnStart()
    {
        bubble.Grow(1, 0.3f, Ease.OutBack, from: 0.85f);
        // A hop that is still running must finish first: the jump below lands on the guide's
        // current position, which would otherwise be in mid-air.
        guide.StopTweens(finish: true);
        guide.Sequence()
            .Append(guide.Jump(guide.Position, height: 44, seconds: 0.32f))
            .Append(guide.Punch(new Vector2(0.06f, -0.08f), 0.25f));
        if (goalStars.ElementAtOrDefault(newStar) is { } star)
            Run(Stamp(star));
        // Cleared so that the next page doesn't stamp the same star again.
        newStar = -1;
    }

    void BuildStars(Flow row)
    {
        goalStarsContainer = row.Place;
        for (var i = 0; i < NewUserMilestonesManager.Stars; i++)
        {
            var socket = row.Put("Socket", StarSize, StarSize);
            socket.Add(new Painting(PaintSocket, margin: 8, state: "star's socket"));
            // Only this child is switched on and off; the socket stays, so a star not yet earned
            // shows as an empty place.
            goalStars.Add(new SceneObject("Star", socket).Fill());
            goalStars[i].Add(new Painting(PaintStar, margin: 50, state: "milestone's star"));
        }
    }

    void OnClick()
    {
        Stage.Input.HearOnce(); // the next page has the same button
        // Cleared by the press and not on showing, so the manager offers the star again if the
        // player leaves before pressing.
        Milestones.HasNewStar = false;
        interaction?.Invoke();
    }

    void Say(string text, string button, Action action)
    {
        bubbleText.Text = text;
        interactionButton.Text = button;
        // The portrait scene hides the button, so each new page has to bring it back.
        interactionButton.Object.IsOn = true;
        interaction = action;
    }

    void SayNext(string text, Action action) => Say(text, Texts.Say("next_upper", "NEXT"), action);

    void Welcome()
    {
        var welcome = Texts.Say("milestones_intro", "Welcome to {0}! I'm Quill, and I'll show you around.");
        SayNext(string.Format(welcome, Localization.Instance.GameName), OnClick_CompleteIntro);
        thing.Name = "open-book";
    }

    void OnClick_CompleteIntro()
    {
        Milestones.SeenIntro = true;
        Setup(Goal_Start);
    }

    void ShowTask()
    {
        var goal = Milestones.CurrentGoal;
        var colour = Theme.Skin.Alert.Deep;
        var description = goal.Description;
        // In "Now {0} to earn", the character two places before the gap is the "w", so the
        // description starts in lower case. After "started. " it is a full stop, and the capital
        // stays. The test for more than 1 also rules out a text that begins with the gap or has
        // none.
        if (goal.StartText.IndexOf("{0}") is > 1 and var place && char.IsLetter(goal.StartText[place - 2]))
            description = char.ToLowerInvariant(description[0]) + description[1..]; // within a sentence
        var task = $"<color=#{colour.Red:X2}{colour.Green:X2}{colour.Blue:X2}>{description}</color>";
        Say(string.Format(goal.StartText, task), Texts.Say("lets_go_e_upper", "LET'S GO!"), Close);
        bar.Object.IsOn = true;
        bar.Fill = Milestones.ProgressPercent;
        count.Text = Milestones.ProgressText;
        thing.Name = goal.Type == MilestoneGoalType.CollectGolden ? "apple" : "milestones/flag";
        // The second and third tasks follow a praise page that has just shown the stars. The later
        // ones have no such page, so the stars, with the new one, must appear here.
        if (Milestones.CurrentGoalIndex is not (1 or 2))
            ShowStars(Milestones.CompletedGoals);
    }

    void ShowStars(int lit)
    {
        goalStarsContainer.IsOn = true;
        // The new star stays hidden although it is earned, until Stamp reveals it.
        foreach (var (i, star) in goalStars.Index())
            star.IsOn = i < lit && i != newStar;
    }

    static IEnumerator Stamp(SceneObject star)
    {
        // Lets the bubble finish its growth of 0.3 seconds before the star comes down.
        yield return Wait.Seconds(0.45);
        star.IsOn = true;
        star.Turn(0, 0.3f, from: 70);
        star.Fade(1, 0.12f, from: 0);
        // The turn and the fade run alongside; waiting for this tween puts the sound and the
        // sparks at the moment of landing.
        yield return star.Grow(1, 0.3f, Ease.InQuad, from: 3.2f);

        TZAudioController.Play("MilestoneStar");
        Sparks.Burst(star, reach: 1.4f);
        star.Punch(0.2f, 0.25f);
    }

    void PraiseStar()
    {
        // The manager has already counted the star and moved on to the next milestone. For the
        // third star, CompletedGoals is 3 and the index 2; that goal has no CompleteText, so the
        // fourth task is shown at once.
        newStar = Milestones.CompletedGoals - 1;
        if (MilestoneGoal.Chain.ElementAtOrDefault(newStar)?.CompleteText is not { } praise)
        {
            ShowTask();
            return;
        }

        SayNext(praise, OnClick_CompletedGoal);
        ShowStars(Milestones.CompletedGoals);
        thing.Name = "trophy";
    }

    void PromiseGift()
    {
        SayNext(
            Texts.Say("milestones_collect", "Collect all 5 stars to earn a special gift!"), OnClick_CompletedGoal);
        ShowStars(Milestones.CompletedGoals);
        thing.Name = "gift";
    }

    /// <summary>Leads to the next task. After the first star, the guide promises the gift before that.</summary>
    void OnClick_CompletedGoal()
    {
        // Chosen before the flag is set, or the promise of the gift would be skipped even the
        // first time.
        var next = Milestones.SeenCollect5Popup ? Goal_Start : Collect_5;
        Milestones.SeenCollect5Popup = true;
        Setup(next);
    }

    void GivePortrait()
    {
        Say(Texts.Say("milestones_all_complete", "Congratulations! You've collected ALL 5 stars! " +
                "Here is your special reward. This will be saved in your Portrait Collection!"),
            Texts.Say("collect_upper", "COLLECT"), () => Run(OnClick_CollectPortrait()));
        thing.Name = "gift";
    }

    /// <summary>Shows the portrait. The player already has it, because the five stars unlock it.</summary>
    IEnumerator OnClick_CollectPortrait()
    {
        // Hidden while the gift opens, so that a second press can't start the scene again.
        interactionButton.Object.IsOn = false;
        App.Player.TrackNonCoinReward(NONCOIN_REWARD_SOURCE);
        yield return thing.Object.ShakeRotation(0.5f, strength: 8);

        TZAudioController.Play("OpenGift");
        thing.Name = "gift-open";
        portrait.Object.IsOn = true;
        // The portrait rises out of the gift, from -210 to its own place at -110, while it grows.
        portrait.Object.MoveY(portrait.Object.Y, 0.6f, Ease.OutBack, from: thing.Object.Y);
        yield return portrait.Object.Grow(1, 0.6f, Ease.OutBack, from: 0);

        Sparks.Burst(portrait.Object, reach: 2.2f);
        yield return Wait.Seconds(2.9);
        Setup(Portrait_Intro);
    }

    void ShowPortrait()
    {
        Say(Texts.Say("milestones_portrait_intro",
                "You can access the Profile Picture in the Lobby and display your favorite picture!"),
            Texts.Say("ok_upper", "OK"), OnClick_PortraitIntro);
        // Setup has cleared the picture and hidden the portrait, so both are put back to carry on
        // from the scene before.
        thing.Name = "gift-open";
        portrait.Object.IsOn = true;
    }

    void OnClick_PortraitIntro()
    {
        // Without a controller, or with the challenges still locked, there are no goals to point
        // to and the talk ends here.
        if (TZChallengeController.Instance?.IsUnlocked == true)
            Setup(Goals_Intro);
        else
            Close();
    }

    void PointToGoals()
    {
        Say(Texts.Say("milestones_goals_intro", "There is more to do! Your Goals pay coins again and again."),
            Texts.Say("ok_upper", "OK"), Close);
        thing.Name = TZChallengeButton.Picture;
    }

    /// <summary>
    /// The bubble's tail points 80 left of the middle and 100 below the lower edge, towards the
    /// guide.
    /// </summary>
    static void PaintBubble(SKCanvas canvas, Look look, SKRect box) =>
        Bubble.Paint(canvas, look, box, "", box.At(0.5f, 1).Moved(GuideX + 150, 100));

    /// <summary>Paints a patch of grass in a pool of light.</summary>
    static void PaintKnoll(SKCanvas canvas, Look look, SKRect box)
    {
        var grass = look.Skin.Primary;
        // The light reaches 90 + 350 = 440 above the centre, which is 355 above the top of a box
        // 170 high. The margin of 360 given in Build has to cover that.
        var heart = box.Centre.Moved(0, -90);
        using var light = Shapes.Circle(heart, 350);
        canvas.Fill(light, Gradient.Around(heart, 350, (0, Palette.Glow.Opacity(0.4f)), (1, Palette.Glow.Opacity(0))));
        using var turf = Shapes.Oval(box);
        // Painted from back to front: the wood edge 22 down, the grass edge 9 down, then the turf
        // over both, which leaves two rims visible below it.
        canvas.DropShadow(turf, look.Skin.Wood.Lip, drop: 22, blur: 0);
        canvas.DropShadow(turf, grass.Lip, drop: 9, blur: 0);
        canvas.Fill(turf, Gradient.Down(box, grass.Light, grass.Deep));
        foreach (var (x, y) in ((float, float)[])[(0.07f, 0.56f), (0.53f, 0.36f), (0.57f, 0.86f), (0.94f, 0.58f)])
        {
            using var tuft = Shapes.Drawn("M-8 0 Q-10 -16 -20 -24 M0 0 L0 -32 M8 0 Q10 -16 20 -24", box.At(x, y));
            canvas.Stroke(tuft, grass.Lip.Opacity(0.6f), 6);
        }
    }

    static void PaintSocket(SKCanvas canvas, Look look, SKRect box)
    {
        using var star = Shapes.Star(box.Centre, box.Width * 0.44f);
        canvas.Fill(star, look.Skin.Paper.Inset.Darker(0.12f));
        canvas.EdgeInside(star, look.Skin.Wood.Lip.Opacity(0.6f), y: 5, blur: 8);
    }

    /// <summary>
    /// Scaled to the same 0.44 of the width as the socket, so the star fills its place; change both
    /// together.
    /// </summary>
    static void PaintStar(SKCanvas canvas, Look look, SKRect box) => canvas.Scaled(
        box.Centre, box.Width * 0.44f / StarBar.StarRadius, () => StarBar.Star(canvas, look, box.Centre, lit: true));
}
