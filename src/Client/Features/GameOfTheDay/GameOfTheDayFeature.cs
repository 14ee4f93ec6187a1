namespace Glyphora.Client.Features.GameOfTheDay;

/// <summary>Once a day, the lobby shows one of our other games.</summary>
public sealed class GameOfTheDayFeature : Feature
{
    protected override void Register()
    {
        AddManager<GameOfTheDay>();
        AutoPopups.Add(PopupStep.GameOfTheDay, ShowIfDue);
        Facts.Tell("promoted", () => GameOfTheDay.Instance?.PromoName);
        Facts.Tell("promotions ignored", () => App.Player.Properties.GOTDDaysSeenWoInstallation);
    }

    static bool ShowIfDue()
    {
        if (Meta.GetActiveSceneType() != SceneType.Lobby || GameOfTheDay.Instance?.IsAvailableAndMustShow != true)
            return false;

        TZWindowManager.Instance?.ShowUGUIMonolith<GameOfTheDayWindowUGUI>();
        return true;
    }
}
