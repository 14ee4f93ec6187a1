/*
 * Lays the items that are left out as stones on a scrolling path and plays what happens when one
 * is taken. Setup makes the stones and listens to the manager. Both the buy button and the free
 * button lead to the manager, and its OnItemTaken brings control back here. The first stone in
 * snakeSaleItems is the open one; it leaves the list, Collect shows its reward, and SlideForward
 * moves the rest up.
 */
using System.Collections;
using Glyphora.Client.Features.Pets;
using Glyphora.Client.Features.Store;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Offers;

/// <summary>
/// Shows the coin rush as stepping stones down a garden path. A stone that is taken vanishes, and the others slide
/// forward.
/// </summary>
public sealed class TZSnakePromoSalePopup : OfferPopup
{
    const float BannerHeight = 210, SlideSeconds = 0.5f, GoodsSize = 480, PetsSeconds = 3;
    const int MostPetsAcross = 3;

    readonly List<TZSnakePromoSaleItem> snakeSaleItems = [];
    ScrollView itemsScroller = null!;
    GardenPath path = null!;
    bool isCollecting;

    protected override TimeSpan TimeLeft => Manager.GetRemainTimeSpan;

    /// <summary>
    /// The manager counts the last item as taken before its reward has been shown, so Available is
    /// false by then. isCollecting keeps this false until Collect is done.
    /// </summary>
    protected override bool IsOver => !Manager.Available && !isCollecting;

    protected override TrackerPurchasePoints PurchasePoint => Manager.TrackerPurchasePoint;

    static TZSnakePromoSaleManager Manager => TZSnakePromoSaleManager.Instance!;

    public override void Build(Ui ui) => ui.List(card =>
    {
        AddShowcase(Head(card, "", Manager.PopupTitle), Manager.PopupBanner.Sky, height: BannerHeight)
            .Literal(out _, Manager.PopupDescription);
        new SceneObject("Banner", Showcase.Object) { SiblingIndex = Showcase.Hero.SiblingIndex }.Fill()
            .Add(new Painting(PaintBanner));

        var lawn = card.Room("Lawn");
        lawn.Add(new Painting(GardenPath.PaintLawn, state: "lawn") { IsTouchable = true });
        var view = new SceneObject("Stones", lawn).Fill();
        view.Add(new Mask { Radius = 40 });
        itemsScroller = view.Add(new ScrollView());
        path = itemsScroller.Content.Add(new GardenPath());
    });

    protected override void Setup()
    {
        // Index comes before Skip, so index is the place in the whole chain, while
        // snakeSaleItems.Count is the slot among the stones that are left. After three taken
        // items, the first stone is named Stone4 and lies in slot 0.
        foreach (var (index, data) in Manager.Items.Index().Skip(Manager.UnlockedIndex))
        {
            var place = new SceneObject($"Stone{index + 1}", path.Object)
            {
                Anchor = new(0.5f, 1), Position = GardenPath.SlotOf(snakeSaleItems.Count),
            };
            var item = new TZSnakePromoSaleItem(place, data, foot => AddButton(foot, data, $"Take{index + 1}"));
            // The count is read before the stone is added, so it is 0 for the first stone alone.
            item.UpdateUI(unlocked: snakeSaleItems.Count == 0);
            snakeSaleItems.Add(item);
        }

        FitPath();
        Manager.OnItemTaken.Add(OnItemTaken);
    }

    protected override string TimerText(TimeSpan left) =>
        $"{Texts.Say("ends_in_c", "Ends In:")} {TZSnakePromoSaleManager.GetRemainTimeString(left)}";

    /// <summary>Does nothing, because the manager tells of every item that was taken, bought or free.</summary>
    protected override void OnBought(PurchaseModel purchase, SceneObject? from)
    {
    }

    static void PaintBanner(SKCanvas canvas, Look look, SKRect box)
    {
        using var window = Shapes.Rounded(box.Shrunk(1), 40);
        if (Manager.PopupBanner.Image != null)
        {
            Manager.PopupBanner.PaintImage(canvas, window);
            return;
        }

        CoinPile.Paint(canvas, look, box.At(0.2f, 0.82f), width: 130, step: 2);
        CoinPile.Paint(canvas, look, box.At(0.5f, 0.84f), width: 160, step: 7);
        CoinPile.Paint(canvas, look, box.At(0.8f, 0.82f), width: 130, step: 3);
    }

    PushButton AddButton(Flow foot, TZSnakeSaleData data, string name)
    {
        PushButton button;
        // An item without a package gives no purchase and gets the free button.
        if (TZSnakePromoSaleManager.PurchaseOf(data) is { } purchase)
        {
            var buy = AddBuy(foot);
            buy.Package = purchase;
            button = buy.Button;
        }
        else
            foot.Primary(out button, "free_upper", "FREE", Manager.TakeFreeItem);

        button.Object.Name = name;
        return button;
    }

    /// <summary>
    /// The inner assignment tells the path its number of stones and hands the same number to
    /// HeightOf, so the two can't differ.
    /// </summary>
    void FitPath() => path.Object.Height = GardenPath.HeightOf(path.Stones = snakeSaleItems.Count);

    void OnItemTaken((TZSnakeSaleData Item, List<KLVPet> Pets) taken)
    {
        // The manager hands out the open item only, so the stone to remove is the first.
        if (!IsWorking || snakeSaleItems is not [var stone, ..])
            return;

        // Set before the coroutine runs, because the manager has already moved on to the next
        // item.
        isCollecting = true;
        snakeSaleItems.Remove(stone);
        Run(Collect(stone, taken.Item, taken.Pets));
    }

    IEnumerator Collect(TZSnakePromoSaleItem stone, TZSnakeSaleData data, List<KLVPet> pets)
    {
        stone.OnPurchaseSuccess();
        Sound.Play("StoreBell");

        var rewardWindow = new SceneObject("Reward", Object).Fill();
        var shade = new SceneObject("Shade", rewardWindow).CoverScreen();
        shade.Add(new Sheet(Theme.Skin.Shadow.Opacity(0.86f)) { IsTouchable = true });
        shade.Fade(1, 0.3f, from: 0);
        // The manager names pets for pet cards only. For other goods the list is empty, and they
        // fly out of the stone's icon.
        yield return pets.Count > 0 ? ShowPets(rewardWindow, pets) : ShowGoods(rewardWindow, data, stone.RewardIcon);
        yield return rewardWindow.Fade(0, 0.3f);
        rewardWindow.Destroy();

        if (Manager.Available)
            SlideForward(stone);
        else
            yield return Wait.Seconds(0.5f);
        isCollecting = false;
    }

    static IEnumerator ShowGoods(SceneObject window, TZSnakeSaleData data, SceneObject from)
    {
        var goods = new SceneObject("Goods", window) { Size = new(GoodsSize) };
        goods.Add(new Painting((canvas, look, box) =>
        {
            Backdrop.Halo(canvas, look, box.Centre, GoodsSize * 0.8f);
            TZSnakePromoSaleItem.PaintGoods(canvas, look, box, data);
        }, margin: GoodsSize / 2));
        new SceneObject("Count", goods) { Y = -GoodsSize * 0.68f, Size = new(900, 170) }
            .Add(new Label($"x{data.RewardCount}", TextStyles.Prize(130)) { Wraps = false });

        // Not waited for, so it runs together with the growth below, which takes the same time.
        goods.Move(default, 0.5f, Ease.InOutSine, from: goods.PositionOn(from));
        // Begins at the size of the icon: one that is 120 wide starts at 120 / 480 = 0.25.
        yield return goods.Grow(1, 0.5f, Ease.OutBack, from: from.Width / GoodsSize);
        yield return Payout.PlayShort(new SceneObject("Payout", window).Fill(), data.AsGoods(), goods);
    }

    /// <summary>Shows the pets that have got cards, and how their bars fill.</summary>
    static IEnumerator ShowPets(SceneObject window, List<KLVPet> cards)
    {
        // The list has one entry for each card, so a pet that was drawn twice comes once here,
        // with a count of 2.
        var pets = cards.CountBy(pet => pet).ToList();
        // Rounds up: three pets need one row, four need two.
        var rows = (pets.Count - 1) / MostPetsAcross + 1;
        foreach (var (index, (pet, count)) in pets.Index())
        {
            var (row, column) = int.DivRem(index, MostPetsAcross);
            // The last row may be shorter, and it is centred by its own length. With four pets,
            // the second row has one, at x = 0, while the first has them at -340, 0 and 340.
            var across = Math.Min(pets.Count - row * MostPetsAcross, MostPetsAcross);
            var card = new SceneObject("Pet", window)
            {
                Position = new((column - (across - 1) / 2f) * 340, ((rows - 1) / 2f - row) * 460),
                Scale = default,
            };
            // The cards were given before the popup heard of it, so the bar starts from the number
            // without them: 12 cards, 2 of them new, start at 10.
            var view = PetsCardStatView.Setup(card, pet, pet.Cards - count, count);
            card.Sequence().Wait(0.12f * index).Append(card.Grow(1.3f, 0.4f, Ease.OutBack)).Wait(0.3f)
                .Call(() => view.OnPetCardRewardAction(pet.Cards));
        }

        // The cards' sequences run by themselves, and this rest leaves them time. The fifth pet
        // starts after 0.48 seconds and fills its bar at about 1.2.
        yield return new Spectator().Rest(PetsSeconds);
    }

    void SlideForward(TZSnakePromoSaleItem taken)
    {
        itemsScroller.Offset = 0;
        taken.Object.Grow(0, SlideSeconds, Ease.InBack).Then(taken.Object.Destroy);
        // The taken stone has already left the list, so each place here is the slot one further
        // forward.
        foreach (var (place, item) in snakeSaleItems.Index())
            item.Object.Move(GardenPath.SlotOf(place), SlideSeconds, Ease.InOutBack).After(0.2f + 0.05f * place);
        snakeSaleItems.FirstOrDefault()?.Unlock();
        // Waits until the last stone has arrived before the path gets shorter. With six left, that
        // one sets off at 0.45 seconds and arrives at 0.95, and the path is fitted at 1.0.
        Object.Sequence().Wait(SlideSeconds + 0.2f + 0.05f * snakeSaleItems.Count).Call(FitPath);
    }
}
