using Glyphora.Client.Painters;

namespace Glyphora.Minigames;

/// <summary>
/// Builds the scene of a minigame: the fairground, the bar, the field of the chosen game, and the windows over them.
/// </summary>
public static class MinigameScene
{
    sealed class Makers : Dictionary<string, Func<Minigame>>;

    /// <summary>Makes each game, by the name of its scene in the catalogue.</summary>
    internal static Dictionary<string, Func<Minigame>> Games => Stage.One<Makers>();

    public static void Build(Scene scene)
    {
        var entry = MinigamesConfig.Current.GetMiniGameByIndex(Bootstrapper.CurrentMinigame) ??
            throw new InvalidOperationException($"There is no minigame {Bootstrapper.CurrentMinigame}.");
        var game = Games[entry.Scene]();

        var host = new SceneObject("Minigame").Fill();
        host.Add(new MinigameManager { CurrentMinigame = entry, Game = game });
        host.Add<MinigamesAdsController>();
        new SceneObject("Fairground", host).Add(new Landscape
        {
            Scenery = new(Season.Summer, Hour.Golden), Front = Fairground.Paint,
        });

        var play = new SceneObject("Play", host).Fill();
        var stall = new SceneObject("Stall", play).Fill(); // what lies in the stall can be frozen
        var field = new SceneObject("Field", stall).Fill(top: MinigamesCheckpointSlider.Height);
        field.Add(game).Build(field);
        var bar = new SceneObject("Bar", play).Fill();
        bar.Add(new MinigamesCheckpointSlider(bar));

        new SceneObject("Windows", host).Add<MinigamesWindowManager>();
        host.Add(new MinigamesUIController(play));
    }
}
