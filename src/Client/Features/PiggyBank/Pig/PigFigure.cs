using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.PiggyBank;

/// <summary>
/// An animated pig, which fills the square of its object. Its parts are painted once, and then only moved.
/// </summary>
public sealed class PigFigure : Component
{
    /// <summary>How many different heights of coins the window can show.</summary>
    const float Steps = 24;

    const float BlinkEvery = 3.6f, BlinkSeconds = 0.14f;

    readonly SceneObject ground, skin, window, openEyes, happyEyes, lastCoin;
    readonly Particles sparkles;
    Sequence? bounce;
    float step = -1;

    PigFigure(SceneObject place)
    {
        Unit = place.Width / Pig.Size;
        ground = new("Ground", place);
        Body = new("Body", place) { Y = -Pig.FeetY * Unit };
        Middle = new("Middle", Body) { Y = Pig.FeetY * Unit };
        skin = Part("Skin");
        window = Part("Window");
        openEyes = Part("Eyes");
        happyEyes = Part("Happy eyes");
        lastCoin = Part("Last coin");
        var eyes = new SKRect(76, -86, 220, -16);
        Paint(openEyes, eyes, "eyes", (canvas, _) => Pig.PaintEyes(canvas, isHappy: false));
        Paint(happyEyes, eyes, "happy", (canvas, _) => Pig.PaintEyes(canvas, isHappy: true));
        Paint(lastCoin, new(-150, -262, 10, -130), "last coin", Pig.PaintLastCoin);
        Slot = new("Slot", Middle) { Position = At(Pig.Slot) };
        sparkles = new SceneObject("Sparkles", place) { IsCalm = true }.Add(
            new Particles((canvas, box) => Sparkle.Paint(canvas, box.Centre, box.Width / 2))
            {
                Area = new Vector2(500, 420) * Unit, Speed = (0, 20 * Unit), Life = (0.7f, 1.2f),
                Size = (20 + 24 * Unit, 30 + 50 * Unit), Sizes = [0, 1, 0],
            });
        Pig = Pig.Clay;
        Filled = 0;
        IsFull = false;

        SceneObject Part(string name) => new(name, Middle);
    }

    /// <summary>Everything that stands on the ground. It is squeezed and turned around the pig's feet.</summary>
    public SceneObject Body { get; }

    /// <summary>A point in the middle of the body, which moves with the body.</summary>
    public SceneObject Middle { get; }

    public SceneObject Slot { get; }

    /// <summary>How large one unit of the painter's drawing is here.</summary>
    public float Unit { get; }

    public Pig Pig
    {
        get;
        set
        {
            if (field == value)
                return;

            field = value;
            Paint(ground, new(-280, 176, 280, 320), ("ground", value), value.PaintGround);
            Paint(skin, Pig.Reach, value, (canvas, _) => value.PaintBody(canvas));
        }
    } = null!;

    /// <summary>How full the bank is, from 0 to 1. Even a single coin can be seen.</summary>
    public float Filled
    {
        set
        {
            var level = MathF.Ceiling(Math.Clamp(value, 0, 1) * Steps) / Steps;
            if (level != step)
                Paint(window, new(-218, -104, 42, 162), step = level, (c, look) => Pig.PaintWindow(c, look, level));
        }
    }

    /// <summary>Whether the bank is full. If so, a coin sticks in the slot and the pig looks happy.</summary>
    public bool IsFull
    {
        get;
        set => lastCoin.IsOn = IsHappy = field = value;
    }

    /// <summary>How many glints appear each second.</summary>
    public float Sparkles
    {
        set => sparkles.Play().Rate = value;
    }

    bool IsHappy
    {
        set => (happyEyes.IsOn, openEyes.IsOn) = (value, !value);
    }

    public static PigFigure Add(SceneObject parent, float width, float y = 0)
    {
        var place = new SceneObject("Pig", parent, active: false) { Y = y, Size = new(width) };
        var figure = place.Add(new PigFigure(place));
        place.IsOn = true;
        return figure;
    }

    /// <summary>Lets the pig give way under a coin and come up again, with a happy face.</summary>
    public void Bounce()
    {
        bounce?.Stop();
        IsHappy = true;
        bounce = Object.Sequence()
            .Append(Body.Grow(new Vector2(1.05f, 0.92f), 0.1f, Ease.OutQuad))
            .Append(Body.Grow(1, 0.1f, Ease.OutBack))
            .Wait(0.3f)
            .Call(() => IsHappy = IsFull);
    }

    /// <summary>Paints a part, and places it around the middle of the body.</summary>
    /// <param name="box">The area that the part covers, in units of the painter's drawing.</param>
    /// <param name="state">Everything that changes what the painter draws.</param>
    public SceneObject Paint(SceneObject part, SKRect box, object state, Action<SKCanvas, Look> painter)
    {
        part.Position = At(box.Centre);
        part.Size = new Vector2(box.Width, box.Height) * Unit;
        part.Get<Painting>()?.Remove();
        part.Add(new Painting((canvas, look, _) =>
        {
            canvas.Scale(Unit);
            canvas.Translate(-box.Left, -box.Top);
            painter(canvas, look);
        }, state: (typeof(Pig), state)));
        return part;
    }

    protected override void OnUpdate()
    {
        if (bounce is not { IsOver: false })
            IsHappy = IsFull || Unit > 0.5f && Stage.Clock.RealNow % BlinkEvery < BlinkSeconds;
    }

    Vector2 At(SKPoint point) => new Vector2(point.X, -point.Y) * Unit;
}
