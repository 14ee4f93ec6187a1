using Glyphora.Client.Features.DailyBonus;

namespace Glyphora.Client.Features.MoreGames;

/// <summary>Lists our other games. Each one that is installed pays the player some coins a day.</summary>
public sealed class MoreGamesFeature : Feature
{
    protected override void Register()
    {
        AddManager<TZMoreGamesManager>();
        FeatureMenu.Add(MenuEntry.MoreGames, menu => TZMoreGamesManager.CanShowMoreGames
            ? new("more-games/joystick", Texts.Say("more_games_upper", "MORE GAMES"),
                () => menu.Open<TZMoreGamesPopup>())
            : null);
        TZDailyBonusManager.OnGiftLeft.Add(_ => TZMoreGamesManager.Instance?.ShowPopupDuringBonusCollectFlow());
        Facts.Tell("games installed", () => TZMoreGamesManager.GamesInstalled);
        Facts.Tell("days without install", () => TZMoreGamesManager.ConsecutiveNoInstallDays);
    }
}
