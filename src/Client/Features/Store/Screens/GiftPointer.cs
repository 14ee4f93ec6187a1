using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.Store;

/// <summary>
/// A button at the lower edge of the store: a gift in turning rays, which leads down to a gift that waits.
/// </summary>
static class GiftPointer
{
    const float SecondsPerTurn = 5;

    public static SceneObject Add(SceneObject stall, Action click)
    {
        var pointer = new SceneObject("Gift below", stall, active: false) { Anchor = new(0.5f, 0), Y = 130 };
        var rays = new SceneObject("Rays", pointer) { Size = new(300), IsCalm = true };
        rays.Add(new Painting((canvas, look, box) => Rays.Paint(
            canvas, box.Centre, box.Width / 2, count: 12, look.Skin.Price.Light, look.Skin.Aura, time: 0)));
        rays.Add(new CRotate { Speed = 360 / SecondsPerTurn });
        new SceneObject("Gift", pointer) { Size = new(136) }.Add(new RoundButton { Picture = "gift" }).Clicked += click;
        new SceneObject("Arrow", pointer) { Y = -98, Size = new(64) }.Add(new Painting((canvas, look, box) =>
            LineIcon.Down.Paint(canvas, box.Centre, box.Width, look.Skin.Chalk)));
        return pointer;
    }
}
