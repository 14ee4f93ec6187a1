using Glyphora.Client.Features.DailyChallenge;

namespace Glyphora.Client;

/// <summary>
/// A button that opens a certain popup from anywhere. If the product doesn't have the popup, the button is hidden.
/// </summary>
public sealed class TZConnectionlessPopupButton : MyButton
{
    public required TZConnectionlessType ConnectionlessType { get; init; }

    protected override void OnStart()
    {
        base.OnStart();
        Object.IsOn = PopupActions.Current.Has(ConnectionlessType);
    }

    protected override void OnButtonClick()
    {
        PopupActions.Current.Open(ConnectionlessType);
        base.OnButtonClick();
    }
}

/// <summary>The lobby's play button. It shows the next level.</summary>
public class ButtonPlayGame : MyButton
{
    const int WrittenInFull = 10_000;

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    /// <summary>The button that shows the level; null after another text was set.</summary>
    public PlaySign? ButtonLabel { get; set; }

    public static void Build(LobbySpot spot)
    {
        spot.Object.Add(new ButtonPlayGame { ButtonLabel = spot.Object.Add(new PlaySign()) });
        spot.Object.Add(new KLVChallengeLevelSwap(spot.Object.Tag("")) { AllowsExplanation = true });
    }

    public void SetupPlayText() => ButtonLabel?.Text = Meta.PlayerLevel == 1
        ? Localization.Localize("play_upper", "PLAY")
        : $"{Localization.Localize("level_upper", "LEVEL")} " +
            MetricSystem.Abbreviate(Meta.PlayerLevel, 2, maxValueWithoutAbbr: WrittenInFull, withSpaces: false);

    public void OverridePlayText(string text)
    {
        ButtonLabel?.Text = text;
        ButtonLabel = null;
    }

    protected override void OnStart()
    {
        Bus.Hear(Notifications.OnLocalize, OnLocalize);
        Bus.Hear(Notifications.OnServerSync, OnServerSync);
        base.OnStart();
        SetupPlayText();
    }

    protected override void OnButtonClick()
    {
        base.OnButtonClick();
        TZDailyChallengeManager.Instance?.Leave();
        AmplitudePluginHelper.LastFeatureAccessPoint = FeatureAccessPoints.game_lobby_play_button;
        Meta.PlayGame();
    }

    void OnLocalize() => SetupPlayText();

    /// <summary>The server may have brought the player's earlier progress, or another level.</summary>
    void OnServerSync() => SetupPlayText();
}
