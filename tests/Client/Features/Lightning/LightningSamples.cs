using Glyphora.Client.Features.Lightning;
using Glyphora.Client.Features.Lightning.Spare;
using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Tests;

sealed class LightningSamples : IPopupSamples
{
    public IEnumerable<Sample> Samples =>
    [
        Sample.Of<TZLightningLevelsPopup>(popup => popup.Setup(Running(won: 8))) with { Seconds = 1.5 },
        Sample.Of<TZLightningLevelsPopup>(popup => popup.Setup(Running(won: 10))) with { Seconds = 1.5 },
        Sample.Of<TZLightningLevelsFTUXFlyoutV2>(popup => popup.ShowFTUX(AddClock(popup, 1, -172), onClose: null)),
        Sample.Of<TZLightningLevelsFTUXFlyout>(popup => popup.ShowFTUX(AddClock(popup, 0.5f, -300), onClose: null)),
        Sample.Of<TZLightningProgressPopup>(popup => popup.Setup(LightningEvents.LightningWords)),
        Sample.Of<TZEventProgressFlyInAwayPopup>(popup => popup.SetUp(Running(won: 3), onClose: null))
            with { Seconds = 2 },
    ];

    static LightningLevelsEventHandler Running(int won)
    {
        var lightning = new LightningLevelsEventHandler();
        lightning.Init(new GameEventV2 { Type = "LightningLevels", TimeEnd = DateTimeCheat.UtcNow.AddDays(2) });
        lightning.PointsCollected = won;
        lightning.SaveEventProgress();
        return lightning;
    }

    static SceneObject AddClock(Popup popup, float height, float y)
    {
        var place = new SceneObject("Clock", popup.Object) { Anchor = new(0.5f, height), Y = y, Size = new(110) };
        place.Add<LightningCountdownButton>().SetupCountdownText("1:31");
        return place;
    }
}
