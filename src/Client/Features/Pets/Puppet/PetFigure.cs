using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Pets;

/// <summary>
/// An animated pet. It sits on the place of its object, and its behaviour shows whether it is locked, hungry or well.
/// </summary>
public sealed class PetFigure : Graphic
{
    const float FloodSeconds = 0.9f, Tallest = 840;

    /// <summary>
    /// How far the evening light shows beside a silhouette. The low sun stands behind the pet, to the right.
    /// </summary>
    static readonly SKPoint Rim = new(9, -8);

    /// <summary>Makes a locked pet dark, but leaves a little of its shape visible.</summary>
    static readonly SKColorFilter Silhouette = SKColorFilter.CreateColorMatrix(
    [
        0.10f, 0.08f, 0.02f, 0, 0.12f,
        0.05f, 0.10f, 0.02f, 0, 0.09f,
        0.05f, 0.08f, 0.06f, 0, 0.19f,
        0, 0, 0, 1, 0,
    ]);

    static readonly SKColorFilter Evening = SKColorFilter.CreateBlendMode(Palette.Hex("#FFC46A"), SKBlendMode.SrcIn);
    static readonly SKColorFilter Shine = SKColorFilter.CreateBlendMode(Palette.Glow, SKBlendMode.SrcIn);

    readonly SceneObject thought;
    readonly Particles hearts;
    readonly SKPaint ground = new() { IsAntialias = true };
    KLVPetName? name;
    PetLife? life;
    BakedPuppet? puppet;
    float bakedFor;
    Tween? show;
    bool isHoldingMood;

    /// <summary>
    /// How far the pet's colours have risen when it is unlocked. 0 is the silhouette, 1 the coloured pet.
    /// </summary>
    float flood;

    PetFigure(SceneObject place)
    {
        thought = new("Thought", place) { Position = new(-250, 540), Pivot = new(0.75f, 0), Size = new(250, 260) };
        thought.Add(new Painting(PetArt.Thought, margin: 24, state: "thought"));
        thought.Scale = default;
        hearts = new SceneObject("Hearts", place) { Y = 620 }.Add(new Particles(PetArt.Heart)
        {
            Area = new(640, 120), Direction = (55, 125), Speed = (260, 520), Drag = 1.6f, Gravity = new(0, 90),
            Life = (0.9f, 1.4f), Size = (70, 120), Rotation = (-20, 20), Sizes = [0.2f, 1.1f, 1, 0.9f],
            Colours = [SKColors.White, SKColors.White, SKColors.White, SKColors.White.WithAlpha(0)],
        });
    }

    public PetStatus Status { get; private set; }

    /// <summary>The height from the paws to the top of the head.</summary>
    public float Height
    {
        get => Object.Scale.Y * Breed.Height;
        set => Object.Scale = new(value / Breed.Height);
    }

    /// <summary>
    /// Whether the pet is the main figure of its screen. Then it always moves smoothly, and makes sounds.
    /// </summary>
    public bool IsHero { get; set; }

    /// <summary>
    /// Where and how large the pet's thought of food appears. Small figures need a larger and nearer one.
    /// </summary>
    public (Vector2 Position, float Scale) Thought { get; set; } = (new(-250, 540), 1);

    public static PetFigure Add(SceneObject parent, float height, Vector2 feet = default)
    {
        var place = new SceneObject("Pet", parent) { Position = feet, Scale = new(height / Breed.Height) };
        return place.Add(new PetFigure(place));
    }

    public void Show(KLVPet pet) => Show(pet.Info.Name, pet.GetStatus());

    /// <summary>Shows a pet. The same pet only changes its mood, and wakes up if it was locked before.</summary>
    public void Show(KLVPetName pet, PetStatus status)
    {
        var wakes = pet == name && Status == PetStatus.LOCKED && status != PetStatus.LOCKED;
        Status = status;
        if (wakes)
        {
            isHoldingMood = true; // a hungry pet looks happy at first when it wakes
            show =
                Object.Animate(0, 1, FloodSeconds, part => flood = part, Ease.InOutSine).Then(() => Cheer(after: 0.5f));
        }
        else if (pet != name)
        {
            show?.Stop();
            hearts.Clear();
            name = pet;
            isHoldingMood = false;
            flood = status == PetStatus.LOCKED ? 0 : 1;
            var isHungry = status == PetStatus.INACTIVE;
            life = new(Breed.Of(pet), (int)pet * 7 + (int)Height) { IsHungry = isHungry, Hunger = isHungry ? 1 : 0 };
            Forget();
            Bake();
        }

        Redraw();
    }

    /// <param name="after">The seconds until the pet cheers. It keeps its present mood until then.</param>
    /// <param name="eats">Whether the pet eats from its bowl right before that.</param>
    public void Cheer(float after = 0, bool eats = false)
    {
        if (Status == PetStatus.LOCKED || flood < 1)
            return;

        show?.Stop();
        isHoldingMood = true;
        var steps = Object.Sequence();
        if (eats)
            steps.Call(Eat, at: after - PetLife.MealSeconds);
        show = steps.Call(Rejoice, at: after).Call(() => isHoldingMood = false, at: after + PetLife.CheerSeconds);

        void Eat()
        {
            life!.IsHungry = false;
            life.Eat();
            Sound.Play("PetMunch");
        }

        void Rejoice()
        {
            life!.IsHungry = false;
            life.Cheer();
            hearts.Emit(IsHero ? 7 : 3);
            if (IsHero)
                Sound.Play($"PetVoice{name}");
        }
    }

    public override void Draw(SKCanvas canvas, SKRect box, float opacity)
    {
        Bake();
        if (puppet == null)
            return;

        var pose = flood < 1 ? new() { Blink = 1 } : life!.Pose;
        ground.Color = Theme.Skin.Shadow.Opacity(0.22f * opacity);
        canvas.DrawOval(0, -6, 250 - pose.Hop * 0.7f, 36 - pose.Hop * 0.1f, ground);
        puppet.Opacity = opacity;
        if (flood < 1)
        {
            canvas.Save();
            canvas.Translate(Rim);
            Draw(canvas, pose, Evening, upTo: Tallest);
            canvas.Restore();
            Draw(canvas, pose, Silhouette, upTo: Tallest);
        }

        if (flood is > 0 and < 1)
            Draw(canvas, pose, Shine, upTo: flood * Tallest + 26);
        if (flood > 0)
            Draw(canvas, pose, shade: null, upTo: flood < 1 ? flood * Tallest : 2 * Tallest);
    }

    protected override void OnUpdate()
    {
        if (life == null || Status == PetStatus.LOCKED)
            return;

        if (!isHoldingMood)
            life.IsHungry = Status == PetStatus.INACTIVE;
        life.Pass(Stage.Clock.RealDelta);
        Object.IsCalm = !IsHero && !life.IsExcited && flood == 1;
        Redraw();
    }

    protected override void OnLateUpdate()
    {
        thought.Position = Thought.Position;
        thought.Scale = new(Thought.Scale * (life?.Hunger ?? 0));
    }

    protected override void OnDestroy()
    {
        Forget();
        ground.Dispose();
    }

    void Draw(SKCanvas canvas, in PetPose pose, SKColorFilter? shade, float upTo)
    {
        canvas.Save();
        canvas.ClipRect(new(-Tallest, -upTo, Tallest, Tallest));
        puppet!.Shade = shade;
        puppet.Draw(canvas, pose);
        canvas.Restore();
    }

    /// <summary>Paints the pet's parts, if that wasn't done or the window has changed its size.</summary>
    void Bake()
    {
        var resolution = MathF.Ceiling(Object.Scale.Y * Object.Parent!.Scale.Y * Stage.Screen.Scale * 10) / 10;
        if (name == null || !Stage.Screen.IsPainted || puppet != null && resolution == bakedFor)
            return;

        Forget();
        puppet = new(Breed.Of(name.Value), resolution);
        bakedFor = resolution;
    }

    void Forget()
    {
        puppet?.Dispose();
        puppet = null;
    }
}
