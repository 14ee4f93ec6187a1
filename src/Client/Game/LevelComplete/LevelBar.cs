using Glyphora.Client.Features.CategoryPacks;
using Glyphora.Client.Features.DailyChest;

namespace Glyphora.Client;

/// <summary>What the finished level has brought forward: the daily chest, or a chapter.</summary>
/// <param name="Chest">Null when there is a gift at the end.</param>
public sealed record LevelBar(string Title, int Before, int After, int Target, ChestAdvance? Chest = null)
{
    const int LevelsPerPackChapter = CategoryPacksManager.LevelsPerChapter;

    public static readonly LevelBar None = new("", 0, 0, 1);

    /// <summary>What waits at its end when that is no chest.</summary>
    public string Picture { get; init; } = "gift";

    public bool IsFull => After >= Target;

    /// <summary>What was in the gift, if the player has got that with this level.</summary>
    public IReadOnlyList<GiftRewardUIParams> Gift { get; init; } = [];

    /// <summary>What the player has got at its end, and not seen yet.</summary>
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

    /// <param name="done">The finished levels of the pack, with this one.</param>
    public static LevelBar OfPack(int done)
    {
        var chapter = (done - 1) / LevelsPerPackChapter;
        var after = done - chapter * LevelsPerPackChapter;
        var bar = OfChapter(chapter + 1, after, LevelsPerPackChapter);
        var paysGift = chapter + 1 < CategoryPacksManager.TOTAL_CHAPTERS_PER_PACK;
        return paysGift ? bar : bar with { Picture = WaxSeal.Picture };
    }

    /// <param name="level">The one that was just finished.</param>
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
