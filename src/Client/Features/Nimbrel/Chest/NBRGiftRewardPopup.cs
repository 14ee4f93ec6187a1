using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.Nimbrel;

/// <summary>The star chest is full. A tap opens it, and what it holds comes out one by one.</summary>
public sealed class NBRGiftRewardPopup : TZGiftRewardPopup
{
    ChestFigure chest = null!;

    protected override string Title => Texts.Say("nbr_chest_full_upper", "YOUR CHEST IS FULL!");

    protected override void Wrap(SceneObject box)
    {
        chest = ChestFigure.Add(box, Chest.Wooden, BoxSize);
        chest.Object.Y = -BoxSize / 3;
    }

    protected override void Unwrap(SceneObject box)
    {
        chest.Open = 1;
        chest.Top.Grow(1, 0.4f, Ease.OutBack, from: 0.3f);
        TZSFXController.PlaySFX(SFXType.LargeExplosion, box);
    }
}
