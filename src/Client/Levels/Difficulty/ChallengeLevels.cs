namespace Glyphora.Client;

/// <summary>
/// Decides which levels are challenge levels. They come at a fixed interval, for players with enough coins, if the
/// server has switched them on. Only the newer level generator can build them.
/// </summary>
public sealed class ChallengeLevels
{
    readonly int unlockLevel = 50;
    readonly int interval = 10;
    readonly int coinBalance = 500;
    readonly bool isSwitchedOn;

    public ChallengeLevels(JsonDictionary gameplayKnobs)
    {
        if (gameplayKnobs.GetDictionary("c_l") is not { } members)
            return;

        var knobs = new JsonDictionary(members);
        isSwitchedOn = true;
        if (knobs.Contains("ul"))
            unlockLevel = knobs.GetInt("ul") is >= 0 and var level ? level : WordLevelGen.NEVER_UNLOCK;
        if (knobs.GetInt("li") is > 0 and var levels)
            interval = levels;
        if (knobs.Contains("cb") && knobs.GetInt("cb") is >= 0 and var coins)
            coinBalance = coins;
    }

    /// <summary>The rules of the present tuning.</summary>
    public static ChallengeLevels Now => new(App.StorageManager.GetKnobs().GetWordGameplayKnobs());

    public bool IsEnabled => isSwitchedOn && LevelContext.Current is { Language: "en", UseNewLevelGen: true };
    public bool IsActive => IsActiveAt(LevelContext.Current.PlayerLevel);
    public bool IsInterval => IsIntervalAt(LevelContext.Current.PlayerLevel);
    public bool IsNextLevel =>
        IsActiveAt(LevelContext.Current.PlayerLevel + 1) && IsIntervalAt(LevelContext.Current.PlayerLevel + 1);

    bool IsActiveAt(int level) => IsEnabled && level >= unlockLevel && !LevelCurveHelper.IsWithinCuratedLevels(level) &&
        LevelContext.Current.Credits >= coinBalance;

    bool IsIntervalAt(int level) => (level - unlockLevel) % interval == 0;
}
