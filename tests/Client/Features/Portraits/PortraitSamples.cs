using Glyphora.Client.Features.Portraits;

namespace Glyphora.Client.Tests;

sealed class PortraitSamples : IPopupSamples
{
    public IEnumerable<Sample> Samples =>
    [
        InPeriod<PortraitCollectionPopup>(),
        InPeriod<PortraitCollectionEventPopup>(),
        InPeriod<PortraitCollectionEventStartPopup>(),
        InPeriod<PortraitCollectionPorgressPopup>(popup => popup.InitPortraitUnlocked("portrait_folk_11", "folk")),
    ];

    static Sample InPeriod<T>(Action<T>? setUp = null) where T : Popup =>
        Sample.Of(setUp) with { Before = BeginPeriod, Seconds = 2 };

    static void BeginPeriod()
    {
        if (TZPortraitDataController.Instance != null)
            return;

        PortraitArt.Register();
        CPlayerPrefs.SetString("Portrait_Collection", """{ "folk": ["portrait_folk_0", "portrait_folk_1"] }""");
        CPlayerPrefs.SetString("collectionInActive", """{ "folk": 1800 }""");
        CPlayerPrefs.SetString("collectionActive", Json.Write(new EMGPortraitProgress
        {
            CollectionStartTime = DateTimeCheat.UtcNow,
            ChosenCollection = "folk",
            StarsCollected = 1800,
        }));
        new SceneObject("Portraits").Add<TZPortraitDataController>();
        new SceneObject("Periods").Add<EMGPortraitCollectionController>();
    }
}
