using Glyphora.Client.Features.Ads;

namespace Glyphora.Client.Features.FreeLetter;

/// <summary>
/// Lays the gift for players who have had no help for a day. If they don't open it, they get no other for some levels.
/// </summary>
public sealed class FreeLetterRewardManager : MonoSingleton<FreeLetterRewardManager>, IBoardGuest
{
    const int DaysAfterPurchase = 30;

    FreeLetterRewardCellButton? currentLetterObject;
    LineWord? currentlyOccupiedLineWord;

    public static bool IsAvailable =>
        GameEcon.IsEnabledAndLevelMet(Meta.PlayerLevel, App.GetGameEcon().FreeLetterUnlockLevel);

    public static DateTime LastReceivedFreeLetterReward
    {
        get => VLMDateTime.Parse(Stage.Settings.GetString("flr_t"), default(DateTime));
        set => Stage.Settings.SetString("flr_t", VLMDateTime.SerializeInvariant(value));
    }

    /// <summary>The last level in which the letter under a gift was revealed, by the video or in another way.</summary>
    public static int LastLevelIgnored
    {
        get => Stage.Settings.GetInt("flr_i", -1);
        set => Stage.Settings.SetInt("flr_i", value);
    }

    public static bool HasInteractedWithFeature
    {
        get => Stage.Settings.GetInt("flr_hi") == 1;
        set => Stage.Settings.SetInt("flr_hi", value ? 1 : 0);
    }

    public static bool ConditionsMetToShowTile =>
        RewardedVideo.IsOffered && !AdsManager.Instance.RewardVideoCapReached &&
        (App.Player.TotalPurchased <= 0 || App.Player.SinceLastPurchase.TotalDays >= DaysAfterPurchase) &&
        DaysSince(LastReceivedFreeLetterReward) >= 1 &&
        DaysSince(App.Player.Properties.LastUsedHintTime) >= 1 &&
        DaysSince(App.Player.Properties.LastVideoRewardWatched) >= 1 &&
        App.Player.Level - LastLevelIgnored > App.GetGameEcon().FreeLetterLevelInterval;

    public string? CurrentlyOccupiedWord => Marker == null ? null : currentlyOccupiedLineWord?.Answer;

    IEnumerable<int> IBoardGuest.OccupiedLines => Marker == null
        ? []
        : WordRegion.Instance!.Lines.Index().Where(line => line.Item == currentlyOccupiedLineWord)
            .Select(line => line.Index);

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    FreeLetterRewardCellButton? Marker => currentLetterObject.Alive();

    protected override void InitMonoSingleton()
    {
        GameFlow.Current.Guests.Add(this);
        GameFlow.Current.OnLevelComing.Add(HookBoard);
    }

    protected override void OnDestroy() => GameFlow.Current.Guests.Remove(this);

    /// <summary>
    /// The days between now and a time. A time in the future comes from a clock that was ahead; it counts like one in
    /// the past, so that the player needn't wait.
    /// </summary>
    static double DaysSince(DateTime time) => Math.Abs((DateTimeCheat.UtcNow - time).TotalDays);

    void HookBoard(WordRegion board)
    {
        if (!IsAvailable || LevelContext.Current.IsPlayingDailyChallenge)
            return;

        board.OnLevelLoadComplete.Add(_ => ChooseAndMoveTile(board));
        board.OnWordFound.Add(_ => ClearIfRevealed());
        board.OnHintUsedAtLocation.Add(OnWordRegionHintUsed);
    }

    void ChooseAndMoveTile(WordRegion board)
    {
        if (ConditionsMetToShowTile && ChooseNewLetterTile(board) is { } cell)
            currentLetterObject = FreeLetterRewardCellButton.On(cell, OnFreeLetterButtonClicked);
    }

    /// <summary>
    /// Chooses a hidden cell for the gift, if possible in a word that is one letter shorter than the board's last one.
    /// </summary>
    Cell? ChooseNewLetterTile(WordRegion board)
    {
        if (board.AvailableLineWords is not { Count: > 0 } free)
            return null;

        var shorter = free.Where(line => line.NumLetters == board.Lines[^1].NumLetters - 1).ToList();
        var lines = shorter.Count > 0 ? shorter : free;
        currentlyOccupiedLineWord = lines[Stage.Dice.Next(lines.Count)];

        // On a crossword, the gift stays off the crossings, because things that lie on other words move over them.
        return currentlyOccupiedLineWord.HiddenCells.FirstOrDefault(cell => !cell.IsCrossing);
    }

    void OnWordRegionHintUsed(Cell cell)
    {
        ClearIfRevealed();
        Marker?.DelayedCallEndOfFrame(() => // by then, a paid hint has been counted
        {
            if (!ConditionsMetToShowTile)
                Marker?.Leave();
        });
    }

    void ClearIfRevealed()
    {
        if (Marker is not { Cell.IsShown: true } marker)
            return;

        marker.Leave();
        LastLevelIgnored = App.Player.Level;
    }

    void OnFreeLetterButtonClicked(Cell cell)
    {
        HasInteractedWithFeature = true;
        var line = currentlyOccupiedLineWord;
        var popup = Meta.ShowUGUIMonolith<AgnosticRewardedVideoPopup>(true);
        popup?.InitForFeature(Texts.Say("free_gift_upper", "FREE GIFT"),
            Texts.Say("free_letter_w_video", "Watch a rewarded video to reveal this letter!"),
            Texts.Say("watch_upper", "WATCH"));
        popup?.OnVideoSuccess = () =>
        {
            OnVideoWatchedSuccess(line, cell);
            popup.OnClose += () => cell.Alive()?.ShowHint(); // shows the letter again, now that no popup hides it
        };
    }

    /// <summary>
    /// Reveals the letter as soon as the video has been watched, even if the gift is no longer there. If the letter is
    /// already known, another one is revealed.
    /// </summary>
    static void OnVideoWatchedSuccess(LineWord? line, Cell cell)
    {
        WordRegion.Instance?.HintClick(free: true, cell.IsShown ? null : line, cell);
        LastReceivedFreeLetterReward = DateTimeCheat.UtcNow;
        App.Player.TrackNonCoinReward("ad_seen_rewarded_level_letter_reveal");
    }
}
