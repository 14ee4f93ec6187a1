using static Glyphora.Client.Features.Pets.KLVPetAbility;
using static Glyphora.Client.Features.Pets.KLVPetName;

namespace Glyphora.Client.Features.Pets;

/// <summary>These names are in stored keys and in the server's record. A card's id is its pet's number here.</summary>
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

/// <summary>Both ends belong to it.</summary>
public readonly record struct KLVPetLevelAbilityRange(int Min, int Max);

/// <summary>What one step costs: from being locked to level 1, or from a level to the next.</summary>
public readonly record struct KLVPetUpgradeRequirement(int Cards, int Coins)
{
    /// <summary>How far so many cards get towards it, from 0 to 1.</summary>
    public float Progress(decimal cards) => (float)Math.Min(cards / Cards, 1);
}

/// <param name="LevelCurveModifiers">The ability's value at each level; 0 where it is yet to be drawn.</param>
/// <param name="LevelCurveModifierRanges">What it is drawn from at each level; empty for fixed values.</param>
public sealed record KLVPetInfo(
    KLVPetName Name, KLVPetAbility Ability, float[] LevelCurveModifiers,
    KLVPetLevelAbilityRange[] LevelCurveModifierRanges)
{
    /// <summary>The name of a picture: its head on a card.</summary>
    public string CardIcon => $"pets/card/{Name}";

    /// <summary>The name of a picture: its head alone.</summary>
    public string FaceIcon => $"pets/face/{Name}";
}

/// <summary>Who the pets are and what they cost. Each run of the game has its own copy, to draw values into.</summary>
public sealed class KLVPetsUtils
{
    /// <summary>Unlocking has to be free: its button shows no price.</summary>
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

    /// <summary>For testers: whoever asks next gets new pets.</summary>
    public void QHACK_ResetKLVPetsCollection() => pets = null;

    static T[] Levels<T>(Func<int, T> at) => [.. Enumerable.Range(1, UpgradeRequirements.Length).Select(at)];
}

public static class KLVPetsEcon
{
    /// <summary>The food that one meal takes, for all pets together.</summary>
    public const int FeedCost = 1;

    public static int FedDurationHours => App.GetGameEcon().PetsFedDurationHours;
}
