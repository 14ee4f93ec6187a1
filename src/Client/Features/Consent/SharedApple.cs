using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.Consent;

/// <summary>The picture of a promise: two neighbours of the orchard share an apple.</summary>
static class SharedApple
{
    static Vista Morning => OrchardView.Of(Season.Summer, Hour.Golden, sunX: 540);

    public static T Neighbours<T>(this T flow) where T : Flow
    {
        flow.View(out var view, "neighbours", (canvas, look, box) =>
            OrchardView.Paint(canvas, look, box, Morning, horizon: 0.54f, meadow: 0.66f), height: 400);
        var apple = view.Pin("Apple", new(0, -72), new(124));
        apple.Draw("apple");
        apple.Breathe();
        Stand("Hedgehog", "hedgehog", 1);
        Stand("Squirrel", "orchard-squirrel", -1);
        return flow;

        // Both pictures look to the left, and the hedgehog stands there.
        void Stand(string name, string picture, int way)
        {
            var neighbour = view.Pin(name, new(-192 * way, -146), new(216));
            neighbour.Pivot = new(0.5f, 0);
            neighbour.Scale = new(-way, 1);
            neighbour.Draw(picture);
            neighbour.IsCalm = true;
            neighbour.Turn(3 * way, 1.3f + 0.2f * way, Ease.InOutSine, from: -3 * way).Yoyo();
        }
    }
}
