using Glyphora.Client.Features.GoldenMultiplier;

namespace Glyphora.Client.Tests;

sealed class GoldenMultiplierSamples : IPopupSamples
{
    public IEnumerable<Sample> Samples =>
    [
        Sample.Of<TZGoldenMultiplierPopup>() with
        {
            Before = () => TicketFixture.Give(multiplier: 1.5f),
        },
        Sample.Of<TZGoldenMultiplierPopup>() with { Before = () => App.Player.Properties.GoldenMultiplier = 100 },
        Sample.Of<TZGoldenMultiplierFlyout>() with { Before = ShowMultiplier },
    ];

    static void ShowMultiplier()
    {
        Glyphora.Player.Switches.Set(nameof(MetaGameBehavior.SupportsGoldenMultiplierManager), true);
        App.GetGameEcon().GmEnabled = true;
        GoldenApplesMultiplierStatView.Build(LevelScreen.Instance!.Put(LevelEntry.Multiplier));
    }
}
