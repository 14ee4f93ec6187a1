using static Glyphora.Client.Features.Pets.KLVPetAbility;
using static Glyphora.Client.Features.Pets.KLVPetName;

namespace Glyphora.Client.Features.Pets;

/// <summary>
/// The pets. Stored keys and the server's records contain these names, and a card's id is the number of its pet here.
/// </summary>
public enum KLVPetName { GOLDIE, PERSIA, ZAVE, HUSKY, HAMMER, SIMON }

public enum KLVPetAbility
{
    DECREASE_REGULAR_HINT_COST,
    DECREASE_PICKER_HINT_COST,
    BONUS_GOLDEN_APPLES_ON_LEVEL_COMPLETE,
    INCREASE_CHANCE_ALPHABET_TILES_APPEARING,
    INCREASE_VIDEO_REWARD_COINS,
    BONUS_COIN_REWARD_DAILY_BONUS_CHAPTER_REWARD,
}

/// <summary>The range from which an ability's value is drawn, including both ends.</summary>
public readonly record struct KLVPetLevelAbilityRange(int Min, int Max);

/// <summary>What a pet's next step costs: from locked to level 1, or from one level to the next.</summary>
public readonly record struct KLVPetUpgradeRequirement(int Cards, int Coins)
{
    /// <summary>The share of the needed cards that a number of cards makes up, from 0 to 1.</summary>
    public float Progress(decimal cards) => (float)Math.Min(cards / Cards, 1);
}

/// <param name="LevelCurveModifiers">The ability's value at each level; 0 where it is yet to be drawn.</param>
/// <param name="LevelCurveModifierRanges">
/// The range from which the value is drawn at each level; empty if the values are fixed.
/// </param>
public sealed record KLVPetInfo(
    KLVPetName Name, KLVPetAbility Ability, float[] LevelCurveModifiers,
    KLVPetLevelAbilityRange[] LevelCurveModifierRanges)
{
    /// <summary>The name of the picture of the pet's card.</summary>
    public string CardIcon => $"pets/card/{Name}";

    /// <summary>The name of the picture of the pet's head.</summary>
    public string FaceIcon => $"pets/face/{Name}";
}

/// <summary>
/// The data of all pets and the prices of their steps. Each run of the game has its own copy, since it stores drawn
/// values here.
/// </summary>
public sealed class KLVPetsUtils
{
    /// <summary>
    /// The prices of the steps. The first one, which unlocks the pet, must be free, since its button shows no price.
    /// </summary>
    public static readonly KLVPetUpgradeRequirement[] UpgradeRequirements =
    [
        new(2, 0), new(3, 100), new(5, 150), new(8, 200), new(12, 300),
        new(16, 400), new(20, 500), new(25, 700), new(30, 900), new(40, 1200),
    ];

    readonly KLVPetInfo[] petsInfo =
    [
        new(GOLDIE, DECREASE_REGULAR_HINT_COST, Levels(n => 5f * n), []),
        new(PERSIA, DECREASE_PICKER_HINT_COST, Levels(n => 8f * n), []),
        new(ZAVE, BONUS_GOLDEN_APPLES_ON_LEVEL_COMPLETE, Levels(n => (n + 1) / 20f), []),
        new(HUSKY, BONUS_COIN_REWARD_DAILY_BONUS_CHAPTER_REWARD, Levels(_ => 0f),
            Levels(n => new KLVPetLevelAbilityRange(5 * n, 5 * n + 10))),
        new(HAMMER, INCREASE_CHANCE_ALPHABET_TILES_APPEARING, Levels(n => (n + 1) / 20f), []),
        new(SIMON, INCREASE_VIDEO_REWARD_COINS, Levels(n => 3f * n), []),
    ];

    KLVPet[]? pets;

    public IReadOnlyList<KLVPet> AllPetsInfo => pets ??= [.. petsInfo.Select(info => new KLVPet(info))];

    /// <summary>For testers: the next call of <see cref="AllPetsInfo"/> makes new pets.</summary>
    public void QHACK_ResetKLVPetsCollection() => pets = null;

    static T[] Levels<T>(Func<int, T> at) => [.. Enumerable.Range(1, UpgradeRequirements.Length).Select(at)];
}

public static class KLVPetsEcon
{
    /// <summary>The food that one meal takes, for all pets together.</summary>
    public const int FeedCost = 1;

    public static int FedDurationHours => App.GetGameEcon().PetsFedDurationHours;
}
