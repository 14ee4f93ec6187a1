using static Glyphora.Client.Features.Pets.KLVPetAbility;

namespace Glyphora.Client.Features.Pets;

// How the pets help in a level, and what the analytics hear about that.
public sealed partial class KLVPetsManager
{
    public LevelTracking LevelTrackingInfo { get; } = new();

    /// <summary>How many coins a pet adds to daily bonuses and chapter rewards.</summary>
    public static int BonusCoins => (int)GetLevelCurveModifier(BONUS_COIN_REWARD_DAILY_BONUS_CHAPTER_REWARD);

    static bool IsPlayingDailyChallenge => LevelContext.Current.IsPlayingDailyChallenge;

    /// <summary>
    /// Calculates how much golden currency a pet adds for the level's streaks. The pet remembers the result.
    /// </summary>
    public static int ReckonGoldenApplesBonus(GameLevel level)
    {
        if (GetPetByAbility(BONUS_GOLDEN_APPLES_ON_LEVEL_COMPLETE) is not { } pet || !pet.IsActive())
            return 0;

        var bonus = Math.Round((decimal)GetLevelCurveModifier(pet.Info.Ability) * level.GoldenApplesStreaks).Whole();
        pet.CachedValueModifier = bonus;
        return bonus;
    }

    public static Dictionary<string, object?>? GetBonusGoldenApplesRewardTrackingParameters(GameLevel level) =>
        ReckonGoldenApplesBonus(level) is > 0 and var bonus ? new() { ["Pet Ability: Zave Bonus"] = bonus } : null;

    public void AppendLevelCompleteData(Dictionary<string, object?> curData)
    {
        if (IsPlayingDailyChallenge)
            return;

        if (LevelTrackingInfo.HasBonusAlphabetTile)
            curData["Bonus Alphabet Tile"] = LevelTrackingInfo.GainedBonusAlphabetTile;
        ResetLevelCompleteEventTracking();
    }

    public void Tracking_HasAlphabetTile() => LevelTrackingInfo.HasAlphabetTileInLevel = true;

    public void Tracking_HasBonusAlphabetTile() => LevelTrackingInfo.HasBonusAlphabetTile = true;

    public void Tracking_GainedBonusAlphabetTile() =>
        LevelTrackingInfo.GainedBonusAlphabetTile |= LevelTrackingInfo.HasBonusAlphabetTile;

    public void ResetLevelCompleteEventTracking()
    {
        LevelTrackingInfo.HasAlphabetTileInLevel = false;
        LevelTrackingInfo.HasBonusAlphabetTile = false;
        LevelTrackingInfo.GainedBonusAlphabetTile = false;
    }
}
