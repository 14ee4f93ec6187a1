using Glyphora.Client.Features.DailyChest;

namespace Glyphora.Client;

/// <summary>What the finished level has brought forward: the daily chest, or a chapter of the category pack.</summary>
/// <param name="Chest">Null when there is a gift at the end.</param>
public sealed record LevelBar(string Title, int Before, int After, int Target, ChestAdvance? Chest = null)
{
    const int LevelsPerPackChapter = 20;

    public bool IsFull => After >= Target;

    public static LevelBar Current
    {
        get
        {
            if (LevelContext.Current.PackInPlay is { CurrentPackId: { } pack } packs)
                return OfPack(packs.GetPackProgress(pack));

            return TZDailyChestRewardManager.Instance.LastLevel is { Chest: var chest } level
                ? new(NameOf(chest), level.Before, level.After, chest.LevelsRequired, level)
                : new("", 0, 0, 1);
        }
    }

    /// <param name="done">The finished levels of the pack, with this one.</param>
    public static LevelBar OfPack(int done)
    {
        var chapter = (done - 1) / LevelsPerPackChapter;
        var after = done - chapter * LevelsPerPackChapter;
        return new($"{Texts.Say("chapter_upper", "CHAPTER")} {chapter + 1}", after - 1, after, LevelsPerPackChapter);
    }

    static string NameOf(DailyChestRewardEcon chest) => chest.ChestId switch
    {
        1 => Texts.Say("chest_silver", "Silver Chest"),
        2 => Texts.Say("chest_gold", "Golden Chest"),
        _ => Texts.Say("chest_wooden", "Orchard Chest"),
    };
}
