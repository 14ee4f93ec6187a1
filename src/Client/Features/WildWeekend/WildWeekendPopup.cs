/*
 * Presents the weekend event in one of two states, still running towards the target or ready to
 * pay. Build makes all parts, Setup picks the state and shows or hides the buttons to match, and
 * OnStart then animates what Setup has chosen. Setup therefore has to come before OnStart, which
 * otherwise only lights the fire. The award is paid by the handler's Collect; the popup just shows
 * the coins.
 */
using System.Collections;
using System.Numerics;
using Glyphora.Client.Features.LiveEvents;
using SkiaSharp;

namespace Glyphora.Client.Features.WildWeekend;

/// <summary>Shows how many levels are done and until when the event lasts, and pays the award.</summary>
public sealed class WildWeekendPopup : EventPopup
{
    SceneObject camp = null!, fire = null!;
    Label description = null!;
    GoalBar goal = null!;
    Countdown timer = null!;
    PushButton buttonPlay = null!, buttonCollect = null!;
    CloseButton buttonClose = null!;
    WildWeekendHandler? weekend;

    public override void Build(Ui ui) => ui.Card(card =>
    {
        card.Title(out _, "wild_word_event_upper", "WILD WORD EVENT")
            .Close(out buttonClose, Close)
            .View(out camp, "camp", Camp.PaintView)
            .Text(out description);
        LightFire();
        goal = new(card);
        AddTimer(card, out timer);
        // If the time runs out while the popup is open, only the sentence changes; the buttons
        // stay as Setup left them.
        timer.Ended += () => description.Text = Over;
        AddPlay(card, out buttonPlay);
        card.Push(out buttonCollect, Tone.Primary, "collect_upper", "COLLECT", OnClick_Collect, 660, 138, 64);
        buttonCollect.Object.IsOn = false;
    });

    /// <summary>The sentence "Complete 20 levels by Monday at 12am…", in the player's local time.</summary>
    public static string Invitation(int levels, DateTime end)
    {
        // The end is read as UTC. The added second turns an end at 23:59:59 into midnight, so the
        // text names Monday at 12am and not Sunday at 11pm.
        var local = TimeZoneInfo.ConvertTime(
            new DateTimeOffset(end.AddSeconds(1).Ticks, default), Stage.Current.Calendar.LocalTimeZone);
        var weekday = Texts.Say($"{local.DayOfWeek}".ToLowerInvariant(), $"{local.DayOfWeek}");
        // Turns 0 to 23 into a 12-hour clock: 0 gives 12am, 12 gives 12pm and 13 gives 1pm.
        var hour = $"{(local.Hour + 11) % 12 + 1}{(local.Hour < 12 ? "am" : "pm")}";
        var text = Texts.Say(
            "wildweekendpopup_description", "Complete {0} levels by {1} at {2} and get a huge coin reward!");
        return string.Format(text, levels, weekday, hour, local.Hour); // some languages use the hour from 0 to 23
    }

    public void Setup(WildWeekendHandler handler)
    {
        Handler = weekend = handler;
        var isComplete = handler.GetLevelsComplete >= handler.GetLevelsTotal; // the end takes no award away
        description.Text = isComplete
            ? string.Format(Texts.Say("wildweekendpopup_complete_desc",
                "Congratulations!\nYou've completed {0} levels!\nCollect your reward!"), handler.GetLevelsTotal)
            : Invitation(handler.GetLevelsTotal, handler.GetTimeEnd());
        buttonCollect.Object.IsOn = isComplete;
        // When the award is due, play, close and timer all give way to the collect button.
        buttonPlay.Object.IsOn = buttonClose.Object.IsOn = timer.Object.IsOn = !isComplete;
    }

    protected override void OnStart()
    {
        // Breathing starts only after the growth has ended, so the two don't change the size at
        // the same time.
        fire.Grow(1, 0.6f, Ease.OutBack, from: 0.2f).After(0.15f).Then(() => fire.Breathe(to: 1.1f, seconds: 0.24f));
        if (weekend == null)
            return;

        // Marks the event as seen however the popup was opened, so it won't be introduced again in
        // this run.
        weekend.HandleAdvertisedSeen();
        goal.Show(weekend.GetLevelsComplete, weekend.GetLevelsTotal, weekend.GetRewardValue);
        // The visible collect button stands for a reached target, as decided in Setup.
        if (buttonCollect.Object.IsOn)
            Run(Celebrate());
    }

    protected override void GoToLevel() => Meta.WildWeekedOnContinue();

    IEnumerator Celebrate()
    {
        yield return Wait.Seconds(0.9); // until the bar has reached the prize
        TZAudioController.Play("EventWon");
        Sparks.Burst(fire, reach: 3);
        yield return goal.Prize.Punch(0.35f, 0.5f);
        goal.Prize.Breathe(1.1f);
    }

    void LightFire()
    {
        // Has to lie on the logs that Camp.PaintView paints at (0.7, 0.88) of its box. If either
        // moves alone, the flame leaves its hearth.
        var hearth = new Vector2(161, -168);
        camp.Pin("Glow", hearth + new Vector2(0, 56), new(470, 216)).Shimmer()
            .Add(new Painting(Camp.PaintGlow, state: "campfire's glow") { Sharpness = 0.25f });
        fire = camp.Pin("Fire", hearth, new(130, 160));
        // Puts the pivot at the foot, so the flame grows and breathes upwards from the logs
        // instead of from its middle.
        fire.Pivot = new(0.5f, 0);
        fire.Add(new Painting(Camp.PaintFlame, margin: 10, state: "campfire"));
        var embers = camp.Pin("Embers", hearth + new Vector2(0, 70), default);
        embers.IsCalm = true;
        embers.Add(new Particles
        {
            Rate = 6, Area = new(50, 10), Life = (1, 2), Speed = (50, 110), Direction = (70, 110), Size = (4, 9),
            Tints = [new SKColor(255, 214, 90), new SKColor(255, 140, 60)],
        }).Play();
    }

    void OnClick_Collect()
    {
        // Goes off before paying, so a second tap can't start another round of coins.
        buttonCollect.IsInteractable = false;
        // Collect pays at once and returns the sum, so the coins on screen only illustrate it. The
        // popup closes when they are done.
        CoinGrid.Play(Object, weekend!.Collect(), from: goal.Prize, then: Close);
    }
}
