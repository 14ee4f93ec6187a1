/*
 * Puts a letter tile on a line of the board, follows it as it moves, and ends with the letter in
 * the collection box or the tile lost. HookBoard ties this to the board's events; once a level has
 * loaded, OnWordRegionLoaded either lays the saved tile again or decides whether a new one is due.
 * The tile's letter, line, cell and type live in the settings, so it survives leaving the level.
 * An empty letter means that there is no tile, whatever the other settings say.
 */
using Glyphora.Client.Features.Pets;

namespace Glyphora.Client.Features.Alphabet;

// The letter tile on the board: which level gets one, and what happens to it there.
public partial class Alphabet2Manager : IBoardGuest
{
    const string Regular = "regular", Pet = "pet";

    const KLVPetAbility PetAbility = KLVPetAbility.INCREASE_CHANCE_ALPHABET_TILES_APPEARING;

    LinePickup? pickup;
    AlphabetTile? tile;

    public static bool CanAddGameplayTile => !LevelContext.Current.IsPlayingDailyChallenge;

    /// <summary>Raised when a pet has brought a tile. Each listener hears it once and is then removed.</summary>
    public Happening<SceneObject> OnPetAlphabetTileSpawned { get; } = new("a pet's letter tile");

    public SceneObject? CurrentAlphabetTileObject => Pickup?.Figure.Object;

    /// <summary>The word that the tile lies on.</summary>
    public string? TileWord => Pickup?.Line.Answer;

    /// <summary>The letter of the tile on the board; empty if there is no tile.</summary>
    public string CurrentCollectionLetter
    {
        get => Settings.GetString("ab_curr_coll_ltr");
        private set => Settings.SetString("ab_curr_coll_ltr", value);
    }

    /// <summary>
    /// The letter is asked first because CollectCurrentLetter clears only that and leaves the old
    /// line index in the settings.
    /// </summary>
    public int GetAbWordIndex => CurrentCollectionLetter == "" ? -1 : CurrentLineWord;

    public bool IsCurrentLevelWithTile =>
        IsCurrentModeEqualsModeWithTile && LastLevelWithTile == PlayingLevel.GetCurrentPlayerLevelNumber();

    IEnumerable<int> IBoardGuest.OccupiedLines =>
        IsAvailable && CanAddGameplayTile && GetAbWordIndex >= 0 ? [GetAbWordIndex] : [];

    static SettingsStore Settings => Stage.Settings;

    static int CurrentLineWord
    {
        get => Settings.GetInt("ab_curr_lineword", -1);
        set => Settings.SetInt("ab_curr_lineword", value);
    }

    static int CurrentCell
    {
        get => Settings.GetInt("ab_curr_cell", -1);
        set => Settings.SetInt("ab_curr_cell", value);
    }

    static int LastLevelWithTile
    {
        get => Settings.GetInt("ab_last_lvl");
        set => Settings.SetInt("ab_last_lvl", value);
    }

    static string LastTileType
    {
        get => Settings.GetString("ab_last_type", Regular);
        set => Settings.SetString("ab_last_type", value);
    }

    /// <summary>
    /// Stored as the text "True" or "False"; any other text reads as false.
    /// </summary>
    static bool CollectedLastLevel
    {
        get => Settings.GetString("ab_collected_last") == bool.TrueString;
        set => Settings.SetString("ab_collected_last", $"{value}");
    }

    static string LastLevelWithTileRarity
    {
        get => Settings.GetString("ab_last_rarity");
        set => Settings.SetString("ab_last_rarity", value);
    }

    static int LevelsLapsedSinceTileSpawned
    {
        get => Settings.GetInt("ab_lvls_lapsed");
        set => Settings.SetInt("ab_lvls_lapsed", value);
    }

    /// <summary>The mode in which the last tile was laid, with the category pack if it was one.</summary>
    static (GameplayMode Mode, string Pack) LastGameModeWithTile
    {
        get => ((GameplayMode)Settings.GetInt("ab_last_gmode", 1), Settings.GetString("ab_last_gsubmode"));
        set
        {
            Settings.SetInt("ab_last_gmode", (int)value.Mode);
            Settings.SetString("ab_last_gsubmode", value.Pack);
        }
    }

    static (GameplayMode Mode, string Pack) CurrentGameMode =>
        (PlayingLevel.CurrentGameplayMode, $"{LevelContext.Current.PackId}");

    static bool IsCurrentModeEqualsModeWithTile => LastGameModeWithTile == CurrentGameMode;

    /// <summary>Whether the player has never had a tile.</summary>
    static bool InFTUX => Record.AbNextLevel == 0;

    /// <summary>
    /// Raises the upper bound to the lower one if the economy has them the wrong way round, since
    /// Math.Clamp throws when its minimum exceeds its maximum. A least of 5 and a most of 3 give 5
    /// and 5.
    /// </summary>
    static (int Least, int Most) LevelsPerTile =>
        (Econ.AbMinLevelsPerTile, Math.Max(Econ.AbMinLevelsPerTile, Econ.AbMaxLevelsPerTile));

    /// <summary>
    /// With the last tile at level 40 and AbNextLevel at 44, four finished levels are needed. The
    /// clamp applies the present economy to a distance drawn earlier: if the most is now 3, three
    /// levels are enough.
    /// </summary>
    static bool IsAlphabetTileReady => InFTUX || LevelsLapsedSinceTileSpawned >=
        Math.Clamp(Record.AbNextLevel - LastLevelWithTile, LevelsPerTile.Least, LevelsPerTile.Most);

    /// <summary>
    /// The field may still hold a pickup that has left the board, so code that needs a live tile
    /// goes through here.
    /// </summary>
    LinePickup? Pickup => pickup is { IsOnBoard: true } ? pickup : null;

    public Dictionary<string, object?> GetLevelTracking() => new()
    {
        ["level"] = LastLevelWithTile, ["rarity"] = LastLevelWithTileRarity, ["collected"] = CollectedLastLevel,
    };

    void HookBoard(WordRegion board)
    {
        // Comes before the check, which asks whether the data has loaded. If the check fails
        // nothing is hooked, and levels finished on that board don't count towards the next tile.
        ParseAlphabetData();
        if (!IsAvailable || !CanAddGameplayTile || !Data.HasDataLoaded)
            return;

        board.OnLevelLoadComplete.Add(_ => OnWordRegionLoaded(board));
        board.OnPreprocessPlayerTurn.Add(turn => Pickup?.OnPreprocessPlayerTurn(turn.Word));
        board.OnWordFound.Add(word => Pickup?.OnValidWordSubmitted(word));
        board.OnHintUsedAtLocation.Add(OnWordRegionHintUsed);
        MainController.Instance?.OnLevelComplete.Add(_ => LevelsLapsedSinceTileSpawned++);
    }

    /// <summary>
    /// A saved tile returns only in the level and mode in which it was laid; if it can't be laid,
    /// its letter is cleared. Otherwise the pet's chance is rolled first, even when a regular tile
    /// is due, but the regular type then wins.
    /// </summary>
    void OnWordRegionLoaded(WordRegion board)
    {
        if (CurrentCollectionLetter != "" && IsCurrentLevelWithTile)
        {
            if (!Lay(board, CurrentLineWord, CurrentCell))
                CurrentCollectionLetter = "";
        }
        else if (IsPetAlphabetTileReady() || IsAlphabetTileReady)
            PlaceNewTile(board, IsAlphabetTileReady ? Regular : Pet);
    }

    /// <summary>Decides by chance whether a pet brings a tile to this level. The pets' analytics count it.</summary>
    static bool IsPetAlphabetTileReady()
    {
        var chance = KLVPetsManager.GetLevelCurveModifier(PetAbility);
        // The chance is a fraction compared with a whole number below 100. At 0.25 a roll of 24
        // brings the tile and a roll of 25 doesn't.
        if (chance <= 0 || chance * 100 <= Stage.Current.Dice.Next(100))
            return false;

        KLVPetsManager.Instance?.Tracking_HasAlphabetTile();
        KLVPetsManager.Instance?.Tracking_HasBonusAlphabetTile();
        return true;
    }

    /// <summary>Lays a new tile on a free line, unless the player has already found a word.</summary>
    void PlaceNewTile(WordRegion board, string type)
    {
        if (board.CompletedWords.Any() || (CurrentCollectionLetter = PickNextCollectionLetter()) == "" ||
            board.AvailableLineIndices is not { Count: > 0 } free)
            return;

        // Has to be set before Lay, which reads it to choose the picture and what a tap does.
        LastTileType = type;
        // Leaving here keeps the old level and lapse count, so a failed attempt doesn't start a
        // new wait.
        if (!Lay(board, free[Stage.Dice.Next(free.Count)], cell: 0))
            return;

        if (type == Pet)
            OnPetAlphabetTileSpawned.RaiseOnce(tile!.Object);
        // Must run before AbNextLevel is written below, because that ends InFTUX.
        if (InFTUX)
        {
            if (type == Regular)
            {
                const string text = "A letter tile! Find its word before it hops away.";
                pickup!.Explain(Texts.Say("alphabet_tile_tip", text), seconds: 3);
            }

            ClearAndFillCollectionBox(TilesPerCollectionBox - 1); // the first tile fills the box
        }

        // Written before AbNextLevel, which is counted from it.
        LastLevelWithTile = PlayingLevel.GetCurrentPlayerLevelNumber();
        LastGameModeWithTile = CurrentGameMode;
        CollectedLastLevel = false;
        LevelsLapsedSinceTileSpawned = 0;
        LastLevelWithTileRarity = $"{GetRarity(CurrentCollectionLetter)}";
        Record.AbNextLevel = LastLevelWithTile + RandomSet.SingleInRange(LevelsPerTile.Least, LevelsPerTile.Most);
    }

    /// <summary>
    /// Serves new and saved tiles alike. Returns false before touching pickup or tile if the line
    /// can't take one.
    /// </summary>
    bool Lay(WordRegion board, int line, int cell)
    {
        // Judged at each laying, so a pet's tile that is laid again after the pet has become
        // inactive looks and reacts like a regular one.
        var showPet = LastTileType == Pet && KLVPetsManager.GetPetByAbility(PetAbility)?.IsActive() == true;
        var picture = showPet ? AlphabetTile.PetPicture : AlphabetTile.PictureOf(GetRarity(CurrentCollectionLetter));
        if (LinePickup.Lay(board, line, cell, new Artwork { Name = picture }) is not { } laid)
            return false;

        pickup = laid;
        tile = laid.Figure.Object.Add(new AlphabetTile { OnTileClickAction = showPet ? VisitPet : OnTileClicked });
        laid.Moved += FollowTile;
        laid.Lost += DropTile;
        laid.Collected += () => CollectCurrentLetter(laid);
        // Called by hand to save the first position and place the tile; it reads both fields, so
        // they must be set by now.
        FollowTile();
        return true;
    }

    static void VisitPet()
    {
        PetsScreenMain.HighlightPet = KLVPetsManager.GetPetByAbility(PetAbility);
        KLVPetsScreenUI.ShowMainScreen();
    }

    /// <summary>
    /// Tells the pickup about a revealed letter. A hint that completes the word is reported as a found word instead.
    /// </summary>
    void OnWordRegionHintUsed(Cell cell)
    {
        if (Pickup is { Line.IsShown: false } laid)
            laid.OnHintIncompleteWord(cell);
    }

    /// <summary>
    /// Saves every move, so a level that is opened again shows the tile where it last was.
    /// </summary>
    void FollowTile()
    {
        (CurrentLineWord, CurrentCell) = (pickup!.LineIndex, pickup.CellIndex);
        tile!.Enter(pickup.Cell);
    }

    /// <summary>
    /// CollectedLastLevel stays false and AbNextLevel is left alone, so a lost tile costs the
    /// player the same wait as a collected one.
    /// </summary>
    void DropTile()
    {
        tile?.Leave();
        pickup?.Remove();
        CurrentCollectionLetter = "";
        CurrentLineWord = -1;
        CurrentCell = -1;
    }

    void CollectCurrentLetter(LinePickup laid)
    {
        // Copied first, because the setting is emptied before the letter goes into the box.
        var letter = CurrentCollectionLetter;
        tile!.Leave();
        CurrentCollectionLetter = "";
        CollectedLastLevel = true;
        LastTileType = Regular;
        KLVPetsManager.Instance?.Tracking_GainedBonusAlphabetTile();
        PutIntoBox(letter);
        Meta.ShowUGUIFlyOut<TZAlphabetCollectionFlyout>()?.Await(laid);
    }

    static void OnTileClicked() =>
        TZWindowManager.Instance?.ShowUGUIMonolith<TZAlphabetCollectionPopup>(showNext: true).SetupWithInfo();
}
