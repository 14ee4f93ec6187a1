namespace Glyphora.Client;

/// <summary>When one of the hint buttons may draw attention to itself.</summary>
public sealed class HintPulse
{
    const int MostInChallenge = 2;

    static readonly TimeSpan Pause = TimeSpan.FromMinutes(2);

    int count;
    DateTime last;

    /// <summary>A new level has begun.</summary>
    public void Reset() => (count, last) = (0, DateTime.MinValue);

    /// <summary>Takes one, if it may: only a player who could use the hint, and not all the time.</summary>
    public bool TryPulse(bool canPay, bool isDailyChallenge, DateTime now)
    {
        if (!canPay || (isDailyChallenge ? count >= MostInChallenge : now - last < Pause))
            return false;

        count++;
        last = now;
        return true;
    }
}
