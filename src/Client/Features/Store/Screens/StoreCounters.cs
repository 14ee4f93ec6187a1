using System.Collections;
using System.Numerics;
using Glyphora.Client.Painters;
using static Glyphora.Client.Features.Store.PackagesManager;

namespace Glyphora.Client.Features.Store;

/// <summary>
/// The counters of what the player owns, at the top of the store. Coins always have one, and so do gems where there are
/// any. Any other counter is hung on the awning when some of its goods are bought, or beside the coins where a card
/// stands below them.
/// </summary>
sealed class StoreCounters
{
    public const float SecondsForEach = 0.9f;

    const float Pitch = 236, BesideGems = 28, TopRow = -66;

    /// <summary>Goods that aren't shown here, because the feature to which they belong shows them.</summary>
    static readonly string[] Unshown = [PET_CARDS, DICE_ROLLS, KEYS];

    static readonly Dictionary<string, Currency> Others = new()
    {
        [GEMS] = Currency.Gems with { IsShown = true },
        [GOLDEN_CURRENCY] = Currency.GoldenApples,
        [PETS_FOOD] = Currency.PetFood,
        [HINTS_A] = Currency.Hints,
        [HINTS_B] = Currency.MegaHints,
        [HINTS_C] = Currency.PickerHints,
    };

    readonly Dictionary<string, (Currency Currency, CurrencyCollectAnimation Flight)> shown = [];
    readonly SceneObject stall;
    readonly Queue<float> besideCoins = [];
    readonly float belowY;
    int hung;

    /// <param name="besideCoins">For how many there is room in the row of the coins.</param>
    public StoreCounters(SceneObject stall, float belowY, int besideCoins = 0)
    {
        this.stall = new SceneObject("Counters", stall).Fill().KeepInCorner(1);
        this.belowY = belowY;
        var coins = Currency.Coins.Position.X;
        var gems = coins - Pitch - BesideGems;
        for (var i = 0; i < besideCoins; i++)
            this.besideCoins.Enqueue(gems - Pitch * i);
        Add(CREDITS, Currency.Coins, new(coins, TopRow));
        if (!App.GetBehavior().MetaGameBehavior.GemsUnlocked)
            return;

        Add(GEMS, Others[GEMS], new(gems, TopRow));
        this.besideCoins.TryDequeue(out _);
    }

    /// <summary>Whether the counters follow the balances. During a purchase they wait until its goods fly.</summary>
    public bool Follow
    {
        set
        {
            foreach (var (_, flight) in shown.Values)
            {
                flight.StatView.AutoUpdate = value;
                if (value && flight.StatView.ArtificalTargetBalance == null)
                    flight.StatView.UpdateBalance(instantly: true);
            }
        }
    }

    /// <summary>
    /// Lets the goods fly into their counters, one kind after the other. After a click, none waits for the others.
    /// </summary>
    public IEnumerator Collect(PurchaseModel purchase, SceneObject from, float secondsForEach = SecondsForEach)
    {
        var spectator = new Spectator();
        foreach (var goods in Goods.In(purchase).Where(goods => !Unshown.Contains(goods.Key)))
        {
            if (!shown.ContainsKey(goods.Key) && Others.TryGetValue(goods.Key, out var other))
                Hang(goods.Key, other);
            if (shown.TryGetValue(goods.Key, out var counter))
            {
                var balance = counter.Currency.Balance();
                counter.Flight.Play(balance - goods.Amount, balance, originObject: from);
            }

            yield return spectator.Rest(secondsForEach);
        }
    }

    void Hang(string key, Currency currency)
    {
        var place = besideCoins.TryDequeue(out var x)
            ? new Vector2(x, TopRow)
            : new Vector2(-131 - Pitch * hung++, belowY);
        var board = new SceneObject("Board", stall)
        {
            Anchor = Vector2.One, Position = place, Size = new(currency.Width + 20, BalancePill.Height + 20),
        };
        board.Add(new Painting(Stall.Plaque, margin: 24, state: "plaque"));
        board.Grow(1, 0.3f, Ease.OutBack, from: 0);
        Add(key, currency, place).StatView.Object.Grow(1, 0.3f, Ease.OutBack, from: 0);
    }

    CurrencyCollectAnimation Add(string key, Currency currency, Vector2 position)
    {
        var flight = CurrencyCollectAnimation.Add(stall, currency, Vector2.One, position);
        shown[key] = (currency, flight);
        return flight;
    }
}
