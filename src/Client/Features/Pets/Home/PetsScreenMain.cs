/*
 * Builds the home from a backdrop, the profile of one pet, a shelf of cards and a top row of
 * buttons and balances. InitMonoSingleton creates these parts, and OnStart then fills them through
 * Refresh, the one path by which the profile and the cards are brought up to date together. The
 * cards receive Refresh as their callback, and the profile calls it after feeding and upgrading.
 * Other code can choose the first pet through HighlightPet, even before the home exists.
 */
using System.Numerics;
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.Pets;

/// <summary>The pets' home. It shows one pet large, and a card for each pet.</summary>
public sealed class PetsScreenMain : MonoSingleton<PetsScreenMain>
{
    const float ShelfWidth = 1056;

    sealed class Wish
    {
        public KLVPet? Pet;
    }

    readonly List<KLVPetCardItem> cards = [];
    KLVPetProfile petProfile = null!;

    /// <summary>The pet that the home shows when it is next refreshed without naming one.</summary>
    public static KLVPet? HighlightPet
    {
        get => Stage.One<Wish>().Pet;
        set => Stage.One<Wish>().Pet = value;
    }

    /// <summary>Paints the largest pictures before the first visit, so that the home opens quickly.</summary>
    public static void Prepare()
    {
        // The object is inactive and is destroyed at the end; it only gives the pictures a place
        // and a size for baking.
        var unseen = new SceneObject("Pets' home to come", active: false) { Size = Stage.Current.Screen.View };
        unseen.Add(Backdrop()).Bake();
        foreach (var picture in new[] { PetArt.Packs[0], PetArt.Arrow })
            new SceneObject(picture, unseen) { Size = new(96) }.Add(new Artwork { Name = picture }).Bake();
        foreach (var pet in KLVPetsManager.AllPetsCollection)
            PetFigure.Add(unseen, height: 60).Show(pet); // the first time that something is painted is the slowest
        unseen.Destroy();
    }

    /// <summary>Shows a pet, and updates all cards.</summary>
    public void Refresh(KLVPet? highlightPet)
    {
        // A pet named by the caller leaves HighlightPet untouched. Without one, the wish is used
        // once and cleared, so that a later refresh doesn't jump back to it. Failing that, the
        // first offered pet is shown; First throws if there is none.
        if (highlightPet == null)
        {
            highlightPet = HighlightPet ?? KLVPetsManager.OfferedPets.First();
            HighlightPet = null;
        }

        petProfile.Setup(highlightPet);
        foreach (var card in cards)
            card.UpdateCard(highlightPet);
    }

    public void Cheer(float after) => KLVPetCardItem.CheerInTurn(cards, after);

    protected override void InitMonoSingleton()
    {
        var ground = new SceneObject("Ground", Object).CoverScreen();
        ground.Add(Backdrop());
        ground.Add(new Opaque());

        var panel = new SceneObject("Profile", Object) { Anchor = new(0.5f, 0) };
        // Refresh uses the profile without a null check, so it must be created before OnStart
        // runs.
        petProfile = panel.Add(new KLVPetProfile(panel));
        AddShelf();
        AddTopRow();
    }

    protected override void OnStart() => Refresh(null);

    void AddShelf()
    {
        var shelf = new SceneObject("Shelf", Object) { Anchor = new(0.5f, 0), Size = new(Screen.CanvasWidth, 270) };
        shelf.Add(new Shaped(shape => shelf.Y = shape.Pick(130, 152, 190)));
        LobbyScene.AddFelt(shelf);
        // The list is read once, so a pet that is offered only later gets no card until the home
        // is built again.
        var pets = KLVPetsManager.OfferedPets.ToList();
        foreach (var (index, pet) in pets.Index())
        {
            // The pets share the shelf's width evenly. Six get 1056 / 6 - 14 = 162 each, with
            // centres from -440 to 440; four would get 250 and are held to 200.
            cards.Add(KLVPetCardItem.Add(shelf, pet, new(Math.Min(ShelfWidth / pets.Count - 14, 200), 236), Refresh));
            cards[^1].Object.X = ((index + 0.5f) / pets.Count - 0.5f) * ShelfWidth;
        }
    }

    void AddTopRow()
    {
        AddButton("Back", 68, LineIcon.Back, BackToLobby).Add<EscapeKey>();
        AddButton("Info", 172, LineIcon.Question, OnClick_PetsInfo);
        AddBalance(Currency.Coins, Currency.Coins.Position.X, PopupActions.Current.Store);
        AddBalance(Currency.PetFood, -416, () => TZStore_KLVPets.Open(showNext: true));

        // These buttons hang from the upper left corner and the balances from the upper right,
        // hence the negative offset for the food.
        SceneObject AddButton(string name, float x, LineIcon icon, Action click)
        {
            var place = new SceneObject(name, Object) { Anchor = new(0, 1), Position = new(x, -72), Size = new(88) };
            place.Add(new RoundButton { Icon = icon }).Clicked += click;
            return place;
        }

        void AddBalance(Currency currency, float x, Action? open) => CurrencyStatView.Add(
            new(currency.Picture, Object) { Anchor = Vector2.One, Position = new(x, -72) }, currency, open);
    }

    static Painting Backdrop() => new(HomeArt.Backdrop, state: "pets' home") { Sharpness = 0.5f, IsTouchable = true };

    static void BackToLobby() => KLVPetsScreenUI.Instance?.BackButtonPressed();

    static void OnClick_PetsInfo() => KLVPetsWindowManager.Instance?.ShowUGUIMonolith<KLVPetsInfoPopup>();
}
