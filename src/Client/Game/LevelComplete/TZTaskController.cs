namespace Glyphora.Client;

/// <summary>
/// The features of which new players are told. If two come at the same level, the first in this list is named.
/// </summary>
public enum Announced { DailyBonus, Events, Picker, Goals, Clubs, Alphabet, Categories }

/// <param name="Key">The key of the text that names the feature.</param>
public sealed record Unlockable(string Key, string English, int Level)
{
    public string Name => Texts.Say(Key, English);
}

/// <summary>
/// Finds the feature that a new player will get next. A feature that wants to be named calls this once, when the game
/// starts: <c>TZTaskController.Add(Announced.Clubs, "unlock_clubs", "Leagues", () => Econ.LeaguesUnlockLevel);</c>
/// </summary>
public static class TZTaskController
{
    sealed class Additions : SortedDictionary<Announced, Func<Unlockable?>>;

    /// <summary>
    /// The next feature and its level. Null if the player has all of them, and outside of the ordinary levels.
    /// </summary>
    public static (string Name, int Level)? NextUnlockable =>
        Econ.NewUserTaskUnlock >= 0 && App.Player.Level >= Econ.NewUserTaskUnlock &&
        PlayingLevel.CurrentGameplayMode == GameplayMode.NormalProgression
            ? Coming.Select(feature => ((string, int)?)(feature.Name, feature.Level)).FirstOrDefault()
            : null;

    /// <summary>
    /// The features that the player doesn't have yet, beginning with the next one. An operator may switch one off by a
    /// level that nobody reaches.
    /// </summary>
    public static IEnumerable<Unlockable> Coming =>
        from feature in Stage.One<Additions>().Values.Select(announce => announce()).OfType<Unlockable>()
        where feature.Level > App.Player.Level && feature.Level < Player.LastLevel
        orderby feature.Level
        select feature;

    static GameEcon Econ => App.GetGameEcon();

    /// <param name="key">The key of the text that names the feature.</param>
    /// <param name="level">Returns null while this player doesn't get the feature by a level.</param>
    public static void Add(Announced feature, string key, string english, Func<int?> level)
    {
        if (!Stage.One<Additions>().TryAdd(
            feature, () => level() is { } opening ? new(key, english, opening) : null))
            Log.Error($"{feature} was announced to new players twice.");
    }
}
