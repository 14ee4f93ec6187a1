namespace Glyphora.Client.Features.DailyChallenge;

/// <summary>Before the first challenge, the player reads how the marker walks.</summary>
public sealed class TZDailyChallengeRulesPopup : Popup
{
    const string SeenKey = "daily_challenge_rules_seen";

    /// <summary>Who has a star has found out.</summary>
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
