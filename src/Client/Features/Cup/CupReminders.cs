/*
 * Turns the state of a cup into local notifications. ScheduleLPNs kills the start, rank and end
 * kinds and posts them again from the player's current place. ScheduleRewardLPN does the same for
 * the prize alone, and as their kinds differ, neither call disturbs the reminders of the other.
 * Both go through Remind, which drops a slot that the cup has no entry for.
 */
using static Glyphora.Client.NotificationType;

namespace Glyphora.Client.Features.Cup;

/// <summary>
/// Posts the reminders of a cup. They are posted anew after each reply of the server, so that they fit the player's
/// place.
/// </summary>
static class CupReminders
{
    const int ReminderHour = 14, Podium = 5, UpperPlaces = 10;

    /// <summary>
    /// The keys are the slot names in the cup's Notifications. The four rank slots share one kind,
    /// so killing that kind clears whichever of them was posted. Remind indexes this table, so a
    /// slot that is missing here would throw.
    /// </summary>
    static readonly OrderedDictionary<string, (NotificationType Kind, string Name)> Slots = new()
    {
        ["strt"] = (TOURNAMENTSV2_START, "start"),
        ["pod"] = (TOURNAMENTSV2_PLAYERRANK, "podium"),
        ["n_pod"] = (TOURNAMENTSV2_PLAYERRANK, "near_podium"),
        ["def_1"] = (TOURNAMENTSV2_PLAYERRANK, "default_1"),
        ["def_2"] = (TOURNAMENTSV2_PLAYERRANK, "default_2"),
        ["rtc"] = (TOURNAMENTSV2_REWARDTOCLAIM, "reward_to_claim"),
        ["end"] = (TOURNAMENTSV2_ENDINGSOON, "ending_soon"),
    };

    /// <summary>
    /// Adding 10 hours before cutting to the date moves the change of day to 14:00. At 13:00 this
    /// gives 14:00 today, and at exactly 14:00 it gives 14:00 tomorrow.
    /// </summary>
    static DateTime NextDailyTime => DateTimeCheat.ServerNow.AddHours(24 - ReminderHour).Date.AddHours(ReminderHour);

    /// <summary>For testers: all of them come in ten seconds.</summary>
    public static void Blast(Tournament2Data cup)
    {
        foreach (var slot in Slots.Keys)
            Remind(cup, slot, DateTimeCheat.ServerNow.AddSeconds(10));
    }

    public static void ScheduleRewardLPN(Tournament2Data cup)
    {
        LocalNotificationsPlugin.KillNotification(TOURNAMENTSV2_REWARDTOCLAIM);
        if (cup is { Prize: not null, IsRewardClaimed: false })
            Remind(cup, "rtc", NextDailyTime);
    }

    static void Remind(Tournament2Data cup, string slot, DateTime time)
    {
        if (cup.Notifications?.GetValueOrDefault(slot) is not { } info)
            return;

        LocalNotificationsPlugin.PostCustomNotif(
            Slots[slot].Kind, time, info.ImageCollapsed, info.ImageExpanded, NotificationInterval.NO_INTERVAL,
            null, null, new Dictionary<string, object?>
            {
                ["notification_type"] = $"rezidivurar_{Slots[slot].Name}",
                ["content"] = "Image",
                ["slot"] = 3,
            },
            end: slot == "rtc" ? null : DateTime.SpecifyKind(cup.EndDateTime, DateTimeKind.Utc));
    }

    /// <param name="cup">Null if there is none, perhaps since an operator has taken it out.</param>
    public static void ScheduleLPNs(Tournament2Data? cup)
    {
        foreach (var kind in new[] { TOURNAMENTSV2_START, TOURNAMENTSV2_PLAYERRANK, TOURNAMENTSV2_ENDINGSOON })
            LocalNotificationsPlugin.KillNotification(kind);
        if (cup == null)
            return;

        if (!cup.HasPlayerJoined())
        {
            if (NextDailyTime >= cup.StartDateTime && cup.IsUnlocked())
                Remind(cup, "strt", NextDailyTime);
            return;
        }

        // The first match wins: with rank 7, a previous rank of 3 gives "n_pod" and one of 8 gives
        // "def_1".
        var slot = cup.PlayerRank <= Podium ? "pod"
            : cup.PreviousRank <= Podium ? "n_pod"
            : cup.PlayerRank <= UpperPlaces ? "def_1" : "def_2";
        // If the next daily time is on Tuesday and the cup ends on Thursday at 12:00, this posts
        // for Tuesday and Wednesday.
        for (var time = NextDailyTime; time < cup.EndDateTime; time = time.AddDays(1))
            Remind(cup, slot, time);

        var notice = cup.Notifications?.GetValueOrDefault("end")?.MinsToFireBeforeTournamentEnds ?? 0;
        var untilThen = cup.EndDateTime - DateTimeCheat.ServerNow - TimeSpan.FromMinutes(notice);
        // With an end at 18:00 and a notice of 60 minutes the reminder is due at 17:00. Later than
        // that the difference is negative and nothing is posted.
        if (untilThen >= TimeSpan.Zero)
            Remind(cup, "end", DateTimeCheat.Now + untilThen);
    }
}
