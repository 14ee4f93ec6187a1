using Glyphora.Client.Features.Rating;

namespace Glyphora.Client.Features.SkipAhead;

/// <summary>Early on, and only once, a player who knows such games may leave the easiest levels out.</summary>
public sealed class SkipAheadFeature : Feature
{
    const string Prompted = "Ftux_Skip_Prompted";
    const int UsualLevel = 3, UsualGoal = 50;

    public override bool IsInProduct => App.GetBehavior().GameplayBehavior.SupportAdvancedPlayerPopup;

    /// <summary>Where the offer leads: only ever forward.</summary>
    public static int AdvancedPlayerLevelSkip =>
        Knob("adv_r_l", UsualGoal, Econ.AdvancedPlayerLevelToSkip) is var goal && goal > Meta.PlayerLevel
            ? goal
            : UsualGoal;

    /// <summary>Who has skipped ahead plays as many levels as anybody before they are asked for a review.</summary>
    public static int ReviewPromptLevel =>
        App.Player.Properties.AdvancedSkipLevel is >= 1 and var level ? level + TZReviewManager.ReviewPopupLevel : 0;

    public static bool WasPrompted
    {
        get => Stage.Settings.GetInt(Prompted) >= 1;
        set => Stage.Settings.SetInt(Prompted, value ? 1 : 0);
    }

    static GameEcon Econ => App.GetGameEcon();

    static JsonDictionary Knobs => Econ.GameplayKnobs;

    static bool DisplayAdvancedPlayerPopup =>
        Knobs.Keys.Any() ? !Knobs.Contains("adv_e") || Knobs.GetBool("adv_e") : Econ.AdvancedPlayerEnabled;

    static int DisplayAdvancedPlayerLevel => Knob("adv_d_l", UsualLevel, Econ.AdvancedPlayerPopupDisplay);

    /// <summary>The player is on the offer's level, whether they have seen it or not.</summary>
    public static bool CheckAvailable() => Meta.InNormalGameMode && DisplayAdvancedPlayerPopup &&
        Meta.PlayerLevel == DisplayAdvancedPlayerLevel && AdvancedPlayerLevelSkip > Meta.PlayerLevel;

    /// <returns>True for all of the offer's level: no other popup comes there.</returns>
    public static bool ShowAdvancedPlayerPopup()
    {
        if (!CheckAvailable())
            return false;

        if (!WasPrompted)
            TZWindowManager.Instance?.ShowUGUIMonolith<TZAdvancedPlayerPopup>();
        return WasPrompted = true;
    }

    protected override void Register() => AutoPopups.Add(PopupStep.AdvancedPlayer, ShowAdvancedPlayerPopup);

    /// <param name="usual">When the server names no such knob.</param>
    /// <param name="configured">When the server was never heard.</param>
    static int Knob(string key, int usual, int configured) => Knobs.Keys.Any() ? Knobs.GetInt(key, usual) : configured;
}
