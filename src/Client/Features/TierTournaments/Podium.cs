using System.Numerics;
using Glyphora.Client.Features.Clubs;
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Features.TierTournaments.TournamentsEconomy;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Features.TierTournaments;

/// <summary>
/// Shows what each group of places wins in a tier, and which of them rise or fall. The first three stand on a podium.
/// </summary>
static class Podium
{
    const float Height = 560, StepWidth = 238;

    /// <summary>
    /// The height of each prize on a step, by the number of prizes there. The fewer there are, the larger they can be.
    /// </summary>
    static readonly float[] LineHeights = [0, 132, 116, 94];

    /// <summary>
    /// The steps of the podium for the first, second and third place: their distance from the middle, their height, and
    /// their medal's colour.
    /// </summary>
    static readonly (float X, float Rise, SKColor Medal)[] Steps =
        [(0, 236, Hex("#FFC93A")), (-244, 176, Hex("#C3D2DE")), (244, 132, Hex("#E89A5C"))];

    public static T Prizes<T>(this T flow, int tier) where T : Flow
    {
        flow.View(out var view, "podium", PaintView, Height);
        var line = LineHeights[PrizeOf(tier, 1).Parts.Count()];
        foreach (var (index, (x, rise, _)) in Steps.Index())
        {
            var y = rise - Height / 2 + line / 2 + 8;
            foreach (var (picture, amount) in PrizeOf(tier, index + 1).Parts.Reverse())
            {
                view.Pin("Prize", new(x - 48, y), new(line)).Draw(picture);
                view.Pin("Amount", new(x + 70, y), new(116, line))
                    .Caption(TextStyles.Prize(line * 0.62f).Left(), $"{amount}");
                y += line;
            }

            AddArrow(view, new(x + 78, (rise - Height) / 2 - 8), tier, index + 1);
        }

        return flow.Column(gap: 8, content: table =>
        {
            foreach (var (name, place) in RankGroups[Steps.Length..])
                AddGroup(table.Put("Group", 0, 66).Plate(tone: null), name, tier, place);
        });
    }

    static void AddGroup(SceneObject line, string places, int tier, int lastPlace)
    {
        AddArrow(line, new(-340, 0), tier, lastPlace);
        line.Pin("Places", new(-230, 0), new(150, 56)).Caption(Theme.Skin.Heading, places);
        foreach (var (index, (picture, amount)) in PrizeOf(tier, lastPlace).Parts.Reverse().Index())
        {
            line.Pin("Prize", new(170 * index - 80, 2), new(54)).Draw(picture);
            line.Pin("Amount", new(170 * index, 0), new(92, 56)).Caption(Theme.Skin.Heading.Left(), $"{amount}");
        }
    }

    /// <summary>Adds an arrow where players in this place rise or fall.</summary>
    static void AddArrow(SceneObject thing, Vector2 at, int tier, int place)
    {
        if (Rises(tier, place - 1) || Falls(tier, place - 1))
            thing.Pin("Arrow", at, new(44)).Arrow(isUp: Rises(tier, place - 1));
    }

    static void PaintView(SKCanvas canvas, Look look, SKRect box) => OrchardView.PaintWindow(canvas, look, box, () =>
    {
        var felt = look.Skin.Felt;
        var heart = box.At(0.5f, 0.3f);
        using var wall = Shapes.Rectangle(box);
        canvas.Fill(wall, Gradient.Around(
            heart, box.Width * 0.7f, (0, felt.Top.Towards(White, 0.3f)), (1, felt.Bottom)));
        Rays.Paint(canvas, heart, box.Width * 0.75f, count: 18, Glow.Opacity(0.65f), Glow.Opacity(0.3f), time: 0);
        foreach (var (index, (x, rise, medal)) in Steps.Index().Reverse())
        {
            using var light = Shapes.Circle(new(box.MidX + x, box.Bottom - rise - 70), 96);
            canvas.Fill(light, Glow.Opacity(0.75f), blur: 70);
            var front = new SKRect(
                box.MidX + x - StepWidth / 2, box.Bottom - rise, box.MidX + x + StepWidth / 2, box.Bottom + 20);
            using var block = Shapes.Rounded(front, 12);
            canvas.DropShadow(block, look.Skin.Shadow.Opacity(0.5f), drop: 4, blur: 20);
            Surfaces.Timber(canvas, look, block, shade: index * 0.06f);
            using var top = Shapes.Rounded(new(front.Left - 7, front.Top, front.Right + 7, front.Top + 24), 12);
            canvas.DropShadow(top, look.Skin.Wood.Line.Opacity(0.6f), drop: 7, blur: 8);
            Surfaces.Timber(canvas, look, top);
            var centre = new SKPoint(front.MidX, box.Bottom - rise / 2 + 8);
            using var disc = Shapes.Circle(centre, 44);
            canvas.DropShadow(disc, look.Skin.Wood.Line, drop: 5, blur: 4);
            canvas.Fill(disc, Gradient.Down(disc.Bounds, medal.Towards(White, 0.5f), medal));
            canvas.Stroke(disc, medal.Darker(0.45f), 4);
            look.Letters.Write(canvas, $"{index + 1}", centre.Moved(0, 2), new(58, look.Skin.Ink));
        }
    });
}
