using Glyphora.Client.Features.Clubs;
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Features.TierTournaments.TournamentsEconomy;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Features.TierTournaments;

/// <summary>
/// Shows the prizes of a tier: those of the first three places on a podium, the others in a row below.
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
        }

        var others = RankGroups[3..].Where(group => PrizeOf(tier, group.LastPlace).IsAny).ToList();
        if (others.Count > 0)
        {
            flow.Row(gap: 16, content: row =>
                others.ForEach(group => AddGroup(row, group.Name, PrizeOf(tier, group.LastPlace))));
        }

        return flow;
    }

    /// <summary>Adds a line that tells which places rise, stay and fall.</summary>
    public static T Zones<T>(this T flow, int tier) where T : Flow => flow.Row(gap: 12, height: 60, content: row =>
    {
        var ranks = Enumerable.Range(0, PlayersInTournament).ToList();
        Add("Rises", rank => Rises(tier, rank), place => place.Arrow(isUp: true));
        Add("Stays", rank => !Rises(tier, rank) && !Falls(tier, rank), place => place.Add(
            new Painting(PaintDash, margin: 4, state: "stays")));
        Add("Falls", rank => Falls(tier, rank), place => place.Arrow(isUp: false));

        void Add(string name, Predicate<int> isIn, Action<SceneObject> sign)
        {
            var places = ranks.FindAll(isIn);
            if (places.Count == 0)
                return;

            if (row.Place.Children.Count > 0)
                row.Space(16);
            sign(row.Put(name, 48, 48));
            row.Heading(out _, "", $"{places[0] + 1}-{places[^1] + 1}");
        }
    });

    static void AddGroup(Flow row, string places, TierPrize prize)
    {
        var cell = row.Put("Group", 248, 118).Plate(tone: null);
        cell.Pin("Places", new(0, 30), new(220, 44)).Caption(Theme.Skin.Note, places);
        var parts = prize.Parts.Reverse().ToList();
        foreach (var (index, (picture, amount)) in parts.Index())
        {
            var x = (index - (parts.Count - 1) / 2f) * 112;
            cell.Pin("Prize", new(x - 26, -22), new(52)).Draw(picture);
            cell.Pin("Amount", new(x + 32, -22), new(60, 50)).Caption(Theme.Skin.Heading.Left(), $"{amount}");
        }
    }

    static void PaintDash(SKCanvas canvas, Look look, SKRect box)
    {
        using var dash = Shapes.Pill(Geometry.BoxAround(box.Centre, box.Width * 0.8f, box.Height * 0.32f));
        canvas.Stroke(dash, look.Skin.Price.Lip, 4);
        Surfaces.Enamel(canvas, look.Skin.Price, dash);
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
