using Glyphora.Client;

namespace Glyphora.Player;

/// <summary>
/// Watches the balances that the player sees. One that has rested for a while and says something else than what they
/// own is an error in every script, and so is one that says less than they have read before, though nothing was spent.
/// </summary>
sealed class Balances(Session session)
{
    /// <summary>In seconds. Coins that a show holds back begin anew when they fly.</summary>
    const double Rest = 4;

    readonly Reading[] readings =
    [
        new(CurrencyType.Credits, () => App.Player.Credits), new(CurrencyType.GoldenCurrency, () => App.Player.Stars),
    ];

    Dictionary<CurrencyStatView, (decimal Shown, decimal Owned, decimal Unseen, double Since)> wrong = [];
    Dictionary<CurrencyStatView, decimal> last = [];

    /// <summary>
    /// The coins that the player has won with a level and is still to see: they are at its end, or something else lies
    /// before the game. Who plays on has seen them.
    /// </summary>
    decimal HeldBack =>
        !Sight.IsClear || Levels.Any(level => level.IsCounted || level.IsGameComplete)
            ? CurrencyController.HeldBack
            : 0;

    /// <summary>The coins that an open gift is still to bring out, whatever comes before them.</summary>
    decimal LeftInGift =>
        session.Stage.Scenes.FindAll<GiftRewardUI>().Any() ? CurrencyController.Unseen : 0;

    IEnumerable<MainController> Levels => session.Stage.Scenes.FindAll<MainController>(evenInactive: true);

    public void Look()
    {
        var now = session.Stage.Clock.RealNow;
        foreach (var reading in readings)
            reading.Follow(now);
        var (before, shownBefore) = (wrong, last);
        (wrong, last) = ([], []);
        foreach (var view in session.Stage.Scenes.FindAll<CurrencyStatView>())
        {
            var (shown, owned) = (view.Text.CurrentTextValue, Owned(view));
            if (shown < 0)
                session.Errors.Add($"After {now:0.0} seconds, a balance says {shown} × {view.Currency.Picture}.");
            if (!session.Eyes.Sees(view.Object))
                continue;

            last[view] = shown;
            if (shownBefore.TryGetValue(view, out var earlier) && earlier == shown && !view.Currency.IsGain &&
                Array.Find(readings, each => each.Type == view.Type) is { } reading && !reading.Accepts(shown))
            {
                session.Errors.Add($"After {now:0.0} seconds, a balance says {shown} × {view.Currency.Picture}. " +
                    "The player has read more before, and has spent nothing since.");
            }

            if (shown == owned)
                continue;

            var unseen = CurrencyController.Unseen;
            var since = before.TryGetValue(view, out var then) &&
                (then.Shown, then.Owned, then.Unseen) == (shown, owned, unseen)
                    ? then.Since
                    : now;
            if (since <= now - Rest)
            {
                session.Errors.Add($"After {now:0.0} seconds, a balance has rested at a wrong number. " +
                    $"It says {shown} × {view.Currency.Picture}, and the player owns {owned}.");
                since = double.PositiveInfinity; // once is enough
            }

            wrong[view] = (shown, owned, unseen, since);
        }
    }

    decimal Owned(CurrencyStatView view)
    {
        if (view.Type != CurrencyType.Credits)
            return view.Currency.Balance();

        var (coins, held) = (App.Player.Credits, HeldBack + LeftInGift);
        return coins < held ? coins : coins - held; // with fewer, the player has paid with those that are held back
    }

    /// <summary>What the player has read in balances at rest, on whatever screen.</summary>
    sealed class Reading(CurrencyType type, Func<decimal> owned)
    {
        decimal last, read;
        double spentAt;

        public CurrencyType Type => type;

        public void Follow(double now)
        {
            if (owned() < last)
                spentAt = now;
            if (Math.Abs(now - spentAt) < Rest)
                read = 0; // a show may tell of it only at its end
            last = owned();
        }

        /// <returns>False if the number has gone back.</returns>
        public bool Accepts(decimal shown)
        {
            var isLess = shown < read;
            if (shown <= last)
                read = shown;
            return !isLess;
        }
    }
}
