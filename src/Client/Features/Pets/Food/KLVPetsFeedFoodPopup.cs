/*
 * Shows a card for each pet and lets the player feed them all at once. If feeding works, the cards
 * are refreshed and cheer before the popup closes; if not, the food store opens instead. The ways
 * to the store and to the info popup go through MakeRoomFor, which closes this popup and arranges
 * its return.
 */
using System.Collections;
using System.Numerics;
using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Features.Pets;

/// <summary>Says that the pets are hungry. The player can feed them here or visit them.</summary>
public sealed class KLVPetsFeedFoodPopup : Popup
{
    static readonly Vector2 CardSize = new(240, 290);

    readonly List<KLVPetCardItem> cards = [];
    PushButton feedButton = null!, visitPetsButton = null!;
    Button storeButton = null!;
    Particles particles = null!;

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    public override void Build(Ui ui) => ui.Card(card =>
    {
        card.Title(out _, "klvpets_feed_title_upper", "FEED YOUR PETS")
            .Close(out _, Close)
            .Grid(out var grid, columns: 3, CardSize, gap: 22)
            .Text(out var text, "feed_your_pets_popup_description", "One food feeds all your pets for {0} hours!")
            .Own("Food", new(Currency.PetFood.Width, BalancePill.Height), place =>
                storeButton = CurrencyStatView.Add(place, Currency.PetFood, OnClick_FoodStore).Get<Button>()!)
            .Answers(answers => answers
                .Quiet(out visitPetsButton, "klvpets_visit_upper", "VISIT", OnClick_VisitPets)
                .Primary(out feedButton, "klvpets_feed_upper", "FEED", OnClick_Feed))
            .Info(OnClick_Info);
        // The text was looked up with its placeholder still in it, so the hours are filled in
        // afterwards.
        text.Text = string.Format(text.Text, KLVPetsEcon.FedDurationHours);
        cards.AddRange(KLVPetsManager.AllPetsCollection.Select(pet => KLVPetCardItem.Add(grid, pet, CardSize)));
        particles = new SceneObject("Glitter", ui.Window) { Y = 160 }
            .Add(Glints.Make(speed: (300, 900), life: (0.7f, 1.4f)));
    });

    protected override void OnStart() => UpdateCardsCollection();

    void UpdateCardsCollection() => cards.ForEach(card => card.UpdateCard(highlightedPet: null));

    void OnClick_Feed()
    {
        DeactivateButtons();
        // Anything but true leads to the store, a missing manager included.
        if (KLVPetsManager.Instance?.FeedAllPets() == true)
            Run(OnFed());
        else
            MakeRoomFor(TZStore_KLVPets.Open(showNext: true));
    }

    IEnumerator OnFed()
    {
        // The cards still show the pets as they were before feeding, so they are refreshed before
        // the cheering starts.
        UpdateCardsCollection();
        KLVPetCardItem.CheerInTurn(cards, after: 0);
        particles.Emit(40);
        // Cheers start 0.16 seconds apart, so in two seconds up to 13 pets get to start theirs (12
        // × 0.16 = 1.92).
        yield return Wait.Seconds(2);
        Close();
    }

    void OnClick_VisitPets()
    {
        DeactivateButtons();
        KLVPetsScreenUI.ShowMainScreen();
        Close();
    }

    void OnClick_Info() => MakeRoomFor(Meta.ShowUGUIMonolith<KLVPetsInfoPopup>(showNext: true));

    void OnClick_FoodStore()
    {
        PurchaseProxy.CurrentPurchasePoint = TrackerPurchasePoints.PetsScreen_Food_Purchase_Popup;
        MakeRoomFor(TZStore_KLVPets.Open(showNext: false));
    }

    /// <summary>Closes the popup for another one. It opens again afterwards, if a pet is still hungry.</summary>
    void MakeRoomFor(Popup? other)
    {
        // Fetched before closing, because the callback runs later, when this popup may be gone. If
        // the area itself is destroyed by then, nothing opens.
        var area = Object.Parent!;
        DeactivateButtons();
        // Replaces any callback the other popup had. The food store hands it on when it reopens
        // after a failed purchase, so the way back here survives that. If no other popup opened,
        // this one just closes and doesn't return.
        other?.Get<VLMWindow>()!.ActionOnClose = () =>
        {
            if (!area.IsDestroyed && KLVPetsManager.IsAnyPetHungry())
                Meta.ShowUGUIMonolith<KLVPetsFeedFoodPopup>(showNext: true);
        };
        Close();
    }

    void DeactivateButtons() =>
        feedButton.IsInteractable = visitPetsButton.IsInteractable = storeButton.IsInteractable = false;
}
