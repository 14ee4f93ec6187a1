namespace Glyphora.Client.Features.Nimbrel;

/// <summary>A game of its own: two equal pictures vanish when a line of three strokes at most can join them.</summary>
public sealed class NimbrelFeature : Feature
{
    public override bool IsInProduct => App.Game == GameNames.Nimbrel;

    protected override void Register() => App.GetGameEcon().OnKnobsRead.Add(NBRGameEcon.ReadFromKnobs);
}
