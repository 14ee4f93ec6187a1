using Glyphora.Client.Features.Alphabet;
using Glyphora.Client.Features.Store;
using Glyphora.Client.Painters;
using static Glyphora.Client.Features.Offers.LimitedTimeBundlesManager;

namespace Glyphora.Client.Features.Offers;

/// <summary>A bundle that is on sale, as the store's cell and the popup show it.</summary>
/// <param name="IsPraised">
/// Whether the bundle says how much more it gives than others. The second and the last one do.
/// </param>
public sealed record BundleOnSale(JsonDictionary Bundle, bool IsPraised)
{
    /// <summary>All bundles that can be bought now.</summary>
    public static List<BundleOnSale> All
    {
        get
        {
            var bundles = Manager is { HaveBundlesToShow: true } manager ? manager.GetAvailableBundles() : [];
            return [.. bundles.Select((bundle, i) => new BundleOnSale(bundle, i == 1 || i == bundles.Count - 1))];
        }
    }

    /// <summary>The headline, such as "GET 40% MORE FREE!".</summary>
    public static string Header => string.Format(
        Texts.Say("get_x_pct_more_free_upper", "GET {0}% MORE FREE!"), Manager?.GetHighestExtraDisplay);

    public static TimeSpan TimeLeft => Manager?.GetCurrentOfferEndTime - DateTimeCheat.Now ?? TimeSpan.Zero;

    public string Id => IdOf(Bundle);

    public string Title => Id == DICE_BUNDLE
        ? Texts.Say("snl_bundle", "SNAKES & LADDERS BUNDLE")
        : Texts.Say("starter_collector_bundle_upper", "STARTER BUNDLE");

    public PurchaseModel Purchase => PurchaseModel.OfBundle(Bundle.Data);

    public List<Goods> Content =>
    [
        .. Goods.In(Purchase),
        .. LettersOf(Bundle)
            .Select(tiles => new Goods($"{tiles.Rarity}", AlphabetTile.PictureOf(tiles.Rarity), tiles.Count)),
    ];

    /// <summary>What the bundle is worth; empty if the catalogue doesn't say.</summary>
    public string ValuePrice => Packages.ReferenceOf(Id)?.LocalPrice ?? "";

    public string Extra => IsPraised ? $"{Bundle.GetInt("xtra")}%" : "";

    /// <summary>
    /// How many were bought and how many can be, as "Limited Purchase 1/5"; empty if there is no limit.
    /// </summary>
    public string Limit => Bundle.GetInt(CapKey, int.MaxValue) is var cap and < int.MaxValue
        ? $"{Texts.Say("limited_purchase", "Limited Purchase")} {Manager?.GetCurrentCountOfBundlePurchase(Id)}/{cap}"
        : "";

    static LimitedTimeBundlesManager? Manager => LimitedTimeBundlesManager.Instance;
}

/// <summary>The headline above the bundles in the classic store. It shows while a bundle is on sale.</summary>
public sealed class LimitedTimeBundlesHeader : Component
{
    protected override void OnCreate()
    {
        Object.Height = 92;
        Object.Add(new LayoutItem { Fills = true });
        Object.Add(new Painting(CategoryBar.Paint, margin: 6, state: "category"));
        new SceneObject("Words", Object).Fill(left: 40, right: 300)
            .Add(new Label(BundleOnSale.Header, Theme.Skin.OnDark(44) with { Anchor = Side.Left }) { Wraps = false });
        var clock = new SceneObject("Clock", Object) { Anchor = new(1, 0.5f), X = -150, Size = new(230, 56) };
        clock.Add(new ClockPill());
        clock.Add(new Countdown { Left = () => BundleOnSale.TimeLeft, Wording = Countdown.FormatTimeRemaining });
        GameStoreUI.OnRefreshDisplay.Add(OnRefreshDisplay);
    }

    void OnRefreshDisplay(GameStoreUI _) => Object.IsOn = BundleOnSale.All.Count > 0;
}

/// <summary>A bundle's cell in the classic store. It shows while the bundle is on sale.</summary>
public sealed class LimitedTimeBundlePackDisplay(IStoreUI store) : OfferCell
{
    Label limit = null!;
    OldPrice value = null!;

    public override bool ItemCanShow => OnSale != null;

    public override string Picture => OfferArt.Hamper;

    BundleOnSale? OnSale => BundleOnSale.All.Find(bundle => bundle.Id == PackID);

    public void Show(JsonDictionary bundle)
    {
        UpdateUI(PurchaseModel.OfBundle(bundle.Data), 0, 1, store);
        GameStoreUI.OnRefreshDisplay.Add(OnRefreshDisplay);
    }

    protected override CellFace Build(SceneObject place)
    {
        var face = base.Build(place);
        Card.ShowPicture(Picture);
        Card.Hero.Y += 14; // so that the limit fits below the picture
        Card.Price.Object.X -= 120; // beside it stands what the bundle is worth
        value = new SceneObject("Value", Card.Card)
        {
            Anchor = new(1, 0), Position = new(-136, 76), Size = new(180, 36),
        }.Add(new OldPrice());
        limit = new SceneObject("Limit", Card.Hero) { Y = -138, Size = new(330, 40) }
            .Add(new Label("", Theme.Skin.Heading with { Size = 30 }) { Wraps = false, SmallestFit = 0.6f });
        return face;
    }

    protected override void Fill(PurchaseModel pack, Rank rank)
    {
        if (OnSale is not { } bundle)
            return;

        Card.Show(bundle.Content);
        Card.Title.Text = bundle.Title;
        Card.Tag = bundle.Extra;
        value.Text = bundle.ValuePrice;
        limit.Text = bundle.Limit;
    }

    void OnRefreshDisplay(GameStoreUI _) => Fill(Pack, default);
}
