using System.Globalization;

namespace Glyphora.Client;

/// <summary>
/// The game's texts in the player's language. Each language is a file of lines "key = text", named after its code.
/// A product may lay a few English lines of its own over them.
/// </summary>
public sealed class Localization
{
    const string StoredLanguage = "Language";

    readonly HashSet<(string, string)> missed = [];
    Dictionary<string, string> texts = [];
    string language = "";
    string currencyKey = "";
    NumberFormatInfo numbers = NumberFormatInfo.InvariantInfo;

    public Localization()
    {
        var stored = Stage.Settings.GetString(StoredLanguage);
        if (!Load(stored) && Languages.Count > 0)
            Load(Languages[0]);
    }

    public static Localization Instance => Stage.One<Localization>();

    /// <summary>
    /// How numbers look to the player. What is stored or sent is written plainly, whatever the language.
    /// </summary>
    public static NumberFormatInfo Numbers => Instance.numbers;

    /// <summary>What "#game-name" stands for in every text.</summary>
    public string GameName { get; set; } = "";

    /// <summary>The special currency's name, "#currency" in texts, and "#currency_u" in capitals.</summary>
    public string Currency { get; private set; } = "";

    /// <summary>The name of one of them, "#currency_s" in texts.</summary>
    public string CurrencySingular { get; private set; } = "";

    /// <summary>The name within a sentence, "#currency_l". Some languages keep capitals there.</summary>
    public string CurrencyLowerCase { get; private set; } = "";

    /// <summary>The codes of the product's languages that have a table.</summary>
    public IReadOnlyList<string> Languages { get; } =
        [.. App.GetBehavior().MetaGameBehavior.GetSupportedLanguageNames().Where(code => ReadTable(code) != null)];

    /// <summary>
    /// Another language is remembered and announced as "OnLocalize". One without a table changes nothing, an empty
    /// name forgets the texts.
    /// </summary>
    public string CurrentLanguage
    {
        get => language;
        set
        {
            if (value == language)
                return;

            if (value == "")
            {
                (language, texts) = ("", []);
                Stage.Settings.DeleteKey(StoredLanguage);
            }
            else if (Load(value))
            {
                Stage.Settings.SetString(StoredLanguage, value);
                NotificationCenter.DefaultCenter.PostNotification(this, Notifications.OnLocalize);
            }
        }
    }

    /// <summary>
    /// The texts of a table by their keys. A line without a key or a text is left out; the last of two wins.
    /// </summary>
    public static Dictionary<string, string> Parse(string table)
    {
        var texts = new Dictionary<string, string>();
        foreach (var indented in table.Split(['\r', '\n'], StringSplitOptions.RemoveEmptyEntries))
        {
            var line = indented.TrimStart('\t');
            if (line.StartsWith("//") || line.Split('=', 2) is not [{ Length: > 0 } key, { Length: > 0 } text])
                continue;

            texts[key.Trim()] = text.Trim().Replace("\\n", "\n");
        }

        return texts;
    }

    /// <summary>The text under the key; without one the English text given here, or the key itself.</summary>
    /// <param name="useSingularKey">Looks for the text of a single thing, under the key with "_singular".</param>
    public static string Localize(string key, string? defaultValue = null, bool useSingularKey = false) =>
        Instance.Get(key, defaultValue, useSingularKey);

    public string Get(string key, string? defaultValue = null, bool useSingularKey = false)
    {
        if (texts.TryGetValue(key + " Mobile", out var mobile))
            return mobile;

        if (useSingularKey)
            key += "_singular";
        if (!texts.TryGetValue(key, out var text))
        {
            text = string.IsNullOrEmpty(defaultValue) ? key : defaultValue;
            var isEnglish = language == "en" && text != key; // it may stand in the code alone
            if (!isEnglish && missed.Add((language, key)))
                Log.Error($"There is no text \"{key}\" in \"{language}\".");
        }

        return text.Contains('#') ? ReplaceTokens(text) : text;
    }

    /// <summary>For keys that come from outside.</summary>
    public bool Has(string key) => texts.ContainsKey(key);

    /// <summary>Switches to the language first, if it has a table.</summary>
    public string GetForLanguage(
        string language, string key, string? defaultValue = null, bool useSingularKey = false)
    {
        CurrentLanguage = Languages.Contains(language) ? language : CurrentLanguage;
        return Get(key, defaultValue, useSingularKey);
    }

    /// <summary>Names the special currency after a text. The names follow the language from then on.</summary>
    public void SetLocalizedCurrency(string key)
    {
        currencyKey = key;
        Currency = Get(key, key);
        CurrencySingular = Get(key + "_singular", Currency);
        CurrencyLowerCase = texts.GetValueOrDefault(key + "_lower") ?? Currency.ToLowerInvariant();
    }

    bool Load(string code)
    {
        if (ReadTable(code) is not { } table)
            return false;

        (language, texts, numbers) = (code, Parse(table), NumbersOf(code));
        if (code == "en" && Assets.Find($"game/{App.Game}/texts") is { } own)
            texts = Parse($"{table}\n{File.ReadAllText(own)}");
        if (currencyKey != "")
            SetLocalizedCurrency(currencyKey);
        return true;
    }

    static string? ReadTable(string code) =>
        Assets.Find($"game/texts/{code}") is { } file ? File.ReadAllText(file) : null;

    /// <summary>The longer tokens first, or "#currency" would take their beginnings.</summary>
    string ReplaceTokens(string text) => text
        .Replace("#currency_s", CurrencySingular)
        .Replace("#currency_l", CurrencyLowerCase)
        .Replace("#currency_u", Currency.ToUpperInvariant())
        .Replace("#currency", Currency)
        .Replace("#game-name", GameName);

    static NumberFormatInfo NumbersOf(string code)
    {
        var (point, group) = code switch
        {
            "de" or "es" => (",", "."),
            "fr" => (",", "\u00a0"),
            _ => (".", ","),
        };
        return new() { NumberDecimalSeparator = point, NumberGroupSeparator = group };
    }
}
