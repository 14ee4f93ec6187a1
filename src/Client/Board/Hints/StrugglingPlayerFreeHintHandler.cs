/*
 * Offers a free regular hint after the player has spent a set time thinking in one level.
 * OnLevelStarted reads the level's size and usual time, loads the quota and starts a routine that
 * counts seconds. When the time is up, Offer raises freeHintAvailableNow and has the
 * HintFeatureManager choose a giver again. Using the hint lowers the quota and starts the next
 * wait, as long as some are left.
 */
using System.Collections;

namespace Glyphora.Client;

/// <summary>Gives a hint to a player who has been in a level for much longer than most.</summary>
public sealed class StrugglingPlayerFreeHintHandler : HintFeatureHandler
{
    const string LastLevel = "lastSrLevel", Quota = "srHntRm";
    const float DefaultAvgCompletionTime = 33, Never = 99999;

    int freeHintsRemaining, wordsInThisLevel, timeWaited;
    bool freeHintAvailableNow;
    float currentCompletionTime;
    Routine? waiting;

    /// <summary>
    /// Both end levels are included.
    /// </summary>
    public override bool FreeHintEligable => !LevelContext.Current.IsPlayingDailyChallenge &&
        App.Player.Level >= Econ.SpHintStartLevel && App.Player.Level <= Econ.SpHintEndLevel;

    public override bool HasFreeHintsRemaining => FreeHintEligable && freeHintsRemaining > 0 && freeHintAvailableNow;

    public override string DebugInfo => FreeHintEligable
        ? $"Struggling player: {freeHintsRemaining} left, waited {timeWaited} of {WaitTime:0.#} s"
        : "";

    static GameEcon Econ => App.GetGameEcon();

    /// <summary>
    /// Whether the player is looking for words now. Time with a popup open doesn't count, and a solved board needs no
    /// hint.
    /// </summary>
    static bool IsThinking => Sight.IsClear && WordRegion.Instance?.IsLevelCompletionFlowInProgress != true;

    /// <summary>
    /// Seconds to wait before an offer. With a constant of 1.5, a usual time of 33 and 10 words it
    /// is 495. Without words it is 99999, more than a day.
    /// </summary>
    float WaitTime => wordsInThisLevel == 0 ? Never : Econ.SpHintConstant * currentCompletionTime * wordsInThisLevel;

    public override void OnLevelStarted()
    {
        if (!FreeHintEligable || WordRegion.Instance is not { GameLevel.AvgCompletionTime: >= 0 and var usual } board)
            return;

        wordsInThisLevel = board.NumWords;
        currentCompletionTime = usual == 0 ? DefaultAvgCompletionTime : usual;
        freeHintAvailableNow = false;
        // The quota is stored once for each new level, so a changed SpHintsPerLevel doesn't affect
        // a level already begun. The default of -1 makes the first start store one.
        if (CPlayerPrefs.GetInt(LastLevel, -1) != App.Player.Level)
        {
            CPlayerPrefs.SetInt(Quota, (int)Econ.SpHintsPerLevel);
            CPlayerPrefs.SetInt(LastLevel, App.Player.Level);
        }

        freeHintsRemaining = CPlayerPrefs.GetInt(Quota);
        BeginWait();
    }

    public override void OnLevelComplete() => waiting?.Stop();

    public override void OnMyFreeHintUsed()
    {
        MainController.Instance?.StruggleHintsUsed += 1;
        App.Player.Properties.LifetimeStruggleHints++;
        // The count falls before the next two calls, because both read it.
        freeHintsRemaining--;
        Offer(false);
        BeginWait();
        TrackerManager.Instance.Track(Events.STRUGGLE_HINT_USED);
    }

    /// <summary>
    /// A paid hint starts the count again, since the routine counts in this same field. A free hint
    /// from another handler doesn't.
    /// </summary>
    public override void OnHintUsed(bool wasFree)
    {
        if (!wasFree)
            timeWaited = 0;
    }

    protected override void OnDisable() => waiting?.Stop();

    void BeginWait()
    {
        waiting?.Stop();
        waiting = freeHintsRemaining > 0 ? Run(WaitAndOffer()) : null;
    }

    IEnumerator WaitAndOffer()
    {
        yield return null;
        if (CompanyDevices.Instance.CompanyDevice)
            Log.Note(
                $"A free hint waits {WaitTime:0.#} s: {wordsInThisLevel} words, usually {currentCompletionTime} s.");
        // WaitTime is read again at every pass, so new server settings count during the wait.
        // Passes in which the player isn't thinking add nothing: 60 of them make a wait of 495 s
        // last about 555 s.
        for (timeWaited = 0; timeWaited < WaitTime;)
        {
            if (IsThinking)
                timeWaited++;
            yield return Wait.Seconds(1);
        }

        // A popup may have opened during the last second, so the offer waits until the board is
        // clear.
        yield return Wait.Until(static () => IsThinking);
        MainController.Instance?.StruggleHintProvided = true;
        Offer(true);
        HintFeatureManager.Instance?.HintButton?.SetPopup(
            Texts.Say("try_a_free_hint", "Try a FREE Hint!"), interactablePopup: true);
    }

    /// <summary>
    /// The flag must change first, because the manager reads it through HasFreeHintsRemaining when
    /// it looks for a giver and updates the light bulb.
    /// </summary>
    void Offer(bool isOnOffer)
    {
        freeHintAvailableNow = isOnOffer;
        HintFeatureManager.Instance?.UpdateFreeHintEligable();
    }
}
