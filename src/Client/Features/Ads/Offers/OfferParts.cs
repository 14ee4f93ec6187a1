using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Ads;

/// <summary>The parts from which the offers of videos are built.</summary>
static class OfferParts
{
    /// <summary>
    /// Adds a television that stands in the orchard. Each offer has another hour, so that players can tell them apart.
    /// </summary>
    public static T Television<T>(this T flow, out Television hero, Hour hour, float height = 410) where T : Flow
    {
        flow.View(out var view, $"television, {hour}", height: height, painter: (canvas, look, box) =>
            OrchardView.Paint(
                canvas, look, box, OrchardView.Of(Season.Summer, hour, sunX: 960), horizon: 0.48f, meadow: 0.7f));
        hero = view.Pin("Television", new(0, height * 0.02f), new(height * 1.2f, height * 0.84f)).Add(new Television());
        var glints = view.Pin("Glints", default, default).Add(Glints.Make(speed: (5, 30), life: (0.8f, 1.5f)));
        glints.Area = new(height * 1.1f, height * 0.6f);
        glints.Rate = 2.5f;
        glints.Object.IsCalm = true;
        glints.Play();
        return flow;
    }

    public static T Amount<T>(this T flow, out OfferAmount amount) where T : Flow
    {
        amount = flow.Put("Amount", 0, 130).Add(new OfferAmount());
        return flow;
    }

    /// <summary>
    /// Lets coins fly to a balance. That disappears afterwards, because the popup may stay for another video.
    /// </summary>
    public static void ShowCoins(SceneObject window, decimal amount, SceneObject from, Action then)
    {
        GridCoinCollectAnimationInstantiator.On(window).DisableWhenComplete = true;
        CoinGrid.Play(window, amount, from, then);
    }

    /// <summary>
    /// Adds rays behind the popup for the moment when the video is over. They are switched off at first.
    /// </summary>
    public static SceneObject Rays(this Ui ui)
    {
        var rays = new SceneObject("Celebration", ui.Window, active: false);
        rays.Add(new Celebration { HeartY = 120, Strength = 0.4f });
        return rays;
    }
}

public sealed class Television : Painting
{
    public Television() => Margin = 40;

    /// <summary>The picture of what falls from the screen.</summary>
    public string Prize
    {
        get;
        set => Change(ref field, value);
    } = "coin";

    protected override object State => Prize;

    protected override void Paint(SKCanvas canvas, Look look, SKRect box) => AdArt.Television(canvas, look, box, Prize);
}

/// <summary>The amount that the player gets, in large letters, and before it the usual amount crossed out.</summary>
public sealed class OfferAmount : Painting, IText
{
    (string Prize, string Amount, string Struck) shown = ("coin", "", "");

    public OfferAmount() => Margin = 24;

    public string Text => $"{shown.Struck} {shown.Amount}".Trim();

    protected override object State => shown;

    public void Show(decimal amount, decimal? struck = null, string prize = "coin") =>
        Change(ref shown, (prize, VideoReward.Say(amount), struck is { } less ? VideoReward.Say(less) : ""));

    protected override void Paint(SKCanvas canvas, Look look, SKRect box) =>
        AdArt.Amount(canvas, look, box, shown.Prize, shown.Amount, shown.Struck);
}
