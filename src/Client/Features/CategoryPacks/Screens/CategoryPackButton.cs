/*
 * Draws one pack of the list as a crate and handles clicks on it. Add builds the parts once, and
 * Initialize then gives the cell a pack, or none, as often as the list needs. RefreshUI copies the
 * pack's state from CategoryPacksManager to the parts, after Initialize and again after a purchase
 * of this pack. A click plays an owned pack or opens CategoryPackPurchasePopup, whose result comes
 * back through the manager's purchase event.
 */
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.CategoryPacks;

/// <summary>A pack in the list, shown as a crate. The same crate shows other packs as the list scrolls.</summary>
public sealed class CategoryPackButton : PressedButton, IText
{
    /// <summary>How long the window that sold the pack still covers it.</summary>
    const float WindowCloses = 0.3f;

    readonly Painting wood = new(Crate.PaintBack, margin: 24, state: "crate");
    readonly Artwork goods = new();
    readonly CrateLabel label = new();
    readonly Countdown timer = new() { Wording = Ends };
    SceneObject badgeNew = null!;
    CategoryPackInfo? packData;

    /// <summary>
    /// An empty cell answers -1, so searches by id and the purchase event have a value to compare
    /// with.
    /// </summary>
    public int PackId => packData?.PackId ?? -1;

    public string Text => packData?.FullTitle ?? "";

    /// <summary>The seal, which is on a finished pack.</summary>
    public SceneObject Seal { get; private set; } = null!;

    protected override Painting Face => wood;

    static CategoryPacksManager Packs => CategoryPacksManager.Instance!;

    /// <summary>Adds a crate that doesn't show a pack yet.</summary>
    public static SceneObject Add(SceneObject parent)
    {
        // There are two nested objects because Initialize switches off just the inner one. An
        // empty cell therefore keeps its outer place in the list.
        var place = new SceneObject("Cell", parent, active: false) { Size = Crate.Size };
        var cell = new SceneObject("Pack", place) { Size = Crate.Size };
        var crate = cell.Add(new CategoryPackButton());
        crate.Clicked += crate.OnClicked;

        new SceneObject("Goods", cell) { Y = Crate.GoodsY, Size = new(Crate.GoodsSize) }.Add(crate.goods);
        new SceneObject("Front", cell).Fill().Add(new Painting(Crate.PaintFront, margin: 8, state: "crate's front"));
        new SceneObject("Label", cell).Fill().Add(crate.label);
        var clock = new SceneObject("Timer", cell) { Y = 50, Size = new(300, 46) };
        clock.Add(new Sheet(Theme.Skin.Alert.Deep) { Radius = 23 });
        var time = new SceneObject("Time", clock).Fill();
        time.Add(new Label("", Theme.Skin.OnDark(30)) { Wraps = false });
        time.Add(crate.timer);
        crate.badgeNew = new SceneObject("New", cell) { Position = new(-170, 124), Size = new(150, 60), Rotation = 10 };
        crate.badgeNew.Add(new Painting(PaintNew, margin: 12, state: "new pack"));
        crate.Seal = WaxSeal.Add(cell, 190);
        crate.Seal.Position = new(132, 44);
        return place;
    }

    /// <param name="data">The pack; null for a cell that stays empty.</param>
    public void Initialize(CategoryPackInfo? data)
    {
        // Must be set before RefreshUI, which reads the pack from this field.
        packData = data;
        Object.IsOn = data != null;
        RefreshUI();
    }

    protected override void OnStart() => Packs.OnPackPurchaseComplete += OnPackPurchaseComplete;

    /// <summary>
    /// The manager may be gone before the crate, so this goes without the Packs shortcut, which
    /// expects an instance.
    /// </summary>
    protected override void OnDestroy() =>
        CategoryPacksManager.Instance?.OnPackPurchaseComplete -= OnPackPurchaseComplete;

    /// <summary>
    /// One day, 2 hours, 3 minutes and 4 seconds give "ENDS 01:02:03:04" with the English fallback.
    /// </summary>
    static string Ends(TimeSpan left) =>
        $"{Texts.Say("ends_upper", "ENDS")} {left.Days:D2}:{left.Hours:D2}:{left.Minutes:D2}:{left.Seconds:D2}";

    static void PaintNew(SKCanvas canvas, Look look, SKRect box) =>
        Tag.Paint(canvas, look, box.Centre, Texts.Say("pack_new_upper", "NEW"), look.Skin.Alert);

    void RefreshUI()
    {
        if (packData is not { } pack)
            return;

        var isOwned = Packs.IsPackOwned(PackId);
        goods.Name = pack.Picture;
        // A pack that isn't owned passes null as its progress, which differs from 0 for an owned
        // pack not yet begun.
        label.Shown = (pack, isOwned ? Packs.GetPackProgress(PackId) : null, Packs.GetPackSize(PackId));
        Seal.IsOn = Packs.IsPackCompleted(PackId);
        // The parent is the dark plate behind the time, so the plate and the text are switched
        // together.
        timer.Object.Parent!.IsOn = !isOwned && pack.IsTimeLimited;
        // A function rather than a value, so that the time left is worked out anew at each call.
        timer.Left = () => pack.ExpiryDate - DateTimeCheat.ServerNow;
        // Read before the pack is marked as discovered below, so that the badge can still appear
        // on this refresh.
        badgeNew.IsOn = Packs.IsPackNewlyDiscovered(PackId);
        Packs.SetPackDiscovered(PackId);
    }

    void OnClicked()
    {
        // Empty cells and finished packs ignore clicks. So does a pack that is neither owned nor
        // available, as it passes neither test below.
        if (packData == null || Packs.IsPackCompleted(PackId))
            return;

        if (Packs.IsPackOwned(PackId))
            Packs.OpenAndPlayPack(PackId);
        else if (packData.IsAvailable)
            CategoriesWindowManager.Instance?.ShowUGUIMonolith<CategoryPackPurchasePopup>().Show(PackId);
    }

    /// <summary>
    /// Each crate hears of every purchase, so it has to compare the id with the pack it shows at
    /// the moment.
    /// </summary>
    void OnPackPurchaseComplete(bool isSuccess, int packPurchased)
    {
        if (!isSuccess || packPurchased != PackId)
            return;

        RefreshUI();
        Sound.Play("OpenGift");
        // The effects wait for WindowCloses, as they would otherwise play behind the closing
        // window.
        label.Object.Grow(1, 0.4f, Ease.OutBack, from: 1.3f).After(WindowCloses);
        goods.Object.Punch(by: 0.3f, seconds: 0.5f).After(WindowCloses);
        Object.Sequence().Wait(WindowCloses).Call(() => Sparks.Burst(label.Object, reach: 2));
    }
}
