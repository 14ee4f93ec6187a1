/*
 * Builds a chest with a light and sparkles, and offers its movements as sequences that the caller
 * plays one after another. Arrive or FlyFrom brings the chest to its place, Shake squashes it,
 * Jump lifts it, and BurstOpen opens it and lets it fall. Most steps are relative to the pose that
 * the step before has left, so the numbers of Shake, Jump and BurstOpen belong together. The
 * component sits on an outer object that flies and jumps, while the figure inside it sinks and
 * bounces on its own.
 */
using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>The chest of the <see cref="TZChestRevealPopup"/>. Its animations are listed in their order.</summary>
sealed class PrizeChest : Component
{
    /// <summary>
    /// Beat is the length of most steps in seconds. JumpOffset is the height that Jump adds and
    /// BurstOpen takes away again, so both have to use the same value.
    /// </summary>
    const float Beat = 0.1f, JumpOffset = 200;
    const float MouthY = 290, RaysReach = 820;

    /// <summary>
    /// How a part moves in one beat: by how many degrees it turns, to which height it is squashed (0 changes nothing),
    /// and how far it rises.
    /// </summary>
    readonly record struct Twitch(float Turn, float Height = 0, float Rise = 0);

    /// <summary>The chests by their size. Each is larger and richer than the one before.</summary>
    static readonly (Chest Tone, float Width, int Rays, int Sparkles)[] Sizes =
    [
        (Chest.Pine, 440, 10, 4), (Chest.Wooden, 490, 12, 8), (Chest.Silver, 540, 16, 14), (Chest.Gold, 590, 20, 22),
        (Chest.Royal, 640, 26, 34),
    ];

    /// <summary>
    /// One row per beat, nine beats in all. The turns of the bottom and the top add up to 0, but
    /// the lock is left at -3 degrees, the top 4 and the lock 10 higher, and the parts squashed.
    /// Jump takes all of this back, so its numbers have to follow a change here.
    /// </summary>
    static readonly (Twitch Bottom, Twitch Top, Twitch Lock)[] Shaking =
    [
        (new(1.5f), new(-1.5f), new(-3.5f)),
        (new(-3), new(3), new(7)),
        (new(4.5f, 0.97f), new(-3.5f, 0.97f), new(-7.5f, 0.95f, 1)),
        (new(-7, 0.94f), new(4, 0.94f), new(8, 0.9f, 1)),
        (new(8, 0.9f), new(-4, 0.9f, 1), new(-8, 0.85f, 2)),
        (new(-8, 0.8f), new(4, 0.8f, 1), new(8, 0.8f, 2)),
        (new(8, 0.85f), new(-4, 0.85f, 1), new(-8, 0.75f, 2)),
        (new(-8, 0.8f), new(4, 0.8f, 1), new(8, 0.7f, 2)),
        (new(4), new(-2), new(-7)),
    ];

    /// <summary>How far the chest sinks in each beat while it is squashed, as parts of its height.</summary>
    static readonly float[] Sinking = [0, 0, 0.005f, 0.005f, 0.01f, 0.01f, 0.01f, 0.01f];

    readonly ChestFigure figure;
    readonly SceneObject rays;
    readonly Particles sparkles;

    PrizeChest(SceneObject place, int size, Chest? own)
    {
        // A look of the caller's own replaces just the tone; the width, the rays and the sparkles
        // still follow the size.
        var (tone, width, count, glints) = Sizes[size];
        figure = ChestFigure.Add(place, own ?? tone, width);
        Mouth = new("Mouth", figure.Object) { Y = MouthY };

        // The pivot is in the middle of the lower edge, so stretching the rays lets them grow
        // upwards from the chest. As the first sibling they lie behind its parts, and they stay
        // off until BurstOpen.
        rays = new("Rays", figure.Object, active: false)
        {
            SiblingIndex = 0, Pivot = new(0.5f, 0), Y = MouthY - 110, Size = new(2 * RaysReach, RaysReach),
        };
        // Shimmer looks this mask up to soften the light.
        rays.Add(new Mask());
        // The state contains the number of rays because PaintRays draws a different picture for
        // each number.
        new SceneObject("Light", rays).Fill().Add(new Painting(
            (canvas, look, box) => PaintRays(canvas, look, box, count), state: ("chest rays", count))
        {
            Sharpness = 0.5f,
        });

        sparkles = new SceneObject("Sparkles", Mouth).Add(Glints.Make(speed: (200, 700), life: (0.7f, 1.4f)));
        sparkles.Area = new(460, 80);
        sparkles.Direction = (40, 140);
        sparkles.Rate = glints;
    }

    public static int SizeCount => Sizes.Length;

    /// <summary>The opening, from which things come out.</summary>
    public SceneObject Mouth { get; }

    /// <param name="chest">The chest's look. By default, it depends on the size.</param>
    public static PrizeChest Add(SceneObject parent, int size, Chest? chest = null)
    {
        // Starts with a scale of zero, so the chest can't be seen until Arrive or FlyFrom lets it
        // grow. A size outside the range is clamped: with five sizes, 7 becomes 4 and -1 becomes
        // 0.
        var place = new SceneObject("Prize chest", parent) { Scale = default };
        return place.Add(new PrizeChest(place, Math.Clamp(size, 0, SizeCount - 1), chest));
    }

    /// <summary>Sets what can be seen in the open chest: a few coins for a few, a heap for many.</summary>
    public void Fill(IEnumerable<GiftReward> content) => figure.Fill(content);

    /// <summary>
    /// Ends at the chest's own place in full size, which is where the later sequences expect it.
    /// </summary>
    public Sequence Arrive(Vector2 from, float scale) => Object.Sequence()
        .Append(Object.Grow(1, 0.25f, from: scale))
        .Join(Object.Move(default, 0.25f, from: from));

    /// <summary>
    /// Starts in the place of a small chest, bounces, flies above its own place, and grows as it drops there.
    /// </summary>
    public Sequence FlyFrom(SceneObject small, float seconds)
    {
        const float flyToOffset = 150;
        // The scale at which the figure looks as wide as the small chest, whatever the scales of
        // their parents. If both have the same world scale, a small chest of 88 and a figure of
        // 440 give 0.2. M11 is the horizontal scale only while nothing is rotated.
        var scale = small.Width * small.ToWorld.M11 / Object.Parent!.ToWorld.M11 / figure.Width;
        Object.Position = Object.PositionOn(small);
        Object.Scale = new(scale);
        // Takes the given seconds plus 0.3. The return to the small scale lasts until 0.3 and the
        // growth to full size begins at 0.1 plus the seconds, so a flight shorter than 0.2 would
        // make the two overlap.
        return Object.Sequence()
            .Append(Object.Grow(scale * new Vector2(1, 0.7f), Beat / 2))
            .Append(Object.Grow(scale * new Vector2(1, 1.25f), Beat / 2))
            .Insert(2 * Beat, Object.Grow(scale, Beat))
            .Insert(Beat, Object.Move(new(0, flyToOffset), seconds))
            .Insert(Beat + seconds, Object.Grow(1, 2 * Beat))
            .Join(Object.Move(default, 2 * Beat, Ease.OutCubic));
    }

    /// <summary>
    /// Lasts three beats and ends in the pose in which it began: the turns of each part add up to
    /// 0, as with -5.5, 8.5 and -3, and the heights and shifts are taken back. So it can be played
    /// repeatedly.
    /// </summary>
    public Sequence BounceBack()
    {
        var steps = Object.Sequence();
        Rock(figure.Bottom, height: 0.9f, -5.5f, 8.5f, -3);
        Rock(figure.Top, height: 0.85f, -4.5f, 7.5f, -3);
        Rock(figure.Lock, height: 1, -4.5f, 0, 4.5f);
        return steps
            .Insert(0, figure.Object.Rise(-10, Beat)).Join(figure.Lock.Rise(4, Beat))
            .Join(figure.Top.Slide(-2.5f, Beat))
            .Insert(Beat, figure.Top.Slide(2.5f, Beat))
            .Insert(2 * Beat, figure.Object.Rise(10, Beat)).Join(figure.Lock.Rise(-4, Beat));

        // Turns the part once per beat, squashes it in the first beat, and gives it back its full
        // height in the third.
        void Rock(SceneObject part, float height, params float[] turns)
        {
            foreach (var (beat, turn) in turns.Index())
                steps.Insert(beat * Beat, part.Spin(turn, Beat));
            steps.Insert(0, part.Grow(new Vector2(1, height), Beat)).Insert(2 * Beat, part.Grow(1, Beat));
        }
    }

    /// <summary>
    /// Leaves the chest squashed, a little sunk and with a crooked lock, as a run-up. It should be
    /// followed by Jump, which straightens it.
    /// </summary>
    public Sequence Shake()
    {
        var steps = Object.Sequence();
        foreach (var (beat, (bottom, top, padlock)) in Shaking.Index())
        {
            Add(figure.Bottom, bottom);
            Add(figure.Top, top);
            Add(figure.Lock, padlock);
            // Sinking has one beat fewer than Shaking; the default of 0 covers the last one.
            // Together the beats lower a figure with a width of 440 by 22.
            steps.Insert(beat * Beat, figure.Object.Rise(-Sinking.ElementAtOrDefault(beat) * figure.Width, Beat));

            void Add(SceneObject part, Twitch twitch)
            {
                steps.Insert(beat * Beat, part.Spin(twitch.Turn, Beat)).Join(part.Rise(twitch.Rise, Beat));
                // Growing to a height of 0 would flatten the part, so 0 leaves out the step and
                // the part keeps its height from the beat before.
                if (twitch.Height > 0)
                    steps.Join(part.Grow(new Vector2(1, twitch.Height), Beat));
            }
        }

        return steps;
    }

    public Sequence Jump()
    {
        // The moves to fixed values clear what Shake has left, and the rises of -4 and -10 undo
        // the sums of its small lifts. The chest itself ends 200 above its place and turned by 5
        // degrees, which BurstOpen takes back.
        const float seconds = 2 * Beat;
        return Object.Sequence()
            .Append(Object.Rise(JumpOffset, seconds)).Join(Object.Spin(5, seconds))
            .Join(figure.Object.MoveY(0, seconds))
            .Join(figure.Bottom.Grow(1, seconds))
            .Join(figure.Top.Grow(1, seconds)).Join(figure.Top.Rise(-4, seconds))
            .Join(figure.Lock.Grow(1, seconds)).Join(figure.Lock.Turn(0, seconds)).Join(figure.Lock.Rise(-10, seconds));
    }

    /// <summary>The chest opens in the air, drops, bounces, and keeps shining.</summary>
    public Sequence BurstOpen()
    {
        // The lid and the light change as soon as the method is called, not when the sequence
        // plays. So it has to be called after Jump has ended.
        figure.Open = 1;
        rays.IsOn = true;
        rays.Scale = new(0.95f, 0.475f);
        var steps = Object.Sequence();

        Wring(figure.Bottom, squash: 0.2f, rise: -21);
        Wring(figure.Top, squash: 0.17f, rise: -24);
        Wring(figure.Lock, squash: 0.2f, rise: 38);
        steps.Insert(0, rays.Stretch(new(0, 0.325f), Beat)).Insert(Beat, rays.Stretch(new(0, 0.18f), Beat));
        steps.Call(() => sparkles.Emit((int)sparkles.Rate * 2).Play(), at: Beat);

        // Undoes the lift of Jump. The turns of -3, -7, 10 and -5 also cancel the 5 degrees that
        // Jump has left, so the chest ends upright.
        steps.Insert(2 * Beat, Object.Rise(-JumpOffset, 2 * Beat)).Join(Object.Spin(-3, 2 * Beat));
        Bounce(at: 2 * Beat, sign: -1, Ease.InQuint);
        Bounce(at: 4 * Beat, sign: 1, Ease.OutQuad);
        return steps
            .Insert(4 * Beat, Object.Spin(-7, Beat))
            .Insert(5 * Beat, Object.Spin(10, Beat))
            .Insert(6 * Beat, Object.Spin(-5, Beat))
            .Call(Shimmer);

        // Does a movement in one beat and its opposite in the next, so nothing of it remains after
        // two beats.
        void Wring(SceneObject part, float squash, float rise)
        {
            foreach (var (at, sign) in new[] { (0, 1), (Beat, -1) })
            {
                steps.Insert(at, part.Spin(3 * sign, Beat))
                    .Join(part.Stretch(new(0, -squash * sign), Beat)).Join(part.Rise(rise * sign, Beat));
            }
        }

        // Called with -1 for the impact and with 1 for the recovery. Both have to be called, since
        // the second takes back exactly what the first has changed.
        void Bounce(float at, int sign, Ease ease)
        {
            steps.Insert(at, figure.Object.Rise(60 * sign, Beat, ease)).Join(figure.Lock.Rise(15 * sign, Beat));
            steps.Join(rays.Stretch(new(0, 0.2f * sign), Beat, ease));
            foreach (var part in new[] { figure.Bottom, figure.Top, figure.Lock })
                steps.Join(part.Stretch(new(0, 0.25f * sign), Beat, ease));
        }
    }

    /// <summary>Paints a half circle of light that fades towards the ground.</summary>
    static void PaintRays(SKCanvas canvas, Look look, SKRect box, int count)
    {
        var heart = box.At(0.5f, 1);
        var light = look.Skin.Price.Light.Towards(SKColors.White, 0.4f);
        using var glow = Shapes.Circle(heart, RaysReach * 0.7f);
        canvas.Fill(glow, Gradient.Around(heart, RaysReach * 0.7f, (0, light), (1, light.Opacity(0))));
        Rays.Paint(canvas, heart, RaysReach, count, light, light.Opacity(0.7f), time: 0);

        // This has to come last: DstIn multiplies what is already on the canvas by the opacity of
        // the gradient. The light keeps its full strength down to 200 above the lower edge, has
        // half of it at 100, and none at the edge.
        using var fade = Gradient.Down(box with { Top = box.Bottom - 200 }, SKColors.Black, SKColors.Transparent);
        using var eraser = new SKPaint { Shader = fade, BlendMode = SKBlendMode.DstIn };
        canvas.DrawRect(SKRect.Inflate(box, 2, 2), eraser); // a little larger, for the last row of pixels
    }

    /// <summary>
    /// Runs once the chest has landed, and moves the softness of the mask back and forth between 0
    /// and 800, so that the light seems alive.
    /// </summary>
    void Shimmer()
    {
        var mask = rays.Get<Mask>()!;
        rays.IsCalm = sparkles.Object.IsCalm = true;
        rays.Animate(0, 800, seconds: 2, softness => mask.Softness = new(softness, 0)).Yoyo();
    }
}
