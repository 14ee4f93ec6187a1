/*
 * Sets up the minigames from local files and starts any one of them for a test. Enter makes sure
 * that the bundles are registered, stores the player's progress, selects the game and runs frames
 * until its scene is ready. It works on the current stage, so a fixture must have created one
 * first.
 */
using Glyphora.Minigames;

namespace Glyphora.Client.Tests;

/// <summary>The fair, for tests that have no server to fetch it from.</summary>
static class Fair
{
    /// <summary>All bundles are there, and all games are open to the player.</summary>
    public static void Furnish()
    {
        // Set before the early return, so the level is raised even when the bundles are already
        // there.
        App.Player.Level = 400;
        if (App.DLCManager != null)
            return;

        // Placed among the lasting objects, because Enter loads its scene as the single one.
        var downloads = new SceneObject("Downloads", Stage.Current.Scenes.Lasting.Ground).Add<DLCManager>();
        foreach (var pack in MinigamesConfig.Current.Enabled.Select(game => game.DlcPack).Append(Bundles.Framework))
        {
            var content = File.ReadAllBytes(Path.Combine(Assets.Folder, "content/tavro_games/v130", pack));
            downloads.Keep(pack, AssetBundle.Open(content, version: 130));
        }
    }

    public static MinigameManager Enter(string id, int rank = 0, int checkpoint = 0, int unpaid = 0)
    {
        Furnish();
        // Progress and selection must be in place before the scene loads, since the game starts
        // from them.
        new MinigamePlayerData { RankIndex = rank, CheckpointLevel = checkpoint, CheckpointsReached = unpaid }.Save(id);
        Bootstrapper.CurrentMinigame = MinigamesConfig.Current.GetMiniGameById(id)!.DeeplinkIndex;

        var stage = Stage.Current;
        // Removes the previous game's manager at once, so that Instance can't return it after the
        // load.
        MinigameManager.Instance?.Object.DestroyNow();
        for (var load = stage.Scenes.Load("minigame_framework", single: true); !load.IsOver;)
            stage.Frame(0.02);
        // One more frame after the load lets the new manager start before the test touches it.
        stage.Frame(0.02);
        return MinigameManager.Instance!;
    }
}
