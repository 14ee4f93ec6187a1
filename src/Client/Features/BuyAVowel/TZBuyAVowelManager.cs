using System.Globalization;
using Glyphora.Client.Features.LetterShelf;

namespace Glyphora.Client.Features.BuyAVowel;

/// <summary>Knows when vowels are for sale, and when to remind of them.</summary>
public sealed class TZBuyAVowelManager : MonoSingleton<TZBuyAVowelManager>
{
    public const string Vowels = "AEIOU";
    public const string PREF_FTUX_SHOWN = "bav_shown_ftux", PREF_POPUP_SHOWN = "bav_shown_POPUP";

    const string PREF_LEVEL_USED = "bav_used_level", PREF_LEVEL_SHOWN = "bav_shown_level";

    /// <summary>For each time that the vowel is on the wheel.</summary>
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

    /// <summary>Monday is day 0. Sunday counts as the day before it, so the sale ends on Saturday.</summary>
    public static bool IsOnSale(DateTime day)
    {
        var week = new GregorianCalendar().GetWeekOfYear(day, CalendarWeekRule.FirstDay, DayOfWeek.Monday);
        return (Econ.BAVWeeklyIntervalModulo <= 0 || week % Econ.BAVWeeklyIntervalModulo == 0) &&
            (int)day.DayOfWeek - 1 >= Econ.BAVStartDayOfWeek;
    }

    /// <summary>Asking uses up the first time.</summary>
    public static bool ShowFtux()
    {
        if (CPlayerPrefs.GetInt(PREF_FTUX_SHOWN, -1) != -1)
            return false;

        CPlayerPrefs.SetInt(PREF_FTUX_SHOWN, 1);
        return true;
    }

    public static void ShowBAVEventPopup()
    {
        TZWindowManager.Instance?.ShowUGUIMonolith<TZBuyAVowelEventPopup>(showNext: true);
        CPlayerPrefs.SetInt(PREF_POPUP_SHOWN, Meta.PlayerLevel);
    }

    public static void TrackBuyVowelOnLevel(string level) => CPlayerPrefs.SetString(PREF_LEVEL_USED, level);

    /// <summary>Any word ends the level's offer, an extra word too.</summary>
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
        Econ.BAVCost = settings.Setting("cp", Econ.BAVCost, 0, 1_000_000);
        Econ.BAVStartDayOfWeek = settings.Setting("sd", Econ.BAVStartDayOfWeek);
        Econ.BAVWeeklyIntervalModulo = settings.Setting("wim", Econ.BAVWeeklyIntervalModulo);
    }

    protected override void OnStart() =>
        SettingsHandler.Instance.SubscribeFeature(FeatureSettingsIds.bav, OnBuyAVowelUpdateFromServer);
}
