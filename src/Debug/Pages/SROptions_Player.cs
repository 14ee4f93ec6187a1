/*
 * Shows and changes the player's balances, hint tokens, bucket and level, and can wipe the
 * player's data and quit. The page keeps no state: values live in App.Player, the economy data and
 * the current MetaGameBehavior. The buttons hand their amounts to small private helpers, which
 * write the value first and then notify the listeners, so a new button should use them too. Typed
 * and stepped levels both end in SetPlayerLevel.
 */
using System.Globalization;
using Glyphora.Client.Features.DailyChallenge;
using Glyphora.Client.Features.Goals;
using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Debug;

/// <summary>The player's record, and the way back to its beginning.</summary>
[Page("Player")]
public sealed class SROptions_Player : VelmoraSROptionsParent<SROptions_Player>
{
    const string Source = "QAHACK";

    static Player Me => App.Player;

    static GameEcon Econ => App.GetGameEcon();

    /// <summary>
    /// Fetched from the current behavior at each use, so it is not held across a change of
    /// behavior.
    /// </summary>
    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    [Option("Support ID", "", -2)]
    public string SupportID => Me.Support;

    [Option("Credits", "current:", -1)]
    public string Credits => Whole(Me.Credits);

    [Option("Credits", "-1 hint")]
    public void CreditsMinus1Hint() => SetCredits(Me.Credits - Econ.HintCost);

    /// <summary>
    /// Truncating keeps the balance whole: 101 credits become 50, not 50.5.
    /// </summary>
    [Option("Credits", "-50%")]
    public void CreditsMinus50() => SetCredits(decimal.Truncate(Me.Credits / 2));

    [Option("Credits", "initial")]
    public void CreditsInitial() => SetCredits(Econ.InitialPlayerCoins);

    /// <summary>
    /// The fraction is dropped here as well: 101 credits become 151, and a single credit stays 1.
    /// </summary>
    [Option("Credits", "+50%")]
    public void CreditsPlus50() => SetCredits(decimal.Truncate(Me.Credits * 1.5m));

    [Option("Credits", "+1 hint")]
    public void CreditsPlus1Hint() => SetCredits(Me.Credits + Econ.HintCost);

    [Option("Credits", "+10 hint")]
    public void CreditsPlus10Hint() => SetCredits(Me.Credits + 10 * Econ.HintCost);

    [Option("Gems", "current:", -1)]
    public string Gems => Whole(Me.Gems);

    [Option("Gems", "+10 gems")]
    public void GemPlus10() => AddGems(10);

    [Option("Gems", "+100 gems")]
    public void GemPlus100() => AddGems(100);

    [Option("Gems", "+10000 gems")]
    public void GemPlus10000() => AddGems(10_000);

    [Option("Gems", "-100 gems")]
    public void GemMinus100() => AddGems(-100);

    [Option("Gems", "-1000 gems")]
    public void GemMinus1000() => AddGems(-1000);

    [Option("Hint Tokens", "Set Hints")]
    public int PHints
    {
        get => Me.Hints;
        // CreditHints takes a change, so the wanted total is turned into a difference: with 3
        // hints, entering 10 credits 7 and entering 1 credits -2. Pickers and megas are set in the
        // same way.
        set => Me.CreditHints(value - Me.Hints, Source, spends: true);
    }

    /// <summary>Whether the offer runs. Whatever value is set, a new offer starts.</summary>
    [Option("Hint Tokens", "Limited Hints Offer (5mins)", 1)]
    public bool LimitedHintsOffer
    {
        get => Me.GetLimitedTimeHintOffer(TokenHintType.Hint_A);
        set => StartOffer(TokenHintType.Hint_A);
    }

    [Option("Picker Tokens", "Set Pickers")]
    public int PPickerHints
    {
        get => Me.HintPicker;
        set => Me.CreditPickerHints(value - Me.HintPicker, Source, spends: true);
    }

    /// <inheritdoc cref="LimitedHintsOffer"/>
    [Option("Picker Tokens", "Limited Picker Hints Offer (5mins)", 1)]
    public bool LimitedPickerHintsOffer
    {
        get => Me.GetLimitedTimeHintOffer(TokenHintType.Hint_C);
        set => StartOffer(TokenHintType.Hint_C);
    }

    [Option("Mega Tokens", "Set Megas")]
    public int PMegaHints
    {
        get => Me.MegaHints;
        set => Me.CreditMegaHints(value - Me.MegaHints, Source, spends: true);
    }

    /// <inheritdoc cref="LimitedHintsOffer"/>
    [Option("Mega Tokens", "Limited Mega Hints Offer (5mins)", 1)]
    public bool LimitedMegaHintsOffer
    {
        get => Me.GetLimitedTimeHintOffer(TokenHintType.Hint_B);
        set => StartOffer(TokenHintType.Hint_B);
    }

    [Option("Bucket", "current:", -1)]
    public string Bucket => Me.PlayerBucket;

    [Option("Bucket", "A", 1)]
    public void SetBucketA() => SetBucket("A");

    [Option("Bucket", "B", 2)]
    public void SetBucketB() => SetBucket("B");

    [Option("Bucket", "C", 3)]
    public void SetBucketC() => SetBucket("C");

    [Option("Bucket", "D", 4)]
    public void SetBucketD() => SetBucket("D");

    [Option("Level", "current:", -1)]
    public int Level => Meta.PlayerLevel;

    [Option("Level", "+1", 1)]
    public void PlayerLevelUp1() => AddLevels(1);

    [Option("Level", "+10", 2)]
    public void PlayerLevelUp10() => AddLevels(10);

    [Option("Level", "+100", 3)]
    public void PlayerLevelUp100() => AddLevels(100);

    [Option("Level", "-1", 4)]
    public void PlayerLevelDown1() => AddLevels(-1);

    [Option("Level", "-10", 5)]
    public void PlayerLevelDown10() => AddLevels(-10);

    [Option("Level", "-100", 6)]
    public void PlayerLevelDown100() => AddLevels(-100);

    [Option("Level", "Set Level", 7)]
    public string SetLevel
    {
        get => $"{Level}";
        set
        {
            // Text that is no whole number is ignored, and so is the current level, which spares
            // the player the notifications of a level change.
            if (!int.TryParse(value, CultureInfo.InvariantCulture, out var level) || level == Level)
                return;

            SetPlayerLevel(level);
            Tell($"Set Player Level to {level}");
        }
    }

    [Option("Level", "Chapter", 8)]
    public string Chapter => HackBehavior.Current.SR_ChapterName();

    [Option("Level", "Reset Player", 10)]
    public void ResetPlayer()
    {
        // Runs first, while the player's record and settings still exist.
        ResetDailyChallenge();
        HackBehavior.Current.ResetPlayer();
        Stage.Settings.DeleteAll();
        // Deleting a missing folder would throw and stop the reset halfway, hence the check for
        // each one.
        foreach (var folder in new[] { "config_files", "scrapbooks" })
        {
            if (Directory.Exists(Path.Combine(Stage.DataFolder, folder)))
                Directory.Delete(Path.Combine(Stage.DataFolder, folder), recursive: true);
        }

        Me.HardReset();
        // The game runs on for a while, and must not store the old player again.
        PrefsSerializationManager.SaveForGood();
        // The exit comes last, once the data is deleted and the record has been reset and saved.
        SRDebugger_Instantiator.StartExitApp();
    }

    /// <summary>
    /// Has no option of its own and is called by ResetPlayer. It does nothing in games that don't
    /// support the daily challenge.
    /// </summary>
    public void ResetDailyChallenge()
    {
        if (Meta.DailyChallengeSupported)
            TZDailyChallengeManager.Instance?.Hack_ResetDailyChallenge();
    }

    [Option("Game", "Grant All Extra Words", 102)]
    public void GrantAllExtraWords()
    {
        // With the goals unlocked, extra words count as a challenge and are completed there. If
        // the goals are locked or have no controller, the older-style progress value is set
        // straight to its target.
        if (TZChallengeController.Instance is { IsUnlocked: true } goals)
            goals.CompleteChallenge(ChallengeType.ExtraWords);
        else
            Prefs.ExtraProgress = Econ.ExtraWordsTarget;
    }

    [Option("Stars/Apples", "current:", 14)]
    public int Apples => Me.Stars;

    [Option("Stars/Apples", "+10 Apples", 15)]
    public void Credit10Apples() => CreditApples(10);

    [Option("Stars/Apples", "+100 Apples", 16)]
    public void Credit100Apples() => CreditApples(100);

    [Option("Stars/Apples", "+1000 Apples", 16)]
    public void Credit1000Apples() => CreditApples(1000);

    [Option("Stars/Apples", "+10,000 Apples", 16)]
    public void Credit10000Apples() => CreditApples(10_000);

    /// <summary>
    /// Credits as many apples as the player has: 40 become 80, and 0 stays 0.
    /// </summary>
    [Option("Stars/Apples", "+100% Apples", 16)]
    public void DoubleApples() => CreditApples(Apples);

    /// <summary>Takes half of the apples away. This isn't tracked, since the player has bought nothing.</summary>
    [Option("Stars/Apples", "-50% Apples", 16)]
    public void HalfApples()
    {
        // Integer division rounds the loss down: of 7 apples 3 are taken and 4 stay, and a single
        // apple is kept.
        Me.AddStars(-(Apples / 2), Source, spends: true);
        ShowApples();
    }

    static string Whole(decimal balance) => balance.ToString(Econ.NumberFormatInt, CultureInfo.InvariantCulture);

    /// <summary>
    /// The floor of 0 matters to the "-1 hint" button, which would otherwise go negative when the
    /// balance is below the price of a hint.
    /// </summary>
    static void SetCredits(decimal balance)
    {
        Me.SetCredits(Math.Max(balance, 0));
        CurrencyController.HandleBalanceChanged(CurrencyType.Credits);
    }

    static void AddGems(int amount)
    {
        // The sign of the amount decides whether the change counts as spending: -100 does, 100
        // does not.
        Me.AddGems(amount, Player.NotTracked, spends: amount < 0);
        CurrencyController.HandleBalanceChanged(CurrencyType.Gems);
    }

    static void CreditApples(int amount)
    {
        GoldenApplesManager.CreditBalance(amount, "HACKS");
        ShowApples();
    }

    /// <summary>
    /// To be called after the balance has changed. Star listeners on the bus and the currency
    /// display are told separately, so both calls are needed.
    /// </summary>
    static void ShowApples()
    {
        Bus.Post(null, Notifications.OnStarsUpdated);
        CurrencyController.HandleBalanceChanged(CurrencyType.GoldenCurrency);
    }

    /// <summary>
    /// Each offer gets a discount of 50 and a duration of 5, which the option labels give as
    /// minutes.
    /// </summary>
    static void StartOffer(TokenHintType kind) =>
        Me.CreditLimitedTimeHintOffer(kind, discount: 50, duration: 5, Source);

    /// <summary>Moves the player to another bucket. That chooses the words, so the level is made anew.</summary>
    static void SetBucket(string bucket)
    {
        Me.PlayerBucket = bucket;
        // Only the word source in use is initialized again, and only after the new bucket has been
        // stored.
        if (App.GetBehavior().GameplayBehavior.UseNewLevelGen)
            WordLevelGen.Instance.ReInitialize();
        else
            KLVDataParser.Instance.ReInitialize();
        // Outside the game scene there is no level on display, so nothing has to be loaded again.
        if (SceneDictator.IsInGameScene)
            Meta.LoadScene(SceneType.Game);
    }

    /// <summary>
    /// The events controller is told the step, since SetPlayerLevel only receives the resulting
    /// level.
    /// </summary>
    static void AddLevels(int levels)
    {
        SetPlayerLevel(Meta.PlayerLevel + levels);
        TavroEventsController.Instance?.HackAddLevels(levels);
    }

    static void SetPlayerLevel(int level)
    {
        // Must be worked out before the assignment below, which overwrites the old level it is
        // compared with.
        var isLower = level < Meta.PlayerLevel;
        // Keeps the level between 1 and Player.LastLevel: at level 5, the "-10" button asks for -5
        // and gives 1.
        Meta.PlayerLevel = Math.Clamp(level, 1, Player.LastLevel);
        HackBehavior.Current.Hack_OnLevelChanged();
        if (isLower)
            UploadAnew();
        if (App.Game == GameNames.Glyphora)
            KLVChapterManager.Instance.HackEraseLevelSkipProgress();
        // Reads the level back, so listeners receive the clamped value and not the requested one.
        // It is raised for a lower level too.
        GameFlow.Current.OnPlayerLevelUp.Raise(Meta.PlayerLevel);
        Bus.Post(null, Notifications.OnDeferredReady);
    }
}
