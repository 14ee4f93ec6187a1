using Glyphora.Client;

namespace Glyphora.Player;

/// <summary>
/// Watches the balances that the player sees. One that has rested for a while and says something else than what they
/// own is an error in every script.
/// </summary>
sealed class Balances(Session session)
{
    /// <summary>
    /// In seconds. The longest show that holds coins back in plain sight is that of the spins: the drums turn, and then
    /// the coins fly.
    /// </summary>
    const double Rest = 4;

    Dictionary<CurrencyStatView, (decimal Shown, decimal Owned, double Since)> wrong = [];

    /// <summary>
    /// The coins in a gift that is there to be opened: the player has solved the level that brought it, and is still at
    /// its end.
    /// </summary>
    decimal InGift =>
        Levels.Any(level => level.IsCounted || level.IsGameComplete) ? CurrencyController.InUnopenedGift : 0;

    IEnumerable<MainController> Levels => session.Stage.Scenes.FindAll<MainController>(evenInactive: true);

    public void Look()
    {
        var now = session.Stage.Clock.RealNow;
        var before = wrong;
        wrong = [];
        foreach (var view in session.Stage.Scenes.FindAll<CurrencyStatView>())
        {
            var (shown, owned) = (view.Text.CurrentTextValue, Owned(view));
            if (shown == owned || !session.Eyes.Sees(view.Object))
                continue;

            var since = before.TryGetValue(view, out var last) && (last.Shown, last.Owned) == (shown, owned)
                ? last.Since
                : now;
            if (since <= now - Rest)
            {
                session.Errors.Add($"After {now:0.0} seconds, a balance has rested at a wrong number. " +
                    $"It says {shown} × {view.Currency.Picture}, and the player owns {owned}.");
                since = double.PositiveInfinity; // once is enough
            }

            wrong[view] = (shown, owned, since);
        }
    }

    decimal Owned(CurrencyStatView view)
    {
        if (view.Type != CurrencyType.Credits)
            return view.Currency.Balance();

        var coins = App.Player.Credits;
        return coins < InGift ? coins : coins - InGift; // with fewer, the player has paid with those in the gift
    }
}
