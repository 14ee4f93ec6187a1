namespace Glyphora.Client;

/// <summary>A package that was bought, and what is in it.</summary>
public sealed record PurchaseModel(string Id)
{
    /// <summary>In US dollars.</summary>
    public decimal SalePrice { get; init; }

    public decimal Credits { get; init; }
    public decimal GoldenCurrency { get; init; }
    public decimal Gems { get; init; }
    public decimal PetsFood { get; init; }
    public decimal PetCards { get; init; }
    public decimal Spins { get; init; }
    public decimal DiceRolls { get; init; }
    public decimal Hints_A { get; init; }
    public decimal Hints_B { get; init; }
    public decimal Hints_C { get; init; }
}
