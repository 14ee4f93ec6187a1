namespace Glyphora.Client;

public enum CurrencyType
{
    Credits = 0,
    Gems = 1,
    GoldenCurrency = 2,
    Spins = 3,
    Hints_A = 4,
    Hints_B = 5,
    Hints_C = 6,
    None = 7,
}

/// <summary>Lets features pay out and charge coins, and listen to changes of balances.</summary>
public static class CurrencyController
{
    sealed class State
    {
        public readonly Dictionary<CurrencyType, Action?> Changed = [];
        public decimal Unseen, InGift;
        public MainController? WonIn;
    }

    static State One => Stage.One<State>();

    /// <summary>
    /// The coins in a gift that the player has won in a level but is still to open. Balances leave them out, whatever
    /// else comes in, for as long as the level is there.
    /// </summary>
    public static decimal InUnopenedGift
    {
        get => One.WonIn.Alive() == null ? 0 : One.InGift;
        set => (One.InGift, One.WonIn, One.Unseen) = (value, MainController.Instance, 0);
    }

    /// <summary>The player's coins without those in an unopened gift.</summary>
    public static decimal OpenBalance => GetBalance() - InUnopenedGift;

    /// <summary>The coins that a popup has paid and is still to show. Without a popup, there are none.</summary>
    public static decimal Unseen
    {
        get
        {
            if (Sight.IsClear)
                CountUnseen(); // or the next popup would leave them out again
            return One.Unseen;
        }
    }

    public static decimal GetBalance() => App.Player.Credits;

    /// <summary>Pays out coins, which the displays show at once.</summary>
    /// <param name="animated">Whether the displays count up.</param>
    public static void CreditBalance(decimal value, string source, Extras? extraParams = null, bool animated = true)
    {
        CreditBeforeShow(value, source, extraParams);
        HandleBalanceChanged(CurrencyType.Credits, animated);
    }

    /// <summary>
    /// Pays out coins that the player is about to see, as by <see cref="CoinGrid.Play"/>. Until then, the displays
    /// leave them out, for as long as a popup is there to show them.
    /// </summary>
    public static void CreditBeforeShow(
        decimal value, string source, Extras? extraParams = null, string subSource = "")
    {
        App.Player.AddCredits(value, source, subSource, extraParams);
        if (!Sight.IsClear)
            One.Unseen += value;
    }

    /// <summary>Called when the show of coins begins, or when there will be none.</summary>
    public static void CountUnseen() => One.Unseen = 0;

    /// <returns>Whether the player could pay. If not, nothing has happened.</returns>
    public static bool DebitBalance(decimal value, string source, Extras? extraParams = null, bool animated = true)
    {
        if (value < 0)
            throw new ArgumentOutOfRangeException(nameof(value), value, $"A price can't be negative ({source})");
        if (GetBalance() < value)
            return false;

        App.Player.AddCredits(-value, source, extraParams: extraParams, spends: true);
        Stage.Current.Input.HearOnce(); // a double click pays once
        if (OpenBalance < 0) // who has paid with a closed gift's coins sees what is left
            InUnopenedGift = 0;
        HandleBalanceChanged(CurrencyType.Credits, animated);
        return true;
    }

    /// <summary>Updates listeners and displays after a balance was changed directly on the player's record.</summary>
    /// <param name="animated">Whether the displays count up.</param>
    public static void HandleBalanceChanged(CurrencyType currency, bool animated = false)
    {
        if (currency == CurrencyType.Credits)
            CountUnseen();
        TellListeners(currency);
        UpdateStatViews(animated);
    }

    public static void AddCurrencyListener(Action listener, CurrencyType currency) =>
        One.Changed[currency] = One.Changed.GetValueOrDefault(currency) + listener;

    public static void RemoveCurrencyListener(Action listener, CurrencyType currency) =>
        One.Changed[currency] = One.Changed.GetValueOrDefault(currency) - listener;

    /// <summary>Calls the listeners. If one fails, the player still gets what they have paid for.</summary>
    static void TellListeners(CurrencyType currency)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(One.Changed.GetValueOrDefault(currency)))
            Log.Try(listener, $"A feature failed when the balance of {currency} changed");
    }

    static void UpdateStatViews(bool animated) => Bus.Post(
        null, Notifications.CoinsStatViewUpdate, new Dictionary<string, object?> { ["animate"] = animated });
}
