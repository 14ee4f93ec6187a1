using System.Collections;

namespace Glyphora.Client.Features.Nimbrel;

/// <summary>A level that was given up takes as many stars out of the chest as it had brought, unless a video saves them.</summary>
public sealed class NBRLevelCompleteFailPopup : Popup
{
    StarChest starChest = null!;
    PushButton loseStarsButton = null!;
    StarVideo keepStars = null!;
    int gainedStars;

    static NBRTreasureChestController Chest => NBRTreasureChestController.Instance!;

    /// <summary>Ends the level that is played as lost, and shows what that costs.</summary>
    public static void GiveUp()
    {
        var level = NBRGameplayController.Instance!;
        App.GetBehavior().MetaGameBehavior.ShowUGUIMonolith<NBRLevelCompleteFailPopup>()?.SetupStars(level.CurrentPoints);
        level.LevelFailed();
    }

    public override void Build(Ui ui)
    {
        ui.Window.Add(new VLMWindowSetting { BackButtonCanClose = false });
        ui.Card(card => card
            .Title(out _, "nbr_level_lost_upper", "NEXT TIME!")
            .Own("Star chest", StarChest.Size, place => starChest = StarChest.Add(place))
            .StarVideo(out keepStars, pay: () => { }, then: Leave)
            .Push(out loseStarsButton, Tone.Quiet, "", "", () => Run(Lose()), width: 420, picture: "nimbrel-star"));
        keepStars.Text = Texts.Say("nbr_keep_stars_upper", "KEEP STARS");
    }

    /// <param name="levelStars">What the lost level had brought.</param>
    public void SetupStars(int levelStars)
    {
        gainedStars = Math.Min(levelStars, Chest.CurrentStars);
        loseStarsButton.Text = $"−{levelStars}";
        keepStars.IsOffered = gainedStars > 0;
        starChest.Show(Chest.CurrentStars, Chest.TotalRewards);
    }

    IEnumerator Lose()
    {
        loseStarsButton.IsInteractable = keepStars.IsOpen = false;
        Chest.AddStarProgress(-gainedStars);
        yield return Wait.Seconds(0.5f);
        yield return starChest.Drain(Chest.CurrentStars);
        yield return Wait.Seconds(1);
        Leave();
    }

    void Leave()
    {
        Close();
        NextLevel.Come();
    }
}
