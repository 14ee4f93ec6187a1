using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Features.Invitations;

/// <summary>
/// Asks players who have never invited anybody to recommend the game. It comes a few times with some days between, and
/// then pauses for weeks.
/// </summary>
public sealed class TZRecommendPopup : Popup
{
    const string Shown = "rf_shown", LastShown = "rf_lastShown";

    /// <summary>How often the popup was shown in this round, less one; -1 before the first time.</summary>
    public static int ShownTimes
    {
        get => Stage.Settings.GetInt(Shown, -1);
        set => Stage.Settings.SetInt(Shown, value);
    }

    public static string LastShownDate
    {
        get => Stage.Settings.GetString(LastShown);
        set => Stage.Settings.SetString(LastShown, value);
    }

    static GameEcon Econ => App.GetGameEcon();

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    static bool IsRecommendPopupAvailable =>
        TavroEventsController.Instance?.ActivelyPlayingEventGameMode() != true && Meta.SupportsRecommendPopup &&
        TZInviteManager.IsEnabled && !TZInviteManager.InviteSent && Meta.PlayerLevel > Econ.RecLevel &&
        SceneDictator.IsInGameScene;

    /// <summary>Begins the next round.</summary>
    public static void ResetRFLogic() => Store(-1);

    public static bool ShowRecommendPopupWhenReady()
    {
        if (!IsRecommendPopupAvailable || !IsDue())
            return false;

        TZWindowManager.Instance?.ShowUGUIMonolith<TZRecommendPopup>().WhenSeen(() => Store(ShownTimes + 1));
        return true;
    }

    public override void Build(Ui ui) => ui.Card(card => card
        .Title(out _, "recommend_upper", "TELL YOUR FRIENDS!")
        .Close(out _, Close)
        .Doves(out _)
        .Text(out _, "recommend_text", "Who would enjoy #game-name, too? Good words are better with friends.")
        .Primary(out _, "invite_friends_upper", "INVITE FRIENDS", Invite));

    static void Store(int shownTimes)
    {
        ShownTimes = shownTimes;
        LastShownDate = $"{DateTimeCheat.UtcNow:d}";
    }

    static bool IsDue()
    {
        if (ShownTimes < 0)
            return true;
        if (VLMDateTime.ParseInvariant(LastShownDate, DateTime.MaxValue) is var last && last == DateTime.MaxValue)
            return false;

        var days = (DateTimeCheat.UtcNow - last).Days;
        if (ShownTimes < Econ.RecLimit - 1)
            return days >= Econ.RecInterval;
        if (days >= Math.Max(Econ.RecInterval, 7 * Econ.RecDelay - 1))
            ResetRFLogic(); // the popup comes at the next chance
        return false;
    }

    void Invite()
    {
        TZInviteManager.ShowInvitePopup(TZInviteStatus.INVITE);
        Close();
    }
}
