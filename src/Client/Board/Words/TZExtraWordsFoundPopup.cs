/*
 * Builds a card from the words that the extra word keeper holds at that moment, as a grid of
 * tappable labels or a line of text if there are none, and marks the list as viewed.
 */
using Glyphora.Client.Features.Meanings;
using Glyphora.Client.Painters;

namespace Glyphora.Client;

/// <summary>
/// Lists the extra words of this level. A tap on a word shows its meaning, if the game has a dictionary.
/// </summary>
public sealed class TZExtraWordsFoundPopup : Popup
{
    const int WordsInRow = 3;

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    public static void Show() => Meta.ShowUGUIMonolith<TZExtraWordsFoundPopup>();

    public override void Build(Ui ui) => ui.Card(card =>
    {
        card.Title(out _, "extra_words_upper", "EXTRA WORDS");
        // Sorts a copy, as the keeper's list stays in the order of finding. Without a keeper, the
        // card looks as if nothing was found.
        var words = WordText.InAlphabet(ExtraWord.Instance?.ExtraWordsFound ?? []).ToList();
        if (words.Count == 0)
            card.Text(out _, "extra_words_none", "You haven't found any in this level yet.");
        else
        {
            card.Grid(out var grid, WordsInRow, cell: new(250, 56), gap: 12);
            words.ForEach(word => Write(grid, word));
        }

        PushButton? ok = null;
        // The button is passed as a function because it is still null here; Primary assigns it
        // further along the chain.
        card.TapBeside(() => ok).Answers(answers => answers
            .Quiet(out _, "help_upper", "HELP", Explain)
            .Primary(out ok, "ok_upper", "OK", Close));
        // Set even when the list is empty.
        ExtraWord.Instance?.HasViewedWordList = true;
    });

    static void Write(SceneObject grid, string word)
    {
        var place = new SceneObject(word, grid);
        place.Add(new Label(word, Theme.Skin.Heading) { Wraps = false });
        place.Add(new Engine.Button()).Clicked += () => TZDictionaryPopup.ShowExtraWord(word);
    }

    void Explain()
    {
        // Hands over Show, with which this list can be opened anew, since this popup closes right
        // after.
        Meta.ShowUGUIMonolith<TZExtraWordsInfoPopup>()?.Init(Show);
        Close();
    }
}
