using Glyphora.Client.Painters;

namespace Glyphora.Client;

/// <summary>A picture of how golden apples are earned: with each word in a row, the heap is larger.</summary>
static class AppleHeaps
{
    const float Size = 116, Aside = 90, Up = 78;

    static Vista Morning => OrchardView.Of(Season.Summer, Hour.Golden, sunX: 200);

    public static T Streak<T>(this T flow) where T : Flow
    {
        flow.View(out var view, "streak", (canvas, look, box) =>
            OrchardView.Paint(canvas, look, box, Morning, horizon: 0.46f, meadow: 0.62f));
        foreach (var (x, rows) in ((float, int)[])[(-290, 1), (-95, 2), (200, 3)])
        {
            for (var row = rows - 1; row >= 0; row--)
            {
                for (var i = 0; i < rows - row; i++)
                {
                    var apple = view.Pin(
                        "Apple", new(x + (i - (rows - row - 1) / 2f) * Aside, row * Up - 132), new(Size));
                    apple.Draw("apple");
                    apple.Grow(1, 0.35f, Ease.OutBack, from: 0).After(0.1f + 0.4f * rows + 0.1f * row + 0.05f * i);
                }
            }
        }

        return flow;
    }
}
