/*
 * Supplies a new player's starting balances and reports spending of coins, gems and golden
 * currency as analytics events. Each report method first drops a spend whose source is
 * Player.NotTracked, then sends one event with the amount and source. Coin spending also runs on
 * into TrackFirstDay, which keeps a running total and the milestones already reported in
 * Stage.Settings, so both last from one call to the next.
 */
namespace Glyphora.Client;

// What a new player starts with, and what the analytics hear of spending.
public partial class MetaGameBehavior
{
    const string SpentOnFirstDay = "PP_P_CSpent";

    /// <summary>
    /// Keep these in ascending order: the mark of the last entry is what tells TrackFirstDay that
    /// nothing is left to report.
    /// </summary>
    static readonly int[] Milestones = [500, 750, 1000];

    public virtual decimal PlayerInitialCoins => 200;
    public virtual int PlayerInitialGems => App.GetGameEcon().InitialPlayerGems;

    /// <summary>How the number of a level is written as its title.</summary>
    public virtual string GetTitleFormat() => "{0}";

    public virtual string GetLevelForTracking() => $"{App.Player.Level}";

    /// <summary>The product's own additions to the event.</summary>
    public virtual void TrackAdditionalNonCoinAwardParams(Dictionary<string, object?> parameters)
    {
    }

    public void TrackCreditsSpent(decimal amount, string source, decimal previousBalance, Extras? extraParams)
    {
        // Returning here also keeps the spend out of the first-day total.
        if (source == Player.NotTracked)
            return;

        TrackerManager.Instance.Track("Coins Spent", new Dictionary<string, object?>
        {
            ["Source"] = source,
            ["Coins Spent"] = amount,
            ["Current Coins"] = App.Player.Credits,
            ["Previous Balance"] = previousBalance,
            ["Current Lvl"] = GetLevelForTracking(),
        }.And(extraParams));
        // The absolute value makes a spend passed as a negative amount raise the total too.
        TrackFirstDay(Math.Abs(amount));
    }

    public void TrackGemsSpent(int amount, string source, int previousBalance)
    {
        if (source == Player.NotTracked)
            return;

        TrackerManager.Instance.Track("Gems Spent", new Dictionary<string, object?>
        {
            ["Source"] = source,
            ["Gems Spent"] = amount,
            ["Current Gems"] = App.Player.Gems,
            ["Previous Balance"] = previousBalance,
        });
    }

    public void TrackGoldenCurrencySpent(int amount, string source, Extras? additionalParams)
    {
        if (source == Player.NotTracked)
            return;

        TrackerManager.Instance.Track("Golden Currency Spent", new Dictionary<string, object?>
        {
            ["Amount Spent"] = amount,
            ["Source"] = source,
        }.And(additionalParams));
    }

    /// <summary>How much a player spends on the day they come says much about them.</summary>
    static void TrackFirstDay(decimal amount)
    {
        var settings = Stage.Settings;
        // The fallback, DateTime.MinValue, can't equal today, so a player without a stored date
        // isn't counted.
        var created = VLMDateTime.ParseInvariant(settings.GetString("PP_P_DateCreated"), DateTime.MinValue);
        if (created.Date != DateTimeCheat.Today || settings.HasKey($"{SpentOnFirstDay}_{Milestones[^1]}"))
            return;

        // The cap comes before the cast because a decimal too large for an int would throw. The
        // cast drops fractions: 450 stored plus 320.75 gives 770, which reaches 500 and 750 but
        // not 1000.
        var total = (int)Math.Min(settings.GetInt(SpentOnFirstDay) + amount, int.MaxValue);
        settings.SetInt(SpentOnFirstDay, total);
        foreach (var milestone in Milestones.Where(milestone => total >= milestone))
        {
            var mark = $"{SpentOnFirstDay}_{milestone}";
            // The total stays above a milestone once it is passed, so this mark stops later spends
            // from reporting it again.
            if (settings.HasKey(mark))
                continue;

            TrackerManager.Instance.Track($"coin_spent{milestone}");
            settings.SetInt(mark, 1);
        }
    }
}
