using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Features.Offers;

/// <summary>
/// The colours behind an offer's hero. Each offer has others, so that players can tell them apart at a glance.
/// </summary>
public sealed record Sky(SKColor Heart, SKColor Rim, SKColor Grass)
{
    public static readonly Sky
        Gold = new(Hex("#FFF3BE"), Hex("#F5A234"), Hex("#6DA53F")),
        Spring = new(Hex("#FBFBD2"), Hex("#7CC58E"), Hex("#4E9A48")),
        Day = new(Hex("#F0FAE8"), Hex("#3FA3B8"), Hex("#4E9A48")),
        Sunset = new(Hex("#FFE9AE"), Hex("#E8603C"), Hex("#6B8A38")),
        Dusk = new(Hex("#FFD9A6"), Hex("#5B4C9C"), Hex("#35645A")),
        Blossom = new(Hex("#FFF4DC"), Hex("#EE8FA2"), Hex("#62A553")),
        Lilac = new(Hex("#FFF8E4"), Hex("#A9A6E4"), Hex("#62A553")),
        Deep = new(Hex("#F3EFB4"), Hex("#17706E"), Hex("#2C7250"));
}

/// <summary>
/// A window in an offer's card. The hero, which is the offer's main picture, stands in it on a hill, before rays that
/// turn slowly.
/// </summary>
public sealed class Showcase
{
    public const float Height = 440;

    const float Corner = 40, RaysSpeed = 6, RaysSize = 1000;

    Showcase(SceneObject place, Sky sky, float height)
    {
        Object = place;
        place.Add(new Painting((canvas, _, box) => PaintSky(canvas, box, sky), state: ("sky", sky)));

        View = new SceneObject("View", place).Fill();
        View.Add(new Mask { Radius = Corner });
        var rays = new SceneObject("Rays", View) { Size = new(RaysSize), IsCalm = true };
        rays.Add(new Painting(PaintRays, state: "offer rays") { Sharpness = 0.5f });
        rays.Add(new CRotate { Speed = RaysSpeed });

        new SceneObject("Knoll", place).Fill()
            .Add(new Painting((canvas, look, box) => PaintKnoll(canvas, look, box, sky), 6, ("knoll", sky)));
        Hero = new SceneObject("Hero", place) { Y = 6, Size = new(height - 16) };
    }

    public SceneObject Object { get; }

    /// <summary>The space behind the hill. What lies in it is cut off at the window's edge.</summary>
    public SceneObject View { get; }

    public SceneObject Hero { get; }

    public string Picture
    {
        set => Hero.GetOrAdd<Artwork>().Name = value;
    }

    public static Showcase AddTo(Flow flow, Sky sky, string hero = "", float height = Height)
    {
        var showcase = new Showcase(flow.Put("Showcase", 0, height), sky, height);
        if (hero != "")
            showcase.Picture = hero;
        showcase.Hero.Add<Entrance>();
        return showcase;
    }

    /// <summary>Lets an object jump and sparkle, because goods are about to fly from it.</summary>
    public static void Cheer(SceneObject from)
    {
        Sound.Play("StoreBell");
        from.Punch(by: 0.14f, seconds: 0.5f);
        Sparks.Burst(from, reach: 2.2f);
    }

    public void AddClock(Func<TimeSpan> left, Func<TimeSpan, string> wording)
    {
        var clock = new SceneObject("Clock", Object) { Anchor = new(0.5f, 0), Y = -4, Size = new(720, 56) };
        clock.Add(new ClockTag());
        clock.Add(new Label("", Theme.Skin.Heading with { Size = 34 }) { Wraps = false });
        clock.Add(new Countdown { Left = left, Wording = wording });
    }

    /// <summary>Lets coins keep falling from a point of the hero, as from a spout.</summary>
    /// <param name="direction">In degrees; 0 is to the right.</param>
    public void Pour(Vector2 from, float direction, float seconds)
    {
        var spout = new SceneObject("Spout", Hero) { Position = from, IsCalm = true };
        spout.Add(new Particles("coin")
        {
            Rate = 7, Area = new(26), Life = seconds, Direction = (direction - 12, direction + 12), Speed = (90, 140),
            Gravity = new(0, -420), Size = (40, 50), Sizes = [0.5f, 1, 1, 1, 1, 0.7f], Spin = (-160, 160),
        }).Play();
    }

    static void PaintSky(SKCanvas canvas, SKRect box, Sky sky)
    {
        using var window = Shapes.Rounded(box, Corner);
        canvas.Fill(window, Gradient.Around(box.Centre, box.Width * 0.62f, (0.1f, sky.Heart), (1, sky.Rim)));
    }

    static void PaintRays(SKCanvas canvas, Look look, SKRect box) =>
        Rays.Paint(canvas, box.Centre, box.Width / 2, count: 14, White.Opacity(0.7f), White.Opacity(0.26f), time: 0);

    static void PaintKnoll(SKCanvas canvas, Look look, SKRect box, Sky sky)
    {
        using var window = Shapes.Rounded(box, Corner);
        canvas.Within(window, () =>
        {
            var far = sky.Grass.Towards(sky.Heart, 0.45f);
            Hill(box.Left + 40, width: 520, rise: 116, far);
            Hill(box.Right - 60, width: 600, rise: 132, far);
            Hill(box.MidX, width: box.Width * 1.5f, rise: 92, sky.Grass);

            var dice = new Random(3);
            for (var i = 0; i < 26; i++)
            {
                using var petal = Shapes.Circle(box.At(dice.NextSingle(), 1).Moved(0, -dice.Next(8, 44)), 3.5f);
                canvas.Fill(petal, (i % 3 == 0 ? Glow : White).Opacity(0.75f));
            }
        });
        canvas.EdgeInside(window, look.Skin.Shadow.Opacity(0.4f), y: 5, blur: 12);
        canvas.Stroke(window, look.Skin.Wood.Line.Opacity(0.6f), 3);

        void Hill(float x, float width, float rise, SKColor grass)
        {
            var top = box.Bottom - rise;
            using var hill = Shapes.Oval(new(x - width / 2, top, x + width / 2, top + 330));
            canvas.Fill(hill, Gradient.Down(box with { Top = top }, grass.Towards(Glow, 0.3f), grass.Darker(0.22f)));
        }
    }

    /// <summary>Lets the hero spring up when the card has opened.</summary>
    sealed class Entrance : Component
    {
        protected override void OnStart() => Object.Grow(1, 0.5f, Ease.OutBack, from: 0.6f);
    }

    /// <summary>A paper tag, as wide as the time that is written on it.</summary>
    sealed class ClockTag : Painting
    {
        const float Step = 24; // so that the tag keeps its width while the digits change

        float width;

        protected override object State => width;

        protected override SKRect Extent(SKRect box) => SKRect.Inflate(box, 60, 20);

        protected override void OnLateUpdate()
        {
            var needed = Get<Label>()!.PreferredWidth;
            if (needed > width || needed < width - 2 * Step)
                Change(ref width, MathF.Ceiling(needed / Step) * Step);
        }

        protected override void Paint(SKCanvas canvas, Look look, SKRect box)
        {
            var tag = new SKRect(box.MidX - width / 2 - 62, box.Top, box.MidX + width / 2 + 26, box.Bottom);
            using var paper = Shapes.Pill(tag);
            canvas.DropShadow(paper, look.Skin.Shadow.Opacity(0.45f), drop: 4, blur: 8);
            canvas.Fill(paper, Gradient.Down(tag, look.Skin.Paper.Top, look.Skin.Paper.Bottom));
            canvas.Stroke(paper, look.Skin.Wood.Lip, 3);
            LineIcon.Clock.Paint(canvas, new(tag.Left + 34, tag.MidY), 40, look.Skin.Alert.Deep);
        }
    }
}
