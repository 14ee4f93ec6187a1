/*
 * Plays the stars and caught chests of a won level as an animation over totals that were banked
 * before. Build lays out the chest and two faces, and SetupButtons shows one of them: caught
 * chests first, then the choice between the plain stars and a video. ShowWithEffects has to follow
 * Build and come before a button is pressed, since it sets the level that the handlers read. Both
 * star buttons end in Pour, which leads on to the prizes and the next level.
 */
using System.Collections;
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.Nimbrel;

/// <summary>
/// Shown after a won level. Its stars and the chest tiles that were caught are in the star chest already; here the
/// player sees them arrive, and may watch a video for more.
/// </summary>
public sealed class NBRLevelCompletePopup : Popup
{
    Ribbon levelText = null!;
    StarChest starChest = null!;
    SceneObject caughtChests = null!, starChoice = null!;
    PushButton collectRewardsButton = null!, skipIncentiveButton = null!;
    StarVideo video = null!;
    NBRLevel currentLevel = null!;

    static NBRTreasureChestController Chest => NBRTreasureChestController.Instance!;

    public override void Build(Ui ui)
    {
        ui.Window.Add(new VLMWindowSetting { BackButtonCanClose = false }); // only its buttons lead on
        ui.Card(card => card
            .Title(out levelText, "", "")
            .Own("Star chest", StarChest.Size, place => starChest = StarChest.Add(place, isWon: true))
            .Face(out caughtChests, face => face
                .Own("Explained", new(700, StarVideos.Height), place => place.Add(new Label(
                    Texts.Say("nbr_chests_caught", "Each chest you caught adds a prize."), Theme.Skin.Body)))
                .Primary(out collectRewardsButton, "", "", CollectChestRewards, picture: "nimbrel-chest"))
            .Face(out starChoice, face => face
                .Primary(out skipIncentiveButton, "", "", Skip, picture: "nimbrel-star")
                .StarVideo(out video, PayVideo, () => Run(Pour(video.Button)))));
        video.IsOffered = true;
    }

    /// <param name="skip">Whether the player has skipped the show before this popup.</param>
    public void ShowWithEffects(bool skip)
    {
        TZLevelClearPopup.UsedTapToSkip = skip;
        currentLevel = NBRGameplayController.Instance!.CurrentLevel;
        levelText.Text = string.Format(
            Texts.Say("level_#_complete_upper", "LEVEL {0} COMPLETE!"), currentLevel.LevelIndex + 1);
        // The level's share is taken off again to show the chest as it was before. With 30 stars
        // now and 12 of them from this level, the bar starts at 18, and Pour later fills it to 30.
        starChest.Show(
            Chest.CurrentStars - currentLevel.TotalStars, Chest.TotalRewards - currentLevel.CollectedChestRewards);
        SetupButtons();
    }

    void SetupButtons()
    {
        var caught = currentLevel.CollectedChestRewards;
        collectRewardsButton.Text = $"+{caught}";
        skipIncentiveButton.Text = $"+{currentLevel.TotalStars}";
        video.Button.Text = $"+{currentLevel.TotalStars + NBRDataController.Econ.StarsPerVideo}";
        caughtChests.IsOn = caught > 0;
        starChoice.IsOn = caught == 0;
    }

    void CollectChestRewards()
    {
        collectRewardsButton.IsInteractable = false;
        Run(Show());

        IEnumerator Show()
        {
            yield return starChest.AddRewards(collectRewardsButton.Object, Chest.TotalRewards);
            // TotalRewards holds these prizes already, so clearing the count loses nothing; it
            // makes SetupButtons turn to the star choice.
            currentLevel.CollectedChestRewards = 0;
            SetupButtons();
        }
    }

    void Skip()
    {
        // This is closed while a video runs or stars pour, so the two choices exclude each other.
        // A video that wasn't earned opens it again.
        if (!video.IsOpen)
            return;

        // Bank reports nothing to the analytics, so the plain choice does it here; the video path
        // does it in AddVideoStars.
        NBRTreasureChestController.Track(currentLevel.TotalStars);
        Run(Pour(skipIncentiveButton));
    }

    void PayVideo() => Chest.AddVideoStars(currentLevel.TotalStars);

    IEnumerator Pour(PushButton from)
    {
        skipIncentiveButton.IsInteractable = video.IsOpen = false;
        // CurrentStars is read only now, so after a video it includes the stars that PayVideo has
        // added.
        yield return starChest.Pour(from.Object, Chest.CurrentStars);
        Close();
        NextLevel.ComeAfterPrizes();
    }
}
