/*
 * Shows two faces in turn, first four gift boxes and then the deal. A tap on a box runs
 * OnRewardButtonClick, which stores the pick, plays the opening, reveals values on the other boxes
 * and switches to the deal. Whichever box is picked, it shows 3X, and the pack comes from the
 * manager. If a pick is already stored for this sale, Setup goes straight to the deal.
 * AppreciationGift holds the objects and animations of a single box.
 */
using System.Collections;
using Glyphora.Client.Features.Store;
using Glyphora.Client.Painters;
using SkiaSharp;
using Manager = Glyphora.Client.Features.Offers.TZAppreciationPackManager;

namespace Glyphora.Client.Features.Offers;

/// <summary>
/// Lets the player pick one of four boxes, once in each sale. Then it offers a pack that is worth three times its
/// price.
/// </summary>
public sealed class TZAppreciationPackPopup : CoinOfferPopup
{
    const string MultiplierValueDisplay = "3X";
    const float MultiplierValue = 3, FeltHeight = 700;

    /// <summary>
    /// One value for each of the three boxes left over; a fifth box would need a fourth value here.
    /// </summary>
    static readonly string[] MultiplierValuesNotChosen = ["1.5X", "2X", "2.5X"];

    readonly List<AppreciationGift> rewardButtonsArray = [];
    SceneObject giftGroup = null!, purchaseGroup = null!;
    Label multiplierTxt = null!;

    protected override TimeSpan TimeLeft => TimeSpan.FromSeconds(Manager.GetSecondsRemainingOnTimer);

    /// <summary>
    /// The end of the time isn't reported here; OnUpdate disables the buy button instead.
    /// </summary>
    protected override bool IsOver => false;

    protected override float Afterglow => 1.25f;

    protected override TrackerPurchasePoints PurchasePoint => TrackerPurchasePoints.Appreciation_Purchase_Pack;

    /// <summary>The price times a factor, ending in 99 cents like the price: 7.99 times three gives 23.99.</summary>
    public static string GetMultipliedDisplayValueString(float salePrice, float multiplierValue) =>
        PurchaseModel.Dollars(MathF.Ceiling(salePrice) * multiplierValue - 0.01f);

    public override void Build(Ui ui) => ui.Card(card => Head(card, "appreciation_upper", "THANK YOU!")
        .Face(out giftGroup, face => face
            .Text(out _, "appreciation_pick", "Pick a box to see your bonus!")
            .Own("Felt", new(0, FeltHeight), AddGifts))
        .Face(out purchaseGroup, face => AddDeal(
            AddShowcase(face, Sky.Blossom, OfferArt.OpenGift), pitch => pitch.Heading(out multiplierTxt))));

    protected override void Setup()
    {
        // Build creates both faces, so the deal has to be hidden until a box is picked.
        purchaseGroup.IsOn = false;
        if (Manager.HasPickedRewardThisSale)
            SetupPurchasePopup();
    }

    protected override string TimerText(TimeSpan left) => OfferWords.LimitedTime(left);

    protected override void OnUpdate()
    {
        // The button is left alone while the popup is busy, even if the time runs out meanwhile.
        if (!IsBusy && TimeLeft <= TimeSpan.Zero)
            BuyButton.Button.IsInteractable = false;
    }

    static void PaintFelt(SKCanvas canvas, Look look, SKRect box)
    {
        using var bed = Shapes.Rounded(box, 40);
        Surfaces.Felt(canvas, look, bed);
    }

    void AddGifts(SceneObject felt)
    {
        felt.Add(new Painting(PaintFelt, margin: 6, state: "gift felt"));
        for (var i = 0; i < 4; i++)
        {
            // Remainder and whole division by 2 give column and row: boxes 0 and 1 stand at X -180
            // and 180 with Y 166, boxes 2 and 3 below them at Y -156.
            var gift = new AppreciationGift(
                new($"Gift{i + 1}", felt) { X = i % 2 * 360 - 180, Y = 166 - i / 2 * 322 }, OfferArt.Thanks(i));
            // The variable is declared inside the loop, so each handler keeps its own box.
            gift.GiftButton.Clicked += () => Run(OnRewardButtonClick(gift));
            rewardButtonsArray.Add(gift);
        }
    }

    IEnumerator OnRewardButtonClick(AppreciationGift picked)
    {
        Sound.Play("SelectGift");
        // Stored before the animation, so a popup closed midway opens on the deal next time.
        Manager.OnPlayerSelectedReward();
        // All boxes are locked, the picked one included, or a second tap would start this routine
        // again beside the first.
        rewardButtonsArray.ForEach(gift => gift.GiftButton.IsInteractable = false);

        yield return picked.Rattle();
        Sound.Play("UnwrapGift");
        yield return picked.Burst(MultiplierValueDisplay);

        // The shuffle works on a copy, which leaves the shared array in its order.
        var values = MultiplierValuesNotChosen.ToArray();
        Stage.Dice.Shuffle(values);
        // Pairs the three other boxes with the shuffled values in turn.
        foreach (var (gift, value) in rewardButtonsArray.Where(gift => gift != picked).Zip(values))
            gift.Tell(value);
        yield return new Spectator().Rest(2);

        SetupPurchasePopup();
        purchaseGroup.Fade(1, 0.25f, from: 0);
    }

    /// <summary>
    /// Reached either from Setup, without animation, or after a pick, where the caller then fades
    /// the deal in.
    /// </summary>
    void SetupPurchasePopup()
    {
        giftGroup.IsOn = false;
        purchaseGroup.IsOn = true;
        var pack = Manager.Instance?.GetPurchaseModel;
        // The old price rounds up before it multiplies: 7.99 becomes 8, times three 24, less one
        // cent 23.99. Multiplying directly would give 23.97.
        Show(pack, was: GetMultipliedDisplayValueString(pack?.SalePrice ?? 0, MultiplierValue));
        multiplierTxt.Text = string.Format(Texts.Say("x_pct_more_exc", "{0} MORE!"), MultiplierValueDisplay);
    }
}

/// <summary>One of the boxes on the felt.</summary>
sealed class AppreciationGift
{
    const float Size = 280;

    readonly SceneObject place;
    readonly string wrapping;
    readonly Artwork box;
    readonly Label valueText;

    /// <param name="wrapping">The name of the box's picture.</param>
    public AppreciationGift(SceneObject place, string wrapping)
    {
        this.place = place;
        this.wrapping = wrapping;
        place.Size = new(Size);
        box = new SceneObject("Box", place) { Size = new(Size) }
            .Add(new Artwork { Name = wrapping, IsTouchable = true });
        GiftButton = place.Add<Engine.Button>();
        // The label starts empty and is filled only by Burst or Tell.
        valueText = new SceneObject("Value", place) { Y = -44, Size = new(Size, 150) }
            .Add(new Label("", TextStyles.Prize(120)) { Wraps = false });
    }

    public Engine.Button GiftButton { get; }

    /// <summary>
    /// Both shakes run together, and the short wait holds back the opening that the caller plays
    /// next.
    /// </summary>
    public Sequence Rattle() => place.Sequence()
        .Append(box.Object.ShakeScale(1, strength: 0.1f, vibrato: 10))
        .Join(box.Object.ShakeRotation(1, strength: 10, vibrato: 10))
        .Wait(0.1f);

    /// <summary>The lid flies off, and the value rises from the box.</summary>
    public Sequence Burst(string value)
    {
        // The picture names are built from the wrapping, so each wrapping needs an "-open" and a
        // "-lid" picture beside its closed one. The lid becomes an object of its own, so that it
        // can fly off while the open box stays.
        box.Name = wrapping + "-open";
        valueText.Text = value;
        var lid = new SceneObject("Lid", place) { Size = new(Size) };
        lid.Add(new Artwork { Name = wrapping + "-lid" });
        Sparks.Burst(place, reach: 2.5f);
        return place.Sequence()
            .Append(lid.Jump(new(150, 60), height: 160, seconds: 0.5f))
            .Join(lid.Spin(-70, 0.5f))
            .Join(lid.Fade(0, 0.5f, Ease.InCubic))
            .Join(valueText.Object.Fade(1, 0.5f, from: 0))
            .Join(valueText.Object.MoveY(76, 0.5f, Ease.OutBack))
            .Join(valueText.Object.Grow(1.25f, 0.5f, Ease.OutBack, from: 0.3f))
            .Wait(0.1f);
    }

    /// <summary>Shows what this box would have held, because the player has picked another.</summary>
    public void Tell(string value)
    {
        // The value appears smaller and only half opaque on a dimmed box, so that the picked one
        // stands out.
        valueText.Text = value;
        valueText.Object.Scale = new(0.75f);
        box.Object.Fade(0.35f, 0.2f);
        valueText.Object.Fade(0.5f, 0.2f, from: 0);
    }
}
