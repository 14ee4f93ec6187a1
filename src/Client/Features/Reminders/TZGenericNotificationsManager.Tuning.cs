using static Glyphora.Client.NotificationType;

namespace Glyphora.Client.Features.Reminders;

// Which of the game's own reminders there are, when they come, and what they show.
public sealed partial class TZGenericNotificationsManager
{
    const string Group = "glyphora_notifications";

    bool hint48Enabled, hint1Enabled;
    bool dailyBonusEnable = true, postAdEnabled = true, levelAnswerEnabled = true;
    bool dcMorningReminderEnabled = true, dcEveningReminderEnabled = true;
    int hint1Hours = 1, hint2Hours = 48, levelAnswerHours = 1;
    string urlEngagementImg = "/files/GlyphoraRpnImg/FreeHint1hr.png";

    /// <summary>
    /// The beginning of a picture's address, which ends with the level and ".png". Unless the tuning names a folder,
    /// all levels have the same picture.
    /// </summary>
    string urlEngagementBase = "/files/GlyphoraRpnImg/FreeHint1hr.png?level=";

    string urlPostAdImg = Meta.NotifImgUrlPostAd;

    public string UrlDailyBonusImg { get; private set; } = Meta.NotifImgUrlDailyBonus;

    /// <summary>
    /// Reads the switches from the first reply of the server that has them. They stay as they are until the game ends.
    /// </summary>
    public void ReadFromKnobs()
    {
        if (App.StorageManager.GetKnobs().GetGenericNofications()?.GetValueOrDefault(Group) is not
            Dictionary<string, object?> group)
            return;

        var knobs = new JsonDictionary(group);
        hint48Enabled = Switch("free_hint_48_enable", FREE_HINT_48);
        hint1Enabled = Switch("free_hint_1_enable", FREE_HINT_1);
        dailyBonusEnable = Switch("daily_bonus_enable", BONUS_CREDITS);
        postAdEnabled = Switch("post_ad_enable", POST_AD);
        levelAnswerEnabled = Switch("level_answer_enabled", LEVEL_ANSWER);
        dcMorningReminderEnabled = Switch("dc_morning_reminder_enable", DC_REMINDER_M);
        dcEveningReminderEnabled = Switch("dc_evening_reminder_enable", DC_REMINDER_E);

        hint1Hours = knobs.Amount("engagement_1", hint1Hours);
        hint2Hours = knobs.Amount("engagement_2", hint2Hours);
        levelAnswerHours = knobs.Amount("level_answer_hours", levelAnswerHours);
        urlEngagementImg = knobs.GetString("engagement_image", urlEngagementImg);
        urlEngagementBase = knobs.GetString("level_image_url", urlEngagementBase);
        UrlDailyBonusImg = knobs.GetString("daily_bonus_image", UrlDailyBonusImg);
        urlPostAdImg = knobs.GetString("post_ad_image", urlPostAdImg);

        NotificationCenter.DefaultCenter.RemoveObserver(this, Notifications.OnServerSync);
        CheckIn();

        bool Switch(string key, NotificationType kind)
        {
            var isOn = knobs.GetBool(key);
            if (!isOn)
                CancelDisabledNotification(kind);
            return isOn;
        }
    }

    static void CancelDisabledNotification(NotificationType kind)
    {
        Log.Note($"The reminder {kind} is switched off.");
        LocalNotificationsPlugin.KillNotification(kind);
    }
}
