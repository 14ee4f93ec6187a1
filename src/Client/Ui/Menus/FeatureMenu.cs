namespace Glyphora.Client;

/// <summary>The items of the feature menu, from top to bottom.</summary>
public enum MenuEntry
{
    DailyChallenge, League, Pets, Library, Categories, Difficulty, AdControl, Tournaments, MoreGames, Restore,
}

/// <summary>What an item of the feature menu shows, and what a tap on it does.</summary>
/// <param name="ItemSprite">The picture of the item.</param>
public sealed record FeatureMenuItemConfig(string ItemSprite, string FeatureNameText, Action OnClickAction)
{
    /// <summary>Whether the feature is unlocked.</summary>
    public bool Enabled { get; init; } = true;

    /// <summary>The level at which the feature opens, which is shown beside the padlock; -1 shows nothing.</summary>
    public int FeatureUnlockLevel { get; init; } = -1;

    /// <summary>Whether something waits for the player there. The item then has a badge.</summary>
    public bool FeatureActionable { get; init; }

    /// <summary>Pictures instead of the badge, two at most.</summary>
    public IReadOnlyList<string> CustomActionableIcons { get; init; } = [];
}

/// <summary>
/// The items of the <see cref="TZFeatureMenu"/>. A feature calls this once, when the game starts:
/// <c>FeatureMenu.Add(MenuEntry.Pets, Describe);</c>
/// </summary>
public static class FeatureMenu
{
    sealed class Additions : SortedDictionary<MenuEntry, Func<TZFeatureMenu, FeatureMenuItemConfig?>>
    {
        public Additions() => Add(MenuEntry.Difficulty, SetupDifficulty);
    }

    /// <param name="describe">Called each time that the menu opens. It returns null for no item.</param>
    public static void Add(MenuEntry entry, Func<TZFeatureMenu, FeatureMenuItemConfig?> describe)
    {
        if (!Stage.One<Additions>().TryAdd(entry, describe))
            Log.Error($"{entry} was added to the feature menu twice.");
    }

    /// <summary>Sets an item, even if a feature has added it before.</summary>
    public static void Replace(MenuEntry entry, Func<TZFeatureMenu, FeatureMenuItemConfig?> describe) =>
        Stage.One<Additions>()[entry] = describe;

    /// <summary>The items to show. If one fails, the others are still shown.</summary>
    internal static IEnumerable<(MenuEntry Entry, FeatureMenuItemConfig Config)> Items(TZFeatureMenu menu)
    {
        foreach (var (entry, describe) in Stage.One<Additions>())
        {
            FeatureMenuItemConfig? config = null;
            Log.Try(() => config = describe(menu), $"{entry} could not be put into the feature menu");
            if (config != null)
                yield return (entry, config);
        }
    }

    static FeatureMenuItemConfig? SetupDifficulty(TZFeatureMenu menu)
    {
        if (!DifficultySettingManager.FeatureEnabled)
            return null;

        var level = App.GetGameEcon().DifficultySettingPromptLevel;
        return new("fire", Texts.Say("difficulty_upper", "Difficulty"), () => menu.Open<TZDifficultySettingPopup>())
        {
            Enabled = App.Player.Level >= level,
            FeatureUnlockLevel = level,
        };
    }
}
