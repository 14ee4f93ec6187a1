using Glyphora.Client.Features.BuyALetter;

namespace Glyphora.Client.Tests;

sealed class LetterSaleSamples : IPopupSamples
{
    public IEnumerable<Sample> Samples =>
    [
        Sample.Of<TZBuyALetterEventPopup>(popup => popup.Handler = Sale()) with { IsEnglishOnly = true },
        Sample.Of<TZBuyALetterInfoPopup>(popup => popup.Handler = Sale()) with { IsEnglishOnly = true, Seconds = 2 },
    ];

    static BuyALetterEventHandler Sale()
    {
        var handler = new BuyALetterEventHandler();
        handler.Init(new() { Id = 1, TimeEnd = DateTimeCheat.UtcNow.AddHours(37) });
        return handler;
    }
}
