namespace Glyphora.Client.Features.BuyAVowel;

/// <summary>On some days of the week, the vowels of a level are for sale until its first word.</summary>
public sealed class BuyAVowelFeature : Feature
{
    protected override void Register()
    {
        AddManager<TZBuyAVowelManager>();
        LevelScreen.Add(LevelEntry.VowelSale, place => place.Parent!.Add(new BuyAVowelGameButton(place)));
        GameFlow.Current.OnReportingLevel.Add(TZBuyAVowelManager.AppendLevelCompleteData);
    }
}
