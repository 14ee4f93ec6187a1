using System.Collections;
using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Features.WildWeekend;

/// <summary>How far the weekend has come, until when it lasts, and in the end its coins.</summary>
public sealed class WildWeekendPopup : EventPopup
{
    Artwork camp = null!;
    Label description = null!;
    GoalBar goal = null!;
    Countdown timer = null!;
    PushButton buttonPlay = null!, buttonCollect = null!;
    CloseButton buttonClose = null!;
    WildWeekendHandler? weekend;

    public override void Build(Ui ui) => ui.Offer(card =>
    {
        card.Title(out _, "wild_word_event_upper", "WILD WORD EVENT")
            .Close(out buttonClose, Close)
            .Art(out camp, WildWeekendHandler.Picture, 340)
            .Text(out description);
        goal = new(card);
        AddTimer(card, out timer);
        AddPlay(card, out buttonPlay);
        card.Push(out buttonCollect, Tone.Primary, "collect_upper", "COLLECT", OnClick_Collect, 660, 138, 64);
        buttonCollect.Object.IsOn = false;
    });

    /// <summary>"Complete 20 levels by Monday at 12am…", by the player's own clock.</summary>
    public static string Invitation(int levels, DateTime end)
    {
        var local = TimeZoneInfo.ConvertTime(
            new DateTimeOffset(end.AddSeconds(1).Ticks, default), Stage.Current.Calendar.LocalTimeZone);
        var weekday = Texts.Say($"{local.DayOfWeek}".ToLowerInvariant(), $"{local.DayOfWeek}");
        var hour = $"{(local.Hour + 11) % 12 + 1}{(local.Hour < 12 ? "am" : "pm")}";
        var text = Texts.Say(
            "wildweekendpopup_description", "Complete {0} levels by {1} at {2} and get a huge coin reward!");
        return string.Format(text, levels, weekday, hour, local.Hour); // other languages count the hours to 24
    }

    public void Setup(WildWeekendHandler handler)
    {
        Handler = weekend = handler;
        var isComplete = handler.CheckComplete;
        description.Text = isComplete
            ? string.Format(Texts.Say("wildweekendpopup_complete_desc",
                "Congratulations!\nYou've completed {0} levels!\nCollect your reward!"), handler.GetLevelsTotal)
            : Invitation(handler.GetLevelsTotal, handler.GetTimeEnd());
        buttonCollect.Object.IsOn = isComplete;
        buttonPlay.Object.IsOn = buttonClose.Object.IsOn = timer.Object.IsOn = !isComplete;
    }

    protected override void OnStart()
    {
        camp.Object.Grow(1, 0.5f, Ease.OutBack, from: 0.6f).After(0.15f);
        if (weekend == null)
            return;

        weekend.HandleAdvertisedSeen();
        goal.Show(weekend.GetLevelsComplete, weekend.GetLevelsTotal, weekend.GetRewardValue);
        if (weekend.CheckComplete)
            Run(Celebrate());
    }

    protected override void GoToLevel() => Meta.WildWeekedOnContinue();

    IEnumerator Celebrate()
    {
        yield return Wait.Seconds(0.9); // the bar has come to the prize
        TZAudioController.Play("EventWon");
        Sparks.Burst(camp.Object, reach: 3);
        yield return goal.Prize.Punch(0.35f, 0.5f);
        goal.Prize.Breathe(1.1f);
    }

    void OnClick_Collect()
    {
        buttonCollect.IsInteractable = false;
        CoinGrid.Play(Object, weekend!.Collect(), from: goal.Prize, then: Close);
    }
}
