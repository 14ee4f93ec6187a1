/*
 * Builds the cup's stage from painted surfaces, pinned scene objects and timed animations. The
 * constructor sets up a scene that is at rest; TrophyJump and RezidIvurarBanner then play the
 * entrance, and PlayLoopScale keeps the ribbon moving. The static methods serve other screens too,
 * with the podium, the rays, the trophy and the pictures registered by AddPictures. Positions of
 * scene objects count from the middle of their parent with y upwards, whereas the Paint methods
 * work on a canvas whose y grows downwards.
 */
using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Geometry;

namespace Glyphora.Client.Features.Cup;

/// <summary>
/// Draws the stage of the harvest fair, with curtains, three lanterns, a trophy full of apples, and a ribbon.
/// </summary>
sealed class CupStage
{
    public const float Height = 470;

    const float TrophySize = 290, TrophyY = -14, FloorHeight = 96;

    public static readonly Vector2 PodiumSize = new(860, 440);

    /// <summary>
    /// The steps of the podium from left to right: for which place each is, how high it is, and how large its chest is.
    /// </summary>
    static readonly (int Place, float Height, float Chest)[] Steps = [(2, 118, 236), (1, 168, 290), (3, 84, 216)];

    static readonly SKColor Velvet = Palette.Hex("#B4283C"), Dusk = Palette.Hex("#2E1440"),
        Plum = Palette.Hex("#6A2C70");
    /// <summary>
    /// Ordered by place: the index plus 1 is the number in the picture's name that ChestOf builds.
    /// </summary>
    static readonly Chest[] Chests = [Chest.Royal, Chest.Gold, Chest.Silver, Chest.Wooden, Chest.Pine];

    /// <summary>The places of the apples in the trophy, from its middle and in parts of its size.</summary>
    static readonly Vector2[] Heap =
        [new(-0.08f, 0.58f), new(0.09f, 0.6f), new(-0.17f, 0.47f), new(0.17f, 0.47f), new(0, 0.48f)];

    readonly SceneObject place, floorShadow;
    /// <summary>
    /// Kept so that TrophyJump can move them one by one. They are children of the trophy and follow
    /// its moves and turns as well.
    /// </summary>
    readonly List<SceneObject> trophyApples;

    public CupStage(SceneObject place, string words = "")
    {
        this.place = place;
        place.Add(new Painting(PaintStage, margin: 16, state: "cup stage"));
        var stageLight = place.Pin("Light", new(0, 10), new(520, 420));
        stageLight.Add(new Painting(PaintLight, state: "cup light") { Sharpness = 0.25f });
        stageLight.IsCalm = true;
        // The light swings back and forth between an opacity of 0.55 and 1.
        stageLight.Fade(1, 1, Ease.InOutSine, from: 0.55f).Yoyo();
        // Position from the middle, length of the cord, and angle of the swing. The signs differ
        // so that the lanterns don't all swing the same way.
        foreach (var (x, cord, swing) in new[] { (-250, 70, -6), (265, 104, 6), (165, 24, 3) })
            HangLantern(x, cord, swing);

        // Lies 130.5 below the middle of the trophy, near its foot. It belongs to the stage and
        // not to the trophy, so it stays on the floor when the trophy hops.
        floorShadow = place.Pin("Shadow", new(0, TrophyY - TrophySize * 0.45f), new(240, 36));
        floorShadow.Add(new Painting(PaintShadow, margin: 24, state: "cup shadow"));
        (Trophy, trophyApples) = AddTrophy(place, new(0, TrophyY));
        // 44 above the lower edge, which is at minus half the height: 44 - 235 = -191.
        Banner = place.Pin("Banner", new(0, 44 - Height / 2), new(500, 96))
            .Add(new Ribbon { Text = words, Tone = Tone.Own });
        Stars = place.Pin("Stars", new(0, 40), default).Add(Glints.Make(speed: (10, 50), life: (0.8f, 1.4f)));
        Stars.Area = new(420, 260);
        Stars.Rate = 4;
        Stars.Object.IsCalm = true;
    }

    public static string Name => Texts.Say("cup_upper", "HARVEST CUP");

    public SceneObject Trophy { get; }

    public Ribbon Banner { get; }

    public Particles Stars { get; }

    /// <param name="place">The place in the cup, from 1 to 5.</param>
    public static string ChestOf(int place) => $"cup/chest/{place}";

    /// <summary>
    /// Shows the two largest units, and the first arm that fits decides: 26 hours and 30 minutes
    /// give "1d 2h", and 59 minutes give "59m 0s".
    /// </summary>
    public static string Say(TimeSpan left) => left switch
    {
        { Days: > 0 } => string.Format(Texts.Say("cup_days", "{0}d {1}h"), left.Days, left.Hours),
        { Hours: > 0 } => string.Format(Texts.Say("cup_hours", "{0}h {1}m"), left.Hours, left.Minutes),
        _ => string.Format(Texts.Say("cup_minutes", "{0}m {1}s"), left.Minutes, left.Seconds),
    };

    /// <summary>
    /// Registers the pictures under the names that ChestOf returns and AddPodium draws, so the two
    /// must agree.
    /// </summary>
    public static void AddPictures()
    {
        Pictures.Mount("cup", (canvas, trophy) =>
        {
            const float size = 420;
            var centre = new SKPoint(256, 310);
            // The apples are painted first so that the trophy covers their lower parts. The y of a
            // spot is negated because the canvas counts downwards: the first spot, (-0.08, 0.58),
            // lands at about (222, 74).
            foreach (var spot in Heap)
                Emblem.Current.Paint(canvas, centre.Moved(spot.X * size, -spot.Y * size + 8), size * 0.1f);
            canvas.DrawImage(trophy, BoxAround(centre, size, size), new SKSamplingOptions(SKFilterMode.Linear));
        });
        // Each chest is 14 smaller than the one before it, from 470 for the first place to 414 for
        // the fifth.
        foreach (var (index, chest) in Chests.Index())
            Pictures.Add(ChestOf(index + 1), canvas =>
                chest.Paint(canvas, Theme.Look, new(256, 450), 470 - 14 * index, hasGround: false));
    }

    public static (SceneObject Trophy, List<SceneObject> Apples) AddTrophy(SceneObject parent, Vector2 at)
    {
        var trophy = parent.Pin("Trophy", at, new(TrophySize));
        // The apples are pinned before the gold, in the same order in which AddPictures paints
        // them. The first sits 0.58 * 290 = 168 above the middle, higher than the trophy's upper
        // edge at 145, so it peeps out.
        var apples = Heap.Select(spot => trophy.Pin("Apple", spot * TrophySize, new(TrophySize * 0.25f))).ToList();
        apples.ForEach(apple => apple.Draw("apple"));
        trophy.Pin("Gold", default, new(TrophySize)).Draw("trophy");
        return (trophy, apples);
    }

    /// <summary>Adds the podium, with the chests that can be won standing on its steps.</summary>
    public static void AddPodium(SceneObject place)
    {
        var rays = AddRays(place, 1300);
        rays.GetOrAdd<Group>().Alpha = 0.35f;
        rays.IsCalm = true;
        rays.Add(new CRotate { Speed = 8 });
        place.Pin("Steps", default, PodiumSize).Add(new Painting(PaintPodium, margin: 80, state: "cup podium"));
        // The index is the position from the left, and the rank is the place shown there. They
        // differ, as the winner stands in the middle.
        foreach (var (index, (rank, height, size)) in Steps.Index())
        {
            // The lower part of a chest's picture is empty.
            var y = height - PodiumSize.Y / 2 + size * 0.38f;
            // The steps are a third of the podium wide, so x is about -287, 0 or 287. For the
            // winner y is 168 - 220 + 110 = 58, which puts the picture's lower edge 35 below the
            // top of the step.
            place.Pin("Chest", new((index - 1) * PodiumSize.X / 3, y), new(size)).Draw(ChestOf(rank));
        }
    }

    /// <summary>Adds rays of light to place behind something. The caller turns them.</summary>
    public static SceneObject AddRays(SceneObject parent, float size)
    {
        var rays = parent.Pin("Rays", default, new(size));
        rays.Add(new Painting((canvas, _, box) => Rays.Paint(
            canvas, box.Centre, box.Width / 2, count: 12, Palette.Glow, Palette.Glow.Opacity(0.6f), time: 0),
            state: "cup rays"));
        return rays;
    }

    /// <summary>Lets the trophy hop and spill apples over the stage.</summary>
    public void TrophyJump(float after)
    {
        // Read when the method is called, not when the hop begins, so the trophy must be at rest
        // at the call or it will land in the wrong place.
        var home = Trophy.Position;
        var show = place.Sequence()
            .Call(() => TZAudioController.Play("TournamentStartPopUp"), after)
            .Insert(after, Trophy.Move(home + new Vector2(-15, 27), 0.25f, Ease.OutQuad))
            .Insert(after + 0.25f, Trophy.Move(home, 0.25f, Ease.InQuad))
            .Insert(after + 0.6f, floorShadow.Fade(1, 0.22f));
        // Hidden at once, even if the hop starts later. It fades in 0.6 seconds after the start,
        // when the trophy has been down for 0.1 seconds.
        floorShadow.GetOrAdd<Group>().Alpha = 0;
        // Adds up the durations, so that each tilt starts when the one before it ends. The last
        // one has to be 0 to leave the trophy upright.
        var at = after;
        foreach (var (tilt, seconds) in new[] { (-14.4f, 0.33f), (5.6f, 0.24f), (-4.6f, 0.2f), (0, 0.17f) })
        {
            show.Insert(at, Trophy.Turn(tilt, seconds));
            at += seconds;
        }

        // Each apple starts 0.05 seconds after the one before. The two moves of 40 cancel out, so
        // it ends where it lay.
        foreach (var (index, apple) in trophyApples.Index())
        {
            show.Insert(after + index * 0.05f, apple.Rise(40, 0.2f, Ease.OutQuad))
                .Insert(after + index * 0.05f + 0.2f, apple.Rise(-40, 0.27f, Ease.InQuad));
        }

        // Even numbers fly to the left and odd ones to the right, and each pair flies further than
        // the last: index 5 gives side 1 and reach 2.
        for (var index = 0; index < 8; index++)
            Spill(show, after + 0.15f + index * 0.04f, side: index % 2 * 2 - 1, index / 2);
    }

    /// <summary>Lets the ribbon drop onto the stage. After that it slowly swells and shrinks.</summary>
    public void RezidIvurarBanner(float after)
    {
        // Large and invisible from the call on, until the drop begins.
        var banner = Banner.Object;
        banner.Scale = new(2.5f);
        banner.GetOrAdd<Group>().Alpha = 0;
        // The loop begins only after the drop, since both work on the ribbon's scale.
        place.Sequence().Insert(after, banner.Grow(1, 0.4f, Ease.InOutSine)).Join(banner.Fade(1, 0.3f))
            .Call(PlayLoopScale);
    }

    /// <summary>
    /// Can also be called on its own when the ribbon needs no drop, as its scale and opacity are
    /// then still untouched.
    /// </summary>
    public void PlayLoopScale()
    {
        Banner.Object.Breathe(to: 1.1f, seconds: 2);
        Stars.Play();
    }

    static void PaintPodium(SKCanvas canvas, Look look, SKRect box)
    {
        using var light = Shapes.Oval(SKRect.Inflate(box, -70, -50));
        canvas.Fill(light, Palette.Glow.Opacity(0.3f), blur: 120);
        foreach (var index in new[] { 0, 2, 1 }) // the highest step stands in front
        {
            var (rank, height, _) = Steps[index];
            var width = PodiumSize.X / 3;
            // Each step is 12 wider than its third, so neighbours overlap and no gap shows between
            // them.
            var step = SKRect.Create(box.Left + index * width - 6, box.Bottom - height, width + 12, height);
            using var front = Shapes.Rounded(step, 14);
            canvas.DropShadow(front, look.Skin.Shadow.Opacity(0.5f), drop: 6, blur: 18);
            Surfaces.WoodBoard(canvas, look, front);
            look.Letters.Write(canvas, $"{rank}", step.Centre, TextStyles.Prize(64));
        }
    }

    static void PaintStage(SKCanvas canvas, Look look, SKRect box)
    {
        using var hall = Shapes.Rounded(box, 36);
        canvas.DropShadow(hall, look.Skin.Shadow.Opacity(0.4f), drop: 8, blur: 12);
        canvas.Fill(hall, Gradient.Down(box, Dusk, Plum));
        // Everything in here is cut off at the rounded edge of the hall. The frame is drawn
        // afterwards, so that it stays whole and covers the cut.
        canvas.Within(hall, () =>
        {
            // The board reaches 20 beyond the hall on three sides, which keeps its own edges out
            // of sight.
            using var floor =
                Shapes.Rectangle(new(box.Left - 20, box.Bottom - FloorHeight - 30, box.Right + 20, box.Bottom + 20));
            Surfaces.WoodBoard(canvas, look, floor);
            foreach (var (edge, inwards) in new[] { (box.Left, 1), (box.Right, -1) })
            {
                // From the widest fold to the narrowest, so that each lies on top of the one
                // before. The reach goes 1, 0.75, 0.5, 0.25, and the shade alternates between 0.18
                // and 0.
                for (var fold = 3; fold >= 0; fold--)
                    PaintFold(canvas, box, edge, inwards * (fold + 1) / 4f, fold % 2 * 0.18f);
            }

            const float scallop = 84;
            // The circles are as wide as their distance, so they touch, and their centres lie just
            // above the edge, so only the lower halves show. Comparing the remainder with 0 keeps
            // the colours alternating for negative steps too, where it is 0 or -1.
            for (var step = -7; step <= 7; step++)
            {
                using var flap = Shapes.Circle(new(box.MidX + step * scallop, box.Top - 2), scallop / 2);
                canvas.DropShadow(flap, Dusk.Opacity(0.6f), drop: 4, blur: 6);
                canvas.Fill(flap, step % 2 == 0 ? Velvet : look.Skin.Paper.Top);
            }
        });
        // The narrower stroke lies on the wider one and leaves a darker or lighter rim of 2.5 on
        // both sides of it.
        canvas.Stroke(hall, look.Skin.Wood.Lip, 10);
        canvas.Stroke(hall, look.Skin.Wood.Light, 5);
    }

    /// <param name="reach">How far the fold hangs into the stage. It is negative at the right edge.</param>
    static void PaintFold(SKCanvas canvas, SKRect box, float edge, float reach, float shade)
    {
        // The curtain is gathered here. A fold of reach 1 is 170 wide at the top, 46 at the tie
        // and 90 at the hem; a negative reach mirrors it for the right edge.
        var tie = box.Top + box.Height * 0.58f;
        var hem = box.Bottom - FloorHeight + 14;
        using var fold = Shapes.Build(path =>
        {
            path.MoveTo(edge, box.Top);
            path.LineTo(edge + 170 * reach, box.Top);
            path.QuadTo(edge + 150 * reach, tie - 70, edge + 46 * reach, tie);
            path.QuadTo(edge + 84 * reach, tie + 40, edge + 90 * reach, hem);
            path.LineTo(edge, hem);
            path.Close();
        });
        canvas.DropShadow(fold, Dusk.Opacity(0.55f), drop: 2, blur: 8);
        canvas.Fill(fold, Gradient.Down(box, Velvet.Darker(shade), Velvet.Darker(shade + 0.25f)));
    }

    /// <summary>
    /// Serves the stage and the lanterns. The light fades out at half the height, so in the stage's
    /// box of 520 by 420 it ends 210 from the centre, before the sides of the oval.
    /// </summary>
    static void PaintLight(SKCanvas canvas, Look look, SKRect box)
    {
        using var glow = Shapes.Oval(box);
        canvas.Fill(glow, Gradient.Around(
            box.Centre, box.Height / 2, (0, Palette.Glow.Opacity(0.9f)), (1, Palette.Glow.Opacity(0))));
    }

    static void PaintShadow(SKCanvas canvas, Look look, SKRect box)
    {
        using var shadow = Shapes.Oval(box);
        canvas.Fill(shadow, Dusk.Opacity(0.6f), blur: 8);
    }

    void HangLantern(float x, float cord, float swing)
    {
        // The hook has no size and carries all the parts, so turning it swings them together
        // around the upper end of the cord.
        var hook = place.Pin("Lantern", new(x, Height / 2 - 30), default);
        // Longer than the cord by 8 at each end, so its lower end is hidden behind the paper,
        // whose box begins 12 higher.
        hook.Pin("Cord", new(0, -cord / 2), new(4, cord + 16)).Add(new Sheet(Palette.Glow.Darker(0.35f)));
        hook.Pin("Glow", new(0, -cord - 46), new(170)).Add(new Painting(PaintLight, state: "cup light"));
        hook.Pin("Paper", new(0, -cord - 44), new(96)).Draw("words/red-paper-lantern");
        hook.IsCalm = true;
        hook.Turn(swing, 1.7f, Ease.InOutSine, from: -swing).Yoyo();
    }

    void Spill(Sequence show, float at, int side, int reach)
    {
        // Starts at the trophy's upper edge with a scale of 0, and so can't be seen before its
        // turn comes.
        var apple = place.Pin("Spilt apple", new(0, TrophyY + TrophySize / 2), new(58));
        apple.Scale = default;
        // Takes the ribbon's place among the siblings, so that the ribbon stays in front of the
        // apple.
        apple.SiblingIndex = Banner.Object.SiblingIndex;
        apple.Draw("apple");
        // Apples of odd reach land 12 lower, so they don't lie in one line. Side 1 and reach 3
        // give (266, -117).
        var floor = new Vector2(side * (110 + 52 * reach), FloorHeight - Height / 2 + 34 - reach % 2 * 12);
        // A high leap of 0.6 seconds, a small hop of 0.3 and a slide of 0.6 follow one another,
        // and the apple rests 52 beyond its first landing. The spin runs alongside for 1.3 to 1.69
        // seconds, turning opposite ways on the two sides.
        show.Insert(at, apple.Grow(1, 0.1f))
            .Insert(at, apple.Jump(floor, height: 150 + 14 * reach, 0.6f))
            .Insert(at + 0.6f, apple.Jump(floor + new Vector2(side * 30, 0), height: 34, 0.3f))
            .Insert(at + 0.9f, apple.Slide(side * 22, 0.6f, Ease.OutQuad))
            .Insert(at, apple.Spin(-side * (340 + 14 * reach), 1.3f + 0.13f * reach, Ease.OutQuad));
    }
}
