namespace Glyphora.Client.Features.Clubs;

/// <summary>A price that the player pays once the server has granted what it is for.</summary>
/// <param name="Id">The request carries it, and the server's replies list it among the bills that were granted.</param>
public sealed record Bill(string Id, decimal Amount, string Source, bool InCoins);

/// <summary>
/// The prices that wait for the server's answer. If the answer is lost, the next reply names the bill among those that
/// were granted, and it is paid then.
/// </summary>
public sealed class Bills
{
    const string Key = "leagues_open_bills";

    /// <summary>
    /// How many bills stay open. A bill that never reached the server is dropped when this many newer ones have come.
    /// </summary>
    const int MostOpen = 8;

    readonly HashSet<string> underWay = [];

    public bool IsUnderWay => underWay.Count > 0;

    static List<Bill> Open
    {
        get => Json.Read<List<Bill>>(Stage.Settings.GetString(Key))?.FindAll(bill => bill is { Amount: >= 0 }) ?? [];
        set => Stage.Settings.SetString(Key, Json.Write(value));
    }

    /// <summary>
    /// Opens a bill. Its request must end with <see cref="Pay"/> or <see cref="Fail"/>. A second try for the same thing
    /// gets the same bill, because the server may have granted the first.
    /// </summary>
    public Bill Write(decimal amount, string source, bool inCoins)
    {
        var bill = new Bill($"{Guid.NewGuid():N}", amount, source, inCoins);
        if (Open.Find(open => open == bill with { Id = open.Id } && !underWay.Contains(open.Id)) is { } earlier)
            bill = earlier;
        else
            Open = [.. Open.TakeLast(MostOpen - 1), bill];
        underWay.Add(bill.Id);
        return bill;
    }

    /// <summary>
    /// Takes the money, though no more than the player has by now, and closes the bill in the same save.
    /// </summary>
    public void Pay(Bill bill)
    {
        var player = App.Player;
        underWay.Remove(bill.Id);
        Open = Open.FindAll(open => open.Id != bill.Id);
        if (bill.InCoins)
            CurrencyController.DebitBalance(Math.Min(bill.Amount, player.Credits), bill.Source, animated: false);
        else
        {
            player.AddGems(-Math.Min(bill.Amount.Whole(), player.Gems), bill.Source, spends: true);
            CurrencyController.HandleBalanceChanged(CurrencyType.Gems);
        }
    }

    /// <summary>
    /// Ends a request that failed. The bill stays open: the server may have granted it, and only its answer was lost.
    /// </summary>
    public void Fail(Bill bill) => underWay.Remove(bill.Id);

    /// <summary>Pays the bills that the server has granted, except those whose own answer is still awaited.</summary>
    public void Settle(List<object?>? granted)
    {
        if (granted is not { Count: > 0 })
            return;

        foreach (var bill in Open.Where(bill => granted.Contains(bill.Id) && !underWay.Contains(bill.Id)))
            Pay(bill);
    }
}
