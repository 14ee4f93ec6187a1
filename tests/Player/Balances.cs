using Glyphora.Client;

namespace Glyphora.Player;

/// <summary>
/// Watches the balances that the player sees. One that has rested for a while and says something else than what they
/// own is an error in every script, and so is one that falls below what they have read before, though nothing was spent.
/// </summary>
sealed class Balances(Session session)
{
    /// <summary>In seconds. Coins that a show holds back begin anew when they fly.</summary>
    const double Rest = 4;

    readonly Dictionary<string, (decimal Read, decimal Owned)> known = [];
    Dictionary<CurrencyStatView, (decimal Shown, decimal Owned, decimal Unseen, double Since)> wrong = [];
    Dictionary<CurrencyStatView, decimal> last = [];

    /// <summary>
    /// The coins that the player has won with a level and is still to see: they are at its end, or something else lies
    /// before the game. Who plays on has seen them.
    /// </summary>
    static decimal HeldBack(IEnumerable<MainController> levels) =>
        !Sight.IsClear || levels.Any(level => level.IsCounted || level.IsGameComplete) ? CurrencyController.HeldBack : 0;

    IEnumerable<MainController> Levels => session.Stage.Scenes.FindAll<MainController>(evenInactive: true);

    public void Look()
    {
        var now = session.Stage.Clock.RealNow;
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
            Compare(view, shown, isAtRest: shownBefore.TryGetValue(view, out var earlier) && earlier == shown, now);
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

    /// <summary>Compares a balance at rest with what the player has read before, perhaps on another screen.</summary>
    void Compare(CurrencyStatView view, decimal shown, bool isAtRest, double now)
    {
        if (view.Currency.IsGain)
            return; // it begins anew with each level

        var name = view.Currency.Picture;
        var owned = view.Type == CurrencyType.Credits ? App.Player.Credits : view.Currency.Balance();
        var (read, ownedBefore) = known.GetValueOrDefault(name);
        if (owned < ownedBefore)
            read = 0; // something was spent
        if (isAtRest && shown < read)
        {
            session.Errors.Add($"After {now:0.0} seconds, a balance says {shown} × {name}. " +
                $"The player has read {read}, and has spent nothing since.");
        }

        known[name] = (isAtRest && shown <= owned ? shown : read, owned);
    }

    decimal Owned(CurrencyStatView view)
    {
        if (view.Type != CurrencyType.Credits)
            return view.Currency.Balance();

        var (coins, held) = (App.Player.Credits, HeldBack(Levels));
        return coins < held ? coins : coins - held; // with fewer, the player has paid with those that are held back
    }
}
