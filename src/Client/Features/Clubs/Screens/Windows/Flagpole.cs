/*
 * Paints a castle and a flagpole at sunset, and moves a separate shield object up or down over the
 * painting. AddTo puts the view on a card, Hoist sets the emblem and the direction, and Move
 * starts the motion: at once if the object is active, otherwise from OnEnable.
 */
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Features.Clubs;

/// <summary>
/// A club's shield on a flagpole before a castle. It rises when the player joins, and sinks when they leave.
/// </summary>
sealed class Flagpole : Component
{
    const float Height = 420, Top = 80, Foot = -96, Seconds = 1.5f;

    readonly SceneObject shield;
    bool isJoining = true;

    Flagpole(SceneObject view)
    {
        view.Add(new Painting(PaintView, margin: 6, state: "flagpole"));
        // The 120 must match the 120 that PaintView adds to the middle, or the shield leaves the
        // pole.
        shield = view.Pin("Shield", new(120, Foot), new(190));
        shield.Draw(ClubArt.Emblem(0));
    }

    static Vista Evening => OrchardView.Of(Season.Summer, Hour.Sunset, sunX: 300);

    /// <summary>Adds the flagpole above everything else on a card.</summary>
    public static Flagpole AddTo(SceneObject card)
    {
        var view = new SceneObject("Flagpole", card) { Height = Height, SiblingIndex = 0 };
        view.Add(new LayoutItem { Fills = true });
        return view.Add(new Flagpole(view));
    }

    public void Hoist(int emblem, bool isJoining)
    {
        shield.Get<Artwork>()!.Name = ClubArt.Emblem(emblem);
        this.isJoining = isJoining;
        if (Object.IsActive)
            Move();
    }

    protected override void OnEnable() => Move();

    /// <summary>
    /// Old tweens are stopped first, or a second Hoist would add a new move and sway to those still
    /// running. The move starts from the far end: joining goes from -96 to 80, leaving from 80 to
    /// -96.
    /// </summary>
    void Move()
    {
        shield.StopTweens();
        shield.MoveY(isJoining ? Top : Foot, Seconds, Ease.InOutSine, from: isJoining ? Foot : Top);
        shield.Turn(4, 0.8f, Ease.InOutSine, from: -4).Yoyo();
    }

    /// <summary>
    /// The pole alone in the evening light, with its rope. A shield that is pinned on it can be hoisted.
    /// </summary>
    public static void PaintPole(SKCanvas canvas, Look look, SKRect box) =>
        OrchardView.Paint(canvas, look, box, Evening, horizon: 0.58f, meadow: 0.72f,
            things: () => PaintPole(canvas, look, box, box.MidX));

    static void PaintView(SKCanvas canvas, Look look, SKRect box) =>
        OrchardView.Paint(canvas, look, box, Evening, horizon: 0.58f, meadow: 0.72f, things: () =>
        {
            look.Pictures.Show(canvas, "castle", box.At(0.26f, 0.56f), 290);
            PaintPole(canvas, look, box, box.MidX + 120);
        });

    static void PaintPole(SKCanvas canvas, Look look, SKRect box, float x)
    {
        // Measured with the constant, not with the height of the box: 420 x 0.42 puts the foot
        // 176.4 below the middle.
        var foot = new SKPoint(x, box.MidY + Height * 0.42f);
        using var shade = Shapes.Oval(new(foot.X - 90, foot.Y - 10, foot.X + 40, foot.Y + 14));
        canvas.Fill(shade, look.Skin.Shadow.Opacity(0.45f), blur: 12);
        using var pole = Shapes.Rounded(new(foot.X - 11, box.Top + 26, foot.X + 11, foot.Y), 10);
        Surfaces.Timber(canvas, look, pole, upright: true);
        // The rope starts 40 below the top of the box and is foot.Y - box.Top - 70 long, so it
        // ends 30 above the foot. In a box 420 high that is 316.4; the invariant format keeps its
        // point, since a decimal comma would split it into two numbers.
        using var rope = Shapes.Drawn(
            FormattableString.Invariant($"M0 0 C26 120 26 220 0 {foot.Y - box.Top - 70}"),
            new(foot.X + 14, box.Top + 40));
        canvas.Stroke(rope, Hex("#FFE9C0"), 4);
        using var ball = Shapes.Circle(new(foot.X, box.Top + 24), 18);
        Surfaces.Brass(canvas, look, ball);
    }
}
