using System.Collections;

namespace Glyphora.Client;

/// <summary>
/// In some products, every regular hint is free below a certain level. The light bulb says so when this begins and
/// shortly before it ends.
/// </summary>
public sealed class FreeHintTrialHandler : HintFeatureHandler
{
    public override bool FreeHintEligable => App.GetBehavior().MetaGameBehavior.SupportsFreeHints &&
        !LevelContext.Current.IsPlayingDailyChallenge && App.Player.Level < Econ.FreeHintFinalLevel;

    public override bool HasFreeHintsRemaining => true;

    static GameEcon Econ => App.GetGameEcon();

    public override void DoButtonStartBehavior(TZHintButton button) => Run(Announce(button));

    public override void OnMyFreeHintUsed() => MainController.Instance?.TrialHintsUsed += 1;

    static IEnumerator Announce(TZHintButton button)
    {
        yield return Sight.Pause(seconds: 0.5); // the hint's lesson comes first
        if (App.Player.Level == Econ.FreeHintInitialTooltip)
            Say(Texts.Say("free_hints_until_level_x", "Hints are free until Level {0}"));
        else if (App.Player.Level == Econ.FreeHintEndingTooltip)
            Say(Texts.Say("free_hints_trial_ends_at_level_x", "Free Hints Trial ends at Level {0}"));

        void Say(string format) => button.SetPopup(string.Format(format, Econ.FreeHintFinalLevel));
    }
}
