using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Painters;
using static Glyphora.Client.Features.Lightning.LightningLevelsEventHandler;

namespace Glyphora.Client.Features.Lightning;

/// <summary>
/// A live event. Now and then, a level is played against the clock. Players who finish enough of these in time win
/// coins.
/// </summary>
public sealed class LightningFeature : Feature
{
    public override bool IsInProduct => Meta.SupportsEvents;

    protected override void Register()
    {
        if (App.Game == GameNames.Thistlewane)
            TavroEventsController.Add<TWNLightningLevelsEventHandler>(LIGHTNING_LEVELS_EVENT_ID);
        else
            TavroEventsController.Add<LightningLevelsEventHandler>(LIGHTNING_LEVELS_EVENT_ID);
        EventPrefabsConfig.Add<TZEventButtonProgressLightningLevels>(LIGHTNING_LEVELS_EVENT_ID);
        LevelScreen.Add<LightningLevelsUIController>();
        Pictures.Add(Storm.Seal, Storm.PaintSeal);
        GameFlow.Current.OnReportingCoinsSpent.Add(Report);

        Facts.Tell("lightning", () => Instance?.PointsCollected);
        Facts.Tell("lightning-seconds", () => Instance?.SecondsLeft);
    }

    static void Report(SpendReport spend)
    {
        if (Instance is { } lightning)
            spend.Properties["Lightning Levels"] = lightning.IsLightningStrikenLevel;
    }
}
