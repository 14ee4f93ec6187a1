namespace Glyphora.Client.Features.PrizeBalloon;

/// <summary>When the player has few coins, a balloon with some more flies past.</summary>
public sealed class PrizeBalloonFeature : Feature
{
    protected override void Register()
    {
        AddManager<TZPrizeBalloonManager>();
        Painters.Pictures.Add(Balloon.Picture, Balloon.Paint);
        LevelScreen.Add<PrizeBalloonUIController>();
        AutoPopups.Add(PopupStep.BalloonVideo, () => // where something else is new, the next level is early enough
            MainController.Instance is { HasIntroduced: false } &&
            TZPrizeBalloonManager.Instance?.OfferVideoIfDue() == true);
        Facts.Tell("balloons", () => App.Player.Properties.PrizeBalloonAppeared);
    }
}
