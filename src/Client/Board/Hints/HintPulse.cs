namespace Glyphora.Client;

/// <summary>Decides when a hint button may pulse to draw attention.</summary>
public sealed class HintPulse
{
    const int MostInChallenge = 2;

    static readonly TimeSpan Pause = TimeSpan.FromMinutes(2);

    int count;
    DateTime last;

    /// <summary>Starts counting anew for a new level.</summary>
    public void Reset() => (count, last) = (0, DateTime.MinValue);

    /// <summary>
    /// Whether the button pulses now. It does so only for a player who can pay for the hint, and not too often. If the
    /// answer is yes, it counts as a pulse.
    /// </summary>
    public bool TryPulse(bool canPay, bool isDailyChallenge, DateTime now)
    {
        if (!canPay || (isDailyChallenge ? count >= MostInChallenge : now - last < Pause))
            return false;

        count++;
        last = now;
        return true;
    }
}
