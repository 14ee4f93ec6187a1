using Glyphora.Client.Features.DailyBonus;
using Glyphora.Client.Features.DailyChallenge;

namespace Glyphora.Client.Features.Reminders.Spare;

/// <summary>
/// The reasons for which a player may want to come back. Their numbers are stored, so their order mustn't change.
/// </summary>
public enum RecaptureType
{
    DAILY_BONUS,
    DAILY_CHALLENGE,
    IQ,
    NEW_PUZZLES,
    GET_HARDER,
}

/// <summary>
/// Chooses a reason that the player hasn't heard yet. Nothing uses this now: the reminders of the first two days have
/// taken its place.
/// </summary>
public sealed class TZRecaptureNotifications : Component
{
    public const string SENT_NOTIF = "tz_recapture_installed_sent_notif";

    /// <summary>The texts for each reason, with its name in the analytics and the scene to which it leads.</summary>
    public static readonly IReadOnlyList<(string Title, string Text, string Amp, string Scene)> RecaptureNotifications =
    [
        ("DAILY BONUS HERE!", "Get your free bonus now!", "recapture_daily_bonus", "default"),
        ("DAILY CHALLENGE", "The Daily Challenge is waiting for you!", "recapture_daily_challenge", "challenge"),
        ("TRAIN YOUR BRAIN", "Return and raise your IQ!", "recapture_iq", "game"),
        ("NEW PUZZLES", "New puzzles are available!", "recapture_new_puzzles", "game"),
        ("IT GETS HARDER", "More challenging levels await!", "recapture_it_gets_harder", "game"),
    ];

    static readonly RecaptureType[] All = Enum.GetValues<RecaptureType>();

    public List<RecaptureType> SentNotif { get; private set; } = [];

    public static bool IsFirstDay => App.Player.CreatedAt.AddDays(1) > DateTimeCheat.UtcNow;

    public static bool CanShowNotif(RecaptureType type) => type switch
    {
        RecaptureType.DAILY_BONUS => TZDailyBonusManager.Instance?.CheckAvailable() == true,
        RecaptureType.DAILY_CHALLENGE => TZDailyChallengeManager.FeatureAvailable &&
            TZDailyChallengeManager.CurrentLanguageSupported &&
            TZDailyChallengeManager.Instance is { CurrentChallengeComplete: false },
        RecaptureType.GET_HARDER => KLVChapterManager.Instance is { LevelCompletedInLessThanAverage: true },
        RecaptureType.IQ or RecaptureType.NEW_PUZZLES => true,
        _ => false,
    };

    /// <summary>
    /// A random reason that the player hasn't heard yet. If there is none, the reason that was sent longest ago.
    /// </summary>
    public RecaptureType GetRandonNotif()
    {
        var candidates = All.Where(CanShowNotif).ToList();
        if (candidates.Except(SentNotif).ToList() is { Count: > 0 } fresh)
            return fresh[Stage.Dice.Next(fresh.Count)];

        var oldest = SentNotif.First(candidates.Contains);
        SentNotif.Remove(oldest);
        return oldest;
    }

    protected override void OnCreate()
    {
        if (CompanyDevices.Instance.CompanyDevice)
            Log.Note($"TZRecaptureNotifications Enabled IsFirstDay: {IsFirstDay}");
        SentNotif = Json.Read<List<RecaptureType>>(Stage.Settings.GetString(SENT_NOTIF)) ?? [];
    }
}
