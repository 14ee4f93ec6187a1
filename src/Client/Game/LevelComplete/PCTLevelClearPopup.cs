using System.Numerics;
using Glyphora.Client.Features.Offers;

namespace Glyphora.Client;

/// <summary>The window after a level of Pellicot or Orrinsby. Its show takes a little more time.</summary>
public class PCTLevelClearPopup(LevelCompletePopup host) : TZLevelClearPopup(host)
{
    protected override float SaleDelay => 0.3f;

    protected override float ChestDelay => 0;

    protected override Sequence PlayChapterProgressAnim() => Advance(countAt: 0.9f);

    protected override Sequence Lift(Sequence show, SceneObject chest, Vector2 place, float size) => show
        .Join(chest.Move(place, 0.3f, Ease.InOutQuad))
        .Append(chest.Grow(size, 0.3f, Ease.InOutBack))
        .Join(BarView.LightChest());

    /// <summary>While a sale runs, its medal moves into the corner before the player can go on.</summary>
    protected override Sequence? PlaySale()
    {
        ShowWays();
        var medal = Object.Find<LimitedTimeSaleButton>(evenInactive: true);
        return medal?.GetFirstPriorityFeatureButton() != null ? Object.Sequence().Wait(0.6f) : null;
    }

    protected override void ShowWays()
    {
        base.ShowWays();
        VozazesButton.AddTo(this);
    }

    protected override void Pulse(SceneObject button) => button.Breathe(to: 0.9f, seconds: 1);
}
