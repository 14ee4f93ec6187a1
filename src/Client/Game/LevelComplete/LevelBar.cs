using Glyphora.Client.Features.CategoryPacks;
using Glyphora.Client.Features.DailyChest;

namespace Glyphora.Client;

/// <summary>
/// The progress bar after a level. It counts the levels that lead to a daily chest or to the end of a chapter.
/// </summary>
/// <param name="Chest">The daily chest at the end of the bar. Null for a chapter.</param>
public sealed record LevelBar(string Title, int Before, int After, int Target, ChestAdvance? Chest = null)
{
    const int LevelsPerPackChapter = CategoryPacksManager.LevelsPerChapter;

    public static readonly LevelBar None = new("", 0, 0, 1);

    /// <summary>The picture at the end of the bar if no chest stands there.</summary>
    public string Picture { get; init; } = "gift";

    public bool IsFull => After >= Target;

    /// <summary>The rewards of the chapter's gift, if this level has won it.</summary>
    public IReadOnlyList<GiftRewardUIParams> Gift { get; init; } = [];

    /// <summary>The rewards for a full bar. The player has them already, but hasn't seen them yet.</summary>
    public IReadOnlyList<GiftRewardUIParams> Content => Chest?.Content ?? Gift;

    public static LevelBar Current
    {
        get
        {
            if (LevelContext.Current.PackInPlay is { CurrentPackId: { } pack } packs)
                return OfPack(packs.GetPackProgress(pack));

            return TZDailyChestRewardManager.Instance.LastLevel is { Chest: var chest } level
                ? new(NameOf(chest), level.Before, level.After, chest.LevelsRequired, level)
                : None;
        }
    }

    /// <param name="done">How many levels of the pack are finished, including the one that the bar adds.</param>
    public static LevelBar OfPack(int done)
    {
        var chapter = (done - 1) / LevelsPerPackChapter;
        var after = done - chapter * LevelsPerPackChapter;
        var bar = OfChapter(chapter + 1, after, LevelsPerPackChapter);
        var paysGift = chapter + 1 < CategoryPacksManager.TOTAL_CHAPTERS_PER_PACK;
        return paysGift ? bar : bar with { Picture = WaxSeal.Picture };
    }

    /// <param name="level">The level that was just finished.</param>
    public static LevelBar OfChapter(int level) => OfChapter(
        ChapterBookLogic.GetCurrentCumulativeChapter(level), ChapterBookLogic.GetLevelWithinChapter(level),
        ChapterBookLogic.GetLevelsPerChapter(level));

    static LevelBar OfChapter(int chapter, int done, int levels) =>
        new($"{Texts.Say("chapter_upper", "CHAPTER")} {chapter}", done - 1, done, levels);

    static string NameOf(DailyChestRewardEcon chest) => chest.ChestId switch
    {
        1 => Texts.Say("chest_silver", "Silver Chest"),
        2 => Texts.Say("chest_gold", "Golden Chest"),
        _ => Texts.Say("chest_wooden", "Orchard Chest"),
    };
}
