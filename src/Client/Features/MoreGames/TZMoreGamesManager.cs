namespace Glyphora.Client.Features.MoreGames;

/// <summary>
/// Counts our games on this machine, and decides when they pay. The list of games may also open after the daily gift.
/// Players who install none of them for some days aren't shown it again for some weeks.
/// </summary>
public sealed class TZMoreGamesManager : MonoSingleton<TZMoreGamesManager>
{
    const string StoredRest = "prefs_moregames_time", StoredCollect = "moregames_n_c";
    static readonly TimeSpan LongestRest = TimeSpan.FromDays(366);

    const string StoredIgnored = "moregames_n_i_d";

    bool popupShowingFromBonusCollect;

    public static int GamesInstalled => InstalledAppsPlugin.PackagesToCheck.Count(app => app.IsInstalled);

    public static int TotalBonus => GamesInstalled * Econ.MoreGamesReward;

    public static bool CanShowMoreGames =>
        IsAvailable && InstalledAppsPlugin.Fetched && InstalledAppsPlugin.PackagesToCheck.Count > 0;

    public static bool CanCollect => DateTimeCheat.IsOver(NextMoreGamesCollectTime, TimeSpan.FromDays(1));

    public static DateTime NextMoreGamesCollectTime
    {
        get => Read(StoredCollect);
        private set => CPlayerPrefs.SetString(StoredCollect, VLMDateTime.SerializeInvariant(value));
    }

    /// <summary>How often in a row the list was shown after the daily gift while no game was installed.</summary>
    public static int ConsecutiveNoInstallDays
    {
        get => Stage.Settings.GetInt(StoredIgnored);
        private set => Stage.Settings.SetInt(StoredIgnored, value);
    }

    static bool IsAvailable => GameEcon.IsEnabledAndLevelMet(App.Player.Level, Econ.MoreGamesUnlockLevel);

    static GameEcon Econ => App.GetGameEcon();

    /// <summary>For testers.</summary>
    public static string GetDebugData() => PrettyPrint.PrintJSON(new Dictionary<string, object?>
    {
        ["Can Show"] = $"level {IsAvailable}, fetched {InstalledAppsPlugin.Fetched}, " +
            $"listed {InstalledAppsPlugin.PackagesToCheck.Count}",
        ["Next Show Time"] = VLMDateTime.SerializeInvariant(Read(StoredRest)),
        ["Next Collect Time"] = VLMDateTime.SerializeInvariant(NextMoreGamesCollectTime),
        ["Consecutive No Install Days"] = ConsecutiveNoInstallDays,
        ["games installed"] = GamesInstalled,
        ["knobs"] = App.StorageManager.GetKnobs().GetWordGameplayKnobs().GetDictionary("mo_ga"),
        ["parsed knobs"] = new Dictionary<string, object?>
        {
            ["lvl"] = Econ.MoreGamesUnlockLevel,
            ["rew"] = Econ.MoreGamesReward,
            ["c_days"] = Econ.MoreGamesDaysWithoutInstall,
            ["np_del"] = Econ.MoreGamesRestDays,
            ["p_del"] = Econ.MoreGamesRestDaysOfPurchaser,
        },
    });

    public void ShowPopupDuringBonusCollectFlow()
    {
        if (!CanShowMoreGames || !CanCollect || !DateTimeCheat.IsOver(Read(StoredRest), LongestRest))
            return;

        popupShowingFromBonusCollect = true;
        TZWindowManager.Instance?.ShowUGUIMonolith<TZMoreGamesPopup>();
    }

    public void HandlePopupClosed()
    {
        if (!popupShowingFromBonusCollect)
            return;

        popupShowingFromBonusCollect = false;
        if (GamesInstalled > 0)
        {
            ConsecutiveNoInstallDays = 0;
            CPlayerPrefs.DeleteKey(StoredRest);
        }
        else if (++ConsecutiveNoInstallDays == Econ.MoreGamesDaysWithoutInstall)
        {
            var rest = App.Player.TotalPurchased > 0 ? Econ.MoreGamesRestDaysOfPurchaser : Econ.MoreGamesRestDays;
            CPlayerPrefs.SetString(StoredRest, VLMDateTime.SerializeInvariant(DateTimeCheat.UtcNow.AddDays(rest)));
            ConsecutiveNoInstallDays = 0;
        }
    }

    /// <summary>Pays for each installed game. This is possible once a day.</summary>
    public static decimal Collect()
    {
        decimal bonus = TotalBonus;
        NextMoreGamesCollectTime = DateTimeCheat.UtcNow.AddDays(1);
        CurrencyController.CreditBeforeShow(bonus, Events.MOREGAMES);
        return bonus;
    }

    protected override void InitMonoSingleton() =>
        Bus.Hear(Notifications.OnInstalledAppsResponded, OnInstalledAppsResponded);

    /// <summary>Looks for installed games when the player comes back, perhaps from one of them.</summary>
    protected override void OnPause(bool paused)
    {
        if (!paused)
            InstalledAppsPlugin.UpdateInstalledApps();
    }

    static DateTime Read(string key) => VLMDateTime.ParseInvariant(CPlayerPrefs.GetString(key), DateTime.MinValue);

    void OnInstalledAppsResponded() => InstalledAppsPlugin.UpdateInstalledApps();
}
