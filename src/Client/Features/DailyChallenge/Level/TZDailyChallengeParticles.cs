/*
 * Flies a glowing comet from a found word's marker to a star of the bar, strewing sparks on its
 * way. PlayParticles builds the sparks and the comet, then starts the coroutine Fly, which swells
 * the comet, moves it along a curve, destroys it and gives the star a punch. Fly runs on the spark
 * object and not on the comet, since it still has to wait for the sparks and remove them after the
 * comet is gone.
 */
using System.Collections;
using System.Numerics;
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.DailyChallenge;

/// <summary>Sends the marker of a found word to the star bar, as a comet.</summary>
public static class TZDailyChallengeParticles
{
    /// <summary>
    /// Covers the swelling too: 0.25 s of growth leave 0.55 s of movement. The board delays the bar
    /// by the same time, so both must stay in step.
    /// </summary>
    public const float FlightSeconds = 0.8f;

    const float SwellSeconds = 0.25f, Size = 110, Bow = 520;
    const int TrailSparks = 110;

    /// <param name="sky">The object in which the comet is drawn.</param>
    public static void PlayParticles(SceneObject sky, SceneObject marker, SceneObject star, bool isMorning)
    {
        var trail = AddSparks(sky, speed: (10, 90), size: (16, 44));
        var comet = new SceneObject("Comet", sky) { Size = new(Size * 2) };
        comet.Add(new Painting(SunMoonMarker.PaintGlow, state: "marker's glow"));
        new SceneObject("Head", comet) { Size = new(Size) }
            .Add(new Artwork { Name = TZDailyChallengeManagerHelper.PictureOf(isMorning) });
        // Has to be read before this method returns, since the board destroys the marker right
        // after the call.
        comet.Position = comet.PositionOn(marker);
        trail.Run(Fly(comet, trail, star));
    }

    /// <summary>Adds golden sparks, which get smaller until they vanish.</summary>
    public static Particles AddSparks(SceneObject parent, Between speed, Between size) =>
        new SceneObject("Sparks", parent).Add(
            new Particles((canvas, box) => Sparkle.Paint(canvas, box.Centre, box.Width * 0.45f))
            {
                Speed = speed, Size = size, Life = (0.35f, 0.8f), Sizes = [1, 0.8f, 0], Drag = 3,
                Tints = [Palette.Glow, Palette.White, Theme.Skin.Price.Deep],
            });

    static IEnumerator Fly(SceneObject comet, Particles trail, SceneObject star)
    {
        TZAudioController.Play("MarkerComet");
        trail.Burst(comet.ToWorld.Translation, Size / 2, number: 12);
        trail.Direction = (0, 360);
        yield return comet.Grow(1.4f, SwellSeconds, Ease.OutBack, from: 0.8f);

        var from = comet.Position;
        var to = comet.PositionOn(star);
        var strewn = 0;
        var bend = new Vector2(from.X + (from.X < 0 ? Bow : -Bow), from.Y); // inwards, so that the comet stays in sight
        comet.Grow(0.55f, FlightSeconds - SwellSeconds, Ease.InQuad);
        yield return comet.Animate(0, 1, FlightSeconds - SwellSeconds, part =>
        {
            comet.Position = At(part);
            comet.Rotation = -360 * part;
            // Ties the sparks to progress and not to frames: at part 0.5 the loop catches up to 55
            // of 110, however few frames were drawn.
            for (; strewn < part * TrailSparks; strewn++)
                trail.Emit(1, At((float)strewn / TrailSparks));
        }, Ease.InQuad);

        comet.Destroy();
        star.Punch(0.15f, 0.35f);
        yield return trail;
        trail.Object.Destroy();

        Vector2 At(float part) => Vector2.Lerp(Vector2.Lerp(from, bend, part), Vector2.Lerp(bend, to, part), part);
    }
}
