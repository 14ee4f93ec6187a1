/*
 * Plays a shot by switching between a drawn and a released picture of the wood and hiding the
 * resting arrow, then returns to the state the constructor set up.
 */
using System.Collections;

namespace Glyphora.Minigames.TwistyArrow;

/// <summary>The bow. Its position is that of the tip of the arrow that rests on it.</summary>
public sealed class WordBow : Component
{
    const float ReleaseTime = 0.01f, RedrawTime = 0.35f;

    readonly SceneObject drawn, released, staticArrow;

    public WordBow(SceneObject place)
    {
        (drawn, released) = (Picture(isDrawn: true), Picture(isDrawn: false));
        staticArrow = FlyingArrow.Add(place, y: 0).Object;

        SceneObject Picture(bool isDrawn)
        {
            var bow = new SceneObject("Wood", place, active: isDrawn) { Pivot = new(0.5f, 1), Size = new(440, 190) };
            bow.Add(new Painting(
                (canvas, look, box) => Archery.PaintBow(canvas, look, box, isDrawn), margin: 24, ("bow", isDrawn)));
            return bow;
        }
    }

    public void OnFire()
    {
        MinigameAudioController.PlayGameSpecificSound("Bow", volume: 0.5f);
        // A shot within 0.36 seconds of the last would otherwise leave the older routine running,
        // and it would bring the arrow back in the middle of the new shot.
        StopRoutines();
        Run(Shoot());
    }

    IEnumerator Shoot()
    {
        staticArrow.IsOn = false;
        // An interrupted routine may have left the released picture on, so both pictures are set
        // again.
        drawn.IsOn = true;
        released.IsOn = false;
        yield return Wait.Seconds(ReleaseTime);
        drawn.IsOn = false;
        released.IsOn = true;
        released.PunchPosition(new(0, 14), seconds: 0.25f, vibrato: 12);
        yield return Wait.Seconds(RedrawTime);
        staticArrow.IsOn = true;
        drawn.IsOn = true;
        released.IsOn = false;
        staticArrow.MoveY(0, 0.1f, from: 40);
    }
}
