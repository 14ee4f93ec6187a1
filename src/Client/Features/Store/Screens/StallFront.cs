using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.Store;

/// <summary>Builds the top of a market stall: a board, and the awning below it.</summary>
public static class StallFront
{
    /// <returns>The awning.</returns>
    public static SceneObject Add(SceneObject screen, float headHeight, float awningHeight)
    {
        var awning = Across(screen, "Awning", top: headHeight, awningHeight);
        awning.Add(new Painting(Stall.Awning, margin: 50, state: "awning") { IsTouchable = true });
        Across(screen, "Head", top: 0, headHeight).Add(new Painting(Stall.Head, state: "head") { Sharpness = 0.25f });
        return awning;
    }

    /// <summary>Adds a band across the screen. In a wide window, it has more whole stripes on both sides.</summary>
    static SceneObject Across(SceneObject screen, string name, float top, float height)
    {
        var band = new SceneObject(name, screen) { Anchor = new(0.5f, 1), Pivot = new(0.5f, 1), Y = -top };
        band.Add(new Shaped(_ =>
        {
            var beside = MathF.Ceiling((screen.Stage.Screen.View.X - Screen.CanvasWidth - 1) / 2 / Stall.StripeWidth);
            band.Size = new(Screen.CanvasWidth + 2 * Math.Max(beside, 0) * Stall.StripeWidth, height);
        }));
        return band;
    }
}
