using Glyphora.Client.Features.Ads;
using static Glyphora.Client.Features.Pets.KLVPetAbility;

namespace Glyphora.Client.Features.Pets;

// What the pets tell the player, and when.
public sealed partial class KLVPetsManager
{
    /// <summary>The pet of the last card that was revealed, until what follows it has been shown.</summary>
    KLVPet? revealed;

    bool wereHungry;

    /// <summary>Nothing lies over lobby or level, and nothing is about to take them away.</summary>
    static bool IsQuiet => Sight.IsQuiet && MainController.Instance?.IsGameComplete != true && !IsPlayingDailyChallenge;

    /// <summary>A locked pet says what it will do at level 1.</summary>
    public static string GetAbilityDescription(KLVPet pet)
    {
        var (info, level) = (pet.Info, Math.Max(pet.LevelIndex - 1, 0));
        var text = LocTexts.AbilityDescription(info.Ability);
        if (info.LevelCurveModifierRanges is [_, ..] ranges)
            return string.Format(text, ranges[level].Min, ranges[level].Max);

        var isShare = info.Ability is BONUS_GOLDEN_APPLES_ON_LEVEL_COMPLETE or INCREASE_CHANCE_ALPHABET_TILES_APPEARING;
        return string.Format(text, MathF.Round(info.LevelCurveModifiers[level] * (isShare ? 100 : 1)));
    }

    public void ShowFeedYourPetsPopup()
    {
        if (IsAnyPetHungry())
            TZWindowManager.Instance?.ShowUGUIMonolith<KLVPetsFeedFoodPopup>(showNext: true);
    }

    public void ShowPetUnlockedPopup(KLVPet pet) =>
        TZWindowManager.Instance?.ShowUGUIMonolith<KLVPetUnlockedPopup>(showNext: true).Setup(pet);

    /// <summary>
    /// The player has seen a card come out of a gift, and may have a pet to unlock or to feed. That is said in the lobby
    /// or before the next board: most gifts come between two levels, where a popup would go with its scene.
    /// </summary>
    public void OnCardRevealed(KLVPet pet) => revealed = pet;

    /// <summary>What a revealed card has brought: a pet that may come, and the hungry ones.</summary>
    /// <returns>Whether a card has been revealed since.</returns>
    public bool ShowNews()
    {
        if (revealed is not { } last || IsPlayingDailyChallenge)
            return false;

        revealed = null;
        if ((last is { IsUnlocked: false, HasCardsForNextStep: true } ? last : GetAnyUpgradeablePet(true)) is { } pet)
            ShowPetUnlockedPopup(pet);
        ShowFeedYourPetsPopup();
        return true;
    }

    /// <summary>Shows the tips of the pets who help at the level's buttons, each once.</summary>
    /// <returns>Whether one comes.</returns>
    public bool CheckFTUX()
    {
        if (!SceneDictator.IsInGameScene || IsPlayingDailyChallenge || TZWindowManager.Instance is not { } windows)
            return false;

        var due = AllPetsCollection.Where(pet => HasItsButton(pet.Info.Ability) && pet.TakeTip()).ToList();
        if (due.Count > 0)
            windows.ShowUGUIMonolith<KLVPetsFtuxPopup>(showNext: true).SetupFtux(due);
        return due.Count > 0;

        static bool HasItsButton(KLVPetAbility ability) => ability == INCREASE_VIDEO_REWARD_COINS
            ? AdsUIController.VideoAdsAllowed &&
                TZRewardedVideoManager.Instance?.RewardedVideoButton?.Object.IsOn != false
            : ability is DECREASE_REGULAR_HINT_COST or DECREASE_PICKER_HINT_COST;
    }

    protected override void OnStart()
    {
        wereHungry = IsAnyPetHungry();
        Object.Add(new FrameSkipper { Logic = WatchHunger });
    }

    protected override void OnUpdate()
    {
        if (revealed != null && !SceneDictator.IsInGameScene && IsQuiet)
            ShowNews();
    }

    /// <summary>When a meal wears off in the middle of a level, its buttons show the prices that are charged.</summary>
    void WatchHunger()
    {
        if (wereHungry != (wereHungry = IsAnyPetHungry()))
            TellStatus();
    }
}
