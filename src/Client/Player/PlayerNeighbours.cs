namespace Glyphora.Client;

/// <summary>
/// Stands in for the features that the player's record and the economy ask something, until they exist.
/// Nothing is added here: a feature that comes is called directly, and its stand-in goes.
/// </summary>
public sealed class PlayerNeighbours
{
    public static PlayerNeighbours Current => Stage.One<PlayerNeighbours>();

    public IPets? Pets { get; set; }
    public IDailyBonus? DailyBonus { get; set; }
}

public interface IPet
{
    string Name { get; }
    int Cards { get; }
}

/// <param name="AmountSpent">The food that the pets ate.</param>
public sealed record FoodSpent(int AmountSpent, int PreviousFood, int CurrentFood);

public interface IPets
{
    IPet? GetRandomPet();

    /// <summary>The pet at this place among all pets, or null.</summary>
    IPet? GetPet(int index);

    /// <param name="pet">Null for a pet drawn at random.</param>
    void RewardPetCards(int amount, IPet? pet = null, string source = "");

    /// <summary>The coins that a pet adds to daily bonuses and chapter rewards.</summary>
    int GetBonusCoins();

    /// <summary>Counts all the food that the player ever got.</summary>
    void LifetimeFoodIncreased(int amount);

    /// <summary>The pets that the player has, each with its level: 0 is the first.</summary>
    IReadOnlyDictionary<string, int> SerializeUnlockedPets();
}

public interface IDailyBonus
{
    /// <summary>The player has today's bonus.</summary>
    void HandleCollected();
}
