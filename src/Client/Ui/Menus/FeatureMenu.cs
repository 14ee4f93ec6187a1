namespace Glyphora.Client;

/// <summary>The items of the feature menu, from top to bottom.</summary>
public enum MenuEntry
{
    DailyChallenge, League, Pets, Library, Categories, Difficulty, AdControl, Tournaments, MoreGames, Store, Restore,
}

/// <summary>What an item of the feature menu shows, and what a tap on it does.</summary>
/// <param name="ItemSprite">Its picture.</param>
public sealed record FeatureMenuItemConfig(string ItemSprite, string FeatureNameText, Action OnClickAction)
{
    /// <summary>It is unlocked.</summary>
    public bool Enabled { get; init; } = true;

    /// <summary>Said beside the padlock; -1 says nothing.</summary>
    public int FeatureUnlockLevel { get; init; } = -1;

    /// <summary>Something waits there, which a badge says.</summary>
    public bool FeatureActionable { get; init; }

    /// <summary>Pictures in the badge's place, two at most.</summary>
    public IReadOnlyList<string> CustomActionableIcons { get; init; } = [];
}

/// <summary>
/// What the <see cref="TZFeatureMenu"/> lists. A feature says once, when the game starts, how its item is described:
/// <c>FeatureMenu.Add(MenuEntry.Pets, Describe);</c>
/// </summary>
public static class FeatureMenu
{
    sealed class Additions : SortedDictionary<MenuEntry, Func<TZFeatureMenu, FeatureMenuItemConfig?>>
    {
        public Additions() => Add(MenuEntry.Difficulty, SetupDifficulty);
    }

    /// <param name="describe">Asked each time that the menu opens; null for no item.</param>
    public static void Add(MenuEntry entry, Func<TZFeatureMenu, FeatureMenuItemConfig?> describe)
    {
        if (!Stage.One<Additions>().TryAdd(entry, describe))
            Log.Error($"{entry} was added to the feature menu twice.");
    }

    /// <summary>Takes an item over, whether a feature has it or not.</summary>
    public static void Replace(MenuEntry entry, Func<TZFeatureMenu, FeatureMenuItemConfig?> describe) =>
        Stage.One<Additions>()[entry] = describe;

    /// <summary>One that fails keeps no other out.</summary>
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
