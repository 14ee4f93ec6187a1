using System.Collections;
using Glyphora.Client.Features.GoldenMultiplier;
using Glyphora.Client.Features.Tickets;

namespace Glyphora.Client;

/// <summary>Lets features pay out and charge the golden currency, the golden apples.</summary>
public static class GoldenApplesManager
{
    const string FtuxShown = "gaFtuxShown";

    sealed class State
    {
        public readonly Happening<int> Awarded = new("golden currency paid out");
        public bool LeagueInfoAlreadyUpdated;
        public Routine? Explaining;
    }

    /// <summary>
    /// Raised when golden currency was paid out, with the amount including the bonus of subscriptions.
    /// </summary>
    public static Happening<int> OnAppleAwarded => Stage.One<State>().Awarded;

    /// <summary>
    /// Whether the clubs already know what the streaks of this level have earned. The leaderboard then doesn't add it.
    /// </summary>
    public static bool LeagueInfoAlreadyUpdated
    {
        get => Stage.One<State>().LeagueInfoAlreadyUpdated;
        set => Stage.One<State>().LeagueInfoAlreadyUpdated = value;
    }

    /// <summary>Whether the player has seen the explanation of the currency. This can't be undone.</summary>
    public static bool GoldenAppleFtuxShown
    {
        get => CPlayerPrefs.GetBool(FtuxShown);
        set => CPlayerPrefs.SetBool(FtuxShown, true);
    }

    /// <param name="source">The source for the analytics; empty if it isn't reported.</param>
    /// <param name="ignoreSubscriptionBonus">Whether to pay exactly this much.</param>
    /// <returns>What was paid out, bonus included.</returns>
    public static int CreditBalance(
        int earnedAmount, string source, bool ignoreSubscriptionBonus = false, string subSource = "",
        bool skipTracking = false, Extras? additionalParams = null)
    {
        var player = App.Player;
        var amount = ignoreSubscriptionBonus ? earnedAmount : WithSubscriptionBonus(earnedAmount);
        if (!GoldenAppleFtuxShown && !GoldenApplesFeedbackController.IsNewGoldenAppleFeedbackWordEnabled &&
            GameEcon.IsEnabledAndLevelMet(player.Level, App.GetGameEcon().GoldenAppleFtuxLevel))
            ExplainInPause();

        amount = player.AddStars(amount, source);
        if (source != "" && !skipTracking)
            player.TrackNonCoinReward(source, subSource, "Golden Currency", $"{amount}", additionalParams);
        OnAppleAwarded.Raise(amount);
        return amount;
    }

    /// <returns>Whether the player could pay. If not, nothing has happened.</returns>
    public static bool DebitBalance(int amount, string source, Extras? additionalParams = null)
    {
        if (amount < 0)
            throw new ArgumentOutOfRangeException(nameof(amount), amount, $"A price can't be negative ({source})");
        if (App.Player.Stars < amount)
            return false;

        App.Player.AddStars(-amount, source, spends: true);
        Stage.Current.Input.HearOnce(); // a double click pays once
        App.Player.TrackGoldenCurrencySpent(amount, source, additionalParams);
        return true;
    }

    /// <summary>The amount with the bonus of each golden ticket, unless they add to the multiplier.</summary>
    public static int WithSubscriptionBonus(int amount)
    {
        if (GoldenMultiplierManager.IsAvailable)
            return amount;

        foreach (var ticket in TZSubscriptionManager.GoldenKinds)
        {
            if (TZSubscriptionManager.IsSubscriptionActived(ticket))
                amount += TZSubscriptionManager.GetAdditionalPoints(amount, ticket);
        }

        return amount;
    }

    /// <summary>
    /// Explains the currency as soon as the player pauses, so that it takes no word from their hand. If they leave
    /// before, the next payment tries again.
    /// </summary>
    static void ExplainInPause()
    {
        if (Stage.One<State>().Explaining is not { IsOver: false })
            Stage.One<State>().Explaining = TZWindowManager.Instance?.Run(Explain());

        static IEnumerator Explain()
        {
            yield return Sight.Pause();
            TZGoldenApplesInfoPopup.Show();
        }
    }
}
