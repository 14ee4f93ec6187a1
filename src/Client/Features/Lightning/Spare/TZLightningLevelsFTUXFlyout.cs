namespace Glyphora.Client.Features.Lightning.Spare;

/// <summary>An older form of the announcement, which stands above the clock's button.</summary>
public sealed class TZLightningLevelsFTUXFlyout : LightningAnnouncement
{
    const float AboveButton = 200;

    protected override float Darkness => App.Game == GameNames.Thistlewane ? 0.3f : 0;

    protected override void OnStart()
    {
        base.OnStart();
        Window.Pivot = new(0.5f, 0);
        if (Target != null)
            Window.KeepBeside(Target, at => Window.Y = at.Y + AboveButton);
    }
}
