/*
 * Runs the event during play: it decides on which levels a key lies on the board, keeps the
 * balance of keys and pays for opened chests. Init loads the numbers and the stored progress,
 * which OnGameSceneInit needs to offer chests and lay a key. The turn methods pass the player's
 * moves to currentKey, whose events come back to OnKeyLost, OnKeyCollected and OnFlyToComplete.
 * OnLevelComplete then clears the state of that level. Changes of the balance go through
 * ShowKeyCount, which tells listeners such as the popup.
 */
using System.Collections;
using Glyphora.Client.Features.Alphabet;
using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Features.KeyToRiches;

/// <summary>
/// The live event of the keys. Every few levels, it lays a key on the board. It counts the keys that the player wins or
/// buys, and pays what they find in the chests.
/// </summary>
public sealed partial class KeyToRichesEventHandler : TZEventHandler
{
    public const string EVENT_ID = "KeyToRiches";
    public const int KeysToOpen = 3;

    const string PURCHASE_ID_BASE = "id_keyPack", KEY_TO_RICHES_EVENT_REWARD = "Key to Riches Event Reward";

    /// <summary>From this level on, the best rewards are also in chests that are opened without buying keys.</summary>
    const int TopTierLevel = 150;

    /// <summary>
    /// Static and stored apart from the progress of a run, so keys can be bought while no event
    /// runs and are still there in the next one.
    /// </summary>
    static readonly BoughtStock BoughtKeys = new("keyToRichesOwed");

    readonly KeyTip tip = new();
    Econ econ = new();
    EventProgress eventProgress = new();
    LinePickup? currentKey;
    bool hasEnded;

    public static KeyToRichesEventHandler? Instance => TavroEventsController.Running<KeyToRichesEventHandler>();

    public Happening<int> OnKeyBalanceChanged { get; } = new("keys won or spent");

    public int KeyCount
    {
        get => eventProgress.KeyCount + BoughtKeys.Count;
        private set
        {
            // Bought keys are limited first, so that the won keys, which are the rest, can't
            // become negative. Won keys are therefore spent first: with 2 won and 3 bought,
            // setting 4 leaves 1 won and 3 bought.
            BoughtKeys.KeepAtMost(value);
            eventProgress.KeyCount = value - BoughtKeys.Count;
            ShowKeyCount();
        }
    }

    public bool KeyShowing => currentKey is { IsOnBoard: true };

    /// <summary>
    /// New progress starts at 0 too, so the first level of a run is a key level.
    /// </summary>
    public bool IsKeyLevel => eventProgress.LevelsCounter == 0;

    public int KeyWordIndex => eventProgress.KeyWordIndex;

    public int LevelsPerKey => econ.LevelsPerKey;

    public static PurchaseModel? GetPackageByKeyCount(int keys) => PurchaseModel.Of(PURCHASE_ID_BASE + keys);

    /// <summary>Called for all purchases, even if the event doesn't run.</summary>
    public static void OnPurchased(PurchaseModel purchase)
    {
        if (purchase.Keys == 0)
            return;

        BoughtKeys.Add((int)purchase.Keys);
        // Without a running event there is nobody to tell; KeyCount includes the stock as soon as
        // it is read.
        Instance?.ShowKeyCount();
    }

    /// <summary>
    /// Chooses what the chests contain. Letter tiles are left out if the player has no letter collection.
    /// </summary>
    public List<Reward> GenerateRewards(bool isPurchase) => econ.Fill(
        withTopTier: isPurchase || App.Player.Level >= TopTierLevel,
        canBePaid: reward => reward.Rarity == null || Alphabet2Manager.IsAvailable);

    /// <summary>Spends a key and pays the reward, in one save.</summary>
    /// <returns>False if the player has no key.</returns>
    public bool OpenChest(Reward reward)
    {
        // Checks hasEnded and not EventCompleted, so a popup that is still open when the time runs
        // out can pay until the handler is disposed.
        if (KeyCount < 1 || hasEnded)
            return false;

        KeyCount--;
        // Letter tiles are told apart by their rarity. The last branch takes whatever is neither
        // tiles nor coins, so a new reward type would be paid as golden currency unless it gets
        // its own branch.
        if (reward.Rarity is { } rarity)
            WinLetters(rarity, reward.Count);
        else if (reward.RewardType == RewardType.COIN)
            CurrencyController.CreditBeforeShow(reward.Count, KEY_TO_RICHES_EVENT_REWARD);
        else
            GoldenApplesManager.CreditBalance(reward.Count, KEY_TO_RICHES_EVENT_REWARD);
        return true;
    }

    public void OnRewardComplete() => CheckFtuxKey();

    public void RewardKeys(int amount) => KeyCount += amount;

    public override void Init(GameEventV2 record)
    {
        base.Init(record);
        econ = new(record.Economy);
        eventProgress = EventProgress.Of(record.Id);
    }

    public override void OnGameSceneInit()
    {
        if (InCategoryPack || InDailyChallenge || EventCompleted() || WordRegion.Instance is not { } board)
            return;

        OfferChests();
        PlaceKey(board);
    }

    public override void OnPreprocessPlayerTurn(bool hintUsed, string? word, LineWord? line, Cell? cell)
    {
        // Takes the key away before the turn is handled, so that an event whose time ran out
        // during the level shows no key any longer.
        if (EventCompleted())
            RemoveKey();
        currentKey?.OnPreprocessPlayerTurn(word);
    }

    public override void OnValidWordSubmitted(string word) => currentKey?.OnValidWordSubmitted(word);
    public override void OnHintIncompleteWord(string word, Cell cell) => currentKey?.OnHintIncompleteWord(cell);
    public override int GetMovingWordIndex() => IsKeyLevel ? KeyWordIndex : -1;

    public override void AppendLevelCompleteData(Dictionary<string, object?> report)
    {
        // Has to run before OnLevelComplete, which moves the counter on and clears Collected.
        if (IsKeyLevel)
            report["Key Earned"] = eventProgress.Collected;
    }

    public override void OnLevelComplete(int levelsProgressed)
    {
        CloseFtux();
        if (InCategoryPack)
            return;

        // Levels of category packs don't get here and so don't bring the next key nearer. With 25
        // levels per key, a key level at 0 is followed by the next one when the counter reaches
        // 25.
        eventProgress.LevelsCounter += levelsProgressed;
        eventProgress.Collected = eventProgress.Skipped = false;
        StorePlace(null);
    }

    public override void Dispose()
    {
        // Set before the key is removed, so that EventCompleted is already true for whatever the
        // removal sets off.
        hasEnded = true;
        RemoveKey();
    }

    public override void UpdateProgress(IDictionary? data = null)
    {
        eventProgress.LastProgressTimestamp = ServerHandler.UnixServerTime;
        base.UpdateProgress(data);
    }

    public override bool EventCompleted() => hasEnded || IsEventExpired;
    public override int LastProgressTimestamp() => eventProgress.LastProgressTimestamp;

    public override string GetEventIcon() => KeyToRichesTile.Picture;
    public override string GetEventDisplayName() => Texts.Say("key_riches_upper", "KEY TO RICHES");
    public override string GetMainMenuButtonText() => $"{GetEventDisplayName()} {GetGameButtonText()}";
    public override string GetGameButtonText() => $"{KeyCount}/{KeysToOpen}";

    public override void LoadEventListItemContent(EventListItem loader) =>
        loader.Load<EventListItemContentKeyToRiches>().SetupSlider(GetGameButtonText(), (float)KeyCount / KeysToOpen);

    public override void OnMainMenuButtonPressed(bool connected) => Open<KeyToRichesPopup>();
    public override void OnGameButtonPressed(bool connected) => Open<KeyToRichesPopup>();

    static void WinLetters(Alphabet2Manager.Rarity rarity, int count)
    {
        // Indexed by the number of the rarity, so the names must keep the order of the letter
        // tiles in RewardType.
        string[] kinds = ["Common", "Uncommon", "Rare", "SuperRare"];
        WonLetters.OfKeys.Add(rarity, count);
        App.Player.TrackNonCoinReward(
            KEY_TO_RICHES_EVENT_REWARD, "", $"Alphabet Tile {kinds[(int)rarity]}", $"{count}");
    }

    void RemoveKey()
    {
        CloseFtux();
        currentKey?.Remove();
    }

    void ShowKeyCount()
    {
        UpdateProgress();
        OnKeyBalanceChanged.Raise(KeyCount);
    }

    void OfferChests()
    {
        if (KeyCount >= KeysToOpen && !EventCompleted())
            Queue<KeyToRichesPopup>();
    }

    void PlaceKey(WordRegion board)
    {
        // A counter of 0 means that this level already had its turn, so coming back to the board
        // lays the key again. Once the key was collected or lost, the flags prevent a second one
        // until the level is complete.
        var isDue = IsKeyLevel || eventProgress.LevelsCounter >= LevelsPerKey || HackShowKeyEveryLevel;
        if (!isDue || eventProgress.Collected || eventProgress.Skipped || KeyShowing)
            return;

        // Reset even if no key can be laid below; the level then still counts as the key level.
        eventProgress.LevelsCounter = 0;
        // Tries the stored place first, so that a key stays where it was when the player returns.
        // Only if the board has no such cell is a new place chosen.
        var key = currentKey = KeyToRichesTile.Lay(board, KeyWordIndex, eventProgress.CellIndex) ?? LayNewKey(board);
        StorePlace(key);
        if (key == null)
            return;

        key.Moved += () => StorePlace(key);
        key.Lost += OnKeyLost;
        key.Collected += OnKeyCollected;
        key.Arrived += OnFlyToComplete;
        CheckFtuxKey();
    }

    /// <summary>
    /// Lays a new key on a free line. Null if the player has already found a word, or no line is free.
    /// </summary>
    LinePickup? LayNewKey(WordRegion board)
    {
        // Forgets the old line before asking for free ones, so that GetMovingWordIndex gives -1
        // meanwhile.
        eventProgress.KeyWordIndex = -1;
        var free = board.AvailableLineIndices;
        return !board.CompletedWords.Any() &&
            KeyToRichesTile.Choose(free.Select(line => board.Lines[line].NumLetters)) is var (chosen, cell)
            ? KeyToRichesTile.Lay(board, free[chosen], cell)
            : null;
    }

    void StorePlace(LinePickup? key) =>
        (eventProgress.KeyWordIndex, eventProgress.CellIndex) = (key?.LineIndex ?? -1, key?.CellIndex ?? -1);

    void OnKeyLost()
    {
        CloseFtux();
        eventProgress.Skipped = true;
        StorePlace(null);
    }

    void OnKeyCollected()
    {
        CloseFtux();
        // The key counts now and not when its flight arrives, so leaving the board during the
        // flight doesn't lose it.
        eventProgress.Collected = true;
        KeyCount++;
    }

    /// <summary>
    /// Called when a key has reached the event's button. After the last word of a level, the chests are offered in the
    /// next level instead.
    /// </summary>
    void OnFlyToComplete()
    {
        if (MainController.Instance is not { IsGameComplete: false })
            return;

        OfferChests();
        CheckFtuxEventButton();
    }

    void CheckFtuxKey()
    {
        // With enough keys for the chests, a tip about missing keys would make no sense.
        if (currentKey is not { IsOnBoard: true } key || KeyCount >= KeysToOpen)
            return;

        var text = KeyToRichesTile.FlyoutText(!eventProgress.KeyFtuxShown, KeysToOpen - KeyCount);
        // The flag is set only when the tip reports that it was seen, so the introduction returns
        // if it wasn't.
        tip.Show(key.Cell, text, seen: () => eventProgress.KeyFtuxShown = true);
    }

    /// <summary>Explains the button, unless it shows another event that has a reward.</summary>
    void CheckFtuxEventButton()
    {
        if (!eventProgress.EventButtonFtuxShown && TZEventButton_Game.Instance is { } button &&
            button.CurrentEventHandler == this)
        {
            var text = Texts.Say("key_riches_collect_tooltip", "Collect 3 Keys to open Chests");
            tip.Show(button.EventButton.Object, text, seen: () => eventProgress.EventButtonFtuxShown = true);
        }
    }

    void CloseFtux() => tip.Close();
}

public sealed class EventListItemContentKeyToRiches : EventListItemContentProgressbar;
