using Glyphora.Client.Features.Alphabet;
using Glyphora.Client.Features.CategoryPacks;
using Glyphora.Client.Features.Clubs;
using Glyphora.Client.Features.DailyBonus;
using Glyphora.Client.Features.Goals;
using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Features.NextUnlock;

/// <param name="Key">The key of the text that names the feature.</param>
public sealed record Unlockable(string Key, string English, int Level)
{
    public string Name => Texts.Say(Key, English);
}

/// <summary>Finds the feature that a new player will get next.</summary>
public static class TZTaskController
{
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
        from feature in UnlockableFeatures()
        where feature.Level > App.Player.Level && feature.Level < Player.LastLevel
        orderby feature.Level
        select feature;

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    static GameEcon Econ => App.GetGameEcon();

    /// <summary>
    /// The features that this product has in this language. If two come at the same level, the first in this list is
    /// named.
    /// </summary>
    static IEnumerable<Unlockable> UnlockableFeatures()
    {
        // The calendar comes with the second day, and not with a level.
        if (TZDailyBonusManager.Instance != null && Meta.SupportsDailyLoginRewardPopup &&
            !TZDailyBonusManager.IsDBCAvailable)
            yield return new("unlock_daily_bonus", "Daily Bonus", Econ.DbFtuxLevel);
        if (TavroEventsController.Instance != null && Meta.SupportsEvents)
            yield return new("unlock_events", "Events", Econ.EventsUnlockLevel);
        if (App.GetBehavior().GameplayBehavior.SupportsPickerHint && Econ.HintPickerEnabled &&
            App.Player.HintPicker < 1 && !Prefs.HasUsedHintPicker)
            yield return new("unlock_picker", "Picker Hint", Meta.PickerHintUnlockLevel);
        if (TZChallengeController.Instance is { FeatureEnabled: true } goals)
            yield return new("unlock_goals", "Goals", goals.UnlockLevel);
        if (LeaguesManager.Instance != null)
            yield return new("unlock_clubs", "Leagues", Econ.LeaguesUnlockLevel);
        if (Alphabet2Manager.IsOffered)
            yield return new("unlock_alphabet", "Alphabet", Econ.AbUnlockLevel);
        if (CategoryPacksManager.Instance != null && CategoryPacksManager.FeatureAvailable)
            yield return new("categories_title", "Categories", Econ.CategoryUnlockLevel);
    }
}
