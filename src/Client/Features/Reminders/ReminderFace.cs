using System.Text.RegularExpressions;
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.NotificationType;

namespace Glyphora.Client.Features.Reminders;

/// <summary>The words and the picture of a reminder. If it brings none, it gets those of its kind.</summary>
/// <param name="Sent">
/// The picture that the server has sent; null if there is none, or if it couldn't be fetched.
/// </param>
/// <param name="Picture">The name of the game's own picture.</param>
sealed partial record ReminderFace(string Title, string Text, SKImage? Sent, string Picture)
{
    const string Chest = "reminders/chest";
    const int DesktopSize = 256;

    /// <summary>Tells the key of a text from the words themselves.</summary>
    [GeneratedRegex("^[a-z0-9]+(_[a-z0-9]+)+$")]
    private static partial Regex KeyForm { get; }

    public static ReminderFace Of(ScheduledNotification reminder)
    {
        var key = $"reminder_{WordsOf(reminder.Type)}";
        return new(
            Say(reminder.Title is { Length: > 0 } title ? title : $"{key}_upper"),
            Say(reminder.Message is { Length: > 0 } text ? text : key),
            FindPicture(reminder.Settings), PictureOf(reminder.Type));

        static string Say(string text) => KeyForm.IsMatch(text) ? Localization.Localize(text) : text;
    }

    public static void AddPictures() => Pictures.Add(
        Chest, canvas => Painters.Chest.Wooden.Paint(canvas, Theme.Look, new(256, 440), 440, hasGround: false));

    public void Paint(SKCanvas canvas, Look look, SKRect box)
    {
        if (Sent != null)
            Pictures.ShowOnce(canvas, Sent, box);
        else
            look.Pictures.Show(canvas, Picture, box.Centre, box.Width);
    }

    /// <summary>Paints the picture for a message of the desktop.</summary>
    public SKImage Paint()
    {
        using var surface = SKSurface.Create(new SKImageInfo(DesktopSize, DesktopSize));
        Paint(surface.Canvas, Theme.Look, SKRect.Create(DesktopSize, DesktopSize).Shrunk(8));
        return surface.Snapshot();
    }

    static SKImage? FindPicture(Dictionary<string, object?> settings) => new[]
    {
        LocalNotificationsPlugin.SETTINGS_IMG_URL, LocalNotificationsPlugin.SETTINGS_CUSTOM_IMG_SMALL,
        LocalNotificationsPlugin.SETTINGS_CUSTOM_IMG_LARGE,
    }.Select(key => $"{settings.GetValueOrDefault(key)}").Where(name => name != "")
        .Select(ImageRequest.LoadLocally).FirstOrDefault(picture => picture != null);

    /// <summary>
    /// The KEY of a kind's texts. Its title is reminder_KEY_upper, and its sentence is reminder_KEY. Kinds whose
    /// reminders always bring their own words share the last one.
    /// </summary>
    static string WordsOf(NotificationType kind) => kind switch
    {
        DBC_CONSECUTIVE_USER_LOGIN or DBC_LAPSED_USER_LOGIN => "calendar",
        CONSECUTIVE_USER_DAILY_CHALLENGE or LAPSED_USER_DAILY_CHALLENGE => "challenge",
        CONSECUTIVE_USER_GENERIC_WORKOUT or LAPSED_USER_GENERIC_WORKOUT => "workout",
        JIGSAW_PUZZLE => "jigsaw",
        TOURNAMENTSV2_START => "cup_start",
        TOURNAMENTSV2_PLAYERRANK => "cup_rank",
        TOURNAMENTSV2_REWARDTOCLAIM => "cup_prize",
        TOURNAMENTSV2_ENDINGSOON => "cup_end",
        FREE_HINT_48 => "letter",
        KLV_PET_HUNGRY => "pets",
        NEW_LIBRARY_BOOKS => "books",
        TOURNAMENTS_ENDED => "tier",
        _ => "news",
    };

    static string PictureOf(NotificationType kind) => kind switch
    {
        BONUS_CREDITS or INSTALL_RECAPTURE or FWM_RETURN_GAME_GIFT => "gift",
        DBC_CONSECUTIVE_USER_LOGIN or DBC_LAPSED_USER_LOGIN => Chest,
        FREE_HINT_48 or FREE_HINT_1 or LEVEL_ANSWER => "light-bulb",
        DC_REMINDER_M or CONSECUTIVE_USER_DAILY_CHALLENGE or LAPSED_USER_DAILY_CHALLENGE => "sun",
        DC_REMINDER_E => "crescent-moon",
        CONSECUTIVE_USER_GENERIC_WORKOUT or LAPSED_USER_GENERIC_WORKOUT => "reminders/brain",
        LIFECYCLE_DRIP or LIFECYCLE_COND or POST_AD => "basket",
        KLV_PET_HUNGRY => "pet-food",
        NEW_LIBRARY_BOOKS => "books",
        LOVE_STORIES_EVENT_START or LOVE_STORIES_EVENT_END => "love/stories",
        TOKENIZED_STARTER_PACK or TRIFOLD_SALE_OFFERS or
            SNAKE_PROMO_SALE_V1_START or SNAKE_PROMO_SALE_V1_END => "shopping-bags",
        DAILY_BIBLE_VERSE => "open-book",
        TOURNAMENTS_ENDED or TOURNAMENTSV2_START or TOURNAMENTSV2_PLAYERRANK or
            TOURNAMENTSV2_REWARDTOCLAIM or TOURNAMENTSV2_ENDINGSOON => "trophy",
        JIGSAW_PUZZLE => "reminders/piece",
        _ => "bell",
    };
}
