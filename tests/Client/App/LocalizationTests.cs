/*
 * Checks how the game comes to its texts: how a table is parsed, how a change of language is
 * announced and remembered, and how the device's locale is matched with the tables there are. Two
 * further tests compare the tables with each other and with the source code, so a missing,
 * repeated or misspelled key is found without playing. They share Keys, which reads the raw table
 * instead of a parsed one.
 */
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace Glyphora.Client.Tests;

public partial class LocalizationTests : GameFixture
{
    static Localization Texts => Localization.Instance;

    /// <summary>Counts how often it has to write its text anew.</summary>
    sealed class Sign : Component
    {
        public string Text = "";
        public int Written;

        protected override void OnCreate() =>
            NotificationCenter.DefaultCenter.AddObserver(this, Notifications.OnLocalize);

        void OnLocalize()
        {
            // No table has the key "sign", so the fallback is used, and its placeholders take the
            // four forms of the currency: singular, plural, upper case and lower case.
            Text = Localization.Localize("sign", "#currency_s, #currency, #currency_u, #currency_l");
            Written++;
        }
    }

    [Fact]
    public void A_table_is_read_line_by_line()
    {
        // The first separator splits, so a becomes "1 = 2". "b =" is dropped while "e = " with its
        // trailing space gives an empty text. Lines without a key or a separator are skipped, a
        // written \n becomes a line break, and the later g wins.
        var texts = Localization.Parse(
            "// a = comment\r\n\r\n\t// b = comment\n a = 1 = 2 \nb =\n= c\nd\ne = \nf = one\\ntwo\ng = old\ng = new");
        Assert.Equal(
            new Dictionary<string, string> { ["a"] = "1 = 2", ["e"] = "", ["f"] = "one\ntwo", ["g"] = "new" }, texts);
    }

    [Fact]
    public void Another_language_is_remembered_and_told_to_everybody()
    {
        ExpectErrors("no text \"sign\"", "no text \"missing_singular\"");
        var sign = new SceneObject("Sign").Add<Sign>();
        Texts.SetLocalizedCurrency("golden_apples_meta");
        Texts.CurrentLanguage = "de";
        Assert.Equal("Goldener Apfel, Goldene Äpfel, GOLDENE ÄPFEL, goldene Äpfel", sign.Text);
        Assert.Equal("SPIELEN", Texts.Get("play_upper", "PLAY"));
        // The singular key is asked for, and with neither a text nor a fallback for it, the key
        // itself comes back.
        Assert.Equal("missing_singular", Texts.Get("missing", "", useSingularKey: true));
        Assert.Equal("1,5K", NumberAbbreviation.GetNumber(1500));

        // Neither the language already in use nor one without a table may announce a change, so
        // Written stays at 1.
        Texts.CurrentLanguage = "de";
        Texts.CurrentLanguage = "pt"; // has no table
        Assert.Equal(("de", 1), (Texts.CurrentLanguage, sign.Written));

        Stage.Settings.Save();
        // The new Stage reads the same folder, so German can only come from what was saved.
        Restart();
        Assert.Equal("de", Texts.CurrentLanguage);
    }

    /// <summary>
    /// The region is cut off and case doesn't matter: fr-CA gives fr, and DE gives de. Null means
    /// that no table fits.
    /// </summary>
    [Theory]
    [InlineData("fr-CA", "fr")]
    [InlineData("DE", "de")]
    [InlineData("es", "es")]
    [InlineData("pt-BR", null)]
    public void The_devices_language_finds_the_games(string device, string? language) =>
        Assert.Equal(language, SetLangugeFromOS.CheckIfLanguageExists(device));

    [Theory]
    [InlineData("de-DE", "DE")]
    [InlineData("sr-Latn-RS", "RS")] // the script stands between them
    [InlineData("eo", "")]
    public void The_device_may_say_where_the_player_lives(string locale, string country)
    {
        _ = new Stage(new HeadlessHost { Locale = locale });
        Assert.Equal(country, DeviceIdPlugin.GetCountry());
    }

    [Fact]
    public void The_game_follows_the_device_until_the_player_chooses()
    {
        var host = new HeadlessHost { Locale = "es-MX" };
        var stage = new Stage(host);
        stage.Scenes.Add("LaunchScene", _ => { });
        stage.Scenes.Load("LaunchScene", single: true);
        for (var frames = 0; frames < 5; frames++)
            stage.Frame(0.1);
        new SceneObject("Language").Add(new SetLangugeFromOS { DisableLanguageSelection = false });
        Assert.Equal("es", Texts.CurrentLanguage);
        stage.Frame(0.1);

        // Each round changes the locale while the game is paused, and it is read on return.
        // Without a choice, de is taken, and pt falls back to en because it has no table. Once the
        // choice is set to 1, fr is ignored and en stays.
        foreach (var (device, choices, language) in new[] { ("de", 0, "de"), ("pt", 0, "en"), ("fr", 1, "en") })
        {
            Stage.Settings.SetInt(SetLangugeFromOS.PlayersChoice, choices);
            stage.Pause(true);
            host.Locale = device;
            stage.Pause(false);
            Assert.Equal(language, Texts.CurrentLanguage);
        }
    }

    [Fact]
    public void Every_language_has_each_text_once()
    {
        Assert.Equal(["en", "es", "fr", "de"], Texts.Languages);
        var keys = Texts.Languages.ToDictionary(language => language, Keys);
        // A key ending in _lower may be absent from a language, but the check for repeated keys
        // below still includes it.
        var all = keys.Values.SelectMany(known => known).Where(key => !key.EndsWith("_lower")).Distinct().ToList();
        foreach (var (language, known) in keys)
        {
            Assert.Empty(all.Except(known).Select(key => $"{language} misses {key}"));
            Assert.Empty(known.GroupBy(key => key).Where(same => same.Count() > 1)
                .Select(same => $"{language} repeats {same.Key}"));
        }
    }

    [Fact]
    public void Every_text_that_the_code_names_is_written()
    {
        var written = Keys("en").ToHashSet();
        Assert.Empty(
            from project in new[] { "Client", "Minigames" }
            from file in Directory.GetFiles($"{Source()}/{project}", "*.cs", SearchOption.AllDirectories)
            from match in Named().Matches(File.ReadAllText(file))
            let key = match.Groups["key"].Value
            where !written.Contains(key)
            select $"{Path.GetFileName(file)}: {key}");
    }

    /// <summary>A key also gives itself away by the English text beside it.</summary>
    [GeneratedRegex("""
        (Localize|Say)\(\s*"(?<key>[^"]+)"|"(?<key>[a-z0-9_#]+_upper)"|"(?<key>[a-z0-9#]+_[a-z0-9_#]+)",\s*"[A-Z]
        """)]
    private static partial Regex Named();

    /// <summary>
    /// The compiler fills in the path of this source file when the argument is left out, so the
    /// result doesn't depend on the folder the tests run in.
    /// </summary>
    static string Source([CallerFilePath] string here = "") =>
        Path.Combine(Path.GetDirectoryName(here)!, "../../../src");

    /// <summary>
    /// Gives a list and not a set, so that a key written twice is also counted twice.
    /// </summary>
    static List<string> Keys(string language) =>
    [
        .. Stage.Resources.Text($"game/texts/{language}").Split('\n')
            .Where(line => line.Contains('=') && !line.StartsWith("//"))
            .Select(line => line.Split('=')[0].Trim()),
    ];
}
