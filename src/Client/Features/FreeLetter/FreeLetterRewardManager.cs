using Glyphora.Client.Features.Ads;

namespace Glyphora.Client.Features.FreeLetter;

/// <summary>Lays the gift for players who have had no help for a day, and leaves alone those who pass it by.</summary>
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

    /// <summary>Where a gift last ended on the board, taken or not.</summary>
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

    public static bool ConditionsMetToShowTile => !AdsManager.Instance.RewardVideoCapReached &&
        (App.Player.TotalPurchased <= 0 || DaysSince(App.Player.LastPurchase) >= DaysAfterPurchase) &&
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

    /// <summary>What lies days ahead was noted by a clock that has been set right since: no reason to wait.</summary>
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

    /// <summary>On a word that is one letter shorter than the last, if one is free.</summary>
    Cell? ChooseNewLetterTile(WordRegion board)
    {
        if (board.AvailableLineWords is not { Count: > 0 } free)
            return null;

        var shorter = free.Where(line => line.NumLetters == board.Lines[^1].NumLetters - 1).ToList();
        var lines = shorter.Count > 0 ? shorter : free;
        currentlyOccupiedLineWord = lines[Stage.Dice.Next(lines.Count)];

        // On a crossword, other words' pickups pass through the crossings.
        return currentlyOccupiedLineWord.HiddenCells.FirstOrDefault(cell => !cell.IsCrossing);
    }

    void OnWordRegionHintUsed(Cell cell)
    {
        ClearIfRevealed();
        Marker?.DelayedCallEndOfFrame(() => // by then a paid hint is in the books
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
        PrefsSerializationManager.SavePlayerPrefs();
    }

    void OnFreeLetterButtonClicked(Cell cell)
    {
        HasInteractedWithFeature = true;
        PrefsSerializationManager.SavePlayerPrefs();
        var (line, popup) = (currentlyOccupiedLineWord, Meta.ShowUGUIMonolith<AgnosticRewardedVideoPopup>(true));
        popup?.InitForFeature(Texts.Say("free_gift_upper", "FREE GIFT"),
            Texts.Say("free_letter_w_video", "Watch a rewarded video to reveal this letter!"),
            Texts.Say("watch_upper", "WATCH"));
        popup?.OnVideoSuccess = () =>
        {
            OnVideoWatchedSuccess(line, cell);
            popup.OnClose += () => cell.Alive()?.ShowHint(); // once more, for the player who is back
        };
    }

    /// <summary>At once, and whatever has become of the marker. A cell that is open by now gives another.</summary>
    static void OnVideoWatchedSuccess(LineWord? line, Cell cell)
    {
        WordRegion.Instance?.HintClick(free: true, cell.IsShown ? null : line, cell);
        LastReceivedFreeLetterReward = DateTimeCheat.UtcNow;
        App.Player.TrackNonCoinReward("ad_seen_rewarded_level_letter_reveal");
    }
}
