/*
 * Provides the pictures for the invitation popups. Doves adds a sky with a painted flock and hands
 * out one nearer dove as an object of its own, which the caller can animate and set hovering
 * again; Light paints the glow behind a letter.
 */
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Invitations;

static class InviteArt
{
    static readonly (float X, float Y, float Size)[] Flock =
        [(0.86f, 0.2f, 84), (0.74f, 0.42f, 110), (0.13f, 0.2f, 70)];

    static Vista Morning => OrchardView.Of(Season.Spring, Hour.Dawn, sunX: 900);

    /// <summary>Adds a view of doves that carry letters over the hills. One of them is near, and hovers.</summary>
    public static T Doves<T>(this T flow, out SceneObject dove) where T : Flow
    {
        flow.View(out var sky, "doves", PaintFlock, height: 400);
        // TZInvite.ShowSent lets its dove land at this same position, so change both together.
        dove = sky.Pin("Dove", new(-40, 10), new(250));
        dove.Draw("verse/dove");
        // Pinned to the dove and not to the sky, so the letter follows each of its movements.
        dove.Pin("Letter", new(-88, -70), new(120)).Draw("clubs/letter");
        dove.IsCalm = true;
        Hover(dove);
        return flow;
    }

    public static void Hover(SceneObject dove) => dove.Shift(new(-26, 30), 1.5f, Ease.InOutSine).Yoyo();

    static void PaintFlock(SKCanvas canvas, Look look, SKRect box) =>
        OrchardView.Paint(canvas, look, box, Morning, horizon: 0.74f, things: () =>
        {
            foreach (var (x, y, size) in Flock)
            {
                var at = box.At(x, y);
                look.Pictures.Show(canvas, "verse/dove", at, size, opacity: 0.9f);
                // The offset grows with the dove, so the letter keeps its place: at size 110 it
                // lies 38.5 left, 30.8 down, and is 50.6 large.
                look.Pictures.Show(canvas, "clubs/letter", at.Moved(-size * 0.35f, size * 0.28f), size * 0.46f);
            }
        });

    /// <summary>Paints the light in which the letter floats.</summary>
    public static void Light(SKCanvas canvas, Look look, SKRect box)
    {
        var light = look.Skin.Price.Light;
        // This radius goes beyond the upper and lower edges: a height of 250 gives 180, though
        // half the height is 125.
        var reach = box.Height * 0.72f;
        using var glow = Shapes.Circle(box.Centre, reach);
        canvas.Fill(glow, Gradient.Around(box.Centre, reach, (0, light.Opacity(0.8f)), (1, light.Opacity(0))));
        Rays.Paint(canvas, box.Centre, reach, count: 14, light, light.Opacity(0.8f), time: 0);
        Sparkle.Paint(canvas, box.At(0.12f, 0.26f), 20);
        Sparkle.Paint(canvas, box.At(0.88f, 0.2f), 26);
        Sparkle.Paint(canvas, box.At(0.8f, 0.78f), 14);
    }
}
