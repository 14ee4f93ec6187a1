namespace Glyphora.Client.Features.MoreGames;

/// <summary>Our other games. Each that is installed pays a few coins a day.</summary>
public sealed class MoreGamesFeature : Feature
{
    protected override void Register()
    {
        AddManager<TZMoreGamesManager>();
        FeatureMenu.Add(MenuEntry.MoreGames, menu => TZMoreGamesManager.CanShowMoreGames
            ? new("more-games/joystick", Texts.Say("more_games_upper", "MORE GAMES"),
                () => menu.Open<TZMoreGamesPopup>())
            : null);
        Facts.Tell("games installed", () => TZMoreGamesManager.GamesInstalled);
        Facts.Tell("days without install", () => TZMoreGamesManager.ConsecutiveNoInstallDays);
    }
}
