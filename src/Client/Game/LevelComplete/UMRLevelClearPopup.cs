using Glyphora.Client.Features.Styles;

namespace Glyphora.Client;

/// <summary>
/// The window after a level of Ushermoor. The star stands over the moor, in the same light as in the level.
/// </summary>
public sealed class UMRLevelClearPopup(LevelCompletePopup host) : PCTLevelClearPopup(host)
{
    const float ViewWidth = 720, StarSize = 236;

    protected override SceneObject BuildHero(SceneObject place)
    {
        var view = new SceneObject("Moor", place) { Size = new(ViewWidth, HeroHeight) };
        view.Add<ChapterBackdrop>();
        view.Add(new QRHotSwappedSprite(HotSwapSpriteType.chapterBackground)).SpriteSwap();
        var star = base.BuildHero(place);
        star.Size = new(StarSize);
        return star;
    }
}
