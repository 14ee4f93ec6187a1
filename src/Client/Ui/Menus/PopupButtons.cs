using Glyphora.Client.Features.DailyChallenge;

namespace Glyphora.Client;

/// <summary>
/// Opens the popup of its kind, wherever it stands. While that popup isn't there, the button isn't either.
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

/// <summary>Opens a popup, perhaps in the place of the one it stands in.</summary>
public sealed class ButtonWindowToggle : MyButton
{
    public required TZWindowPool ToggleWindow { get; init; }

    /// <summary>The window that it stands in.</summary>
    public SceneObject? SelfWindow { get; init; }

    /// <summary>The other popup comes next, and this one leaves.</summary>
    public bool CloseSelf { get; init; }

    protected override void OnButtonClick()
    {
        PopupActions.Current.Open(ToggleWindow, showNext: SelfWindow != null && CloseSelf);
        if (CloseSelf && SelfWindow != null)
            VLMWindow.CloseWindow(SelfWindow);
        base.OnButtonClick();
    }
}

/// <summary>The lobby's way into the game. It says which level comes.</summary>
public class ButtonPlayGame : MyButton
{
    const int WrittenInFull = 10_000;

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    /// <summary>What the text is written on; null once somebody has written another one.</summary>
    public PlaySign? ButtonLabel { get; set; }

    public static void Build(LobbySpot spot) =>
        spot.Object.Add(new ButtonPlayGame { ButtonLabel = spot.Object.Add(new PlaySign()) });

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
        NotificationCenter.DefaultCenter.AddObserver(this, Notifications.OnLocalize);
        NotificationCenter.DefaultCenter.AddObserver(this, Notifications.OnServerSync);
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

    // Called by the message bus.

    void OnLocalize() => SetupPlayText();

    /// <summary>The server may have brought the player's earlier progress, or another level.</summary>
    void OnServerSync() => SetupPlayText();
}
