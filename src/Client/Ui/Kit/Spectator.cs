using System.Collections;

namespace Glyphora.Client;

/// <summary>
/// A player who looks on while something is shown. They hurry it by a click, but not by the second half of the double
/// click that has begun it, and that of their own doesn't hit what the end of the show brings.
/// </summary>
public sealed class Spectator
{
    readonly Pointer pointer = Stage.Current.Input.Pointer;
    readonly int presses;

    public Spectator()
    {
        Stage.Current.Input.HearOnce();
        presses = pointer.Presses;
    }

    /// <summary>Whether they have clicked. Once they have, nothing makes them wait any more.</summary>
    public bool IsImpatient
    {
        get
        {
            if (!field && pointer.Presses > presses)
            {
                field = true;
                Stage.Current.Input.HearOnce();
            }

            return field;
        }
    }

    /// <summary>Waits until a step of the show is over, or finishes it.</summary>
    public IEnumerator Watch(Tween step)
    {
        yield return Wait.Until(() => step.IsOver || IsImpatient);
        step.Finish();
    }

    public Wait Rest(double seconds)
    {
        var pause = Wait.Seconds(seconds);
        return Wait.Until(() => pause.IsOver || IsImpatient);
    }
}
