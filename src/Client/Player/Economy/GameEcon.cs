using System.Text.Json;

namespace Glyphora.Client;

/// <summary>
/// The numbers that balance the game, such as prices and rewards. The code has the default values, the product's
/// configuration can change them, and the server can change both.
/// </summary>
public sealed partial class GameEcon
{
    readonly KnobReader reader;
    string? titleFormat;

    public GameEcon()
    {
        reader = new(this);
        foreach (var (name, value) in App.Configuration.EconConfig)
            Configure(name, value);
    }

    /// <summary>
    /// Raised after the server's numbers were read. Features with a whole section of their own read it now.
    /// </summary>
    public Happening<JsonDictionary> OnKnobsRead { get; } = new("remote configuration read");

    /// <summary>The remote configuration of the word games, for features that look up keys of their own.</summary>
    public JsonDictionary GameplayKnobs { get; private set; } = new();

    /// <summary>The format of a level's title. It is looked up only once.</summary>
    public string TitleFormat => titleFormat ??= App.GetBehavior().MetaGameBehavior.GetTitleFormat();

    /// <summary>How many extra words fill the current basket.</summary>
    public int ExtraWordsTarget
    {
        get
        {
            if (Prefs.ExtraTarget == 0)
                Prefs.ExtraTarget = InitialExtraWordsReq;
            return Prefs.ExtraTarget;
        }
    }

    public decimal HintDiscountAmount => HintDiscountSizePercent / 100m;
    public decimal HintCostDiscounted => HintCost * HintDiscountAmount;
    public decimal HintPickerCostDiscounted => HintPickerCost * HintDiscountAmount;
    public decimal HintMEGACostDiscounted => HintMEGACost * HintDiscountAmount;

    public int MaxBonusGameWheelAwardCoins => BonusGameWheelAwardCoins[^1];
    public int MaxBonusGameWheelAwardGoldenCurrency => BonusGameWheelAwardGoldenCurrency[^1];

    /// <summary>Whether a feature that starts at a level is available; -1 switches it off.</summary>
    /// <param name="hasBegun">
    /// Whether the player has something in the feature. They keep it, even if an operator has raised the level since.
    /// </param>
    public static bool IsEnabledAndLevelMet(int playerLevel, int knobLevel, bool hasBegun = false) =>
        knobLevel != -1 && (hasBegun || playerLevel >= knobLevel);

    /// <summary>Whether a feature that ends after a level is still available; -1 lets it go on for ever.</summary>
    public static bool IsEnabledAndLevelNotExeeded(int playerLevel, int knobLevel) =>
        knobLevel == -1 || playerLevel <= knobLevel;

    /// <summary>
    /// Reads the server's numbers: at the start those of its last reply, later those of each new one. A number that the
    /// server no longer sends keeps its value.
    /// </summary>
    public void ReadFromKnobs()
    {
        GameplayKnobs = App.StorageManager.GetKnobs().GetWordGameplayKnobs();
        if (GameplayKnobs.Data.Count < 2)
        {
            Log.Note("The server has sent no numbers for the economy yet: the game's own count.");
            return;
        }

        reader.Read(GameplayKnobs.Data);
        if (GameplayKnobs.GetJsonDictionary("r_w_j") is { } words)
            JumbledWords &= words.Contains("en") || words.Contains("enabled");
        ReadDailyBonusTiers(GameplayKnobs.GetJsonDictionary("dly_bn_v2")?.GetList("cbt"));
        OnKnobsRead.Raise(GameplayKnobs);
    }

    void ReadDailyBonusTiers(List<object?>? elements)
    {
        var tiers = (elements ?? []).Select(GiftRewardTier.Read).OfType<GiftRewardTier>().ToArray();
        if (tiers.Length == 0)
            return;

        for (var i = 0; i < tiers.Length; i++)
            DailyBonusTiers.TryAdd(i, tiers[i]);
        foreach (var source in GiftTables.DailyBonusSources)
            Gifts.CoinTiers[source] = tiers;
    }

    void Configure(string name, JsonElement value)
    {
        if (GetType().GetProperty(name) is { CanWrite: true } property &&
            Json.Read(value.GetRawText(), property.PropertyType) is { } number)
            property.SetValue(this, number);
        else
            Log.Error($"The product's economy has no {name} like {value}");
    }
}
