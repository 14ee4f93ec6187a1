/*
 * Opens a paged popup over the words the player has formed and fetches a definition only when none
 * is stored. Setup builds the list and chooses the first page, and Turn moves along it; both hand
 * the word to Request, which answers from the stored words or asks TZDefinitionManager, and Show
 * then fills the page. They share currentWordIdx: Request prints it as the page number, and a late
 * reply is compared with it before it is shown. Setup must follow the opening, because the list is
 * empty until then.
 */
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.Meanings;

/// <summary>Shows the words that the player has formed in this level, one on each page.</summary>
public sealed class TZDictionaryPopup : Popup
{
    Ribbon title = null!;
    MeaningView page = null!;
    Label pageText = null!;
    RoundButton leftButton = null!, rightButton = null!;
    List<string> formedWords = [];
    int currentWordIdx;
    string triggerSource = "";

    /// <summary>
    /// Shows an extra word that the player has tapped in a popup. The dictionary opens above that popup.
    /// </summary>
    public static void ShowExtraWord(string word)
    {
        // The window manager is tried before the flyout manager. One that is missing or has queued
        // windows is passed over, and if neither is free, nothing opens.
        IWindowManager?[] areas = [TZWindowManager.Instance, TZFlyoutManager.Instance];
        if (TZDictionaryManager.IsFeatureUnlock && areas.FirstOrDefault(IsFree) is { } free)
            free.ShowUGUIMonolith<TZDictionaryPopup>().Setup(word, "Extra Word");

        static bool IsFree(IWindowManager? area) => area?.HasQueuedWindows() == false;
    }

    public override void Build(Ui ui) => ui.Card(card =>
    {
        card.Title(out title, "", "").Close(out _, Close);
        page = MeaningView.Add(card, textHeight: 230);
        card.Row(row => row
            .Arrow(out leftButton, "Previous", LineIcon.Back, () => Turn(-1))
            .Own("Page", new(260, 170), book =>
            {
                book.Add(new Artwork { Name = "open-book" });
                pageText = new SceneObject("Number", book) { Y = -72, Size = new(200, 60) }
                    .Add(new Label("", TextStyles.Prize(52)));
            })
            .Arrow(out rightButton, "Next", LineIcon.Next, () => Turn(1)));
    });

    /// <param name="word">The word to show first; empty for the one that was formed last.</param>
    /// <param name="source">Where the player has opened the dictionary, for the analytics.</param>
    public void Setup(string word, string source)
    {
        var dictionary = TZDictionaryManager.Instance;
        var chosen = word == "" ? dictionary?.LastWord ?? "" : word;
        // Union drops duplicates and appends the chosen word only if it isn't there yet, so
        // IndexOf below finds it. With CAT and DOG found, the extra word OWL becomes page 3/3.
        formedWords = [.. (dictionary?.WordsFound ?? []).Union([chosen])];
        triggerSource = source;
        currentWordIdx = formedWords.IndexOf(chosen);
        Request(chosen);
    }

    void Turn(int by)
    {
        // ElementAtOrDefault gives null for -1 and for an index past the end, so a turn beyond
        // either end does nothing.
        if (page.IsLoading || formedWords.ElementAtOrDefault(currentWordIdx + by) is not { } word)
            return;

        currentWordIdx += by;
        TZAudioController.Play("PageTurn");
        Request(word);
    }

    void Request(string word)
    {
        var cache = TZDictionaryManager.Instance?.StoredWords;
        title.Text = word.ToUpperInvariant();
        pageText.Text = $"{currentWordIdx + 1}/{formedWords.Count}";
        if (cache?.Find(word) is { } known)
        {
            Show(word, known);
            return;
        }

        page.ShowLoading(word);
        // Both arrows stay off until Show sets them again from the position in the list.
        leftButton.IsInteractable = rightButton.IsInteractable = false;
        TZDefinitionManager.RequestWordVaidator(word, reply => Answer(Definition.In(reply)), _ => Answer(null));

        void Answer(Definition? definition)
        {
            if (definition != null)
                cache?.Store(definition);
            // Reached only for words that had to be requested; a stored word returns earlier and
            // isn't tracked. Storing and tracking happen even if the popup is gone by then.
            Track(word, isLoaded: definition != null);
            if (!IsDestroyed && word == formedWords[currentWordIdx])
                Show(word, definition);
        }
    }

    void Show(string word, Definition? definition)
    {
        // A missing definition and one that doesn't explain this word both end in the failure
        // message.
        if (definition?.Explains(word) == true)
            page.Show(word, definition.Category, definition.Text);
        else
            page.Show(word, "", DisplayWordDefinition.FailureMessage);
        leftButton.IsInteractable = currentWordIdx > 0;
        rightButton.IsInteractable = currentWordIdx < formedWords.Count - 1;
    }

    void Track(string word, bool isLoaded)
    {
        if (!App.GetGameEcon().DictionaryAmpTracking)
            return;

        TrackerManager.Instance.Track(Events.DICTIONARY_ACCESSED, new Dictionary<string, object?>
        {
            ["Definition Loaded"] = isLoaded,
            ["Source"] = triggerSource,
            ["Word"] = word,
        });
    }
}
