namespace Glyphora.Client.Features.Ads;

/// <summary>Keeps the video button of a level in step with the rules.</summary>
public sealed class AdsUIController_Gameplay : Component
{
    const int FirstLevelWithButton = 2;

    public static bool ProductHasVideoButton => Product.Current.HasWords &&
        App.Game is not (GameNames.Thistlewane or GameNames.Pellicot or GameNames.Ushermoor);

    public static bool IsVideoButtonDue =>
        ProductHasVideoButton && App.Player.Level >= FirstLevelWithButton && RewardedVideo.IsOffered;

    protected override void OnEnable() => AdsUIController.Instance?.ButtonsToggled += ToggleIncentivizedButton;

    protected override void OnDisable() => AdsUIController.Instance?.ButtonsToggled -= ToggleIncentivizedButton;

    /// <summary>
    /// Updates the button, unless the level is solved: then the player's level has moved on, but the old one still
    /// shows.
    /// </summary>
    void ToggleIncentivizedButton()
    {
        if (MainController.Instance is not ({ IsCounted: true } or { IsGameComplete: true }))
            TZRewardedVideoManager.Instance?.RewardedVideoButton?.Refresh();
    }
}
