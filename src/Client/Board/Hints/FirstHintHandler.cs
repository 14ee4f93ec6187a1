namespace Glyphora.Client;

/// <summary>The first hint is free, whenever the player needs it.</summary>
public sealed class FirstHintHandler : HintFeatureHandler
{
    public override bool FreeHintEligable => !Prefs.HasUsedHint;

    public override bool HasFreeHintsRemaining => true;
}
