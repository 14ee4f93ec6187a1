using System.Collections;
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.Nimbrel;

/// <summary>Opens the full star chest on a tap, and shows a prize. Each other prize takes another tap.</summary>
public sealed class NBRGiftRewardPopup : TZGiftRewardPopup
{
    const string Stamp = "Stamp";

    ChestFigure chest = null!;

    protected override string Title => Texts.Say("nbr_chest_full_upper", "YOUR CHEST IS FULL!");

    protected override string RestFormat => TapToOpen;

    /// <summary>Shows a won picture as a stamp, above the name of its collection.</summary>
    internal static void ShowPicture(SceneObject cell, GiftCollection item)
    {
        const float nameHeight = 92;
        var picture = NBRDataController.GetSprite(item.ImageSet, item.ItemIndex);
        cell.Pin(Stamp, new(0, nameHeight / 2), new(cell.Height - nameHeight - 20))
            .Add(new StampView { Name = picture, Copies = 1 });
        cell.Pin("Name", new(0, (nameHeight - cell.Height) / 2), new(cell.Width, nameHeight))
            .Add(new Label(NBRDataController.ImageSets[item.ImageSet].Name, Theme.Skin.OnDark(38)));
    }

    /// <summary>Shows the picture's collection in place of the coins, and lets the picture fly into it.</summary>
    internal static IEnumerator AddToCollection(SceneObject window, GiftCollection item, SceneObject cell)
    {
        const float seconds = 1.8f;
        const string name = "Collection";
        window.FindChild(name)?.Destroy();
        window.Find<GridCoinCollectAnimationInstantiator>()?.HideBalance(); // coins come before pictures
        var place = new SceneObject(name, window) { Anchor = new(0.5f, 1), Scale = new(1.3f) };
        place.Add(new Shaped(shape => place.Y = shape.Pick(-180, -430, -560))); // above the row of prizes
        NBRCollectionUI.Add(place).ShowCollectionItem(item, cell.FindChild(Stamp)!);
        yield return new Spectator().Rest(seconds);
    }

    public override void Build(Ui ui)
    {
        base.Build(ui);
        Rewards.HasTwoRows = Rewards.WaitsForTaps = true;
    }

    protected override void Wrap(SceneObject box)
    {
        chest = ChestFigure.Add(box, Chest.Wooden, BoxSize);
        chest.Object.Y = -BoxSize * 0.45f;
    }

    protected override void Unwrap(SceneObject box)
    {
        chest.Fill(Content);
        chest.Open = 1;
        chest.Top.Grow(1, 0.4f, Ease.OutBack, from: 0.3f);
        TZSFXController.PlaySFX(SFXType.LargeExplosion, box);
    }
}
