/*
 * Adds the prize row and the word area to a popup's flow. Both methods return the flow for
 * chaining and hand out the part that the popup fills later.
 */
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.Alphabet;

/// <summary>Parts that both popups of the collection use.</summary>
static class AlphabetParts
{
    /// <summary>Shows the coins that the collection will pay.</summary>
    public static T Payout<T>(this T flow, out TweenCoinsText amount) where T : Flow
    {
        // The number is assigned inside the row's content callback, so Row has to run that
        // callback before it returns; the next statement uses the label.
        Label number = null!;
        flow.Row(gap: 14, height: 96, content: row => row
            .Note(out _, "alphabet_prize", "Prize")
            .Art(out _, "coin", height: 88)
            .Write(out number, "", "", TextStyles.Prize(76)));
        amount = number.Object.Add(new TweenCoinsText(number));
        return flow;
    }

    public static T Collection<T>(this T flow, out AlphabetWordRegion region) where T : Flow
    {
        var place = flow.Put("Collection", 0, 470);
        region = place.Add(new AlphabetWordRegion(place));
        return flow;
    }
}
