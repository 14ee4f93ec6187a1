using System.Collections;

namespace Glyphora.Client.Features.ReturnGift;

/// <param name="Tier">Chooses the words of the reminder.</param>
public sealed record ReturnGameGiftReward(int Tier = 1, decimal Coins = 0, decimal Spins = 0);

/// <summary>
/// Promises a gift to players who leave the game, and shows it when they are back. No product uses this so far. One
/// that wants it adds the manager with a popup of its own, and gives its economy <see cref="GameEcon.ReturnRewards"/>.
/// </summary>
/// <param name="queuePopup">Asks the main window manager for the product's popup.</param>
public sealed class ReturnGameGiftManager(Func<TZWindowManager, ReturnGameGiftPopup> queuePopup)
    : MonoSingleton<ReturnGameGiftManager>
{
    public const string NotificationTitle = "Fallowmere";

    const string LeftAtKey = "fwm_returngametime";

    static readonly int[] DelayHours = [16, 24, 48, 168];

    ReturnGameGiftPopup? unpaid;
    bool hackedNotifications;

    public static string GetNotificationMessage(ReturnGameGiftReward reward) => reward.Tier switch
    {
        1 => $"We just sent you {reward.Coins} coins!",
        2 => $"We just sent you {reward.Spins} spins + {reward.Coins} coins!",
        3 => $"Last chance to collect your {reward.Spins} spins + {reward.Coins} coins!",
        4 => $"How does {reward.Coins} free coins sound?",
        _ => "",
    };

    public static Extras GetExtraData(int tier) =>
        new Dictionary<string, object?> { ["notification_type"] = $"return_gift_{tier}" };

    public static void KillNotifications() =>
        LocalNotificationsPlugin.KillNotification(NotificationType.FWM_RETURN_GAME_GIFT);

    public static void Reset() => Stage.Settings.DeleteKey("ReturnGameGiftTimer");

    /// <summary>Called when the player has got the gift for this absence.</summary>
    public void MarkPaid()
    {
        unpaid = null;
        Stage.Settings.DeleteKey(LeftAtKey);
    }

    public void CheckReturnGameGiftReward()
    {
        KillNotifications();
        Run(ShowIfDue());
    }

    public void OnPauseGame(bool returnedToGame)
    {
        if (returnedToGame)
        {
            CheckReturnGameGiftReward();
            return;
        }

        if (unpaid.Alive() == null) // a gift that is on the screen is owed until it is collected
            Stage.Settings.SetString(LeftAtKey, VLMDateTime.SerializeInvariant(DateTimeCheat.ServerNow));
        ScheduleNotifications();
        PrefsSerializationManager.SaveNow();
    }

    public void ScheduleNotifications()
    {
        if (!hackedNotifications)
            Post(turn => TimeSpan.FromHours(DelayHours[turn]));
    }

    // For testers: the four reminders come sooner.
    public void TestReturnGameGiftNotifications() => Hack(TimeSpan.FromSeconds(15));
    public void TestReturnGameGiftNotifications2() => Hack(TimeSpan.FromMinutes(1));
    public void TestReturnGameGiftNotifications3() => Hack(TimeSpan.FromMinutes(5));

    public void ClearHacks()
    {
        KillNotifications();
        hackedNotifications = false;
    }

    protected override void OnStart()
    {
        Stage.Quitting += OnQuit;
        CheckReturnGameGiftReward();
    }

    protected override void OnPause(bool paused) => OnPauseGame(returnedToGame: !paused);

    protected override void OnDestroy() => Stage.Quitting -= OnQuit;

    static void Post(Func<int, TimeSpan> delayOf)
    {
        KillNotifications();
        foreach (var (turn, hours) in DelayHours.Index())
        {
            if (App.GetGameEcon().GetReturnReward(App.Player.Level, hours) is { } reward)
            {
                LocalNotificationsPlugin.PostNotification(NotificationType.FWM_RETURN_GAME_GIFT,
                    DateTimeCheat.UtcNow + delayOf(turn), NotificationTitle, GetNotificationMessage(reward),
                    GetExtraData(turn + 1));
            }
        }
    }

    void OnQuit() => OnPauseGame(returnedToGame: false);

    void Hack(TimeSpan step)
    {
        hackedNotifications = true;
        Post(turn => step * (turn + 1));
    }

    IEnumerator ShowIfDue()
    {
        for (var frame = 0; frame < 3; frame++)
            yield return null;
        yield return Wait.Until(() => TZWindowManager.Instance != null && !App.IsAppRelaunchInProgress);

        var econ = App.GetGameEcon();
        var now = DateTimeCheat.ServerNow;
        var hours = (float)(now - VLMDateTime.ParseInvariant(Stage.Settings.GetString(LeftAtKey), now)).TotalHours;
        if (hours < econ.MiniReturnGameGiftOfflineHours)
            Stage.Settings.DeleteKey(LeftAtKey); // otherwise, after a kill, the time of play would count as an absence
        else if (unpaid.Alive() == null && econ.GetReturnReward(App.Player.Level, hours) is { } reward)
            (unpaid = queuePopup(TZWindowManager.Instance!)).Setup(reward);
    }
}
