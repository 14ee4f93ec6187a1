/*
 * Keeps one landscape and one layer of drifting motes in a place that covers the screen, and
 * replaces both when another index is shown. On creation it listens for the manager's background
 * event and shows the manager's current choice at once. An owner can also call SetBackground
 * directly, as the album does, which leaves the manager's choice alone. Both ways meet in
 * SetBackground, which skips the index already on show.
 */
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Nimbrel;

/// <summary>
/// The chosen landscape, behind the lobby and the level. Nothing in it moves but the motes in the air.
/// </summary>
public sealed class NBRCollectionBackground : Component
{
    const float FadeSeconds = 0.8f;

    SceneObject? picture;
    int? shown;
    SceneObject? air;

    public static NBRCollectionBackground Add(SceneObject place) => place.CoverScreen().Add<NBRCollectionBackground>();

    /// <summary>Shows another landscape, without a change of the player's choice.</summary>
    public void SetBackground(int collectionIndex)
    {
        // The field starts as null, so even -1, the default landscape, counts as new on the first
        // call.
        if (collectionIndex == shown)
            return;

        shown = collectionIndex;
        // A local keeps the replaced picture for the callback below, because the field already
        // holds its successor by then.
        var old = picture;
        var isFirst = picture == null;
        picture = new SceneObject("Landscape", Object).CoverScreen();
        picture.Add(new Painting(
            (canvas, _, box) =>
            {
                NBRLandscape.Paint(canvas, box, collectionIndex);
                NBRLandscape.PaintShade(canvas, box);
            }, state: ("landscape", collectionIndex)));
        air?.Destroy();
        air = new SceneObject("Air", Object) { IsCalm = true }.CoverScreen();
        air.Add(new Air(NBRLandscape.AirOf(collectionIndex)));
        // The first picture appears at once, as there is none beneath it to fade from.
        if (!isFirst)
        {
            picture.Add(new Group { Alpha = 0 });
            picture.Fade(1, FadeSeconds).Then(() => old?.Destroy());
        }
    }

    protected override void OnCreate()
    {
        Bus.Hear(NBRCollectionsManager.BACKGROUND_CHANGED, OnBackgroundChanged);
        OnBackgroundChanged();
    }

    void OnBackgroundChanged() =>
        SetBackground(NBRCollectionsManager.Instance?.CurrentBckgIndex ?? NBRCollectionsManager.DEFAULT_BG_INDEX);

    sealed class Air(Scenery scenery) : Graphic
    {
        readonly Motes motes = new(scenery);

        public override void Draw(SKCanvas canvas, SKRect box, float opacity) =>
            motes.Paint(canvas, new(box, scenery), (float)Stage.Clock.RealNow);

        protected override void OnUpdate() => Redraw();
    }
}
