namespace Glyphora.Client.Features.DailyChallenge;

/// <summary>
/// The times and names of a day's two challenges. The morning's ends at noon, the evening's at local midnight.
/// </summary>
public static class TZDailyChallengeManagerHelper
{
    public const int MORNING_MIN_HOUR = 0, MORNING_MAX_HOUR = 12, EVENING_MIN_HOUR = 12, EVENING_MAX_HOUR = 24;

    public static bool MorningChallengeAvailableNow =>
        DateTimeCheat.Now.Hour is >= MORNING_MIN_HOUR and < MORNING_MAX_HOUR;

    public static bool EveningChallengeAvailableNow => !MorningChallengeAvailableNow;

    public static DateTime MorningBeginTime => DateTimeCheat.Today.AddHours(MORNING_MIN_HOUR);
    public static DateTime EveningBeginTime => DateTimeCheat.Today.AddHours(EVENING_MIN_HOUR);
    public static DateTime EveningEndTime => DateTimeCheat.Today.AddHours(EVENING_MAX_HOUR);

    /// <summary>Whether the current challenge waits to be played.</summary>
    public static bool IsAnyChallengeAvailableAndIncompleted => Manager?.ChallengeOfNow() is { Done: false };

    static TZDailyChallengeManager? Manager => TZDailyChallengeManager.Instance;

    public static TimeSpan GetTimeSpanToNextChallenge() =>
        (MorningChallengeAvailableNow ? EveningBeginTime : EveningEndTime) - DateTimeCheat.Now;

    /// <summary>Whether this is the current challenge: today's, and that of this time of day.</summary>
    public static bool IsCurrent(DateTime day, bool isMorning) =>
        day == DateTimeCheat.Today && isMorning == MorningChallengeAvailableNow;

    public static string GetLocMorningChallenge() => Texts.Say("morning_challenge_upper", "MORNING CHALLENGE");

    public static string GetLocEveningChallenge() => Texts.Say("evening_challenge_upper", "EVENING CHALLENGE");

    /// <summary>What the server calls the morning and the evening.</summary>
    public static string Code(bool isMorning) => isMorning ? "m" : "e";

    public static string PictureOf(bool isMorning) => isMorning ? "sun" : "crescent-moon";

    /// <summary>The month's name, in capitals.</summary>
    public static string NameOfMonth(int month)
    {
        var name = System.Globalization.DateTimeFormatInfo.InvariantInfo.GetMonthName(month).ToLowerInvariant();
        return Texts.Say(name, name).ToUpperInvariant();
    }

    /// <summary>
    /// Does what the buttons of the daily challenge do: opens the calendar or, in some products, starts a waiting
    /// challenge at once.
    /// </summary>
    public static void Enter()
    {
        var meta = App.GetBehavior().MetaGameBehavior;
        if (meta.IsLoadingScene) // the player has gone elsewhere meanwhile
            return;
        if (meta.SupportsDailyChallengeDisplayAndNavigationUpdate && IsAnyChallengeAvailableAndIncompleted)
            EnterDailyChallengeGameplay(forcePlayTodaysLevel: true);
        else
            ShowDailyChallengePopup();
    }

    public static void EnterDailyChallengeGameplay(bool forcePlayTodaysLevel) => Manager?.Play(
        forcePlayTodaysLevel ? DateTimeCheat.Today : Manager.Status.PlayingDate, MorningChallengeAvailableNow);

    public static void ShowDailyChallengePopup()
    {
        AmplitudePluginHelper.LastFeatureAccessPoint = MorningChallengeAvailableNow
            ? FeatureAccessPoints.dc_lobbymenu_morning_button
            : FeatureAccessPoints.dc_lobbymenu_evening_button;
        TZWindowManager.Instance?.ShowUGUIMonolith<TZDailyChallengeV2Popup>();
    }

    public static TZMessagePopup? ShowConnectionRequired()
    {
        var message = TZWindowManager.Instance?.ShowUGUIMonolith<TZMessagePopup>(showNext: true);
        message?.SetupInternetRequired();
        return message;
    }
}
