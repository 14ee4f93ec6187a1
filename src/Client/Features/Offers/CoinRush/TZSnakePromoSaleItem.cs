/*
 * Builds one stone of the chain from its TZSnakeSaleData and plays its changes of state. The
 * constructor stacks glow, stone, goods, amount, button and padlock, and adds the value badge and
 * old price only for goods with a package. UpdateUI then sets the locked or open state at once,
 * while Unlock reaches the open state through an animation. OnPurchaseSuccess ends the stone's
 * turn by putting a tick where the button was.
 */
using System.Numerics;
using Glyphora.Client.Features.Store;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Offers;

/// <summary>A stepping stone of the coin rush: its goods, its price, and a padlock until its turn has come.</summary>
sealed class TZSnakePromoSaleItem
{
    /// <summary>
    /// GardenPath.SlotOf uses Height for its rows, which are 420 apart with columns 444 apart.
    /// These sizes therefore leave gaps of 90 between rows and 94 between columns, and larger ones
    /// would narrow them.
    /// </summary>
    public const float Width = 350, Height = 330;

    readonly PushButton purchaseBtn;
    readonly SceneObject locker, highlight;

    /// <param name="addButton">Adds the button that takes or buys the goods.</param>
    public TZSnakePromoSaleItem(SceneObject place, TZSnakeSaleData data, Func<Flow, PushButton> addButton)
    {
        // Set before anything else because ShowValue, called further down, tags Object.
        Object = place;
        place.Size = new(Width, Height);
        highlight = new SceneObject("Glow", place) { Size = place.Size };
        highlight.Add(new Painting(PaintGlow, margin: 60, state: "open stone") { Sharpness = 0.25f });
        new SceneObject("Stone", place).Fill().Add(new Painting(data.Background.PaintStone, margin: 44));

        var hollow = new SceneObject("Hollow", place) { Y = 58, Size = new(Width - 44, 170) };
        hollow.Add(new Painting((canvas, _, box) => data.InnerFrame.PaintFrame(canvas, box)));
        RewardIcon = new SceneObject("Goods", hollow) { X = -74, Size = new(130) };
        RewardIcon.Add(new Painting((canvas, look, box) => PaintGoods(canvas, look, box, data), margin: 24));
        var amount = new SceneObject("Amount", hollow) { X = 70, Size = new(156, 90) };
        amount.Add(new Label($"{data.RewardCount}", TextStyles.Prize(data.RewardCount < 100 ? 76 : 56))
        {
            Wraps = false,
        });

        var foot = new SceneObject("Foot", place) { Y = -92, Size = new(Width, 104) };
        purchaseBtn = addButton(new(foot, isColumn: false));
        purchaseBtn.Object.Size = new(Width - 60, 100);
        if (data.PackageID != "")
            ShowValue(data, amount);

        locker = Padlock.Add(place, new(Width / 2 - 40, -44));
        locker.Scale = new(1.5f);
    }

    public SceneObject Object { get; }

    public SceneObject RewardIcon { get; }

    /// <summary>
    /// ShowValue reads this during construction, so the manager has to exist before a stone with a
    /// package is built.
    /// </summary>
    static TZSnakePromoSaleManager Manager => TZSnakePromoSaleManager.Instance!;

    /// <summary>Paints the goods. Coins lie in a heap that grows with their number.</summary>
    public static void PaintGoods(SKCanvas canvas, Look look, SKRect box, TZSnakeSaleData data)
    {
        if (data.RewardType != PackagesManager.CREDITS)
        {
            look.Pictures.Show(canvas, data.Icon, box.Centre, box.Width);
            return;
        }

        // The bounds are exclusive: 199 coins give step 0, 200 give step 1 and 5000 give step 5.
        // Step 0 is also drawn higher in the box, at 0.8 of its height.
        var step = data.RewardCount switch { < 200 => 0, < 1000 => 1, < 2500 => 2, < 5000 => 3, _ => 5 };
        CoinPile.Paint(canvas, look, box.At(0.5f, step == 0 ? 0.8f : 0.94f), box.Width * 0.94f, step);
    }

    public void UpdateUI(bool unlocked)
    {
        SetInteractable(unlocked);
        locker.IsOn = !unlocked;
    }

    /// <summary>
    /// Button and glow change together, so a stone glows just while it can be pressed. Unlock calls
    /// this about 1.5 seconds in (0.8 + 0.3 + 0.2 + 0.2), while the padlock is still to fly off.
    /// </summary>
    public void SetInteractable(bool isOpen) => purchaseBtn.IsInteractable = highlight.IsOn = isOpen;

    /// <summary>Shows how the padlock shakes and springs off.</summary>
    public Sequence Unlock() => Object.Sequence()
        .Wait(0.8f)
        .Call(() => Sound.Play("PadlockSprings"))
        .Append(locker.Shake(0.3f, strength: 13, vibrato: 10))
        .Append(locker.Grow(1.2f, 0.2f))
        .Wait(0.2f)
        .Call(() => SetInteractable(true))
        .Append(locker.Grow(4.5f, 0.2f, Ease.OutCubic))
        .Join(locker.Fade(0, 0.2f))
        .Call(() => Sparks.Burst(purchaseBtn.Object, reach: 1.5f));

    /// <summary>Replaces the button by a tick.</summary>
    public void OnPurchaseSuccess()
    {
        // Comes first so that the button can't be pressed again while it shrinks.
        SetInteractable(false);
        var checkMark = new SceneObject("Tick", Object) { Y = -92, Size = new(110), Scale = default };
        checkMark.Add(new Painting(
            (canvas, look, box) => LineIcon.Check.Paint(canvas, box.Centre, box.Width, look.Skin.Primary.Deep)));
        // The tick starts at scale zero and grows only after the button has collapsed sideways.
        Object.Sequence()
            .Append(purchaseBtn.Object.Grow(new Vector2(0, 1), 0.3f, Ease.InBack))
            .Append(checkMark.Grow(1, 0.5f, Ease.OutBack));
    }

    static void PaintGlow(SKCanvas canvas, Look look, SKRect box)
    {
        using var halo = Shapes.Rounded(SKRect.Inflate(box, 16, 20).Moved(0, 6), 90);
        canvas.Fill(halo, Palette.Glow, blur: 24);
    }

    void ShowValue(TZSnakeSaleData data, SceneObject amount)
    {
        if (Manager.IsBadgeEnable && data.BadgeValue != "")
            Object.Tag($"X{data.BadgeValue} {Texts.Say("snake_sale_value", "Value")}");
        // The old price needs the setting, a package id and a package found under that id. If one
        // is missing, the amount keeps its place in the middle.
        if (!Manager.IsCrossedOutPriceEnabled || data.CrossedPricePackageID == "" ||
            Packages.Find(data.CrossedPricePackageID) is not { } regular)
            return;

        // Y grows upwards, so this lifts the amount to make room. The old price is its child and
        // moves along, 64 below it.
        amount.Y = 20;
        new SceneObject("Old price", amount) { Y = -64, Size = new(156, 36) }
            .Add(new OldPrice { Text = regular.LocalPrice });
    }
}
