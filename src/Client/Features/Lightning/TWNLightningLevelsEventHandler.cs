namespace Glyphora.Client.Features.Lightning;

/// <summary>Thistlewane's lightning levels make less of a fuss: explained once in a run, and nothing waits.</summary>
public sealed class TWNLightningLevelsEventHandler : LightningLevelsEventHandler
{
    public override string GetGameButtonText() => CountdownText;
    public override string GetEventDisplayName() => "LIGHTNING";

    protected override void ShowLightningUI()
    {
        Controller?.ShowLightningEffects(firstTime: EventProgress.IsFTUX);
        EventProgress.IsFTUX = false;
        EventProgress.SaveToJSON();
    }

    protected override void ShowWin(TZEventButtonProgressLightningLevels pill) => pill.DoCompleteAnimation();
}
