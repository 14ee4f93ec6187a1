namespace Glyphora.Client;

/// <summary>What happens to purchases, for whoever shows something that one of them changes.</summary>
public sealed class PurchasesHandler
{
    public static PurchasesHandler Current => Stage.One<PurchasesHandler>();

    /// <summary>The player has what they paid for. Takes the package's id.</summary>
    public Happening<string> OnPurchaseCompleted { get; } = new("purchase completed");
}
