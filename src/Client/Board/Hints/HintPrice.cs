using Glyphora.Client.Features.ChallengeWords;
using Glyphora.Client.Features.Pets;

namespace Glyphora.Client;

/// <summary>What a hint costs now. The buttons show it, and the board charges it.</summary>
public static class HintPrice
{
    public static decimal Regular => HintFeatureManager.Instance is { Offer: { IsAvailable: true } offer }
        ? offer.Cost
        : Less(Econ.HintCost - (IsChallenging ? Econ.DifficultySettingHintDiscount : 0), TokenHintType.Hint_A);

    public static decimal Picker => HintPickerController.Instance is { Offer: { IsAvailable: true } offer }
        ? offer.Cost
        : Less(Econ.HintPickerCost, TokenHintType.Hint_C);

    public static decimal Mega =>
        TZMegaHintController.Instance is { Offer: { IsAvailable: true } offer } ? offer.Cost : Econ.HintMEGACost;

    static GameEcon Econ => App.GetGameEcon();

    static bool IsChallenging =>
        DifficultySettingManager.FeatureEnabled && DifficultySettingManager.Instance.IsPlayingChallengingLevels ||
        WordRegion.Instance?.GameLevel?.IsChallengingLevel == true;

    public static string Write(decimal price) => price.ToString(Econ.NumberFormatInt, Localization.Numbers);

    /// <summary>The part of its usual price that the economy names for a sale. The board doesn't charge it.</summary>
    public static decimal Discounted(TokenHintType kind) => kind switch
    {
        TokenHintType.Hint_B => Econ.HintMEGACostDiscounted,
        TokenHintType.Hint_C => Less(Econ.HintPickerCostDiscounted, kind),
        _ => Less(Econ.HintCostDiscounted, kind),
    };

    /// <summary>What the analytics want to know of a price.</summary>
    public static Dictionary<string, object?> Explain(bool isPickerHint)
    {
        var kind = isPickerHint ? TokenHintType.Hint_C : TokenHintType.Hint_A;
        var why = new Dictionary<string, object?>();
        if (PetDiscount(kind) is > 0 and var less)
            why[$"Pet Ability: {KLVPetsManager.GetPetByAbility(AbilityFor(kind))!.Info.Name} Discount"] = less;
        if (TZChallengeWordsManager.Instance?.IsPlaying == true)
            why["Challenge Level Hint"] = true;
        return why;
    }

    /// <summary>A pet may make hints cheaper, but never pays for them.</summary>
    static decimal Less(decimal price, TokenHintType kind) => Math.Max(0, price - PetDiscount(kind));

    static decimal PetDiscount(TokenHintType kind) => LevelContext.Current.IsPlayingDailyChallenge
        ? 0
        : (decimal)KLVPetsManager.GetLevelCurveModifier(AbilityFor(kind));

    static KLVPetAbility AbilityFor(TokenHintType kind) => kind == TokenHintType.Hint_C
        ? KLVPetAbility.DECREASE_PICKER_HINT_COST
        : KLVPetAbility.DECREASE_REGULAR_HINT_COST;
}
