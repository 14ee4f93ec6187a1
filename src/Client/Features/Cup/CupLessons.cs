/*
 * Decides which cup lesson is due, shows it step by step and remembers what has been learnt.
 * ActivateFTUX picks a lesson, ProceedFTUXStep shows what belongs to the current step,
 * NextFTUXStep counts on, and CompletedFTUX records the lesson and frees the place for another.
 * The active lesson and its step live in memory only, while ftuxProgress is stored in the
 * settings. LoadFTUXProgress has to run before the stored progress counts.
 */
using System.Text.Json.Serialization;
using Glyphora.Client.Features.Clubs;
using Step = Glyphora.Client.Features.Cup.Tournament2FTUXStep;

namespace Glyphora.Client.Features.Cup;

public enum Tournament2FTUXStep { None, Button, Start, Nickname, Leaderboard, Reward }

/// <summary>
/// The five lessons that introduce the cup. Only one is active at a time, and its windows count its steps.
/// </summary>
public sealed class CupLessons(Tournaments2Manager cups)
{
    public const string FtuxKey = "tournament_ftux";

    /// <summary>
    /// Marks the absence of a cup, both as the present id after a reset and as the ended one.
    /// </summary>
    const string NoId = "-1";
    /// <summary>
    /// The counter starts at 1 after a reset, the lesson is due at 2, and anything above that means
    /// it is done.
    /// </summary>
    const int LeaderboardDue = 2;

    FtuxProgress ftuxProgress = new();

    /// <summary>
    /// The window of the active lesson. It is kept here, since several window managers could have opened it.
    /// </summary>
    Tournament2FTUXPopup? lesson;

    public Step ActivatedFTUX { get; private set; }

    /// <summary>
    /// Has meaning only while a lesson is active. Activation sets it to 0, and ending a lesson
    /// doesn't reset it.
    /// </summary>
    public int StepFTUX { get; private set; } = -1;

    /// <summary>
    /// The lesson that the trophy in the lobby begins. Where the level has no trophy, that is also the one about its
    /// own use.
    /// </summary>
    public Step DueInLobby => ActivatedFTUX == Step.Leaderboard && !HasTrophyInLevel
        ? Step.Leaderboard
        : CheckForStartFTUX();

    static bool HasTrophyInLevel => Product.Current.GathersForCup;

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    static bool IsDailyChallenge => LevelContext.Current.IsPlayingDailyChallenge;

    Tournament2Data? Primary => cups.ActivePrimaryTournamentData;

    /// <summary>
    /// While the result of an earlier cup is waiting, CheckForStartFTUX offers no lesson.
    /// </summary>
    bool IsResultOwed => ftuxProgress.Ended != NoId;

    /// <summary>
    /// True for counts 0 and 1. A missing count is null, and null &lt; 2 is false, so such a player
    /// isn't treated as new.
    /// </summary>
    public bool FirstJoinTournaments() => ftuxProgress.JoinedCount < 2;

    public bool IsButtonFTUXCompleted() => ftuxProgress.Button;

    public bool IsStartFTUXCompleted() => ftuxProgress.Start;

    public bool IsLeaderboardFTUXCompleted() => ftuxProgress.Leaderboard > LeaderboardDue;

    public bool IsReachedLeaderboardFTUXLevel() => ftuxProgress.Leaderboard == LeaderboardDue;

    public void IncreaseLeaderboardFTUXLevel() => ftuxProgress.Leaderboard++;

    /// <summary>
    /// A null id never counts as new, but the "-1" left by a reset differs from any real id and so
    /// lets the first cup start.
    /// </summary>
    public bool IsNewTournament(string? id) => ftuxProgress.Id != null && ftuxProgress.Id != id;

    public bool IsFTUXActivated(Step step) => ActivatedFTUX == step;

    public bool ValidNickname() => !string.IsNullOrEmpty(
        Primary is { HasRows: true } cup ? cup.GetNickname() : LeaguesManager.DAO?.MyProfile.Name);

    public bool IsNicknameFTUXAvailable() => !ValidNickname();

    /// <summary>
    /// Comparing with false shuts out null too, which stands for a record without this entry.
    /// </summary>
    public bool IsRewardFTUXAvailable() => IsStartFTUXCompleted() && IsLeaderboardFTUXCompleted() && ValidNickname() &&
        Primary?.Rewards is [_, ..] && ftuxProgress.Reward == false;

    /// <summary>Whether the player sees the cup as running.</summary>
    public bool IsTournamentStarted() => !IsResultOwed && Primary is { } cup && !IsNewTournament(cup.EventUid) &&
        (cup.HasPlayerJoined() || cup.CanPlayerJoin()) &&
        (FirstJoinTournaments() ? IsButtonFTUXCompleted() : IsStartFTUXCompleted());

    public void ResetFTUXProgress(string id) =>
        ftuxProgress = new() { Id = id, JoinedCount = 0, Leaderboard = 1, Reward = false };

    public void SaveFTUXProgress() => Stage.Settings.SetString(FtuxKey, Json.Write(ftuxProgress));

    public void StartNewTournaments(string newId)
    {
        // The old id and count must be read before the reset, which replaces the whole record.
        var previous = ftuxProgress.Id ?? NoId;
        var count = ftuxProgress.JoinedCount ?? 0;
        ResetFTUXProgress(newId);
        // Only a move from one real cup to another counts. From "-1" to cup A the count stays 0,
        // cup B makes it 1, and cup C makes it 2, which ends the treatment as a newcomer.
        ftuxProgress.JoinedCount = previous != NoId && previous != newId ? count + 1 : count;
        // Whoever had an earlier cup already knows the button.
        ftuxProgress.Button = previous != NoId;
        if (cups.GetTournamentData(previous) is { IsRewardClaimed: false } ended)
        {
            // An unclaimed cup without rows has no result to show, so it isn't remembered.
            ftuxProgress.Ended = ended.HasRows ? previous : NoId;
            Log.Note($"Tournament Ended {ftuxProgress.Ended}");
        }

        Log.Note($"StartNewTournaments {newId}");
    }

    /// <summary>
    /// The first line gives None if the cup is off or can't be joined, a result is owed, or a
    /// lesson is active. After that, a newcomer gets Button, then Start once Button is done, then
    /// None; others begin with Start.
    /// </summary>
    public Step CheckForStartFTUX() =>
        !cups.IsEnabled || IsResultOwed || Primary?.CanPlayerJoin() != true || ActivatedFTUX != Step.None ? Step.None
        : FirstJoinTournaments() && !IsButtonFTUXCompleted() ? Step.Button
        : IsStartFTUXCompleted() ? Step.None : Step.Start;

    /// <summary>
    /// Only marks the lesson as active; ProceedFTUXStep has to follow to show it.
    /// </summary>
    public void ActivateFTUX(Step step)
    {
        if (ActivatedFTUX != Step.None)
            return;

        ActivatedFTUX = step;
        StepFTUX = 0;
        // Entering the cup happens once for each player: at Button for newcomers and at Start for
        // the others. A newcomer's Start therefore stops here.
        if (step != Step.Button && (step != Step.Start || FirstJoinTournaments()))
            return;

        if (Primary?.EventUid is { } id && IsNewTournament(id))
            StartNewTournaments(id);
        cups.TournamentsTrack("Tournament Enter");
    }

    /// <summary>
    /// Acts on the present step without changing it. Pairs that no case names, such as Nickname at
    /// step 1, do nothing.
    /// </summary>
    public void ProceedFTUXStep()
    {
        switch (ActivatedFTUX, StepFTUX)
        {
            // These two cases come first, so that they hold the lesson back at whatever step it
            // is.
            case (Step.Leaderboard, _) when IsDailyChallenge:
            case (Step.Start, _) when Tournaments2Manager.IsLevelOver:
                break;
            case (Step.Button, 0):
                // The window must come first, since ShowLesson passes on the active lesson and
                // CompletedFTUX sets that to None. The lesson is thus over while its window is
                // still open.
                ShowLesson();
                CompletedFTUX();
                break;
            case (Step.Start, 0):
                Meta.ShowUGUIMonolith<Tournament2StartPopup>(showNext: true);
                break;
            case (Step.Start, 1) or (Step.Nickname or Step.Leaderboard or Step.Reward, 0):
                ShowLesson();
                break;
            // Start reaches this case from step 2 on, because steps 0 and 1 are caught above.
            case (Step.Start, _) or (Step.Nickname, 2) or (Step.Leaderboard or Step.Reward, > 0):
                CompletedFTUX();
                break;
        }

        void ShowLesson() => (lesson = Meta.ShowUGUIMonolith<Tournament2FTUXPopup>())?.ShowFTUX(ActivatedFTUX);
    }

    /// <param name="sceneChange">Whether a level is about to open. The lesson then goes on in the level.</param>
    public void NextFTUXStep(bool sceneChange)
    {
        // The step counts on even before a scene change. Start then stands at 1 when the level
        // opens, which is what OnSceneChanged looks for.
        StepFTUX++;
        lesson.Alive()?.Close();
        if (!sceneChange)
            ProceedFTUXStep();
    }

    public void SkipFTUX()
    {
        lesson.Alive()?.Close();
        CompletedFTUX();
    }

    public void CompletedFTUX()
    {
        // Flags are only ever added here, and with no active lesson nothing changes. Nickname has
        // no flag, since its need is judged by the name itself.
        ftuxProgress.Button |= IsFTUXActivated(Step.Button);
        ftuxProgress.Start |= IsFTUXActivated(Step.Start);
        if (IsFTUXActivated(Step.Leaderboard))
            ftuxProgress.Leaderboard = LeaderboardDue + 1;
        if (IsFTUXActivated(Step.Reward))
            ftuxProgress.Reward = true;
        ActivatedFTUX = Step.None;
    }

    /// <summary>
    /// Called when a scene closes. Its lesson ends and will be due again, unless it is one that goes on in the level.
    /// </summary>
    public void ReleaseFTUX()
    {
        // These are the pairs that OnSceneChanged can continue in a level. Any other lesson is
        // dropped without being recorded as learnt.
        if ((ActivatedFTUX, StepFTUX) is (Step.Leaderboard, 0) or (Step.Start, 1))
            return;

        ActivatedFTUX = Step.None;
        lesson.Alive()?.Close();
    }

    public void OnSceneChanged(SceneType sceneType)
    {
        // The trophy matters to Leaderboard alone, since && binds more tightly than ||.
        if (sceneType == SceneType.Game && ((ActivatedFTUX, StepFTUX) is (Step.Start, 1) ||
            (ActivatedFTUX, StepFTUX) is (Step.Leaderboard, 0) && HasTrophyInLevel))
            ProceedFTUXStep();
    }

    public void CheckGameSceneFTUX()
    {
        if (!SceneDictator.IsInGameScene || IsDailyChallenge || CheckForStartFTUX() != Step.Start)
            return;

        Begin(Step.Start);
    }

    /// <summary>Activates a lesson and shows it, unless another is active.</summary>
    public void Begin(Step step)
    {
        if (ActivatedFTUX != Step.None)
            return;

        ActivateFTUX(step);
        ProceedFTUXStep();
    }

    public void Hack_FTUXProgress(bool resetAll)
    {
        ResetFTUXProgress(NoId);
        // Without resetAll, the count stands one below the 2 that ends the newcomer's path.
        ftuxProgress.JoinedCount = resetAll ? 0 : 1;
    }

    internal void LoadFTUXProgress()
    {
        var stored = Json.Read<FtuxProgress>(Stage.Settings.GetString(FtuxKey));
        // The function reads the field when called, so it also finds a record that has replaced
        // the present one.
        SavedRecords.Keep(FtuxKey, () => ftuxProgress, _ => SaveFTUXProgress());
        if (stored == null)
        {
            ResetFTUXProgress(NoId);
            Log.Note("Tournament FTUX Progress No Found");
            return;
        }

        ftuxProgress = stored;
        Log.Note("Tournament FTUX Progress Loaded");
        // Keeps the ended cup only if its result is still unclaimed and has rows. An outdated id
        // would make IsResultOwed hold back the lessons.
        if (cups.GetTournamentData(stored.Ended) is not { IsRewardClaimed: false, HasRows: true })
            stored.Ended = NoId;
        CheckProgressTournamentEnded();
    }

    void CheckProgressTournamentEnded()
    {
        // The recorded cup may have ended while the game was closed, so its final standings are
        // requested together with the rewards.
        if (cups.GetTournamentData(ftuxProgress.Id) is { IsRewardClaimed: false, HasRows: true } cup && !cup.IsActive())
            cups.GetTournamentLeaderboard(cup.EventUid!, cup.GetLeaderboardIdsAsPlainList(), rewards: true);
    }

    internal void ForgetEndedTournament(string? eventId)
    {
        // News about another cup must not clear the result that is still owed.
        if (ftuxProgress.Ended != eventId)
            return;

        ftuxProgress.Ended = NoId;
    }

    internal void CountTowardsLeaderboardFTUX(Tournament2Data cup)
    {
        if (!cup.HasPlayerJoined() || !IsStartFTUXCompleted() || IsLeaderboardFTUXCompleted() || IsDailyChallenge)
            return;

        // After a reset, the first counted call raises the counter from 1 to 2, and the next
        // activates the lesson if the player has a name. The counter then stays at 2 until
        // CompletedFTUX sets it to 3, so a lesson that is cut off falls due again.
        if (IsReachedLeaderboardFTUXLevel() && ValidNickname())
            ActivateFTUX(Step.Leaderboard);
        else
            IncreaseLeaderboardFTUXLevel();
    }

    /// <summary>
    /// What the player has learnt about the present cup. A lesson that a stored record doesn't mention is never due.
    /// </summary>
    sealed class FtuxProgress
    {
        [JsonPropertyName("tournament_id")] public string? Id { get; set; }

        /// <summary>The id of an earlier cup whose result the player hasn't seen yet.</summary>
        [JsonPropertyName("ended_tournament_id")] public string Ended { get; set; } = NoId;

        /// <summary>
        /// Nullable, so that a record without the entry can be told from a count of 0.
        /// </summary>
        [JsonPropertyName("tournament_joined_count")] public int? JoinedCount { get; set; }
        [JsonPropertyName("tournament_button")] public bool Button { get; set; }
        [JsonPropertyName("tournament_start")] public bool Start { get; set; }
        [JsonPropertyName("tournament_leaderboard")] public int Leaderboard { get; set; }
        [JsonPropertyName("tournament_reward")] public bool? Reward { get; set; }
    }
}
