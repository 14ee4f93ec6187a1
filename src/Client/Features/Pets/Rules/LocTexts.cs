using static Glyphora.Client.Features.Pets.KLVPetAbility;

namespace Glyphora.Client.Features.Pets;

/// <summary>The texts that explain the pets' abilities.</summary>
public static class LocTexts
{
    /// <summary>Describes an ability. The text has a place for its value, or two for the ends of its range.</summary>
    public static string AbilityDescription(KLVPetAbility ability) => ability switch
    {
        DECREASE_REGULAR_HINT_COST =>
            Texts.Say("klvpets_pa_hint_price_reduction_desc", "Hint cost reduced by {0} coins."),
        DECREASE_PICKER_HINT_COST =>
            Texts.Say("klvpets_pa_pick_hint_price_reduction_desc", "Pick cost reduced by {0} coins."),
        BONUS_GOLDEN_APPLES_ON_LEVEL_COMPLETE =>
            Texts.Say("klvpets_pa_bonus_golden_apples_desc", "Earn {0}% additional Vududo Vireru after each level."),
        INCREASE_CHANCE_ALPHABET_TILES_APPEARING => Texts.Say(
            "klvpets_pa_alphabet_tile_spawn_chance_desc", "Increase chance of Alphabet Tiles appearing by {0}%."),
        INCREASE_VIDEO_REWARD_COINS =>
            Texts.Say("klvpets_pa_vid_rew_desc", "Increases coins earned from watching videos by {0}."),
        _ => Texts.Say("klvpets_pa_bonus_coin_daily_bonus_chapter_rew_desc",
            "Increases coin reward of daily bonus and chapter reward by {0}-{1}."),
    };

    /// <summary>
    /// The tip for an ability; null if there is none. The text has a place for the pet's name, and perhaps one for the
    /// currency's.
    /// </summary>
    public static string? FtuxDescription(KLVPetAbility ability) => ability switch
    {
        DECREASE_REGULAR_HINT_COST =>
            Texts.Say("klvpets_hint_reduction_ftux", "When active, {0} reduces the cost of hint!"),
        DECREASE_PICKER_HINT_COST =>
            Texts.Say("klvpets_pick_hint_reduction_ftux", "When active, {0} reduces the cost of pick!"),
        BONUS_GOLDEN_APPLES_ON_LEVEL_COMPLETE =>
            Texts.Say("klvpets_extra_golden_currency_ftux", "When fed, {0} gives you additional {1} every level!"),
        INCREASE_CHANCE_ALPHABET_TILES_APPEARING =>
            Texts.Say("klvpets_alphabet_tile_chance_ftux", "When active, {0} occasionally provides an alphabet tile!"),
        INCREASE_VIDEO_REWARD_COINS =>
            Texts.Say("klvpets_video_reward_ftux", "When active, {0} gives more coins for watching videos!"),
        _ => null,
    };
}
