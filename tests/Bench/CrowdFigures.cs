using Glyphora.Player;

namespace Glyphora.Bench;

/// <summary>A late level with all that can lie on its board, in 972 x 1728 without a graphics card.</summary>
static class CrowdFigures
{
    public static void Measure(Figures figures)
    {
        using var game = new PlayedGame();
        game.Session.Offer(Scenarios.File("alphabet/crowded.json"));
        game.Do("given level 400", "window 972 1728", "play 3", "wait 5", "play 0");

        var stage = game.Session.Stage;
        game.Draw();
        game.Session.Pass(13); // the notice about an event has gone; later, who finds no word is offered a hint
        figures.Add("A crowded level, each frame drawn whole", Figures.Time(Draw), most: 8, "ms");
        figures.Add("Memory allocated by such a frame", DrawingFigures.Allocated(Draw), most: 100, "bytes");

        void Draw()
        {
            stage.Screen.Redraw();
            stage.Frame(Session.FrameLength);
        }
    }
}
