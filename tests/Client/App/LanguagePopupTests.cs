/*
 * Plays the language popup from opening to closing: a tap on a language only marks it, and the
 * confirm button then changes the language and records in the settings whether the player has made
 * a choice.
 */
namespace Glyphora.Client.Tests;

public class LanguagePopupTests : WindowFixture
{
    void Press(string name) =>
        Windows.CurrentWindow!.FindChild(name)!.Get<Engine.Button>()!.Click();

    [Theory]
    [InlineData("es", "es", 1)]
    [InlineData("en", "en", 0)]
    public void The_players_choice_counts_from_then_on(string choice, string language, int isChoice)
    {
        // The fixture also fails when an expected error is missing, so the list has to be empty
        // for English.
        ExpectErrors(language == "en" ? [] : ["There is no scene"]); // it would be built anew
        Windows.ShowUGUIMonolith<TZLanguageSelectPopup>();
        Seconds(Opening);
        Press("fr_upper");
        Press($"{choice}_upper");
        Assert.Equal("en", Localization.Instance.CurrentLanguage); // nothing is decided yet
        Press("confirm_upper");

        Assert.Equal(language, Localization.Instance.CurrentLanguage);
        Assert.Equal(isChoice, Stage.Settings.GetInt("settings_override_language"));
        Seconds(Closing);
        Assert.False(Windows.HasQueuedWindows());
    }
}
