/*
 * Moves a sun or moon over the board's letters. CreatePointer builds it, SitOn gives it a cell and
 * starts a hop, and OnLateUpdate places it each frame from the start, the cell and the hop's
 * progress. The body grows, shrinks and spins, while the face inside it wobbles and is squeezed,
 * so these motions don't disturb the position.
 */
using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.DailyChallenge;

/// <summary>
/// The sun or moon that marks a word on the board. It sits on a letter, hops to the next one, and wobbles on the last.
/// </summary>
public sealed class SunMoonMarker : Component
{
    const float HopSeconds = 0.45f, HopHeight = 0.7f, BodySize = 128;

    SceneObject body = null!, face = null!;
    Cell? cell;
    Vector2 start;
    /// <summary>
    /// Progress from 0 at the start to 1 on the cell. It begins at 1, so the first cell is taken
    /// without a hop.
    /// </summary>
    float hop = 1;
    Tween? hopping;

    public static SunMoonMarker CreatePointer(SceneObject board, bool isMorning)
    {
        var place = new SceneObject("Marker", board);
        var body = new SceneObject("Body", place);
        var glow = new SceneObject("Glow", body) { Size = new(BodySize * 1.3f) };
        glow.Add(new Painting(PaintGlow, state: "marker's glow"));
        glow.Breathe(1.15f);
        var face = new SceneObject("Face", body) { Size = new(BodySize * (isMorning ? 0.86f : 0.7f)) };
        face.Add(new Artwork { Name = TZDailyChallengeManagerHelper.PictureOf(isMorning) });

        body.Scale = default;
        body.Grow(1, 0.4f, Ease.OutBack, from: 0).After(0.35f);
        return place.Add(new SunMoonMarker { body = body, face = face });
    }

    public static void PaintGlow(SKCanvas canvas, Look look, SKRect box)
    {
        var light = Palette.Glow;
        var radius = box.Width / 2;
        using var circle = Shapes.Circle(box.Centre, radius);
        canvas.Fill(circle, Gradient.Around(
            box.Centre, radius, (0, light.Opacity(0.8f)), (0.5f, light.Opacity(0.35f)), (1, light.Opacity(0))));
    }

    public void SitOn(Cell next, bool isLastChance)
    {
        if (cell != null)
        {
            // The hop starts from wherever the marker is now, even halfway through an earlier hop,
            // which is stopped so that two tweens don't both write the progress.
            start = Object.Position;
            hop = 0;
            hopping?.Stop();
            hopping = Object.Animate(0, 1, HopSeconds, part => hop = part, Ease.InOutSine).Then(Land);
        }

        cell = next;
        face.StopTweens();
        // A stopped wobble may leave the face tilted.
        face.Rotation = 0;
        face.IsCalm = true;
        if (isLastChance)
            face.Turn(-16, 0.3f, Ease.InOutSine, from: 16).Yoyo();
    }

    public void Vanish()
    {
        body.StopTweens();
        body.Spin(180, 0.4f);
        body.Grow(0, 0.4f, Ease.InBack).Then(Object.Destroy);
    }

    /// <summary>Stays on the cell, since the board may change its shape at any time.</summary>
    protected override void OnLateUpdate()
    {
        if (cell is not { IsDestroyed: false })
            return;

        var size = cell.Object.Width;
        // A parabola that is 0 at both ends and 1 in the middle, as 4 * 0.5 * 0.5 = 1. On a cell
        // 100 wide the marker rises 70 at most.
        var lift = new Vector2(0, 4 * hop * (1 - hop) * HopHeight * size);
        Object.Position = Vector2.Lerp(start, Object.PositionOn(cell.Object), hop) + lift;
        Object.Scale = new(size / BodySize);
    }

    void Land()
    {
        TZAudioController.Play("MarkerHop");
        face.Punch(new Vector2(0.25f, -0.25f), 0.25f);
    }
}
