/*
 * Shows a choice for each available language and only remembers the selection until the player
 * confirms. Confirm then passes a changed language to SwitchTo, which stores the choice, changes
 * the texts and reloads the scene.
 */
namespace Glyphora.Client;

/// <summary>Lets the player choose a language. From then on, the game ignores the device's language.</summary>
public sealed class TZLanguageSelectPopup : Popup
{
    static readonly Dictionary<string, string> EnglishNames = new()
    {
        ["en"] = "ENGLISH", ["es"] = "SPANISH", ["fr"] = "FRENCH", ["de"] = "GERMAN",
    };

    string useLanguage = Localization.Instance.CurrentLanguage;

    public static void SwitchTo(string language)
    {
        // With this above 0, SetLangugeFromOS leaves the language alone when it runs again.
        Stage.Settings.SetInt(SetLangugeFromOS.PlayersChoice, 1);
        Localization.Instance.CurrentLanguage = language;
        WordApp.LanguageChanged();
        CUtils.ReloadScene(fade: false); // the new scene has the new texts
    }

    public override void Build(Ui ui) => ui.Card(card =>
    {
        card.Title(out _, "language_upper", "LANGUAGE").Close(out _, Close);
        card.Place.Add<ToggleGroup>();
        foreach (var language in Localization.Instance.Languages)
        {
            // EnglishNames needs an entry for each language that has a table, or the lookup throws
            // here.
            card.Choice(
                out var toggle, $"flag/{language}", $"{language}_upper", EnglishNames[language],
                on => Choose(language, on));
            toggle.IsOn = language == useLanguage;
        }

        card.Note(out _, "language_restarts_level",
            "In another language, your current level starts anew. The hints you used in it are lost.");
        card.Primary(out _, "confirm_upper", "CONFIRM", Confirm);
    });

    void Choose(string language, bool isOn)
    {
        // A toggle that goes off is ignored, so the order of off and on calls doesn't matter.
        if (isOn)
            useLanguage = language;
    }

    void Confirm()
    {
        if (useLanguage != Localization.Instance.CurrentLanguage)
            SwitchTo(useLanguage);
        Close();
    }
}
