using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>
/// Lets the board glow while words are found in a row: silver first, then gold, and stronger with every word. Its
/// object lies behind the board and has the same size.
/// </summary>
public sealed class GoldenApplesEffectController : Component
{
    const float Seconds = 0.5f;
    const int GoldFrom = 4;
    const float StarAlpha = 0.77f;

    static readonly SKColor Silver = Palette.Hex("#D8F4FF");

    // Each has a step for each word of the streak. A longer streak keeps the last.
    static readonly float[] Alphas = [0, 0.35f, 0.45f, 0.55f, 0.62f, 0.69f, 0.76f, 0.82f, 0.88f, 0.94f, 1];
    static readonly int[] SparksPerSecond = [0, 6, 9, 13, 17, 21, 26, 31, 37, 43, 50];
    static readonly float[] DegreesPerSecond = [4, 7, 10, 14, 18, 22, 27, 32, 38, 44, 50];

    SceneObject uncovered = null!, effects = null!, glow = null!, star = null!;
    Border border = null!;
    StreakStar rays = null!;
    Particles sparks = null!;
    float speed, due;

    /// <summary>How strong the glow is; 0 means none.</summary>
    public int Step { get; private set; }

    /// <summary>
    /// The object to which the glow moves when the level is won. Without it, the glow fades with the board.
    /// </summary>
    public SceneObject? LevelCompletionEffectParent { get; set; }

    /// <param name="streak">How many words were found in a row.</param>
    public void PlayEffects(int streak)
    {
        if (streak <= App.GetBehavior().MetaGameBehavior.WordStreakStartCount || App.Game == GameNames.Thistlewane)
        {
            StopEffects();
            return;
        }

        Step = Math.Min(streak, Alphas.Length);
        var isNew = GoldenApplesFeedbackController.IsNewGoldenAppleFeedbackWordEnabled;
        var tint = streak < GoldFrom && isNew ? Silver : Palette.Glow;
        effects.IsOn = true;
        border.Tint = tint;
        rays.Tint = tint;
        sparks.Tints = [tint, SKColors.White];
        glow.Fade(Alphas[Step - 1], Seconds);
        star.Fade(StarAlpha, Seconds);
        Object.Animate(speed, DegreesPerSecond[Step - 1], Seconds, value => speed = value);
    }

    public void StopEffects()
    {
        Step = 0;
        if (GoldenApplesFeedbackController.IsNewGoldenAppleFeedbackWordEnabled)
        {
            glow.Fade(0, 0);
            star.Fade(0, 0);
            effects.IsOn = false;
        }
        else
        {
            glow.Fade(0, Seconds);
            star.Fade(0, Seconds);
        }
    }

    public void OnPlayerLevelUp()
    {
        if (LevelCompletionEffectParent is not { } parent)
            return;

        parent.Parent?.IsOn = true;
        Object.MoveTo(parent, stay: false);
        Object.LocalPosition = Vector2.One;
    }

    protected override void OnCreate()
    {
        SceneDictator.Instance.OnSceneLoaded.Add(OnSceneLoaded);
        SceneDictator.Instance.OnSceneUnloaded.Add(OnSceneUnloaded);
        GameFlow.Current.OnPlayerLevelUp.Add(OnLevelUp);

        uncovered = new SceneObject("Uncovered", Object).Fill();
        effects = new SceneObject("Streak", uncovered, active: false).Fill();
        star = new SceneObject("Star", effects);
        rays = star.Add(new StreakStar());
        star.Add(new Group { Alpha = 0 });

        glow = new SceneObject("Glow", effects).Fill();
        border = glow.Add(new Border());
        glow.Add(new Group { Alpha = 0 });

        sparks = new SceneObject("Sparks", effects).Add(new Particles
        {
            Life = (0.6f, 1.4f), Size = (8, 20), Speed = (10, 50), Gravity = new(0, 40), Sizes = [0.4f, 1, 0],
        });
    }

    protected override void OnUpdate()
    {
        if (!effects.IsActive)
            return;

        star.Rotation -= speed * Stage.Clock.Delta;
        due += Step == 0 ? 0 : SparksPerSecond[Step - 1] * Stage.Clock.Delta;
        for (; due >= 1; due--)
            sparks.Emit(1, at: OnBorder(Stage.Dice.NextSingle()));
    }

    /// <summary>Whether a scene covers the level, so that the glow can't be seen.</summary>
    static bool Covers(SceneType scene) => scene is SceneType.Leagues or SceneType.Store;

    void OnSceneLoaded(SceneType scene) => uncovered.IsOn &= !Covers(scene);

    void OnSceneUnloaded(SceneType scene) => uncovered.IsOn |= Covers(scene);

    void OnLevelUp(int level) => OnPlayerLevelUp();

    /// <summary>A point on the board's edge; 0 to 1 is once around.</summary>
    Vector2 OnBorder(float part)
    {
        var (width, height) = (Object.Width, Object.Height);
        var way = part * 2 * (width + height);
        var isUpright = way >= 2 * width;
        var along = isUpright ? (way - 2 * width) % height : way % width;
        var side = isUpright ? way < 2 * width + height : way < width;
        return isUpright
            ? new(side ? -width / 2 : width / 2, along - height / 2)
            : new(along - width / 2, side ? -height / 2 : height / 2);
    }

    /// <summary>
    /// The glowing frame. It is painted once for each colour, because tinting it in every frame takes long.
    /// </summary>
    sealed class Border : Painting
    {
        public Border() => Margin = 90;

        public new SKColor Tint
        {
            get;
            set
            {
                field = value;
                Repaint();
            }
        }

        protected override object State => Tint;

        protected override void Paint(SKCanvas canvas, Look look, SKRect box)
        {
            using var frame = Shapes.Rounded(box, look.Skin.Corners.Card);
            canvas.Stroke(frame, Tint.Opacity(0.67f), 44, blur: 80);
            canvas.Stroke(frame, Tint, 14, blur: 22);
        }
    }
}
