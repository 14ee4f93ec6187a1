/*
 * Shows how many stars have been earned towards a gift, and swaps the bar for a collect button
 * once there are enough. An Initialize method takes the numbers from the manager and stores them
 * through UpdateUI, which draws the bar without the stars held back. TweenProgressBar may follow,
 * to count those stars in. Both ways end in Show, which decides between bar and button, so an
 * Initialize method has to run before the tween.
 */
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.DailyChallenge;

/// <summary>
/// A bar that fills with the stars of the week or the month, up to a gift. Only the revamped layout has it.
/// </summary>
public sealed class DailyChallengeProgressUI : Component
{
    public const float Height = 104;

    const float ProgressBarTickRate = 0.3f, TransitionFadeDuration = 0.8f, GiftSize = 92;

    ProgressBar progressBar = null!;
    Label progressBarText = null!;
    PushButton collectButton = null!;
    SceneObject giftTransform = null!;
    Action? onCollectClicked;
    /// <summary>
    /// The stars on display before the tween, the stars earned, which may exceed the goal, and the
    /// goal itself.
    /// </summary>
    int shownProgress, currentProgress, maxProgress;

    static TZDailyChallengeManager Manager => TZDailyChallengeManager.Instance!;

    /// <summary>Adds the bars of the week and of the month, side by side.</summary>
    public static (DailyChallengeProgressUI Week, DailyChallengeProgressUI Month) AddBoth(SceneObject row)
    {
        var week = Add(row, "Week", Texts.Say("this_week_upper", "THIS WEEK"), left: 0);
        var month = Add(row, "Month", Texts.Say("this_month_upper", "THIS MONTH"), left: 0.51f);
        return (week, month);
    }

    public static string GetProgressBarText(int current, int max) => $"{current}/{max}";

    /// <param name="starsToAnimate">How many of the stars <see cref="TweenProgressBar"/> adds later.</param>
    public void InitializeWeeklyProgress(int starsToAnimate = 0) => UpdateUI(Manager.WeekHistory.Stars, starsToAnimate,
        Manager.Econ!.RequiredWeeklyStars, Manager.CollectWeeklyReward, Manager.IsWeekRewardAvailable);

    /// <inheritdoc cref="InitializeWeeklyProgress"/>
    public void InitializeMonthlyProgress(int starsToAnimate = 0) => UpdateUI(Manager.MonthHistory.Stars,
        starsToAnimate, Manager.Econ!.RequiredMonthlyStars, Manager.CollectMonthlyReward,
        Manager.IsMonthRewardAvailable);

    /// <summary>Adds the stars that were held back, as far as the gift needs them.</summary>
    public Tween? TweenProgressBar(Particles sparks)
    {
        // Stars beyond the goal aren't animated. With 12 earned, 3 held back and a goal of 10, the
        // bar runs from 9 to 10, which is one spark and 0.3 seconds. If nothing was held back, or
        // the bar was already full, there is no tween and the result is null.
        var (from, to) = (shownProgress, Math.Min(currentProgress, maxProgress));
        if (to <= from)
            return null;

        sparks.Burst(giftTransform.ToWorld.Translation, GiftSize / 2, number: to - from);
        giftTransform.Punch(0.2f, 0.4f, vibrato: 2, elasticity: 0);
        return Object.Animate(from, to, (to - from) * ProgressBarTickRate, Show).Then(() =>
        {
            // At the goal, the last step of Show has already switched the button on, so here it
            // can fade in from nothing.
            if (to < maxProgress)
                return;

            giftTransform.Punch(0.35f, 0.4f, vibrato: 2, elasticity: 0);
            collectButton.Object.Fade(1, TransitionFadeDuration, from: 0);
        });
    }

    static DailyChallengeProgressUI Add(SceneObject row, string name, string title, float left)
    {
        var place = new SceneObject(name, row)
        {
            AnchorMin = new(left, 0), AnchorMax = new(left + 0.49f, 1), SizeDelta = default,
        };
        new SceneObject("Title", place).Fill(0, 0, GiftSize, 70).Add(new Label(title, Theme.Skin.OnDark(30)));
        // The bar and the button share the space left of the gift, which is why Show never has
        // both on at once.
        var bar = new SceneObject("Bar", place).Fill(0, 44, GiftSize, 8);
        var button = new SceneObject($"{name}Gift", place).Fill(0, 36, GiftSize, 0);
        var gift = new SceneObject("Box", place) { Anchor = new(1, 0.45f), X = -GiftSize / 2, Size = new(GiftSize) };
        gift.Add(new Artwork { Name = "gift" });
        var progress = place.Add(new DailyChallengeProgressUI
        {
            progressBar = bar.Add(new ProgressBar()),
            progressBarText = new SceneObject("Count", bar).Fill().Add(new Label("", TextStyles.Prize(34))),
            collectButton = button.Add(new PushButton { TextSize = 34 }),
            giftTransform = gift,
        });
        // The handler needs the finished component, so it is attached after the initializer.
        progress.collectButton.AskForNetwork(progress.OnCollectButtonClicked);
        return progress;
    }

    void UpdateUI(int current, int heldBack, int max, Action onCollect, bool rewardAvailable)
    {
        currentProgress = current;
        maxProgress = max;
        onCollectClicked = onCollect;
        ShowButton(rewardAvailable);
        // Show reads maxProgress, so the fields have to be set first. Holding back more stars than
        // were earned starts the bar at 0.
        Show(shownProgress = Math.Max(current - heldBack, 0));
    }

    void Show(float stars)
    {
        // A goal of 0 would divide by zero, so the bar stays empty. Show then counts the goal as
        // reached and puts the button in its place.
        progressBar.Fill = maxProgress > 0 ? stars / maxProgress : 0;
        // The tween passes fractions. At 9.6 of 10 the text already says 10/10, but the bar stays
        // until the value really reaches 10.
        progressBarText.Text = GetProgressBarText((int)MathF.Round(stars), maxProgress);
        progressBar.Object.IsOn = stars < maxProgress;
        collectButton.Object.IsOn = stars >= maxProgress;
    }

    void ShowButton(bool isAvailable)
    {
        // A reward that was already collected keeps the button visible as a label that can't be
        // pressed.
        collectButton.IsInteractable = isAvailable;
        collectButton.Text = isAvailable
            ? Texts.Say("tap_to_collect_upper", "TAP TO COLLECT!")
            : Texts.Say("completed_upper", "COMPLETED");
    }

    void OnCollectButtonClicked(bool connected)
    {
        // Without a connection nothing changes, so the player can tap again.
        if (!connected)
            return;

        // The button is locked before the callback, so a second tap can't collect again, and a
        // refresh made by the callback has the last word on its state.
        ShowButton(isAvailable: false);
        onCollectClicked?.Invoke();
    }
}
