using Glyphora.Client.Features.ChallengeWords;
using Glyphora.Client.Features.Pets;

namespace Glyphora.Client;

/// <summary>
/// What a hint costs. A price may change while a level is open: the server sends another, or a pet with a discount gets
/// hungry. The player is charged the price that the button shows.
/// </summary>
public static class HintPrice
{
    public static decimal Regular => Hub?.HintButton?.HintCost ?? Present(TokenHintType.Hint_A);

    public static decimal Picker =>
        HintPickerController.Instance?.Agreed ?? Hub?.PickerHintButton?.HintCost ?? Present(TokenHintType.Hint_C);

    public static decimal Mega => Hub?.MegaHintButton?.HintCost ?? Present(TokenHintType.Hint_B);

    static HintFeatureManager? Hub => HintFeatureManager.Instance;

    static GameEcon Econ => App.GetGameEcon();

    static bool IsChallenging =>
        DifficultySettingManager.FeatureEnabled && DifficultySettingManager.Instance.IsPlayingChallengingLevels ||
        WordRegion.Instance?.GameLevel?.IsChallengingLevel == true;

    /// <summary>The price as of now. The buttons show it as soon as they are updated.</summary>
    public static decimal Present(TokenHintType kind) => OfferOf(kind) is { IsAvailable: true } offer
        ? offer.Cost
        : kind switch
        {
            TokenHintType.Hint_B => Econ.HintMEGACost,
            TokenHintType.Hint_C => Less(Econ.HintPickerCost, kind),
            _ => Less(Econ.HintCost - (IsChallenging ? Econ.DifficultySettingHintDiscount : 0), kind),
        };

    public static string Write(decimal price) => price.ToString(Econ.NumberFormatInt, Localization.Numbers);

    /// <summary>The reduced price that an advertisement shows. The board doesn't charge it.</summary>
    public static decimal Discounted(TokenHintType kind) => kind switch
    {
        TokenHintType.Hint_B => Econ.HintMEGACostDiscounted,
        TokenHintType.Hint_C => Less(Econ.HintPickerCostDiscounted, kind),
        _ => Less(Econ.HintCostDiscounted, kind),
    };

    /// <summary>The reasons for a price, for the analytics.</summary>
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

    static LimitedTimeHintOffer? OfferOf(TokenHintType kind) => kind switch
    {
        TokenHintType.Hint_B => TZMegaHintController.Instance?.Offer,
        TokenHintType.Hint_C => HintPickerController.Instance?.Offer,
        _ => Hub?.Offer,
    };

    /// <summary>A price less the pets' discount. It never falls below zero.</summary>
    static decimal Less(decimal price, TokenHintType kind) => Math.Max(0, price - PetDiscount(kind));

    static decimal PetDiscount(TokenHintType kind) => LevelContext.Current.IsPlayingDailyChallenge
        ? 0
        : (decimal)KLVPetsManager.GetLevelCurveModifier(AbilityFor(kind));

    static KLVPetAbility AbilityFor(TokenHintType kind) => kind == TokenHintType.Hint_C
        ? KLVPetAbility.DECREASE_PICKER_HINT_COST
        : KLVPetAbility.DECREASE_REGULAR_HINT_COST;
}
