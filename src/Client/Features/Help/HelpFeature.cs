/*
 * Fills the shared lookup tables through which the help popups are opened, so that callers need
 * only a key and not the popup's type. Register opens nothing itself; it stores callbacks, and
 * BuildButton, handed to the level screen, adds a button that goes back through the same kind of
 * lookup.
 */
using Glyphora.Client.Features.Goals;

namespace Glyphora.Client.Features.Help;

/// <summary>The help menu, the rules, and the survey about a story.</summary>
public sealed class HelpFeature : Feature
{
    const int HowToPlayLevel = 25;

    protected override void Register()
    {
        var toggles = PopupActions.Current.ToggleActions;
        toggles[TZWindowPool.HELP] = next => TZWindowManager.Instance?.ShowUGUIMonolith<TZHelpMenuPopup>(next);
        toggles[TZWindowPool.HOW_TO_PLAY] = next => TZWindowManager.Instance?.ShowUGUIMonolith<TZHowToPlayPopup>(next);

        var actions = PopupActions.Current.ConnectionlessPopupActions;
        actions[TZConnectionlessType.HOW_TO_PLAY] = () => Meta.ShowUGUIMonolith<TZHowToPlayPopup>();
        actions[TZConnectionlessType.HOW_TO_PLAY_FLYOUT] = () => Meta.ShowUGUIFlyOut<TZHowToPlayPopup>();
        // Index 1 is the second page, on streaks and coins; without a popup the jump is skipped.
        actions[TZConnectionlessType.HOW_TO_PLAY_2] =
            () => Meta.ShowUGUIMonolith<TZHowToPlayPopup>()?.OpenToPageIndex(1);

        LevelScreen.Add(LevelEntry.HowToPlay, BuildButton);
        AutoPopups.Add(PopupStep.StoryVote, TZStoryModePopup.ShowIfDue);
        Facts.Tell("story vote", () => App.Player.Properties.StoryModeVote);
    }

    static void BuildButton(SceneObject place)
    {
        place.Add(new RoundButton { Icon = Painters.LineIcon.Question }).Clicked +=
            () => PopupActions.Current.Open(TZConnectionlessType.HOW_TO_PLAY);
        // Without a challenge controller the button unlocks at level 25.
        var level = TZChallengeController.Instance?.UnlockLevel ?? HowToPlayLevel;
        place.Add(new ToggleEnabledByPlayerLevel { UnlockLevel = level });
    }
}
