namespace Glyphora.Debug;

/// <summary>The ways from a sibling's menu to the pages that every game has.</summary>
public sealed class FirstPages : OptionPage
{
    [Option(order: 0)]
    public void General() => Open<SROptions_General>();

    [Option("", "Player", 1)]
    public void PlayerCheats() => Open<SROptions_Player>();

    [Option("", "Date & Time", 2)]
    public void DateTime() => Open<SROptions_DateTime>();

    [Option(order: 3)]
    public void Store() => Open<SROptions_Store>();

    [Option(order: 4)]
    public void Ads() => Open<SROptions_Ads>();

    [Option("", "UIs", 5)]
    public void GenericUIs() => Open<SROptions_UIs>();
}
