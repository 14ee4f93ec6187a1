using System.Globalization;
using Glyphora.Client.Features.LetterShelf;

namespace Glyphora.Client.Features.BuyAVowel;

/// <summary>Decides when vowels are for sale, and when to remind the player of them.</summary>
public sealed class TZBuyAVowelManager : MonoSingleton<TZBuyAVowelManager>
{
    public const string Vowels = "AEIOU";
    public const string PREF_FTUX_SHOWN = "bav_shown_ftux", PREF_POPUP_SHOWN = "bav_shown_POPUP";

    const string PREF_LEVEL_USED = "bav_used_level", PREF_LEVEL_SHOWN = "bav_shown_level";

    /// <summary>The price of a vowel that is on the wheel once.</summary>
    public static decimal GetVowelPrice => Econ.BAVCost;

    public static bool IsValidToShow => Instance != null && Meta.GetCurrentLanguage() == "en" && IsOrdinaryLevel &&
        GameEcon.IsEnabledAndLevelMet(Meta.PlayerLevel, Econ.BAVLevelUnlock) &&
        CPlayerPrefs.GetInt(PREF_LEVEL_SHOWN, -1) != Meta.PlayerLevel &&
        IsOnSale(DateTimeCheat.Now) && GetAvailableVowelCount > 0;

    public static int GetAvailableVowelCount => Vowels.Count(vowel => LetterShelfPopup.CellsHiding(vowel).Count > 0);

    public static bool CanShowEventPopup =>
        Meta.PlayerLevel - CPlayerPrefs.GetInt(PREF_POPUP_SHOWN, Econ.BAVLevelUnlock) >= Econ.BAVReminderLevelLimit;

    static GameEcon Econ => App.GetGameEcon();

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    static bool IsOrdinaryLevel => LevelContext.Current is { PackInPlay: null, IsPlayingDailyChallenge: false };

    /// <summary>
    /// Whether vowels are sold on this day. Monday counts as 0 and Sunday as -1, so the sale ends each Saturday.
    /// </summary>
    public static bool IsOnSale(DateTime day)
    {
        var week = new GregorianCalendar().GetWeekOfYear(day, CalendarWeekRule.FirstDay, DayOfWeek.Monday);
        return (Econ.BAVWeeklyIntervalModulo <= 0 || week % Econ.BAVWeeklyIntervalModulo == 0) &&
            (int)day.DayOfWeek - 1 >= Econ.BAVStartDayOfWeek;
    }

    /// <summary>Shows the lesson, unless the player has seen it.</summary>
    /// <returns>Whether it comes.</returns>
    public static bool ShowFtux()
    {
        if (CPlayerPrefs.GetInt(PREF_FTUX_SHOWN, -1) != -1)
            return false;

        TZWindowManager.Instance?.ShowUGUIMonolith<TZBuyAVowelFTUXPopup>()
            .WhenSeen(() => CPlayerPrefs.SetInt(PREF_FTUX_SHOWN, 1));
        return true;
    }

    /// <summary>Lets the lesson come in a later level, if a word was found just as it opened.</summary>
    public static void PutFtuxOff()
    {
        if (TZWindowManager.Instance?.IsWindowInQueue<TZBuyAVowelFTUXPopup>()?.Object.Get<VLMWindow>()
            is not { IsClosing: false } lesson)
            return;

        lesson.Withdraw();
        CPlayerPrefs.SetInt(PREF_FTUX_SHOWN, -1);
    }

    public static void ShowBAVEventPopup()
    {
        TZWindowManager.Instance?.ShowUGUIMonolith<TZBuyAVowelEventPopup>(showNext: true);
        CPlayerPrefs.SetInt(PREF_POPUP_SHOWN, Meta.PlayerLevel);
    }

    public static void TrackBuyVowelOnLevel(string level) => CPlayerPrefs.SetString(PREF_LEVEL_USED, level);

    /// <summary>Ends the sale in this level. Extra words do so, too.</summary>
    public static void OnValidWordSubmitted()
    {
        if (IsOrdinaryLevel)
            CPlayerPrefs.SetInt(PREF_LEVEL_SHOWN, Meta.PlayerLevel);
    }

    public static void AppendLevelCompleteData(Dictionary<string, object?> report)
    {
        if (report.TryGetValue("Current Lvl", out var level))
            report["Buy a Vowel Used"] = CPlayerPrefs.GetString(PREF_LEVEL_USED) == $"{level}";
    }

    public static void OnBuyAVowelUpdateFromServer(JsonDictionary settings)
    {
        Econ.BAVLevelUnlock = settings.Setting("ul", Econ.BAVLevelUnlock);
        Econ.BAVReminderLevelLimit = settings.Setting("rll", Econ.BAVReminderLevelLimit);
        Econ.BAVCost = settings.Amount("cp", Econ.BAVCost);
        Econ.BAVStartDayOfWeek = settings.Setting("sd", Econ.BAVStartDayOfWeek);
        Econ.BAVWeeklyIntervalModulo = settings.Setting("wim", Econ.BAVWeeklyIntervalModulo);
    }

    protected override void OnStart() =>
        SettingsHandler.Instance.SubscribeFeature(FeatureSettingsIds.bav, OnBuyAVowelUpdateFromServer);
}
