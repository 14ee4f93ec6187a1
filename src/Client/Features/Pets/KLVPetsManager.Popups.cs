using Glyphora.Client.Features.Ads;
using static Glyphora.Client.Features.Pets.KLVPetAbility;

namespace Glyphora.Client.Features.Pets;

// The popups of the pets, and when they come.
public sealed partial class KLVPetsManager
{
    /// <summary>The pet whose card was revealed last; null once the player has seen what follows.</summary>
    KLVPet? revealed;

    bool wereHungry;

    /// <summary>
    /// Whether a popup can open: nothing lies over the lobby or the level, and neither is about to close.
    /// </summary>
    static bool IsQuiet => Sight.IsQuiet && MainController.Instance?.IsGameComplete != true && !IsPlayingDailyChallenge;

    /// <summary>Describes a pet's ability. A locked pet's text tells what it will do at level 1.</summary>
    public static string GetAbilityDescription(KLVPet pet)
    {
        var info = pet.Info;
        var level = Math.Max(pet.LevelIndex - 1, 0);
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

    public void ShowPetUnlockedPopup(KLVPet pet)
    {
        var popup = TZWindowManager.Instance?.ShowUGUIMonolith<KLVPetUnlockedPopup>(showNext: true);
        popup?.Setup(pet);
        popup?.WhenSeen(() => revealed = null);
    }

    /// <summary>
    /// Notes that the player has seen a card come out of a gift. A pet to unlock, or the hungry pets, are announced
    /// later: in the lobby or before the next level. Most gifts come between two levels, where a popup would vanish
    /// with its scene.
    /// </summary>
    public void OnCardRevealed(KLVPet pet) => revealed = pet;

    /// <summary>After a revealed card, shows the pet that can be unlocked and the hungry pets.</summary>
    /// <returns>Whether a card had been revealed.</returns>
    public bool ShowNews()
    {
        if (revealed is not { } last || IsPlayingDailyChallenge)
            return false;

        var isReady = last is { IsUnlocked: false, HasCardsForNextStep: true } && OfferedPets.Contains(last);
        if ((isReady ? last : GetAnyUpgradeablePet(true)) is { } pet)
            ShowPetUnlockedPopup(pet);
        else
            revealed = null;
        ShowFeedYourPetsPopup();
        return true;
    }

    /// <summary>Shows the tips of the pets that help at the level's buttons, each tip once.</summary>
    /// <returns>Whether there was a tip to show.</returns>
    public bool CheckFTUX()
    {
        if (!SceneDictator.IsInGameScene || IsPlayingDailyChallenge || TZWindowManager.Instance is not { } windows)
            return false;

        var due = OfferedPets.Where(pet => HasItsButton(pet.Info.Ability) && pet.IsTipDue()).ToList();
        if (due.Count > 0 && windows.IsWindowInQueue<KLVPetsFtuxPopup>() == null)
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

    /// <summary>
    /// Updates prices when the pets get hungry in the middle of a level, so that the buttons show what is charged.
    /// </summary>
    void WatchHunger()
    {
        var areHungry = IsAnyPetHungry();
        if (areHungry == wereHungry)
            return;

        wereHungry = areHungry;
        TellStatus();
    }
}
