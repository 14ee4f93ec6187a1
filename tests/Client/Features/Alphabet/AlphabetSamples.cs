using Glyphora.Client.Features.Alphabet;

namespace Glyphora.Client.Tests;

sealed class AlphabetSamples : IPopupSamples
{
    public IEnumerable<Sample> Samples =>
    [
        Sample.Of<TZAlphabetCollectionBoxPopup>() with { Before = () => Have("EARLK", "BIRCH10010"), Seconds = 2.2 },
        Sample.Of<TZAlphabetCollectionBoxPopup>() with { Before = () => Have("EARLK", "ELM100"), Seconds = 9 },
        Sample.Of<TZAlphabetCollectionPopup>() with { Before = () => Have("EOK", "BIRCH10110", "OAK010", "ELM101") },
        Sample.Of<TZAlphabetCollectionPopup>() with { Before = () => Have("", "BIRCH11111", "OAK111", "ELM111") },
        Sample.Of<TZAlphabetCollectionPopup>(popup => popup.SetupWithInfo()),
        Sample.Of<TZAlphabetCollectionFlyout>() with { Before = () => Have("EOK") },
        Sample.Of<TZAlphabetCollectionFlyout>() with { Before = () => Have("EARLK") },
        Sample.Of<TZFreeTilePopup>(popup =>
        {
            popup.Enabled = false; // as after its video
            popup.Object.Find<PushButton>(evenInactive: true)!.IsInteractable = true;
        }),
    ];

    static void Have(string box, params List<string> progress)
    {
        var record = App.Player.Properties;
        (record.AbCurrentLanguage, record.AbCurrentCollectionProgress) = ("en", progress);
        record.AbCurrentCollectionBox = [.. box.Select(letter => $"{letter}")];
    }
}
