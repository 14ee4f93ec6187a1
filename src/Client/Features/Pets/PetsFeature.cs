namespace Glyphora.Client.Features.Pets;

/// <summary>Cards from chests bring six pets, who help while they are fed.</summary>
public sealed class PetsFeature : Feature
{
    public override bool IsInProduct => Meta.SupportsPets;

    static KLVPetsManager? Pets => KLVPetsManager.Instance;

    protected override void Register()
    {
        AddManager<KLVPetsManager>();
        GameFlow.Current.OnReportingLevel.Add(report => Pets?.AppendLevelCompleteData(report));
        Reports.Current.OnReportingUser.Add(ReportPets);
        Reports.Current.OnReportingPurchase.Add(ReportCards);

        Facts.Tell("cards", () => KLVPetsManager.GetCardsBalance());
        foreach (var name in Enum.GetValues<KLVPetName>())
        {
            Facts.Tell($"pet:{name}", () =>
                KLVPetsManager.GetPet((int)name) is { } pet ? $"{pet.GetStatus()} {pet.LevelIndex} {pet.Cards}" : null);
        }
    }

    static void ReportPets(Dictionary<string, object?> user)
    {
        if (Pets is not { IsDataInitialized: true } pets)
            return;

        foreach (var pet in KLVPetsManager.AllPetsCollection)
        {
            user[$"Pet {pet.GetPrettyName()} Status"] = $"{pet.GetStatus()}";
            user[$"Pet {pet.GetPrettyName()} Cards"] = pet.Cards;
        }

        user["Lifetime Food"] = pets.LifetimeTrackingInfo.Food;
        user["Card Balance"] = KLVPetsManager.GetCardsBalance();
        user["food_balance"] = App.Player.Food;
    }

    static void ReportCards(PurchaseReport report)
    {
        var cards = KLVPetsManager.GetCardsBalance();
        report.Properties["Current Cards"] = cards;
        report.Properties["Previous Cards"] = cards - report.Purchase.PetCards.Whole();
    }
}
