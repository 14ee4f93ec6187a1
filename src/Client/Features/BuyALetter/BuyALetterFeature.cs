/*
 * Connects the letter sale to the game: Register adds the event's handler, its picture and its
 * button in the level. The button reads its state from the running handler, which may be null.
 */
using Glyphora.Client.Features.LetterShelf;
using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.BuyALetter;

/// <summary>A live event. For a few days, the consonants of a level are for sale.</summary>
public sealed class BuyALetterFeature : Feature
{
    public override bool IsInProduct => Meta.SupportsEvents;

    static BuyALetterEventHandler? Sale => BuyALetterEventHandler.Instance;

    protected override void Register()
    {
        TavroEventsController.Add<BuyALetterEventHandler>(BuyALetterEventHandler.BAL_EVENT_ID);
        Pictures.Add(BuyALetterEventHandler.Picture, TZBuyALetterInfoPopup.PaintEmblem);
        LevelScreen.Add(LevelEntry.LetterSale, BuildButton);
    }

    static void BuildButton(SceneObject place)
    {
        var button = SaleButton.Add(place, BuyALetterEventHandler.Name, () => Sale?.OnGameButtonPressed(true));
        // Sits on the parent because Refresh switches `place` off and has to keep running to
        // switch it on again.
        place.Parent!.Add(new FrameSkipper { Logic = Refresh });
        Refresh();

        void Refresh()
        {
            place.IsOn = Sale?.IsOpen == true;
            // Without a running event the price is 0, but the button is hidden then.
            button.ShowPrice(Sale?.GetLetterPrice ?? 0);
        }
    }
}
