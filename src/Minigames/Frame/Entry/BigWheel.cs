/*
 * Builds a turning wheel from fixed legs, a disc and eight cabins, which are all children of the
 * same place. As siblings of the disc, the cabins don't inherit its rotation; Turn moves them
 * along the rim instead. The constructor calls it once for the starting position, and OnUpdate
 * then calls it with an angle taken from the clock.
 */
using System.Numerics;

namespace Glyphora.Minigames;

/// <summary>The big wheel behind the booths. Its cabins stay upright while it turns.</summary>
sealed class BigWheel : Component
{
    const float Size = 560, LegHeight = 400, Speed = 7; // in degrees a second
    const int CabinCount = 8;

    static readonly Vector2 CabinSize = new(76, 84);

    readonly SceneObject wheel;
    readonly List<SceneObject> cabins = [];

    public BigWheel(SceneObject place)
    {
        var legs = new SceneObject("Legs", place) { Pivot = new(0.5f, 1), Size = new(340, LegHeight) };
        legs.Add(new Painting((canvas, _, box) => EveningFair.Legs(canvas, box), margin: 20, state: "wheel's legs"));
        wheel = new SceneObject("Wheel", place) { Size = new(Size), IsCalm = true };
        wheel.Add(new Painting((canvas, _, box) => EveningFair.Wheel(canvas, box), margin: 30, state: "big wheel"));
        for (var i = 0; i < CabinCount; i++)
        {
            var tone = Sweets.All[i % Sweets.All.Count];
            var cabin = new SceneObject("Cabin", place) { Pivot = new(0.5f, 1), Size = CabinSize, IsCalm = true };
            cabin.Add(new Painting((canvas, _, box) => EveningFair.Cabin(canvas, box, tone), 4, ("cabin", tone))
            {
                Drifts = true,
            });
            cabins.Add(cabin);
        }

        Turn(0);
    }

    /// <summary>
    /// The angle comes from the clock and isn't summed up per frame, so uneven frames can't change
    /// the speed. One turn takes 360 / 7, or about 51 seconds.
    /// </summary>
    protected override void OnUpdate() => Turn((float)(Stage.Clock.RealNow * Speed % 360));

    void Turn(float degrees)
    {
        wheel.Rotation = degrees;
        foreach (var (i, cabin) in cabins.Index())
        {
            // Cabins are 45 degrees apart. With the wheel at 0, cabin 2 is at 90 degrees and so at
            // (0, 280), the top of the rim.
            var (sine, cosine) = MathF.SinCos((degrees + i * 360f / CabinCount) * MathF.PI / 180);
            cabin.Position = new Vector2(cosine, sine) * Size / 2;
        }
    }
}
