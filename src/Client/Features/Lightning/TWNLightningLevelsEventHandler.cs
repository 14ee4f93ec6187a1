namespace Glyphora.Client.Features.Lightning;

/// <summary>
/// The lightning levels of Thistlewane. They are explained once in a run, and the end of a level doesn't wait for their
/// animation.
/// </summary>
public sealed class TWNLightningLevelsEventHandler : LightningLevelsEventHandler
{
    public override string GetGameButtonText() => CountdownText;
    public override string GetEventDisplayName() => "LIGHTNING";

    protected override void ShowLightningUI() =>
        Controller?.ShowLightningEffects(EventProgress.IsFTUX ? () => EventProgress.IsFTUX = false : null);

    protected override void ShowWin(TZEventButtonProgressLightningLevels pill) => pill.DoCompleteAnimation();
}
