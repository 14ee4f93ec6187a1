using System.Numerics;
using Glyphora.Client.Features.Pets;

namespace Glyphora.Client;

/// <summary>The kinds of hints that there are tokens for.</summary>
public enum TokenHintType
{
    /// <summary>The regular hint.</summary>
    Hint_A = 1,

    /// <summary>The mega hint.</summary>
    Hint_B = 2,

    /// <summary>The hint whose place the player picks.</summary>
    Hint_C = 3,
}

// This part changes the player's balances. Positive amounts are given, negative ones taken, which only those may do who
// say that the player spends. No balance falls below 0 or exceeds the largest number. Each change is saved at once,
// because its source may be used up already.
public sealed partial class Player
{
    /// <summary>The source of a change that isn't reported to the analytics.</summary>
    public const string NotTracked = "Not Tracked";

    const string StarsLeftKey = "stars_left";

    /// <summary>Sources whose coins weren't free: they were bought, or only moved.</summary>
    static readonly string[] NotFreeCreditSources = ["PurchasesHandler", NotTracked];

    /// <summary>Raised when coins were added or taken, with the amount.</summary>
    public Happening<int> OnCreditsChanged { get; } = new("coins changed");

    /// <summary>Raised with the new balance of the golden currency.</summary>
    public Happening<int> OnStarsChanged { get; } = new("golden currency changed");

    /// <summary>The coins before the last change.</summary>
    public decimal PrevBalance { get; private set; }

    /// <summary>
    /// What the last purchase has left of the golden currency. The balance has only grown since, so it had no lower
    /// number.
    /// </summary>
    public int StarsLeft => Math.Min(Stage.Settings.GetInt(StarsLeftKey), Stars);

    /// <summary>The last changes, for the testers' pages.</summary>
    public List<string> FreeCoinsTrace { get; } = [];
    public List<string> NonCoinsAwardTrace { get; } = [];

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;
    static TrackerManager Tracker => TrackerManager.Instance;
    static bool IsPlayingDailyChallenge => LevelContext.Current.IsPlayingDailyChallenge;

    /// <summary>Features give and take coins by the <see cref="CurrencyController"/>.</summary>
    public void AddCredits(
        decimal amount, string source, string subSource = "", Extras? extraParams = null, bool doTrack = true,
        bool spends = false)
    {
        amount = Allowed(amount, spends, source);
        PrevBalance = Credits;
        Credits = amount > decimal.MaxValue - Credits ? decimal.MaxValue : Credits + amount;

        if (amount < 0)
        {
            Properties.CreditsPurchased += amount; // coins that were bought are spent first
            Properties.LastCoinSpent = DateTimeCheat.UtcNow;
        }

        SoftSave();
        if (doTrack)
            TrackCredits(amount, source, subSource, extraParams);
        OnCreditsChanged.Raise(amount.Whole());
    }

    /// <summary>Sets the coins without reporting it, for testers.</summary>
    public void SetCredits(decimal amount) => Credits = amount;

    public void AddGems(int amount, string source, bool spends = false)
    {
        amount = Allowed(amount, spends, source);
        var previous = Gems;
        Gems = Sum(Gems, amount);
        SoftSave();
        if (amount >= 0)
            return;

        Properties.LastGemSpent = DateTimeCheat.UtcNow;
        Meta.TrackGemsSpent(amount, source, previous);
    }

    /// <summary>Features give and take the golden currency by the <see cref="GoldenApplesManager"/>.</summary>
    /// <returns>What was added or taken.</returns>
    public int AddStars(int amount, string source = "", bool spends = false)
    {
        amount = Allowed(amount, spends, source);
        Stars = Sum(Stars, amount);
        if (amount < 0)
            Stage.Settings.SetInt(StarsLeftKey, Stars);
        return amount;
    }

    public void CreditHints(int amount, string source = "", Extras? additionalParams = null, bool spends = false)
    {
        amount = Allowed(amount, spends, source);
        Hints = Sum(Hints, amount);
        TellTokens(amount, source, "Tokenized Regular Hint", Notifications.OnHintInventoryChanged, additionalParams);
    }

    public void CreditMegaHints(int amount, string source = "", Extras? additionalParams = null, bool spends = false)
    {
        amount = Allowed(amount, spends, source);
        MegaHints = Sum(MegaHints, amount);
        TellTokens(amount, source, "Tokenized Mega Hint", Notifications.OnMegaHintInventoryChanged, additionalParams);
    }

    public void CreditPickerHints(int amount, string source = "", Extras? additionalParams = null, bool spends = false)
    {
        amount = Allowed(amount, spends, source);
        HintPicker = Sum(HintPicker, amount);
        TellTokens(
            amount, source, "Tokenized Picker Hint", Notifications.OnPickerHintInventoryChanged, additionalParams);
    }

    public void SetPetsFood(int amount) => Food = amount;

    /// <param name="spent">Says that pets eat the food, with details for the analytics.</param>
    public void AddPetsFood(
        int amount, string source = "", string subSource = "", Tracking_FoodSpent? spent = null,
        Extras? additionalParams = null)
    {
        amount = Allowed(amount, spends: spent != null, source);
        var previous = Food;
        Food = Sum(Food, amount);
        SoftSave();

        if (amount >= 1)
        {
            KLVPetsManager.Instance?.Tracking_LifetimeFoodIncreased(amount);
            if (source != "")
            {
                TrackNonCoinReward(source, subSource, "Food", $"{amount}", new Dictionary<string, object?>
                {
                    ["Previous Food"] = previous,
                    ["Current Food"] = Food,
                    ["Daily Challenge"] = IsPlayingDailyChallenge,
                }.And(additionalParams));
            }
        }
        else if (spent != null && amount < 0)
        {
            Tracker.Track("Food Spent", new Dictionary<string, object?>
            {
                ["Amount Spent"] = spent.AmountSpent,
                ["Previous Food"] = spent.PreviousFood,
                ["Current Food"] = spent.CurrentFood,
            });
        }
    }

    public void TrackGoldenCurrencySpent(int amount, string source, Extras? additionalParams = null) =>
        Meta.TrackGoldenCurrencySpent(amount, source, additionalParams);

    public void TrackNonCoinReward(
        string source, string subSource = "", string rewardType = "", string rewardAmount = "",
        Extras? additionalParams = null)
    {
        var parameters = new Dictionary<string, object?> { ["Source"] = source };
        AddUnlessEmpty(parameters, "Sub Source", subSource);
        AddUnlessEmpty(parameters, "Amount", rewardAmount);
        AddUnlessEmpty(parameters, "Type", rewardType);
        parameters.And(additionalParams);
        Meta.TrackAdditionalNonCoinAwardParams(parameters);
        Tracker.Track("NonCoin Award", parameters);
        Trace(NonCoinsAwardTrace, rewardType, rewardAmount, source, subSource);
    }

    /// <summary>Makes one kind of hint cheaper for a while. This ends any discount that runs.</summary>
    /// <param name="discount">The discount in percent.</param>
    /// <param name="duration">The duration in minutes.</param>
    public void CreditLimitedTimeHintOffer(
        TokenHintType hintType, int discount, int duration, string source, Extras? additionalParams = null)
    {
        LimitedTimeHintDiscount = new Dictionary<string, string>
        {
            ["HintType"] = $"{hintType}",
            ["Discount"] = $"{discount}",
            ["Duration"] = $"{duration}",
            ["TriggerDT"] = VLMDateTime.SerializeInvariant(DateTimeCheat.UtcNow),
        };

        var kind = hintType switch
        {
            TokenHintType.Hint_A => "Normal",
            TokenHintType.Hint_B => "Mega",
            _ => "Picker",
        };
        TrackNonCoinReward(source, "", $"{kind} Hint Discount", "1", additionalParams);
    }

    public bool GetLimitedTimeHintOffer(TokenHintType type) => GetLimitedTimeHintOffer(type, out _, out _);

    /// <summary>Whether a discount on this kind of hint runs, until when, and how many percent it takes off.</summary>
    public bool GetLimitedTimeHintOffer(TokenHintType type, out DateTime end, out decimal discount)
    {
        var offer = LimitedTimeHintDiscount;
        end = DateTimeCheat.UtcNow;
        if (!decimal.TryParse(offer.GetValueOrDefault("Discount"), out discount) ||
            !DateTime.TryParse(offer.GetValueOrDefault("TriggerDT"), out var start) ||
            !int.TryParse(offer.GetValueOrDefault("Duration"), out var minutes) ||
            offer.GetValueOrDefault("HintType") != $"{type}")
            return false;

        // The clock may have been set back a little, but no offer begins days from now.
        if (start > end.AddDays(1) || minutes < 0 || discount is < 0 or > 100)
            return false;

        end = start.AddMinutes(minutes);
        return end > DateTimeCheat.UtcNow;
    }

    /// <summary>
    /// What a balance changes by. A prize below 0 comes from a wrong number in the tuning, and takes nothing away.
    /// </summary>
    static T Allowed<T>(T amount, bool spends, string source) where T : INumber<T>
    {
        if (spends || amount >= T.Zero)
            return amount;

        Log.Error($"The prize \"{source}\" is {amount}, and so gives nothing.");
        return T.Zero;
    }

    static int Sum(int balance, int amount) => (int)Math.Clamp((long)balance + amount, 0, int.MaxValue);

    void TrackCredits(decimal amount, string source, string subSource, Extras? extraParams)
    {
        if (amount < 0)
            Meta.TrackCreditsSpent(amount, source, PrevBalance, extraParams);
        else if (amount == 0)
            TrackNonCoinReward(source, subSource, additionalParams: extraParams);
        else if (!NotFreeCreditSources.Contains(source))
            TrackCreditsGained(amount, source, subSource, extraParams);
    }

    void TrackCreditsGained(decimal amount, string source, string subSource, Extras? extraParams)
    {
        var parameters = new Dictionary<string, object?> { ["Source"] = source };
        AddUnlessEmpty(parameters, "Sub Source", subSource);
        parameters["Amount Collected"] = amount;
        parameters["Current Coins"] = Credits;
        parameters["Previous Balance"] = PrevBalance;
        if (Meta.DailyChallengeSupported)
            parameters["Daily Challenge"] = IsPlayingDailyChallenge;
        parameters.And(extraParams);
        Tracker.Track("Free Coins", parameters);
        Trace(FreeCoinsTrace, $"{PrevBalance}", $"{amount}", source, subSource);
    }

    void TellTokens(int amount, string source, string type, string notification, Extras? additionalParams)
    {
        SoftSave();
        if (source != "" && amount >= 1)
            TrackNonCoinReward(source, "", type, $"{amount}", additionalParams);
        Bus.Post(null, notification);
    }

    static void AddUnlessEmpty(Dictionary<string, object?> parameters, string key, string value)
    {
        if (value != "")
            parameters[key] = value;
    }

    static void Trace(List<string> trace, string what, string amount, string source, string subSource)
    {
        if (CompanyDevices.Instance.CompanyDevice)
            trace.Add($"{source} {subSource} :\n\t {what} + {amount}");
    }
}
