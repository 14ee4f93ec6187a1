using System.Globalization;
using System.Text.Json;

namespace Glyphora.Client.Levels;

/// <summary>
/// Now and then a level is a challenge level: at an interval of levels, for players with enough coins, once the
/// server has switched it on.
/// </summary>
public sealed class ChallengeLevels
{
    readonly int unlockLevel = 50;
    readonly int interval = 10;
    readonly int coinBalance = 500;
    readonly bool isSwitchedOn;

    public ChallengeLevels(JsonElement? gameplayKnobs)
    {
        if (gameplayKnobs is not { ValueKind: JsonValueKind.Object } knobs
            || !knobs.TryGetProperty("c_l", out var own) || own.ValueKind != JsonValueKind.Object)
            return;

        isSwitchedOn = true;
        if (ReadInteger(own, "ul") is { } level)
            unlockLevel = level < 0 ? WordLevelGen.NEVER_UNLOCK : level;
        if (ReadInteger(own, "li") is { } levels)
            interval = levels < 1 ? 10 : levels;
        if (ReadInteger(own, "cb") is { } coins)
            coinBalance = coins < 0 ? 500 : coins;
    }

    public bool IsEnabled => isSwitchedOn && LevelContext.Current.Language == "en";
    public bool IsActive => IsActiveAt(LevelContext.Current.PlayerLevel);
    public bool IsInterval => IsIntervalAt(LevelContext.Current.PlayerLevel);
    public bool IsNextLevel =>
        IsActiveAt(LevelContext.Current.PlayerLevel + 1) && IsIntervalAt(LevelContext.Current.PlayerLevel + 1);

    bool IsActiveAt(int level) => IsEnabled && level >= unlockLevel && LevelContext.Current.Credits >= coinBalance;
    bool IsIntervalAt(int level) => (level - unlockLevel) % interval == 0;

    /// <summary>A remote number by its text: 0 when it isn't one, none when the key is absent.</summary>
    internal static int? ReadInteger(JsonElement json, string key) =>
        !json.TryGetProperty(key, out var value) ? null
        : int.TryParse(value.ToString(), CultureInfo.InvariantCulture, out var number) ? number
        : 0;
}
