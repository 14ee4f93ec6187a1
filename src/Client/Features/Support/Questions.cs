/*
 * Selects the help questions that apply to the running game. Known pairs the name of each question
 * with a condition, and All keeps those whose condition holds, in the order of the table, and
 * looks up their localized texts.
 */
using Glyphora.Client.Features.DailyChallenge;
using Glyphora.Client.Features.Meanings;

namespace Glyphora.Client.Features.Support;

/// <summary>
/// The questions that players of this product may have, with their answers. The text of a question is <c>faq_NAME</c>,
/// that of its answer <c>faq_NAME_a</c>.
/// </summary>
static class Questions
{
    /// <summary>
    /// The conditions are functions, so product, settings and availability are read when All is
    /// enumerated, not when this table is made. A new entry needs both texts, such as faq_coins and
    /// faq_coins_a.
    /// </summary>
    static readonly (string Name, Func<bool> IsAsked)[] Known =
    [
        ("hints", InWordGames),
        ("free_hints", InWordGames),
        ("streak", InWordGames),
        ("apples", InWordGames),
        ("extra_words", () => ExtraWord.PaysAtLevelEnd),
        ("meanings", () => TZDefinitionManager.IsAvailable),
        ("chests", () => InWordGames() && !Product.Current.HasChapterGifts),
        ("nbr_lines", InNimbrel),
        ("nbr_tools", InNimbrel),
        ("nbr_stars", InNimbrel),
        ("nbr_collections", InNimbrel),
        ("nbr_coins", InNimbrel),
        ("gifts", () => Meta.SupportsDailyLoginRewardPopup),
        ("challenge", () => Meta.DailyChallengeSupported && TZDailyChallengeManager.CurrentLanguageSupported),
        ("clubs", InWordGames),
        ("computers", InWordGames),
        ("coins", InWordGames),
        ("videos", Always),
        ("money", Always),
        ("tickets", () => Meta.SupportsSubscriptions),
        ("saves", Always),
        ("moving", () => Meta.SupportsRestoreProgression),
        ("internet", Always),
        ("reminders", Always),
        ("language", () => Meta.SupportsLocalization),
    ];

    /// <summary>
    /// The query runs anew on each enumeration. Where no other condition holds, five questions
    /// remain: videos, money, saves, internet and reminders.
    /// </summary>
    public static IEnumerable<(string Question, string Answer)> All =>
        from known in Known
        where known.IsAsked()
        select (Localization.Localize($"faq_{known.Name}"), Localization.Localize($"faq_{known.Name}_a"));

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    static bool Always() => true;

    static bool InWordGames() => Product.Current.HasWords;

    static bool InNimbrel() => App.Game == GameNames.Nimbrel;
}
