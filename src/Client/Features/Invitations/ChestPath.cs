/*
 * Draws an orchard with a sandy path, three chests and a hedgehog that marks the progress of the
 * invitations. The constructor builds the fixed scene; Show then sets what changes: which chests
 * are on, the one visible number, the golden part of the trail and the walker's position. Trail
 * uses one curve both to paint the path and to place the walker, so the hedgehog stands where the
 * gold ends.
 */
using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;

namespace Glyphora.Client.Features.Invitations;

/// <summary>
/// Shows a path through the orchard with three chests. A hedgehog walks along it as the player's friends are counted.
/// </summary>
sealed class ChestPath : Component
{
    public const float Width = 800, Height = 350;

    const float ChestWidth = 136, WalkerSize = 104;

    /// <summary>How far above a chest's place its number stands.</summary>
    const float OnChest = 116;

    /// <summary>Where the chests stand. The path runs below them.</summary>
    static readonly Vector2[] Stops = [new(-118, -48), new(96, -16), new(300, 12)];

    readonly ChestFigure[] chests;
    readonly Signpost[] counts;
    readonly Trail trail;
    readonly SceneObject walker;

    ChestPath(SceneObject place)
    {
        place.Add(new Painting(PaintOrchard, margin: 12, state: "invitations' orchard"));
        trail = new SceneObject("Trail", place).Fill().Add(new Trail());
        chests = [.. Stops.Select((stop, tier) =>
        {
            var spot = new SceneObject($"Tier {tier}", place) { Position = stop, Size = new(ChestWidth) };
            // A chalice gets four fifths of the width, 108.8 instead of 136, because it is taller.
            var isTall = Product.Current.Chests[tier] is Chalice;
            return ChestFigure.Add(spot, tier, isTall ? ChestWidth * 0.8f : ChestWidth);
        })];
        counts = [.. Stops.Select(stop =>
            new SceneObject("Count", place) { Position = new(stop.X, stop.Y + OnChest), Size = new(150, 50) }
                .Add(new Signpost()))];
        // The pivot lies near the feet, so a position on the path puts the feet there and not the
        // middle of the picture.
        walker = new("Walker", place) { Pivot = new(0.5f, 0.12f), Size = new(WalkerSize) };
        // The mirroring is on a child, which leaves the walker itself unscaled.
        new SceneObject("Picture", walker) { Size = walker.Size, Scale = new(-1, 1) }
            .Add(new Artwork { Name = "hedgehog" });
    }

    public static ChestPath Add(SceneObject place) => place.Add(new ChestPath(place));

    /// <summary>The place of a chest, for the chest that leaps from there.</summary>
    public SceneObject PlaceOf(int tier) => chests[tier].Object.Parent!;

    /// <summary>
    /// Shows the player's progress. Chests that are opened are gone, and only the next one has a number.
    /// </summary>
    public void Show(InviteProgression progression)
    {
        // Must be an index into the chests, 0 to 2, since counts[next] is read below without a
        // check.
        var next = progression.NextTier;
        // Both are numbers of friends: LastInviteTierCollected serves as the number at which this
        // stretch began, not as the index of a tier. A target below 1 is raised to 1.
        var (from, to) = (progression.LastInviteTierCollected, Math.Max(progression.NextTargetTierInvites, 1));
        for (var tier = 0; tier < chests.Length; tier++)
        {
            PlaceOf(tier).IsOn = tier >= next;
            counts[tier].Object.IsOn = tier == next;
        }

        counts[next].Text = $"{progression.InvitesCollected}/{to}";
        // Progress within the stretch. With 5 friends between 3 and 7 it is 2 / 4 = 0.5; if next
        // is 1, the trail gets (1 + 0.5) / 3 = 0.5 of its length. The inner Max prevents a
        // division by zero, and the clamp holds the walker at the end of the stretch when more
        // friends have come than the chest takes.
        var part = Math.Clamp((progression.InvitesCollected - from) / (float)Math.Max(to - from, 1), 0, 1);
        trail.Part = (next + part) / chests.Length;
        walker.Position = trail.PositionAt(trail.Part);
    }

    static void PaintOrchard(SKCanvas canvas, Look look, SKRect box)
    {
        using var view = Shapes.Rounded(box, 30);
        canvas.Within(view, () =>
        {
            var scale = box.Width / Screen.CanvasWidth;
            // The land is as wide as the screen's canvas and, once scaled, 2.2 times as high as
            // the box. Moving it up by 0.62 leaves the band from 0.62 to 1.62 box heights in view.
            var land = Box(0, 0, Screen.CanvasWidth, box.Height * 2.2f / scale);
            canvas.Translate(box.Left, box.Top - box.Height * 0.62f);
            canvas.Scale(scale);
            Orchard.Paint(canvas, new(land, look.Skin.Scenery ?? default));
        });
        canvas.EdgeInside(view, look.Skin.Shadow.Opacity(0.5f), y: 6, blur: 12);
        canvas.Stroke(view, look.Skin.Wood.Line.Opacity(0.6f), 3);
    }

    /// <summary>The path. It is of sand, and golden where the hedgehog has walked.</summary>
    sealed class Trail : Painting
    {
        const float Sand = 40;

        public float Part
        {
            get;
            set => Change(ref field, value);
        }

        protected override object State => Part;

        public Vector2 PositionAt(float part)
        {
            // A box round the origin gives points relative to the middle, as Position needs them;
            // y is negated below because the canvas counts downwards and the scene upwards. The
            // size must match the place that the trail fills, or the walker would leave the
            // painted path.
            using var way = Way(BoxAround(default, ChestPath.Width, ChestPath.Height));
            using var measure = new SKPathMeasure(way);
            measure.GetPosition(measure.Length * part, out var at);
            return new(at.X, -at.Y);
        }

        protected override void Paint(SKCanvas canvas, Look look, SKRect box)
        {
            using var way = Way(box);
            canvas.Stroke(way, look.Skin.Shadow.Opacity(0.25f), Sand + 12, blur: 6);
            canvas.Stroke(way, Palette.Hex("#C99A5B"), Sand + 6);
            canvas.Stroke(way, Palette.Hex("#F3DDA8"), Sand);
            if (Part <= 0)
                return;

            using var measure = new SKPathMeasure(way);
            // Cuts the path by its length, the same measure that PositionAt uses, and not by the
            // distance across.
            using var walked = Shapes.Build(path => measure.GetSegment(0, measure.Length * Part, path, true));
            canvas.Stroke(walked, look.Skin.Price.Deep, Sand - 10);
            canvas.Stroke(walked, look.Skin.Price.Light, Sand - 20);
        }

        /// <summary>
        /// Each curve ends a little to the right of a chest and below it: 0.37 of the width of 800
        /// is -104 from the middle, near the stop at -118, and 0.72 of the height of 350 is -77,
        /// under the stop at -48. Whoever moves a stop must move its curve too.
        /// </summary>
        static SKPath Way(SKRect box) => Shapes.Build(path =>
        {
            path.MoveTo(box.At(0.08f, 0.88f));
            path.CubicTo(box.At(0.2f, 1), box.At(0.24f, 0.72f), box.At(0.37f, 0.72f));
            path.CubicTo(box.At(0.5f, 0.72f), box.At(0.52f, 0.62f), box.At(0.64f, 0.62f));
            path.CubicTo(box.At(0.76f, 0.62f), box.At(0.78f, 0.54f), box.At(0.89f, 0.53f));
        });
    }

    /// <summary>A sign that says how many friends have come, and how many the chest takes.</summary>
    sealed class Signpost : TextPainting
    {
        public Signpost() => Margin = 12;

        /// <summary>
        /// Only the next chest shows its sign, and that one isn't reached yet.
        /// </summary>
        protected override void Paint(SKCanvas canvas, Look look, SKRect box) =>
            Painters.ProgressBar.Stop(canvas, look, box, Text, reached: false);
    }
}
