namespace Glyphora.Client.Features.DailyChallenge;

/// <summary>Explains how the marker moves, before the player's first challenge.</summary>
public sealed class TZDailyChallengeRulesPopup : Popup
{
    const string SeenKey = "daily_challenge_rules_seen";

    /// <summary>Whether the player needs the rules. A player who has won a star knows them.</summary>
    static bool IsDue => Stage.Settings.GetInt(SeenKey) == 0 && App.Player.DcStars == 0;

    public static void ShowIfDue()
    {
        if (IsDue)
            TZWindowManager.Instance?.ShowUGUIMonolith<TZDailyChallengeRulesPopup>();
    }

    public override void Build(Ui ui) => ui.Card(card => ChallengeHelp.Explain(card, () =>
    {
        MarkSeen();
        Close();
    }));

    public static void MarkSeen() => Stage.Settings.SetInt(SeenKey, 1);
}
