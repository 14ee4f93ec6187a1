/*
 * Connects the fair to the rest of the client. FairFeature registers the tent's picture, the scene
 * that all the games share, the two ways to open the list, and facts about the running game. Each
 * Booth adds a factory to MinigameScene.Games, under its scene's name.
 */
using Glyphora.Client.Painters;

namespace Glyphora.Minigames;

/// <summary>The fair. A tent in the lobby opens a list of small games, each with checkpoints and ranks.</summary>
public sealed class FairFeature : Feature
{
    /// <summary>
    /// Looked up at each use, so the facts follow the current manager and give null while there is
    /// none.
    /// </summary>
    static MinigameManager? Host => MinigameManager.Instance;

    protected override void Register()
    {
        Pictures.Add(Tent.Picture, Tent.PaintPicture);
        AddScene(Meta.GetSceneNameFromSceneType(SceneType.Minigame), MinigameScene.Build);
        PopupActions.Current.ConnectionlessPopupActions[TZConnectionlessType.MINIGAMES] = OpenList;
        Lobby.Add(LobbyEntry.Minigames, spot =>
        {
            spot.Button(Tent.Picture, OpenList, "fair_lobby", "Fair");
            spot.ShowWhile(() => MinigameMainMenuButton.IsShown);
        });

        Facts.Tell("minigame", () => Host?.CurrentMinigameId);
        Facts.Tell("minigame level", () => Host?.CurrentPlayerLevel);
        Facts.Tell("rank", () => Host?.GetCurrentRank.RankName);
        Facts.Tell("checkpoint", () => Host?.CurrentPlayerData.CheckpointLevel);
        Facts.Tell("wins", () => Host?.Game.Wins);
        Facts.Tell("lives", () => Host?.Game.LivesLeft);
        Facts.Tell("losses", () => Host?.Game.Losses);
        // Null also for a game without an AnswerTray.
        Facts.Tell("spelled", () => Host?.Game.Object.Find<AnswerTray>()?.Text);
        Facts.Tell("hinted", () => Host?.Game.Object.Find<AnswerTray>()?.Cells.Count(cell => cell.IsGiven));
        // Gives no touches without a manager or while it is waiting. Any wish but "wins" asks for
        // touches that don't aim at winning.
        Facts.Show("bot", wish => Host is { IsWaiting: false } host ? host.Game.NextTouch(toWin: wish == "wins") : []);
    }

    static void OpenList() => Meta.ShowUGUIMonolith<MinigamesPopup>();
}

/// <summary>Brings a game to the fair, under the scene that its entry in the catalogue names.</summary>
public sealed class Booth<T>(string scene) : Feature where T : Minigame, new()
{
    /// <summary>
    /// Stores a factory, not a game, so each call makes a fresh one. A second booth with the same
    /// scene would replace the first.
    /// </summary>
    protected override void Register() => MinigameScene.Games[scene] = () => new T();
}
