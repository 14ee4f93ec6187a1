/*
 * Settles which prepared level curve applies and derives from it how many levels are prepared,
 * which are curated, whether skipping and the difficulty setting are on, and which file to read.
 * GetLCS makes the choice from the language and the economy's number, and the overloads that take
 * a curve map it to an answer. The last number and its curve are kept in Seen, so the result can
 * depend on earlier calls.
 */
namespace Glyphora.Client;

/// <summary>The prepared level curves. The server chooses which one a player gets.</summary>
public enum LevelCurveSwitch
{
    Unspecified = 0,
    v1 = 1,
    v2 = 2,
    v3 = 3,
}

/// <summary>
/// Answers what depends on the level curve. Methods without a curve as parameter use the current one.
/// </summary>
public static class LevelCurveHelper
{
    const int LastCuratedLevelOfV3 = 500;

    sealed class Seen
    {
        public int Raw = -1;
        public LevelCurveSwitch Value = LevelCurveSwitch.Unspecified;
    }

    public static int MaxPredefinedLevels => GetMaxPredefinedLevels(GetLCS());

    /// <summary>
    /// Other languages return before Seen is touched, so the English choice is still there when the
    /// language changes back.
    /// </summary>
    public static LevelCurveSwitch GetLCS()
    {
        var context = LevelContext.Current;
        if (context.Language != "en")
            return LevelCurveSwitch.v1;

        var seen = Stage.One<Seen>();
        var raw = context.Econ.LevelCurveSwitch;
        if (raw != seen.Raw)
        {
            // If the server's number is unknown, the last curve stays.
            if (Enum.IsDefined((LevelCurveSwitch)raw))
                seen.Value = (LevelCurveSwitch)raw;
            // Catches 0 as well as an unknown number before any known one. After v3, 0 gives v1,
            // whereas an undefined 7 keeps v3.
            if (seen.Value == LevelCurveSwitch.Unspecified)
                seen.Value = LevelCurveSwitch.v1;
            // Kept for unknown numbers too, so the same number isn't examined again.
            seen.Raw = raw;
        }

        return seen.Value;
    }

    public static bool IsLCS(LevelCurveSwitch curveSwitch) => curveSwitch == GetLCS();

    public static bool IsWithinCuratedLevels(int level) => IsWithinCuratedLevels(GetLCS(), level);

    public static bool IsWithinCuratedLevels(LevelCurveSwitch curveSwitch, int level) => curveSwitch switch
    {
        LevelCurveSwitch.v2 => level <= GetMaxPredefinedLevels(curveSwitch),
        LevelCurveSwitch.v3 => level <= LastCuratedLevelOfV3,
        _ => false,
    };

    public static bool IsLevelSkippingEnabled(int level) => IsLevelSkippingEnabled(GetLCS(), level);

    /// <summary>
    /// On v3, level 500 can't be skipped but 501 can; v2 forbids skipping even past its 150 levels.
    /// </summary>
    public static bool IsLevelSkippingEnabled(LevelCurveSwitch curveSwitch, int level) => curveSwitch switch
    {
        LevelCurveSwitch.v2 => false,
        LevelCurveSwitch.v3 => !IsWithinCuratedLevels(curveSwitch, level),
        _ => true,
    };

    public static bool IsDifficultySettingEnabled() => IsDifficultySettingEnabled(GetLCS());

    public static bool IsDifficultySettingEnabled(LevelCurveSwitch curveSwitch) => curveSwitch == LevelCurveSwitch.v1;

    public static string GetPredefinedLevelTextAssetFileName() => GetPredefinedLevelTextAssetFileName(GetLCS());

    /// <summary>
    /// Checks the language itself, since a caller may pass v3 while another language is set; that
    /// gives "Flattened_Levels".
    /// </summary>
    public static string GetPredefinedLevelTextAssetFileName(LevelCurveSwitch curveSwitch) =>
        (LevelContext.Current.Language, curveSwitch) switch
        {
            ("en", LevelCurveSwitch.v3) => "Flattened_Levels_LCS3",
            ("en", LevelCurveSwitch.v2) => "Flattened_Levels_2023",
            _ => "Flattened_Levels",
        };

    /// <summary>
    /// On v3 this exceeds the curated limit, so levels 501 to 1000 count as predefined but not as
    /// curated.
    /// </summary>
    static int GetMaxPredefinedLevels(LevelCurveSwitch curveSwitch) => curveSwitch switch
    {
        LevelCurveSwitch.v3 => 1000,
        LevelCurveSwitch.v2 => 150,
        _ => 0,
    };
}
