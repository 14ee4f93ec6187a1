/*
 * Presents a finished challenge and leads on from it. Build lays out the popup, OnStart fills in
 * the result and runs Celebrate, which stamps the stars and moves the progress bars while the
 * buttons are locked. From there the player either continues, which collects the reward, plays its
 * flights and opens the calendar, or pays for another try. The manager holds the challenge's
 * state, so it must exist, with its rules loaded, before the popup starts.
 */
using System.Collections;
using Glyphora.Client.Features.Cup;
using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Features.Store;
using Glyphora.Client.Painters;
using static Glyphora.Client.Features.DailyChallenge.TZDailyChallengeManagerHelper;

namespace Glyphora.Client.Features.DailyChallenge;

/// <summary>
/// Shows the result of a challenge: the stars, and what they bring. A player with fewer than three stars can buy
/// another try.
/// </summary>
public sealed class TZDailyChallengeLevelComplete : Popup
{
    const float StarPunchDuration = 0.3f, HeartY = 250, SecondsUntilButtons = 1;

    readonly List<ChallengeStar> dcStars = [];
    Ribbon title = null!;
    Artwork graphic = null!;
    Label description = null!;
    Prize coinReward = null!, appleReward = null!;
    PushButton continueButton = null!, retryButton = null!;
    SceneObject stage = null!, lessStarsGroup = null!, progressParent = null!, rewards = null!, gifts = null!;
    Particles sparks = null!;
    DailyChallengeProgressUI? weeklyProgressUI, monthlyProgressUI;
    Tournaments2Button? tournamentsButton;
    /// <summary>
    /// The price last shown on the button. The same value is passed to Retry, so the player is
    /// charged what was on display.
    /// </summary>
    decimal retryCost;

    static TZDailyChallengeManager Manager => TZDailyChallengeManager.Instance!;
    static DailyChallengeStatus Status => Manager.Status;
    static bool DcRevamp => App.GetBehavior().MetaGameBehavior.DailyChallengeRevamped;

    public override void Build(Ui ui)
    {
        ui.Reward(heartY: HeartY, content: reward => reward
            .Title(out title, "", "")
            .Foot(foot => foot
                .Primary(out continueButton, "continue_upper", "CONTINUE", GrantCompleteReward)
                .Space(1)
                .Push(out retryButton, Tone.Price, "", "", OnRetryButtonClicked, width: 460, picture: "coin")));
        retryButton.Object.Name = "Retry";
        retryButton.Object.Tag(Texts.Say("retry_upper", "RETRY"), x: -150);

        // Everything stands around the centre of the rays, and shrinks towards it on a low screen.
        stage = new SceneObject("Result", ui.Window) { Y = HeartY };
        // The whole stage is scaled by the screen's shape. With the revamp the scales are smaller
        // in the first two shapes, where the gifts' bars need room as well.
        stage.Add(new Shaped(shape => stage.Scale = new(shape.Pick(DcRevamp ? 0.66f : 0.74f, DcRevamp ? 0.9f : 1, 1))));
        title.Object.Add(new Shaped(shape => title.Object.Y = shape.Pick(-190, -300, -440)));
        Put("Glow", 30, 820, 820).Add(new Painting(SunMoonMarker.PaintGlow, state: "result") { Sharpness = 0.25f });
        graphic = Put("Sun or moon", 60, 460, 460).Add(new Artwork());
        // Builds the stars from left to right, the order in which Celebrate stamps them. The outer
        // ones stand at X -235 and 235, tilted 14 and -14 degrees; the middle one is larger and
        // sits lower.
        foreach (var place in new[] { -1, 0, 1 })
        {
            var star = Put("Star", place == 0 ? -290 : -245, place == 0 ? 210 : 170, place == 0 ? 210 : 170);
            star.X = place * 235;
            star.Rotation = place * -14;
            dcStars.Add(star.Add(new ChallengeStar()));
        }

        sparks = TZDailyChallengeParticles.AddSparks(stage, speed: (400, 1100), size: (36, 84));
        lessStarsGroup = Put("Less stars", -470, 900, 0);
        progressParent = new SceneObject("Bar", lessStarsGroup) { Size = new(640, 64) };
        description = new SceneObject("Description", lessStarsGroup) { Y = -90, Size = new(960, 80) }
            .Add(new Label("", Theme.Skin.OnDark(50)) { Wraps = false });
        rewards = Put("Rewards", -570, 0, 0);
        coinReward = AddPrize("coin", -160);
        appleReward = AddPrize("apple", 160);
        gifts = Put("Gifts", -810, 980, DailyChallengeProgressUI.Height);
        // Both bars stay null without the revamp, which is why later uses check for null.
        if (DcRevamp)
            (weeklyProgressUI, monthlyProgressUI) = DailyChallengeProgressUI.AddBoth(gifts);
        // The trophy exists only while a cup is running; without it the apples get no special
        // destination.
        if (Tournaments2Manager.Instance?.Running is { } cup)
            tournamentsButton =
                Tournaments2Button.Add(new("Cup place", ui.Window) { Position = new(440, HeartY) }, cup);

        // Positions are relative to the stage, so that everything added here shrinks with it.
        SceneObject Put(string name, float y, float width, float height) =>
            new(name, stage) { Y = y, Size = new(width, height) };

        Prize AddPrize(string picture, float x) => new SceneObject(picture, rewards) { X = x, Size = new(230, 270) }
            .Add(new Prize { Picture = picture, Glows = true });
    }

    protected override void OnStart()
    {
        UpdateUIForDay();
        // Repeats UpdateRetry while the popup is open, without doing so on every frame.
        Object.Add(new FrameSkipper { Logic = UpdateRetry });
        TZAudioController.Play(GeneralClip.LevelComplete);
        Run(Celebrate());
    }

    void UpdateUIForDay()
    {
        var rules = Manager.Econ!.ChallengeDefinition;
        var isMorning = Status.PlayingDayMorning;
        var isPerfect = Manager.CurrentLevel.Stars >= TZDailyChallengeManager.REQUIRED_STARS;
        title.Text = isMorning ? GetLocMorningChallenge() : GetLocEveningChallenge();
        graphic.Name = PictureOf(isMorning);
        description.Text = isMorning
            ? Texts.Say("daily_challenge_morning_description", "Collect more Suns to earn 3 Stars!")
            : Texts.Say("daily_challenge_evening_description", "Collect more Moons to earn 3 Stars!");
        coinReward.Text = $"{rules.CoinReward}";
        appleReward.Text = $"{Manager.GetGoldenAppleReward()}";

        var bar = DailyChallengeStarGroup.Add(progressParent, rules.StarThresholds, starSize: 64);
        bar.Fill = Manager.GetProgressPercentage;
        bar.Setup(Manager.CurrentLevel.Stars);
        lessStarsGroup.IsOn = !isPerfect;
        // An imperfect result shows its rewards only with the revamp. A coin reward of 0 hides the
        // whole group, the apples included.
        rewards.IsOn = (isPerfect || DcRevamp) && rules.CoinReward > 0;
        if (!isPerfect)
        {
            // Moves the rewards down and makes them smaller, to clear the bar and description that
            // an imperfect result shows above them.
            rewards.Y = -675;
            rewards.Scale = new(0.55f);
        }

        UpdateRetry();
    }

    /// <summary>
    /// Updates the offer of another try, since noon or midnight may come while the player looks at the result.
    /// </summary>
    void UpdateRetry()
    {
        retryCost = Manager.GetRetryCost(Status.PlayingDate, Status.PlayingDayMorning);
        retryButton.Text = $"{retryCost}";
        // The group with the bar is on just when stars are missing, so it stands for an imperfect
        // result here. UpdateUIForDay has to set it before it calls this method.
        retryButton.Object.IsOn = lessStarsGroup.IsOn && Manager.IsPlayingValid;
    }

    IEnumerator Celebrate()
    {
        // Locked until the end of the celebration, so that neither choice can be made while stars
        // and bars are still moving.
        continueButton.IsInteractable = retryButton.IsInteractable = false;
        var gained = Manager.RecentStarGained;
        // Stars won in a challenge from another week count as 0 for the weekly bar, but still go
        // to the monthly one.
        weeklyProgressUI?.InitializeWeeklyProgress(Manager.PlayingCurrentWeek ? gained : 0);
        monthlyProgressUI?.InitializeMonthlyProgress(gained);
        graphic.Object.Grow(1, 0.6f, Ease.OutBack, from: 0.3f).Then(() => graphic.Object.Breathe());

        yield return Wait.Seconds(StarPunchDuration);
        // The first wait is taken off, so that the two together make SecondsUntilButtons: 0.3 +
        // 0.7 = 1.
        var buttonsWake = Wait.Seconds(SecondsUntilButtons - StarPunchDuration);
        foreach (var (note, star) in dcStars.Take(Manager.CurrentLevel.Stars).Index())
        {
            star.Stamp(sparks, note);
            yield return Wait.Seconds(StarPunchDuration);
        }

        // Not awaited, so that the weekly bar moves along with the monthly one; the routine waits
        // for the monthly bar alone.
        weeklyProgressUI?.TweenProgressBar(sparks);
        if (monthlyProgressUI != null)
            yield return monthlyProgressUI.TweenProgressBar(sparks);
        yield return buttonsWake;
        continueButton.IsInteractable = retryButton.IsInteractable = true;
    }

    void GrantCompleteReward()
    {
        // Locked before the reward is collected, so that a second click can't collect again.
        // CollectReward runs at once, ahead of the animations, which only show what has already
        // been granted.
        continueButton.IsInteractable = retryButton.IsInteractable = false;
        Run(Collect(Manager.CollectReward()));
    }

    IEnumerator Collect(ChallengeReward? reward)
    {
        // Without a reward the flights are skipped, but the player still goes on to the calendar.
        if (reward != null)
        {
            lessStarsGroup.Fade(0, 0.2f);
            // The coins finish before the apples set off. The bar fades meanwhile without being
            // waited for.
            yield return CoinGrid.Play(Object, reward.Coins, from: coinReward.Object);
            yield return BringApples(reward.Apples);
        }

        ShowDailyChallengePopup();
        TavroEventsController.Instance?.OnDailyChallengeRewardGranted();
        Close();
    }

    /// <summary>
    /// Lets the apples fly to the balance, or into the trophy of a running cup, which glows. A click passes this.
    /// </summary>
    Wait BringApples(int apples)
    {
        // The balance already includes the apples, so the count starts below it: with 120 now and
        // 5 won, it runs from 115 to 120.
        var flight = CurrencyCollectAnimation.Add(Object, Currency.GoldenApples).Play(
            App.Player.Stars - apples, App.Player.Stars, destinationObject: tournamentsButton?.Object,
            originObject: appleReward.Object);
        Object.Sequence().Call(() => tournamentsButton?.TrophyGlowExplosion(), at: 1);
        var spectator = new Spectator();
        // Ends at whichever comes first, the landing or the player's impatience. The trophy's glow
        // is on a sequence of its own and isn't waited for.
        return Wait.Until(() => flight.IsOver || spectator.IsImpatient);
    }

    /// <summary>
    /// Opens the calendar. The player's own level follows it, since the challenge's board is finished.
    /// </summary>
    static void ShowDailyChallengePopup()
    {
        // Leaves the challenge before the calendar opens. Closing the calendar then calls
        // PlayGame.
        Manager.Leave();
        TZWindowManager.Instance?.ShowUGUIMonolith<TZDailyChallengeV2Popup>(showNext: true)
            .SetOnCloseCallback(App.GetBehavior().MetaGameBehavior.PlayGame);
    }

    void OnRetryButtonClicked()
    {
        // The challenge may have run out since the last update, so the offer is refreshed, which
        // hides it, and nothing is charged. A successful Retry keeps both buttons locked, so that
        // it can't be paid for twice; if it returns false, the store opens instead and the buttons
        // stay usable.
        if (!Manager.IsPlayingValid)
            UpdateRetry();
        else if (Manager.Retry(Status.PlayingDate, Status.PlayingDayMorning, retryCost))
            continueButton.IsInteractable = retryButton.IsInteractable = false;
        else
            TZStoreProxy.Open(TrackerPurchasePoints.Game_DailyChallengeRetry_OOC, outOfCredits: true);
    }
}
