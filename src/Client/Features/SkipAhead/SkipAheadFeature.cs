namespace Glyphora.Client.Features.SkipAhead;

/// <summary>Offers players once, in one of the first levels, to skip the easiest levels.</summary>
public sealed class SkipAheadFeature : Feature
{
    const string Prompted = "Ftux_Skip_Prompted";
    const int UsualLevel = 3, UsualGoal = 50;

    public override bool IsInProduct => App.GetBehavior().GameplayBehavior.SupportAdvancedPlayerPopup;

    /// <summary>The level to which the offer leads. It is always ahead of the player.</summary>
    public static int AdvancedPlayerLevelSkip =>
        Knob("adv_r_l", UsualGoal, Econ.AdvancedPlayerLevelToSkip) is var goal && goal > Meta.PlayerLevel
            ? goal
            : UsualGoal;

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

    /// <summary>Whether the player is on the level of the offer, even if they have already seen it.</summary>
    public static bool CheckAvailable() => Meta.InNormalGameMode && DisplayAdvancedPlayerPopup &&
        Meta.PlayerLevel == DisplayAdvancedPlayerLevel && AdvancedPlayerLevelSkip > Meta.PlayerLevel;

    /// <summary>Makes the offer, unless the player has seen it.</summary>
    /// <returns>True during the whole level of the offer, so that no other popup comes there.</returns>
    public static bool ShowAdvancedPlayerPopup()
    {
        if (!CheckAvailable())
            return false;

        if (!WasPrompted)
            TZWindowManager.Instance?.ShowUGUIMonolith<TZAdvancedPlayerPopup>().WhenSeen(() => WasPrompted = true);
        return true;
    }

    protected override void Register() => AutoPopups.Add(PopupStep.AdvancedPlayer, ShowAdvancedPlayerPopup);

    /// <param name="usual">The value if the server doesn't name the knob.</param>
    /// <param name="configured">The value if the server has never answered.</param>
    static int Knob(string key, int usual, int configured) => Knobs.Keys.Any() ? Knobs.GetInt(key, usual) : configured;
}
