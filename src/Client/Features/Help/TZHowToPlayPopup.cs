/*
 * Builds a card whose pages each hold a painted example and its rule, and lets a page display
 * switch between them. Build collects the pages and then hands them to the display, so a page's
 * index is its place in the order of the calls to Page. OpenToPageIndex relies on Build having
 * run, since the display doesn't exist before.
 */
using Glyphora.Client.Features.Meanings;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Help;

/// <summary>Explains the rules on four pages, each with a picture.</summary>
public sealed class TZHowToPlayPopup : Popup
{
    readonly List<SceneObject> pages = [];
    UGUIPageDisplay pageDisplay = null!;

    public override void Build(Ui ui) => ui.Card(card =>
    {
        card.Title(out _, "how_to_play_upper", "HOW TO PLAY").Close(out _, Close);
        Page(card, RulePictures.Sweeping, Texts.Say("how_to_play_sweep",
            "Sweep across the letters to form a word. Find every word on the board to finish the level."));
        Page(card, RulePictures.Streaks, Texts.Say("how_to_play_streaks",
            "Words in a row make a streak, which earns golden apples. Words marked with coins pay coins."));
        Page(card, RulePictures.ExtraWords, Texts.Say("how_to_play_extra",
            "Words that aren't on the board go into your basket. Each earns golden apples.") +
            (TZDefinitionManager.IsAvailable ? " Tap any found word to read what it means." : ""));
        Page(card, RulePictures.Hints, Texts.Say("how_to_play_hints",
            "Stuck? The light bulb reveals a letter, the bullseye the one you pick, and the wand five at once."));

        pageDisplay = UGUIPageDisplay.Add(card);
        pageDisplay.RefreshOnEnable = false; // the page may be chosen before the popup appears
        pageDisplay.Load(pages);
        // Joined after Load, so a page change raised while loading doesn't reach Turn.
        pageDisplay.PageIndexChanged += Turn;
    });

    public void OpenToPageIndex(int index) => pageDisplay.SetPage(index);

    void Page(Flow card, Action<SKCanvas, Look, SKRect> picture, string text) => card.Column(page =>
    {
        pages.Add(page.Place);
        page.Put("Picture", 800, 500).Add(new Painting(picture, margin: 30));
        page.Put("Rule", 800, 200).Add(new Label(text, Theme.Skin.Body));
    });

    void Turn(int page)
    {
        // Without this check a page chosen before the popup works would play the sound.
        if (!IsWorking)
            return;

        TZAudioController.Play("PageTurn");
        // The picture is the first child because Page puts it in before the rule; an index outside
        // the list animates nothing.
        pages.ElementAtOrDefault(page)?.Children[0].Grow(1, 0.3f, Ease.OutBack, from: 0.92f);
    }
}
