using System.Numerics;

namespace Glyphora.Client.Features.FreeLetter;

/// <summary>
/// The gift on a cell, with a small television. A hand points at it until the player has tapped such a gift once.
/// </summary>
sealed class FreeLetterRewardCellButton : Component
{
    /// <summary>The size at which the gift is painted, before it is scaled to its cell.</summary>
    const float Size = 120;

    const float VideoIconSizePercent = 0.37f, HandScale = 0.62f;

    SceneObject? ftuxPointer;

    public required Cell Cell { get; init; }

    public static FreeLetterRewardCellButton On(Cell cell, Action<Cell> tapped)
    {
        cell.HideStarred();
        var place = new SceneObject("Gift", cell.Object) { Size = new(Size) };
        var gift = new SceneObject("Picture", place) { Size = new(Size * 0.8f) };
        gift.Add(new Artwork { Name = "free-letter/gift" });
        gift.Breathe(1.08f);
        var corner = Size * new Vector2(0.29f, -0.27f);
        new SceneObject("Video", place) { Position = corner, Size = new(Size * VideoIconSizePercent) }
            .Add(new Artwork { Name = "television" });
        place.Add(new Sheet(default) { IsTouchable = true });
        place.Add<Button>().Clicked += () => tapped(cell);
        place.Add<TZButtonSound>();
        return place.Add(new FreeLetterRewardCellButton { Cell = cell });
    }

    public void Leave()
    {
        if (Cell.IsStarred)
            Cell.ShowStarred();
        Object.Destroy();
    }

    protected override void OnStart()
    {
        if (FreeLetterRewardManager.HasInteractedWithFeature)
            return;

        ftuxPointer = new SceneObject("Pointer", Object) { Scale = new(HandScale) };
        ftuxPointer.Add(new Raised { Order = 1 });
        PointingHand.Add(ftuxPointer, Object, fromBelow: true);
    }

    /// <summary>
    /// Keeps the gift at the size of its cell, and hides it while the player chooses a cell for a hint.
    /// </summary>
    protected override void OnLateUpdate()
    {
        var group = Object.GetOrAdd<Group>();
        var isShown = WordRegion.Instance?.Picking == null && !Cell.IsShown;
        group.Alpha = isShown ? 1 : 0;
        group.ReceivesTouches = isShown;
        Object.Scale = new(Cell.Object.Width / Size);
        ftuxPointer?.IsOn = !FreeLetterRewardManager.HasInteractedWithFeature && Sight.IsClear;
    }
}
