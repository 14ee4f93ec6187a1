using System.Collections;
using Glyphora.Client.Features.Ads;
using Glyphora.Client.Features.Store;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Offers;

/// <summary>Words and parts that the cards of the offers share.</summary>
static class OfferWords
{
    /// <summary>Adds an amount of coins, beside the picture of one.</summary>
    public static T Coins<T>(this T flow, out Label amount) where T : Flow
    {
        Label label = null!;
        flow.Row(row => row.Art(out _, "coin", 100).Number(out label, "", 104), gap: 16, height: 116);
        amount = label;
        return flow;
    }

    /// <summary>Fills a row with all that a package holds.</summary>
    public static void ShowGoods(this Flow row, IReadOnlyList<Goods> content)
    {
        foreach (var old in row.Place.Children.ToList())
            old.DestroyNow();
        foreach (var goods in content)
        {
            row.Prize(out var prize, goods.Picture, goods.Text, size: content.Count > 4 ? 104 : 136);
            prize.Object.Name = goods.Key;
        }
    }

    /// <summary>Writes a time as "2d 23h 59m".</summary>
    public static string DaysHoursMinutes(TimeSpan left) =>
        $"{left.Days}{Texts.Say("time_day", "d")} {left.Hours}h {left.Minutes}m";

    /// <summary>Writes the time that is left as "LIMITED TIME: 59:30".</summary>
    public static string LimitedTime(TimeSpan left) =>
        Texts.Say("limited_time_upper", "LIMITED TIME") + Texts.Colon + left.ToString(formatted: true);
}

/// <summary>The usual price, crossed out with a red pencil.</summary>
public sealed class OldPrice : TextPainting
{
    public const float Height = 52;

    public OldPrice() => Margin = 16;

    protected override void Paint(SKCanvas canvas, Look look, SKRect box)
    {
        var style = look.Skin.Heading with { Size = box.Height, Color = look.Skin.SoftInk };
        var half = look.Letters.Width(Text, style) / 2 + 10;
        var slope = box.Height * 0.24f;
        look.Letters.Write(canvas, Text, box.Centre, style);
        AdArt.Pencil(canvas, look, box.Centre.Moved(-half, slope), box.Centre.Moved(half, -slope), box.Height / 12);
    }
}

/// <summary>Lets goods fly into their counters. The player has them already.</summary>
static class Payout
{
    const float BelowCoins = -156, Counting = 0.5f;

    /// <param name="layer">An object that fills the screen. The counters appear on it.</param>
    public static IEnumerator Play(SceneObject layer, PurchaseModel purchase, SceneObject from, float secondsForEach)
    {
        yield return Goods.In(purchase) is [{ Key: PackagesManager.CREDITS } coins]
            ? CoinGrid.Play(layer, coins.Amount, from)
            : PlayShort(layer, purchase, from, secondsForEach);
    }

    /// <summary>Shows the goods without the longer show that coins have when they come alone.</summary>
    public static IEnumerator PlayShort(
        SceneObject layer, PurchaseModel purchase, SceneObject from,
        float secondsForEach = StoreCounters.SecondsForEach)
    {
        yield return new StoreCounters(layer, BelowCoins, besideCoins: 3).Collect(purchase, from, secondsForEach);
        yield return Wait.Seconds(Counting);
    }
}
