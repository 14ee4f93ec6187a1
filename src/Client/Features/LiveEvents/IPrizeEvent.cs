namespace Glyphora.Client.Features.LiveEvents;

/// <summary>
/// An event with a prize that waits until the player collects it. When the event goes, a prize that still waits is paid
/// by itself, even if the game was closed then or the player has another language.
/// </summary>
public interface IPrizeEvent
{
    /// <summary>
    /// Pays what waits, and marks it as paid. The run goes on where it is if an operator puts it back. What ends it is
    /// <see cref="TZEventHandler.ForgetRun"/>.
    /// </summary>
    void PayWaitingPrize();

    /// <summary>
    /// Whether the stored progress belongs to this run. Another run may have begun since, which keeps what it has.
    /// </summary>
    bool Remembers(GameEventV2 run);

    /// <summary>
    /// Pays what still waits when an event goes. No popup shows it, so the balances count up at once.
    /// </summary>
    static void Settle(TZEventHandler handler)
    {
        if (handler is not IPrizeEvent prize)
            return;

        prize.PayWaitingPrize();
        CurrencyController.HandleBalanceChanged(CurrencyType.Credits, animated: true);
    }
}
