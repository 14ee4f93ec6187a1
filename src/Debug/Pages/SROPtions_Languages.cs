/*
 * Shows the current language and offers a button for each language code. All buttons go through
 * Switch, which checks the code against the game's own list and hands the change to
 * TZLanguageSelectPopup.
 */
namespace Glyphora.Debug;

/// <summary>
/// All languages that our games have spoken. The button of a language that this game lacks changes nothing.
/// </summary>
[Page("General", Above = typeof(SROptions_General), BackLabel = "<Back")]
public sealed class SROPtions_Languages : VelmoraSROptionsParent<SROPtions_Languages>
{
    const string Group = "Languages";

    /// <summary>
    /// The current code, followed by what "language_upper" reads in the localization, so a tester
    /// sees both the setting and a translated text.
    /// </summary>
    [Option(Group, "Language:", -1)]
    public string Language => $"{Localization.Instance.CurrentLanguage} {Localization.Localize("language_upper")}";

    [Option(Group)] public void en() => Switch("en");
    [Option(Group)] public void hi() => Switch("hi");
    /// <summary>
    /// A C# name can't hold a hyphen, so such codes get their label in the attribute. "es-es" and
    /// "es" are separate codes, as are "pt-br" and "pt".
    /// </summary>
    [Option(Group, "es-es")] public void eses() => Switch("es-es");
    [Option(Group)] public void fr() => Switch("fr");
    [Option(Group)] public void id() => Switch("id");
    [Option(Group)] public void tr() => Switch("tr");
    [Option(Group)] public void tl() => Switch("tl");
    [Option(Group, "pt-br")] public void ptbr() => Switch("pt-br");
    [Option(Group)] public void de() => Switch("de");
    [Option(Group)] public void es() => Switch("es");
    [Option(Group)] public void ko() => Switch("ko");
    [Option(Group)] public void pl() => Switch("pl");
    [Option(Group)] public void pt() => Switch("pt");
    [Option(Group, "zh-TW")] public void zhTW() => Switch("zh-TW");
    [Option(Group)] public void nl() => Switch("nl");
    [Option(Group)] public void ru() => Switch("ru");
    [Option(Group)] public void ms() => Switch("ms");
    [Option(Group)] public void it() => Switch("it");
    [Option(Group)] public void ja() => Switch("ja");
    [Option(Group)] public void th() => Switch("th");
    [Option(Group, "zh-CN")] public void zhCN() => Switch("zh-CN");

    /// <summary>
    /// Passes a code on only if the game has it and it isn't the current one: "fr" pressed while
    /// the game is in "fr" starts no switch.
    /// </summary>
    static void Switch(string code)
    {
        if (Localization.Instance.Languages.Contains(code) && code != Localization.Instance.CurrentLanguage)
            TZLanguageSelectPopup.SwitchTo(code);
    }
}
