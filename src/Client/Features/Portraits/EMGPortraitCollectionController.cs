/*
 * Runs timed periods, each for one portrait collection, and turns the stars that the player wins
 * into portraits. CheckAndUpdateCollection is the centre: it drops a period that has run out and
 * may begin another. It runs at the start, on scene loads, on server data and whenever the state
 * or the remaining time is asked for, so such a question can change the period. OnStarsGained
 * spends stars on portraits and keeps the rest for each collection, from where the next period of
 * that collection takes them up. Both records are read in InitMonoSingleton and registered there
 * for saving.
 */
using System.Text.Json.Serialization;
using static Glyphora.Client.Features.Portraits.PortraitCollectionEcon;

namespace Glyphora.Client.Features.Portraits;

/// <summary>A period of some days in which the player uncovers the portraits of one collection.</summary>
public sealed class EMGPortraitProgress
{
    /// <summary>
    /// The names in these attributes are those in the saved data. Renaming one makes the value
    /// stored under the old name unreadable.
    /// </summary>
    [JsonPropertyName("collectionStartTime")] public DateTime CollectionStartTime { get; init; }
    [JsonPropertyName("LastLPNSetupTime")] public DateTime LastLPNSetupTime { get; init; }
    [JsonPropertyName("chosenCollection")] public string ChosenCollection { get; init; } = "";
    /// <summary>
    /// What is left towards the next portrait, not a total: OnStarsGained takes off the cost of
    /// each portrait it unlocks.
    /// </summary>
    [JsonPropertyName("starsCollected")] public int StarsCollected { get; set; }
    [JsonPropertyName("collectionCompleted")] public bool CollectionCompleted { get; set; }
    [JsonPropertyName("showUnlockedPortrait")] public bool ShowUnlockedPortrait { get; set; }
    [JsonPropertyName("hasStartedInstance")] public bool HasStartedInstance { get; set; }

    public override string ToString() => $"""
        start time {CollectionStartTime}
        last setup at {LastLPNSetupTime}
        chosen collection {ChosenCollection}
        stars collected {StarsCollected}
        completed? {CollectionCompleted}
        show unlocked? {ShowUnlockedPortrait}
        """;
}

/// <summary>
/// Begins and ends the periods, and uncovers portraits for the golden currency that the player wins. The progress in a
/// collection is kept for its next period.
/// </summary>
public sealed class EMGPortraitCollectionController : MonoSingleton<EMGPortraitCollectionController>
{
    const string COLLECTION_ACTIVE_DATA = "collectionActive", COLLECTION_INACTIVE_DATA = "collectionInActive";

    /// <summary>
    /// Stars left over for each collection. Despite the name it covers the running one too, as
    /// OnStarsGained writes to it each time.
    /// </summary>
    Dictionary<string, int> inactiveCollectionProgress = [];
    /// <summary>
    /// True until OnStart decides, so that an earlier check can't begin a period.
    /// </summary>
    bool waitingForServerResponse = true;

    /// <summary>The current period; null if there is none, or if the product has no portraits.</summary>
    public static EMGPortraitProgress? Running =>
        Instance is { IsEnabled: true } periods && periods.IsEventActive() ? periods.CurrentProgress : null;

    public EMGPortraitProgress? CurrentProgress { get; private set; }

    /// <summary>
    /// A running period keeps this true even when its last portrait completes the last collection.
    /// Without one, some collection must still be incomplete. The level is needed in both cases.
    /// </summary>
    public bool IsEnabled => GameEcon.IsEnabledAndLevelMet(App.Player.Level, Econ.PortriatCollectionUnlockLevel) &&
        (CurrentProgress != null || Data.GetFullyUnlockedCollections().Count < MyCollections.Length);

    static GameEcon Econ => App.GetGameEcon();

    static TZPortraitDataController Data => TZPortraitDataController.Instance!;

    /// <summary>
    /// Without a period the result is below zero, so it reads as one that has run out.
    /// </summary>
    TimeSpan TimeLeft => CurrentProgress is { } period
        ? period.CollectionStartTime.AddHours(Econ.PortraitCollectionDurationHours) - DateTimeCheat.UtcNow
        : -new TimeSpan(1, 1, 1, 1, 1);

    /// <summary>
    /// The number of unlocked portraits is the index of the next cost, and the last entry serves
    /// for everything beyond. With 3 entries and 5 portraits unlocked, the index is 2. The table
    /// must not be empty.
    /// </summary>
    public static int GetCollectionNextUnlockCost(string collection) =>
        Econ.StarsPerPortrait[Math.Min(CountOf(collection), Econ.StarsPerPortrait.Length - 1)];

    public static int GetCollectionPreviousUnlockCost(string collection)
    {
        // With nothing unlocked the index below is -1. That is logged, and the result is 0 instead
        // of an exception.
        if (CountOf(collection) == 0)
            Log.Error("trying to get the unlock cost of a portrait when we've not unlocked any");
        return Econ.StarsPerPortrait.ElementAtOrDefault(CountOf(collection) - 1);
    }

    public static string GetNextUnlockedPortrait(string collection) => Data.FirstMissing(collection);

    public static string GetCollectionRewardPotrait(string collection) => Find(collection)?.ProgressPortraits[^1] ?? "";

    /// <summary>
    /// The huge cost without a period means that no normal number of stars reaches it.
    /// </summary>
    public int GetCollectionNextUnlockCost() =>
        CurrentProgress is { } period ? GetCollectionNextUnlockCost(period.ChosenCollection) : int.MaxValue;

    public string GetNextUnlockedPortrait() => GetNextUnlockedPortrait(CurrentProgress?.ChosenCollection ?? "");

    public int GetCollectionCurrentProgress(string collection) =>
        inactiveCollectionProgress.GetValueOrDefault(collection);

    /// <summary>The progress towards the next portrait of a collection, from 0 to 1.</summary>
    public float PartOf(string collection) => Data.IsCollectionFullyUnlocked(collection)
        ? 0
        : Math.Min(1, (float)GetCollectionCurrentProgress(collection) / GetCollectionNextUnlockCost(collection));

    public bool IsEventActive()
    {
        CheckAndUpdateCollection();
        return CurrentProgress != null;
    }

    public TimeSpan GetTimeRemaining()
    {
        CheckAndUpdateCollection();
        return TimeLeft;
    }

    public void OnStarsGained(int stars)
    {
        // Running may itself end the old period and begin a new one, so the stars go to the period
        // that is valid now. They are dropped if there is none or if its collection is complete.
        if (Running is not { CollectionCompleted: false, ChosenCollection: var collection } period)
            return;

        period.HasStartedInstance = true;
        period.StarsCollected += Math.Max(0, stars);
        // One win can pay for several portraits: with costs of 10 and 20, 35 stars unlock two and
        // leave 5. The first condition ends the loop at a complete collection, where the cost
        // table would still give a number.
        while (!Data.IsCollectionFullyUnlocked(collection) && period.StarsCollected >= GetCollectionNextUnlockCost())
        {
            // Must come before the unlock, because the cost depends on how many portraits are
            // unlocked; afterwards it would be that of the following one.
            period.StarsCollected -= GetCollectionNextUnlockCost();
            period.ShowUnlockedPortrait = true;
            Data.UnlockNextPortraitInCollection(collection);
        }

        period.CollectionCompleted = Data.IsCollectionFullyUnlocked(collection);
        inactiveCollectionProgress[collection] = period.StarsCollected;
    }

    public void OnProgressSeen() => CurrentProgress?.ShowUnlockedPortrait = false;

    public void OnEventStartSeen() => CurrentProgress?.HasStartedInstance = true;

    protected override void InitMonoSingleton()
    {
        inactiveCollectionProgress =
            Json.Read<Dictionary<string, int>>(CPlayerPrefs.GetString(COLLECTION_INACTIVE_DATA, "{}")) ?? [];
        var stored = Json.Read<EMGPortraitProgress>(CPlayerPrefs.GetString(COLLECTION_ACTIVE_DATA, "{}"));
        // A stored period is dropped if its collection can't be found, so later code can rely on
        // the name.
        CurrentProgress = Find(stored?.ChosenCollection) == null ? null : stored;
        // Passed as a function because CurrentProgress gets replaced with each period. The
        // dictionary below is passed as an object, so it must be changed in place and not assigned
        // anew after this.
        SavedRecords.Keep(COLLECTION_ACTIVE_DATA, () => CurrentProgress,
            period => CPlayerPrefs.SetString(COLLECTION_ACTIVE_DATA, Json.Write(period)));
        SavedRecords.Keep(COLLECTION_INACTIVE_DATA, inactiveCollectionProgress,
            progress => CPlayerPrefs.SetString(COLLECTION_INACTIVE_DATA, Json.Write(progress)));
    }

    protected override void OnStart()
    {
        // The first period waits for the server, which may know of collections that are complete.
        waitingForServerResponse = CurrentProgress == null && !Data.HasGottenServerData;
        // Ends the wait, so a first period can begin as soon as the data arrives.
        Data.OnDataUpdatedFromServer = () =>
        {
            waitingForServerResponse = false;
            CheckAndUpdateCollection();
        };
        CheckAndUpdateCollection();
        SceneDictator.Instance.OnSceneLoaded.Add(_ => CheckAndUpdateCollection());
        GoldenApplesManager.OnAppleAwarded.Add(OnStarsGained);
    }

    static int CountOf(string collection) => Data.GetUnlockedPortraitsByCollection(collection).Count;

    void CheckAndUpdateCollection()
    {
        // A start in the future comes from a clock that was ahead.
        if (TimeLeft < TimeSpan.Zero || CurrentProgress?.CollectionStartTime > DateTimeCheat.UtcNow.AddDays(1))
            CurrentProgress = null;
        // An expired period was cleared just above, so its successor can begin in this same call.
        if (CurrentProgress != null || waitingForServerResponse || !IsEnabled)
            return;

        // Can't stay empty: with no period running, IsEnabled has made sure that fewer collections
        // are complete than exist.
        var open = new RandomSet();
        foreach (var (index, collection) in MyCollections.Index())
        {
            // Each incomplete collection gets the same weight. If 0 and 2 are incomplete, the roll
            // picks between those two indexes.
            if (!Data.IsCollectionFullyUnlocked(collection.CollectionName))
                open.Add(index, 1);
        }

        var chosen = MyCollections[open.Roll()].CollectionName;
        // Starts with the stars kept from the collection's earlier period, or 0 if it never had
        // any.
        CurrentProgress = new()
        {
            CollectionStartTime = DateTimeCheat.UtcNow,
            ChosenCollection = chosen,
            StarsCollected = GetCollectionCurrentProgress(chosen),
        };
    }
}
