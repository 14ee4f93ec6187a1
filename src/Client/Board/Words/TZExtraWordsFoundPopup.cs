using Glyphora.Client.Ui;

namespace Glyphora.Client.Board;

/// <summary>The extra words of this level. A tap on one tells what it means, where that can be looked up.</summary>
public sealed class TZExtraWordsFoundPopup : Popup
{
    const int WordsInRow = 3;

    public override void Build(Ui.Ui ui) => ui.Card(card =>
    {
        card.Title(out _, "extra_words_upper", "EXTRA WORDS");
        var words = ExtraWord.Instance?.ExtraWordsFound.Order().ToList() ?? [];
        if (words.Count == 0)
            card.Text(out _, "extra_words_none", "Find words that aren't on the board. Each brings a golden apple!");
        foreach (var row in words.Chunk(WordsInRow))
            card.Row(line => Write(line, row));

        card.Primary(out _, "ok_upper", "OK", Close);
        ExtraWord.Instance?.HasViewedWordList = true;
    });

    static void Write(Flow line, string[] words)
    {
        foreach (var word in words)
        {
            line.Heading(out var label, text: word);
            label.Object.Add<Button>().Clicked += () => BoardNeighbours.Current.Definitions?.Show(word, "Extra Word");
        }
    }
}
