using System.Collections;

namespace Glyphora.Client.Features.Nimbrel;

/// <summary>
/// Shown after a level that was given up. The chest loses as many stars as the level had brought, unless the player
/// watches a video.
/// </summary>
public sealed class NBRLevelCompleteFailPopup : Popup
{
    StarChest starChest = null!;
    Label lossText = null!;
    PushButton loseStarsButton = null!;
    StarVideo keepStars = null!;
    int gainedStars;

    static NBRTreasureChestController Chest => NBRTreasureChestController.Instance!;

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    /// <summary>Ends the level that is played as lost, and shows what that costs.</summary>
    public static void GiveUp()
    {
        var level = NBRGameplayController.Instance!;
        Meta.ShowUGUIMonolith<NBRLevelCompleteFailPopup>()?.SetupStars(level.CurrentPoints);
        level.LevelFailed();
    }

    public override void Build(Ui ui)
    {
        ui.Window.Add(new VLMWindowSetting { BackButtonCanClose = false });
        ui.Card(card => card
            .Title(out _, "nbr_level_lost_upper", "NEXT TIME!")
            .Own("Star chest", StarChest.Size, place => starChest = StarChest.Add(place, isWon: false))
            .Text(out lossText, "nbr_stars_lost", "A lost level takes its stars with it.")
            .StarVideo(out keepStars, pay: () => { }, then: Leave)
            .Push(out loseStarsButton, Tone.Quiet, "", "", Lose, width: 420));
        keepStars.Button.Text = Texts.Say("nbr_keep_stars_upper", "KEEP STARS");
    }

    /// <param name="levelStars">What the lost level had brought.</param>
    public void SetupStars(int levelStars)
    {
        gainedStars = Math.Min(levelStars, Chest.CurrentStars);
        (loseStarsButton.Text, loseStarsButton.Picture) = levelStars > 0
            ? ($"−{levelStars}", "nimbrel-star")
            : (Texts.Say("continue_upper", "CONTINUE"), null);
        lossText.Object.IsOn = keepStars.IsOffered = gainedStars > 0;
        starChest.Show(Chest.CurrentStars, Chest.TotalRewards);
    }

    void Lose()
    {
        if (!keepStars.IsOpen)
            return;

        loseStarsButton.IsInteractable = keepStars.IsOpen = false;
        if (gainedStars == 0)
        {
            Leave();
            return;
        }

        Chest.AddStarProgress(-gainedStars);
        Run(Drain());
    }

    IEnumerator Drain()
    {
        yield return starChest.Drain(Chest.CurrentStars);
        Leave();
    }

    void Leave()
    {
        Close();
        NextLevel.Come();
    }
}
