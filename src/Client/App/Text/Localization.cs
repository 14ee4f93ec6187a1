using System.Globalization;

namespace Glyphora.Client;

/// <summary>
/// The game's texts in the player's language. Each language has a file with lines of the form "key = text", named after
/// the language's code. A product may replace some of the English texts.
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

    /// <summary>How numbers are written for the player. Stored or sent numbers don't depend on the language.</summary>
    public static NumberFormatInfo Numbers => Instance.numbers;

    /// <summary>The name that replaces "#game-name" in every text.</summary>
    public string GameName { get; set; } = "";

    /// <summary>
    /// The name of the special currency. It replaces "#currency" in texts, and "#currency_u" in capitals.
    /// </summary>
    public string Currency { get; private set; } = "";

    /// <summary>The name of a single piece of the currency. It replaces "#currency_s" in texts.</summary>
    public string CurrencySingular { get; private set; } = "";

    /// <summary>
    /// The currency's name within a sentence. It replaces "#currency_l". Some languages keep capitals there.
    /// </summary>
    public string CurrencyLowerCase { get; private set; } = "";

    /// <summary>The codes of the product's languages that have a table.</summary>
    public IReadOnlyList<string> Languages { get; } =
        [.. App.GetBehavior().MetaGameBehavior.GetSupportedLanguageNames().Where(code => ReadTable(code) != null)];

    /// <summary>
    /// The language's code. A new one is stored and announced as "OnLocalize". A language without texts changes
    /// nothing, and an empty code removes all texts.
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
                language = "";
                texts = [];
                Stage.Settings.DeleteKey(StoredLanguage);
            }
            else if (Load(value))
            {
                Stage.Settings.SetString(StoredLanguage, value);
                Bus.Post(this, Notifications.OnLocalize);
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

    /// <summary>The text for the key. If there is none, the English text given here, or the key itself.</summary>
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
            if (missed.Add((language, key)))
                Log.Error($"There is no text \"{key}\" in \"{language}\".");
        }

        return text.Contains('#') ? ReplaceTokens(text) : text;
    }

    /// <summary>Whether there is a text for the key. This is for keys that the server sends.</summary>
    public bool Has(string key) => texts.ContainsKey(key);

    /// <summary>Switches to the language first, if it has a table.</summary>
    public string GetForLanguage(
        string language, string key, string? defaultValue = null, bool useSingularKey = false)
    {
        CurrentLanguage = Languages.Contains(language) ? language : CurrentLanguage;
        return Get(key, defaultValue, useSingularKey);
    }

    /// <summary>Sets the text with the special currency's name. The names follow the language from then on.</summary>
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

        language = code;
        texts = Parse(table);
        numbers = NumbersOf(code);
        if (Assets.Find($"game/{App.Game}/texts/{code}") is { } own)
            texts = Parse($"{table}\n{File.ReadAllText(own)}");
        if (currencyKey != "")
            SetLocalizedCurrency(currencyKey);
        return true;
    }

    static string? ReadTable(string code) =>
        Assets.Find($"game/texts/{code}") is { } file ? File.ReadAllText(file) : null;

    /// <summary>Replaces the tokens, long ones first: otherwise "#currency" would replace their beginnings.</summary>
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
