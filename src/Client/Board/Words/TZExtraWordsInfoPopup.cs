/*
 * Builds a card that explains extra words in one of two wordings, and runs the caller's action
 * when its window closes.
 */
namespace Glyphora.Client;

/// <summary>Says what extra words are, and leads back to where the player came from.</summary>
public sealed class TZExtraWordsInfoPopup : Popup
{
    static string Explanation => ExtraWord.PaysAtLevelEnd
        ? Texts.Say("extra_words_info", "Find words that aren't on the board. Each brings golden apples!")
        : Texts.Say("extra_words_info_basket", "Find words that aren't on the board. They go into your basket!");

    /// <summary>
    /// Replaces the action set before, and needs the window component to be there already.
    /// </summary>
    public void Init(Action onClosePopup) => Object.Get<VLMWindow>()!.ActionOnClose = onClosePopup;

    public override void Build(Ui ui) => ui.Card(card => card
        .Title(out _, "extra_words_upper", "EXTRA WORDS")
        .Harvest()
        .Text(out _, "", Explanation)
        .Dismiss("ok_upper", "OK", Close));
}
