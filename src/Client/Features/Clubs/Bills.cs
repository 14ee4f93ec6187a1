namespace Glyphora.Client.Features.Clubs;

/// <param name="Id">It goes with the request, and the server names it for as long as it remembers the yes.</param>
public sealed record Bill(string Id, decimal Amount, string Source, bool InCoins);

/// <summary>
/// What the player owes if the server agrees. If the answer is lost, to a kill or on the way, the next reply names the
/// bill among those that were granted, and it is paid then.
/// </summary>
public sealed class Bills
{
    const string Key = "leagues_open_bills";

    /// <summary>One that never reached the server stays open, until so many later ones have pushed it out.</summary>
    const int MostOpen = 8;

    readonly HashSet<string> underWay = [];

    public bool IsUnderWay => underWay.Count > 0;

    static List<Bill> Open
    {
        get => Json.Read<List<Bill>>(Stage.Settings.GetString(Key))?.FindAll(bill => bill is { Amount: >= 0 }) ?? [];
        set => Stage.Settings.SetString(Key, Json.Write(value));
    }

    /// <summary>
    /// Its request must end with <see cref="Pay"/> or <see cref="Fail"/>. Whoever tries again, since no answer came, gets
    /// the same bill again: the server may have granted it.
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

    /// <summary>Takes no more than the player has by now, in one save with the end of the bill.</summary>
    public void Pay(Bill bill)
    {
        var player = App.Player;
        underWay.Remove(bill.Id);
        Open = Open.FindAll(open => open.Id != bill.Id);
        if (bill.InCoins)
            player.AddCredits(-Math.Min(bill.Amount, player.Credits), bill.Source);
        else
            player.AddGems(-Math.Min(bill.Amount.Whole(), player.Gems), bill.Source);
        CurrencyController.HandleBalanceChanged(bill.InCoins ? CurrencyType.Credits : CurrencyType.Gems);
    }

    /// <summary>It stays open: the server may have agreed without being heard.</summary>
    public void Fail(Bill bill) => underWay.Remove(bill.Id);

    /// <summary>Pays what was granted, unless its own answer is still awaited.</summary>
    public void Settle(List<object?>? granted)
    {
        if (granted is not { Count: > 0 })
            return;

        foreach (var bill in Open.Where(bill => granted.Contains(bill.Id) && !underWay.Contains(bill.Id)))
            Pay(bill);
    }
}
