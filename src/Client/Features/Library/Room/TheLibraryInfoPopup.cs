/*
 * Builds a popup whose figures come from the same tables as the game's rules, so the text follows
 * when those change. The card is laid out first, with placeholders still in its translated texts,
 * and Build then fills them in through the labels it kept. AddExample adds a sample book and its
 * score for each entry of BookEcon.
 */
using Glyphora.Client.Painters;
using static Glyphora.Client.Features.Library.TheLibraryLogic;

namespace Glyphora.Client.Features.Library;

/// <summary>Explains the library: what each rarity is worth, when the shelf changes, and what packs hold.</summary>
public sealed class TheLibraryInfoPopup : Popup
{
    Label bonusText = null!, refreshText = null!, raritiesText = null!;

    public override void Build(Ui ui)
    {
        ui.Card(card => card
            .Title(out _, "library_upper", "LIBRARY")
            .Close(out _, Close)
            .Row(gap: 20, content: row => BookEcon.Values.ToList().ForEach(econ => AddExample(row, econ)))
            .Text(out _, "library_info_popup_1",
                "Buy books with #currency_l. The rarer a book, the more it adds to your score.")
            .Text(out bonusText, "library_info_popup_2", "Own every book of a collection for {0} more.")
            .Note(out refreshText, "library_info_popup_3", "Books available for purchase refresh every {0} hours.")
            .Note(out raritiesText, "library_info_popup_6",
                "Book rarity in book packs: Common {0}, Uncommon {1}, Rare {2}, Super Rare {3}")
            .Write(out _, "library_credit", "Cover emblems: Game Icons by Lorc, Delapouite and others, CC BY 3.0",
                Theme.Skin.Note with { Size = 30 })
            .Primary(out _, "got_it_upper", "GOT IT", Close));
        // The label's own text is the format, so this must come after the card is made and works
        // once: afterwards the placeholder is gone.
        bonusText.Text = string.Format(bonusText.Text, CategoryCompleteLibraryBonus);
        refreshText.Text = string.Format(refreshText.Text, PurchasableBookRefreshTimeHours);
        // The text has four placeholders, so BookEcon must yield at least four entries, in the
        // order from Common to Super Rare; with fewer, Format throws.
        raritiesText.Text =
            string.Format(raritiesText.Text, [.. BookEcon.Values.Select(econ => $"{econ.FreeBookChance}%")]);
    }

    /// <summary>
    /// Shows the first book listed for the rarity, so each rarity in BookEcon needs at least one
    /// book.
    /// </summary>
    static void AddExample(Flow row, BookEconInfo econ) => row.Column(gap: 14, width: 180, content: column => column
        .Own("Book", LibraryBookDisplay.SizeFor(180),
            place => place.Add(new LibraryBookDisplay()).Setup(BookList.BooksByRarity[econ.Rarity][0]))
        .Number(out _, $"+{econ.LibraryValue}", 46));
}
