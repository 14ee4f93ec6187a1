/*
 * Replaces the game's pets in tests with a fixed list. A random pet comes from the current stage's
 * dice, and card rewards are kept only as one sum.
 */
namespace Glyphora.Client.Tests;

sealed record Pet(string Name) : IPet
{
    public int Cards => 0;
}

sealed class Pets(params IPet[] all) : IPets
{
    public int Cards { get; private set; }

    public IPet GetRandomPet() => all[Stage.Current.Dice.Next(all.Length)];
    /// <summary>
    /// An index outside the list gives null instead of throwing.
    /// </summary>
    public IPet? GetPet(int index) => all.ElementAtOrDefault(index);
    public void RewardPetCards(int amount, IPet? pet, string source) => Cards += amount;
    public int GetBonusCoins() => 4;
    public void LifetimeFoodIncreased(int amount) { }
    public IReadOnlyDictionary<string, int> SerializeUnlockedPets() => all.ToDictionary(pet => pet.Name, _ => 0);
}
