using Glyphora.Client.Features.Nimbrel;

namespace Glyphora.Client.Tests;

sealed class CollectionSamples : IPopupSamples
{
    public IEnumerable<Sample> Samples =>
    [
        Album(-1), Album(1), Album(3),
        Album(-1) with { SetUp = popup => ((NBRCollectionsPopup)popup).OpenPopup(NBRChooseBackgroundPopup.Build) },
        Album(-1) with { SetUp = popup => ((NBRCollectionsPopup)popup).OpenPopup(NBRAlbumCards.BuildInfo) },
        Sample.Of<NBRCollectionCompletePopup>() with { Before = FillAlbum, IsEnglishOnly = true, Seconds = 2 },
    ];

    static Sample Album(int page) => Sample.Of<NBRCollectionsPopup>(album => album.LoadCollection(page)) with
    {
        Before = FillAlbum,
        IsEnglishOnly = true,
    };

    /// <summary>Two collections are complete, and two have begun.</summary>
    static void FillAlbum()
    {
        if (NBRCollectionsManager.Instance != null)
            return;

        var manager = new SceneObject("Collections").Add<NBRCollectionsManager>();
        foreach (var (set, count) in new[] { (1, 9), (3, 16), (4, 3), (8, 16) })
        {
            foreach (var picture in manager.Collections[set].ItemIndexes.Take(count))
                manager.CollectItem(set, picture);
        }

        manager.CollectItem(1, manager.Collections[1].ItemIndexes[2]);
    }
}
