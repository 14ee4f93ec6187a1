/*
 * Provides one popup sample, crediting three picker hints before it is shown.
 */
namespace Glyphora.Client.Tests;

sealed class HintSamples : IPopupSamples
{
    public IEnumerable<Sample> Samples =>
        [Sample.Of<TZHintRemovalCompensationPopup>() with { Before = () => App.Player.CreditPickerHints(3) }];
}
