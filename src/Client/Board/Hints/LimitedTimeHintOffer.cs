namespace Glyphora.Client;

/// <summary>A discount on one kind of hint, for some minutes.</summary>
/// <param name="price">What that hint usually costs.</param>
public sealed class LimitedTimeHintOffer(TokenHintType kind, Func<decimal> price)
{
    bool isEnabled;
    DateTime end;
    decimal discount;

    public bool IsAvailable => isEnabled && RemainingDuration > TimeSpan.Zero;

    public TimeSpan RemainingDuration => end - DateTimeCheat.UtcNow;

    /// <summary>The discount in percent.</summary>
    public decimal Discount => discount;

    public decimal Cost => Reduce(price(), discount);

    /// <summary>Reads the player's current offer, if there is one.</summary>
    public void Check() => isEnabled = App.Player.GetLimitedTimeHintOffer(kind, out end, out discount);

    /// <summary>The reduced price, rounded to tens. A price halfway between two tens goes to the even one.</summary>
    public static decimal Reduce(decimal price, decimal discount) =>
        Math.Max(0, Math.Round(price * (100 - discount) / 1000, MidpointRounding.ToEven) * 10);
}
