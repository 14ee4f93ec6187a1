/*
 * Fills a sale popup from the shared handler Instance: Build lays out the card and keeps its
 * labels and tags, and Setup writes the package, bonus, tree and goal text into them. Setup works
 * with two tiers: the handler's own, where 0 means that no tier is reached yet, and a copy raised
 * to at least 1, which picks what is shown. At tier 0 the player therefore sees the first package
 * behind a padlock. When the popup is disabled, it either reports the closing to the handler or
 * drops the waiting callback.
 */
using System.Numerics;
using Glyphora.Client.Features.Store;
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Features.Offers.OSLProgressiveIAPHandler;

namespace Glyphora.Client.Features.Offers;

/// <summary>
/// Offers the package of the present tier, below an apple tree that bears more coins at each tier. Before the first
/// tier is reached, its package is locked.
/// </summary>
public sealed class OSLProgressiveIAPPopup : CoinOfferPopup
{
    /// <summary>Where the coins hang, as fractions of the tree's height from its foot. Each tier adds some.</summary>
    static readonly SKPoint[] Twigs =
    [
        new(0, -0.84f), new(-0.3f, -0.6f), new(0.3f, -0.62f), new(-0.02f, -0.6f),
        new(-0.2f, -0.78f), new(0.2f, -0.8f), new(-0.44f, -0.5f), new(0.44f, -0.5f),
        new(-0.15f, -0.48f), new(0.16f, -0.48f), new(-0.36f, -0.73f), new(0.38f, -0.75f),
    ];

    Label nextTierText = null!;
    Flow gemGroup = null!;
    TagSign freeText = null!, maxValueGroup = null!;

    protected override TimeSpan TimeLeft => Instance?.GetTimeLeft() ?? TimeSpan.Zero;

    protected override bool IsOver => false;

    protected override float Afterglow => 1.25f;

    protected override TrackerPurchasePoints PurchasePoint =>
        Meta.GetActiveSceneType() == SceneType.Lobby ? TrackerPurchasePoints.Progressive_IAP_Sale_Lobby
        : IsDuringLevelComplete ? TrackerPurchasePoints.Progressive_IAP_Sale_LevelComplete
        : TrackerPurchasePoints.Progressive_IAP_Sale_GameScene_Event_Button;

    static bool IsDuringLevelComplete => MainController.Instance?.IsGameComplete == true;

    /// <summary>What the coins of a package would cost without the bonus.</summary>
    public static string ValueOf(float salePrice, int bonusPercent) =>
        PurchaseModel.Dollars((float)Math.Ceiling((decimal)salePrice * (100 + bonusPercent) / 100) - 0.01f);

    public override void Build(Ui ui) => ui.Card(card =>
    {
        AddShowcase(Head(card, "play_more_get_more_upper", "PLAY MORE GET MORE"), Sky.Gold, height: 480);
        // Both tags hang on Showcase.Object, so they come after the showcase.
        freeText = AddTag(x: 280, Tone.Alert);
        maxValueGroup = AddTag(x: -250, Tone.Info);
        maxValueGroup.Text = Texts.Say("max_value_upper", "MAX VALUE");
        AddDeal(card, pitch => pitch.Row(row => gemGroup = row).Text(out nextTierText));
    });

    protected override void Setup()
    {
        if (Instance is not { } handler)
            return;

        var tier = Math.Max(handler.Tier, 1);
        var package = handler.GetCurrentJsonDictionary(tier) is { } entry ? new PurchaseModel(entry) : null;
        // For a price of 4.99 and a bonus of 50, ValueOf takes 7.485, rounds it up to 8 and
        // subtracts 0.01, which gives 7.99.
        Show(package, was: package == null ? "" : ValueOf(package.SalePrice, handler.BonusOf(tier)));
        Showcase.Hero.Add(new Painting((canvas, look, box) => PaintTree(canvas, look, box, tier), 90, ("tree", tier)));
        freeText.Text = $"{handler.BonusOf(tier)}%";
        maxValueGroup.Object.IsOn = tier == TopTier;
        // The assignment is also the test, so the goods are read only when there is a package.
        if (gemGroup.Place.IsOn = handler.SupportsGems && package != null)
            gemGroup.ShowGoods(Goods.In(package!).FindAll(goods => goods.Key == PackagesManager.GEMS));

        // From tier 0 the goal is tier 1; after that it is the top tier.
        nextTierText.Text = WhatComes(handler, goal: handler.Tier == 0 ? 1 : TopTier);
        // Tests the handler's own tier, because the raised copy is never 0.
        if (handler.Tier == 0 || package == null)
            Lock();
        else if (tier == TopTier)
            BuyButton.Object.Breathe();
    }

    protected override string TimerText(TimeSpan left) =>
        $"{Texts.Say("deal_ends_in", "Deal ends in")} {OfferWords.DaysHoursMinutes(left)}";

    protected override void OnDisable()
    {
        // While the popup or its scene is being torn down, the callback is cleared without being
        // run.
        if (IsDestroyed || Meta.IsLoadingScene)
            Instance?.OnMyPopupWasClosed_action = null;
        else
            Instance?.OnMyEventPopupClosed();
    }

    /// <summary>
    /// Counts the levels still missing: with 10 needed and 9 finished, the singular text is used.
    /// At 0 or less, the default text has no placeholders, and string.Format ignores the two
    /// arguments.
    /// </summary>
    static string WhatComes(OSLProgressiveIAPHandler handler, int goal) => string.Format(
        (LevelsFor(goal) - handler.PlayerProgress) switch
        {
            <= 0 => $"{Texts.Say("prog_iap_popup_body_max", "Max value achieved!")}\n" +
                Texts.Say("progressiveiap_max_ln2", "Buy Now!"),
            1 => Texts.Say("prog_iap_popup_body_singular", "Unlock the {0}% Bonus by finishing {1} level!"),
            _ => Texts.Say("prog_iap_popup_body", "Unlock the {0}% Bonus by finishing {1} levels!"),
        },
        handler.BonusOf(goal), LevelsFor(goal) - handler.PlayerProgress);

    static void PaintTree(SKCanvas canvas, Look look, SKRect box, int tier)
    {
        // The foot is 91% down and the height 88% of the box, which leaves 3% above the tree.
        var foot = box.At(0.5f, 0.91f);
        var height = box.Height * 0.88f;
        GreatTree.Paint(canvas, look, default, foot, height);
        // Multiplies before the integer division, since tier / TopTier alone would be 0 below the
        // top. With three tiers, the 12 twigs give 4, 8 and 12 coins. Taking from the front keeps
        // the earlier coins in place.
        foreach (var (index, twig) in Twigs.Take(Twigs.Length * tier / TopTier).Index())
            look.Pictures.Show(canvas, "coin", foot.Moved(twig.X * height, twig.Y * height), 66, tilt: index * 23);
        if (tier == 1)
            return;

        // The size argument grows with the tier: 60 + 30 * 2 = 120 at tier 2.
        foreach (var side in (int[])[-1, 1])
            CoinPile.Paint(canvas, look, foot.Moved(side * 150, 4), 60 + 30 * tier, tier);
    }

    TagSign AddTag(float x, Tone tone) =>
        new SceneObject("Tag", Showcase.Object) { Position = new(x, 180), Size = new(10, 44), Scale = new(1.3f) }
            .Add(new TagSign { Tone = tone });

    void Lock()
    {
        BuyButton.Button.IsInteractable = false;
        var padlock = Padlock.Add(BuyButton.Object, new Vector2(-220, 4));
        padlock.IsOn = true;
        padlock.Scale = new(1.6f);
    }
}
