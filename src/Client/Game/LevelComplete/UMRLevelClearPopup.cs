using Glyphora.Client.Features.Styles;

namespace Glyphora.Client;

/// <summary>After a level of Ushermoor: the star stands over the moor, in the light that the level had.</summary>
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
