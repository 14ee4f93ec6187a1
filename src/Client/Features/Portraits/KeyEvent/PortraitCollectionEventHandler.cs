/*
 * Runs a live event in which the player wins a key on a level's board. The event handler receives
 * the game's callbacks and sends most of them through Play, which drops the key once the event has
 * expired and otherwise forwards them only on a suitable level. The controller lays the key, or
 * puts it back where it lay, and records each change of it in Stage.Settings. When the key is won,
 * the controller calls back into the handler to raise the count. The count itself is kept apart,
 * in CPlayerPrefs under the event's id.
 */
using System.Collections;
using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Features.Portraits;

/// <summary>A live event. It lays a key on the board of each level, and counts the keys that the player wins.</summary>
public sealed class PortraitCollectionEventHandler : TZEventHandler
{
    public const string EVENT_ID = "PortraitCollection", EVENT_TRACKING_ID = "Portrait Collection";

    const string LastProgressTimestampPref = "specCat_prog_ts";

    string currentCollection = "";

    public static PortraitCollectionEventHandler? Instance =>
        TavroEventsController.Running<PortraitCollectionEventHandler>();

    public int CurrentKeys { get; private set; }

    public int KeyRequirement { get; private set; }

    public int DuplicatesPerReward { get; private set; }

    /// <summary>
    /// Made on first use and then kept, so later callbacks reach the same key. CollectKey is passed
    /// in because the controller doesn't know the handler.
    /// </summary>
    public TZPortraitCollectionUIController Key => field ??= new(CollectKey);

    bool PlayingChallenge =>
        !InDailyChallenge && !InCategoryPack && !IsChallengeCompleted() && SceneDictator.IsInGameScene;

    public override void Init(GameEventV2 record)
    {
        base.Init(record);
        KeyRequirement = record.Economy.Amount("kpc", 0);
        DuplicatesPerReward = record.Economy.Amount("dpr", 0);
        var stored = new JsonDictionary(Json.ReadObject(CPlayerPrefs.GetString(EVENT_ID, "{}")));
        // Stored keys count only for the event that wrote them. Under another id, they are left
        // unread and the count isn't restored. The id is turned into text, since the stored one is
        // read as text.
        if (stored.GetSafeString("id") == $"{record.Id}")
        {
            CurrentKeys = stored.GetInt("keys");
            currentCollection = stored.GetSafeString("collection");
        }

        // CollectKey only raises the count. Writing it is left to this registration, which gets
        // the count and SaveData.
        SavedRecords.Keep(EVENT_ID, () => CurrentKeys, _ => SaveData());
    }

    public override void OnGameSceneInit() => Play(Key.InitializeKeyPiece);

    public override void OnPreprocessPlayerTurn(bool hintUsed, string? word, LineWord? line, Cell? cell) =>
        Play(() => Key.Piece?.OnPreprocessPlayerTurn(word));

    public override void OnValidWordSubmitted(string word) => Play(() => Key.Piece?.OnValidWordSubmitted(word));

    public override void OnHintIncompleteWord(string word, Cell cell) =>
        Play(() => Key.Piece?.OnHintIncompleteWord(cell));

    /// <summary>
    /// The index comes from the settings, not from the piece, and is -1 if no key is stored or the
    /// level doesn't take part.
    /// </summary>
    public override int GetMovingWordIndex() =>
        PlayingChallenge ? TZPortraitCollectionUIController.GetKeyWordIndex() : -1;

    public override int LastProgressTimestamp() => Stage.Settings.GetInt(LastProgressTimestampPref);

    public override void UpdateProgress(IDictionary? data = null)
    {
        // Stamped before the base class runs, so that whatever it reaches through
        // LastProgressTimestamp reads the new time.
        Stage.Settings.SetInt(LastProgressTimestampPref, (int)ServerHandler.UnixServerTime);
        base.UpdateProgress(data);
    }

    public override void Dispose() => Key.Piece?.Remove();

    public override string GetEventIcon() => TZPortraitCollectionUIController.Picture;
    public override string GetEventDisplayName() => Texts.Say("portrait_keys_upper", "GALLERY KEYS");
    public override string GetMainMenuButtonText() => GetEventDisplayName();
    public override string GetGameButtonText() => $"{CurrentKeys}";

    public override void OnMainMenuButtonPressed(bool connected) =>
        Gallery.Open<PortraitCollectionPopup>(asFlyout: false);
    public override void OnGameButtonPressed(bool connected) => OnMainMenuButtonPressed(connected);

    /// <summary>
    /// The gate for the turn callbacks. On expiry, the turn isn't passed on: the key leaves the
    /// board and the progress is updated instead. Outside a suitable level, nothing happens.
    /// </summary>
    void Play(Action turn)
    {
        if (IsEventExpired)
        {
            Key.Piece?.Remove();
            UpdateProgress();
        }
        else if (PlayingChallenge)
            turn();
    }

    void CollectKey() => CurrentKeys++;

    void SaveData()
    {
        CPlayerPrefs.SetString(EVENT_ID, Json.Write(new Dictionary<string, object?>
        {
            ["id"] = MyEvent.Id,
            ["keys"] = CurrentKeys,
            ["collection"] = currentCollection,
        }));
    }
}

/// <summary>Lays the key on the board, and stores where it lies and whether the player has won or lost it.</summary>
public sealed class TZPortraitCollectionUIController(Action collect)
{
    public const string Picture = "old-key";

    const string LastLevel = "last_level", EarnedKeyPiece = "spin_earned_pc", Obtained = "key_obtained";
    const string WordIndex = "key_word_index", LetterIndex = "key_letter_index", SavedLanguage = "key_saved_lang";

    /// <summary>The setting that tells whether the key can still be won. Its stored name says the opposite.</summary>
    const string IsAvailable = "key_lost";

    /// <summary>
    /// Reads as null once the piece has left the board, so callers need only a null check and a new
    /// key can then be laid.
    /// </summary>
    public LinePickup? Piece
    {
        get => field is { IsOnBoard: true } ? field : null;
        private set;
    }

    public static int GetKeyWordIndex() => Stage.Settings.GetInt(WordIndex, -1);

    public void InitializeKeyPiece()
    {
        if (Piece != null || WordRegion.Instance is not { } board)
            return;

        var stored = Stage.Settings;
        var level = PlayingLevel.GetCurrentPlayerLevelNumber();
        var language = Localization.Instance.CurrentLanguage;
        // The same level number means that the player has come back to a level already begun. A
        // key won there isn't laid again, even if the language has changed since.
        var isSolvingInProgress = stored.GetInt(LastLevel) == level;
        if (isSolvingInProgress && stored.GetInt(Obtained) == 1)
            return;

        var picture = new Artwork { Name = Picture };
        // A new level or a new language gets a new key, because the stored indexes belong to the
        // words of the old board. For example, a key lost on level 57 stays lost when 57 is
        // reopened, but a change of language lays another. If no language is stored, it counts as
        // unchanged.
        if (!isSolvingInProgress || stored.GetString(SavedLanguage, language) != language)
        {
            Piece = LinePickup.LayAnywhere(board, picture, line => !line.Cells[0].IsShown);
            stored.SetInt(LastLevel, level);
            stored.SetString(SavedLanguage, language);
            // Must follow the laying, since Store reads the indexes from Piece.
            Store(isObtained: false, isAvailable: true);
        }
        else if (stored.GetInt(IsAvailable, 1) == 1)
            Piece = LinePickup.Lay(board, GetKeyWordIndex(), stored.GetInt(LetterIndex, -1), picture);

        // If no key was laid, Piece is null and these lines attach nothing.
        Piece?.Moved += () => Store(isObtained: false, isAvailable: true);
        Piece?.Lost += () => Store(isObtained: false, isAvailable: false);
        Piece?.Collected += () =>
        {
            collect();
            Store(isObtained: true, isAvailable: true);
        };
    }

    void Store(bool isObtained, bool isAvailable)
    {
        var stored = Stage.Settings;
        // A piece that is off the board reads as null, which stores -1 for both indexes.
        stored.SetInt(WordIndex, Piece?.LineIndex ?? -1);
        stored.SetInt(LetterIndex, Piece?.CellIndex ?? -1);
        stored.SetInt(Obtained, isObtained ? 1 : 0);
        stored.SetInt(EarnedKeyPiece, isObtained ? 1 : 0);
        stored.SetInt(IsAvailable, isAvailable ? 1 : 0);
    }
}
