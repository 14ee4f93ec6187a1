using Glyphora.Client.Features.KeyToRiches;

namespace Glyphora.Client.Tests;

sealed class KeySamples : IPopupSamples
{
    public IEnumerable<Sample> Samples => [With(keys: 2), With(keys: 3)];

    static Sample With(int keys) => Sample.Of<KeyToRichesPopup>(popup =>
    {
        var handler = new KeyToRichesEventHandler();
        handler.Init(new() { Id = keys, TimeEnd = DateTimeCheat.UtcNow.AddHours(77) });
        handler.HackKeyCount = keys;
        popup.Handler = handler;
    });
}
