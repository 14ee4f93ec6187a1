namespace Glyphora.Client.Features.Alphabet;

/// <summary>
/// The place that a letter gets in the collection. If the letter fits no word, the word is empty and the letter pays
/// coins, as a duplicate does.
/// </summary>
public readonly record struct WordIndex(string Letter, string Word = "", int Index = -1);

/// <summary>
/// The rules of the letter collection: which letters come, where they go, and what they pay. Its state is stored in the
/// player's record. The progress of a word is the word and a mask: in CAT010, only the A is collected.
/// </summary>
public sealed partial class Alphabet2Manager : MonoSingleton<Alphabet2Manager>
{
    public const int TilesPerCollectionBox = 5;

    const float UncommonThreshold = 6, RareThreshold = 2.2f, SuperThreshold = 0.5f;
    const decimal CommonReward = 1, UncommonReward = 3, RareReward = 5, SuperReward = 15;

    public static readonly string[] SupportLangs = ["en", "es"];

    AlphabetData? data;
    string currentVideoRewardLetter = "";

    public enum Rarity { COMMON, UNCOMMON, RARE, SUPER }

    /// <summary>
    /// Whether product, language and tuning include the collection. The player may still be below its level.
    /// </summary>
    public static bool IsOffered => Instance != null && Meta.SupportsAlphabet && Econ.AbUnlockLevel != -1 &&
        SupportLangs.Contains(Meta.GetCurrentLanguage());

    public static bool IsAvailable => IsOffered && GameEcon.IsEnabledAndLevelMet(
        Meta.PlayerLevel, Econ.AbUnlockLevel,
        hasBegun: Record.AbTotalCollectionsComplete > 0 || Record.AbCurrentCollectionProgress.Count > 0);

    /// <summary>The manager; null if the player doesn't have the feature.</summary>
    public static Alphabet2Manager? Available => IsAvailable ? Instance : null;

    public static decimal GetRedrawCost => Econ.AbRedrawCoinCost;

    public IReadOnlyList<string> GetCurrentCollectionBox => Record.AbCurrentCollectionBox;

    public IReadOnlyList<string> GetCurrentCollectionProgress => Record.AbCurrentCollectionProgress;

    public bool IsCollectionBoxFull => GetCurrentCollectionBox.Count >= TilesPerCollectionBox;

    public bool IsCurrentCollectionComplete => GetCurrentCollection() is { Count: > 0 } words &&
        words.All(word => !MaskOf(word, GetCurrentCollectionProgress).Contains('0'));

    public int LifetimeRedrawsUsed { get => Record.AbLifetimeRedraws; set => Record.AbLifetimeRedraws = value; }

    /// <summary>The data in the language of the player's record. A restored record may have another language.</summary>
    public AlphabetData Data => data?.Language == CurrentLanguage ? data : data = new(CurrentLanguage);

    static PlayerProperties Record => App.Player.Properties;

    static GameEcon Econ => App.GetGameEcon();

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    static string CurrentLanguage => SupportLangs.Contains(Record.AbCurrentLanguage) ? Record.AbCurrentLanguage : "en";

    /// <summary>The letters that the current collection needs, with their frequencies.</summary>
    List<KeyValuePair<string, float>> Candidates =>
        [.. Data.AlphabetLetterData.Where(letter => GetCurrentCollection().Any(word => word.Contains(letter.Key)))];

    public static Rarity GetRarity(float frequency) => frequency switch
    {
        > UncommonThreshold => Rarity.COMMON,
        > RareThreshold => Rarity.UNCOMMON,
        > SuperThreshold => Rarity.RARE,
        _ => Rarity.SUPER,
    };

    public static decimal GetRewardByRarity(Rarity rarity) => rarity switch
    {
        Rarity.COMMON => CommonReward,
        Rarity.UNCOMMON => UncommonReward,
        Rarity.RARE => RareReward,
        Rarity.SUPER => SuperReward,
        _ => 0,
    };

    /// <summary>One character for each letter of the word: 1 if it is collected, 0 if it isn't.</summary>
    public static string MaskOf(string word, IEnumerable<string> progress) =>
        progress.FirstOrDefault(entry => IsEntryOf(word, entry))?[word.Length..] ?? new('0', word.Length);

    public IReadOnlyList<string> GetCurrentCollection() => Data.AlphabetCollections.GetValueOrDefault(
        Record.AbCurrentCollectionIndex % Math.Max(Data.AlphabetCollections.Count, 1)) ?? [];

    public decimal GetCurrentRewardAmount() => Econ.AbCompleteCollectionReward + Record.AbCurrentCollectionBonus;

    public Rarity GetRarity(string letter)
    {
        if (Data.AlphabetLetterData.TryGetValue(letter, out var frequency))
            return GetRarity(frequency);

        Log.Error($"AplhabetLetterData doesn't contain: {letter}");
        return Rarity.COMMON;
    }

    public decimal GetRewardForLetter(string letter) => GetRewardByRarity(GetRarity(letter));

    public bool HasCollectedWordAtIndex(string word, int index) =>
        MaskOf(word, GetCurrentCollectionProgress)[index] == '1';

    /// <summary>
    /// Draws letters of a rarity. If the collection has no letter of it, the nearest more common rarity is taken.
    /// </summary>
    public List<string> RollLettersForRarity(Rarity rarity, int count)
    {
        var letters = Candidates.GroupBy(letter => GetRarity(letter.Value), letter => letter.Key)
            .MinBy(kind => (kind.Key > rarity, Math.Abs(kind.Key - rarity)))?.ToList();
        return letters == null
            ? []
            : [.. Enumerable.Range(0, count).Select(_ => letters[Stage.Dice.Next(letters.Count)])];
    }

    public void ClearAndFillCollectionBox(int letters) => Record.AbCurrentCollectionBox =
        [.. Enumerable.Range(0, letters).Select(_ => PickNextCollectionLetter()).Where(letter => letter != "")];

    /// <summary>
    /// Chooses a place for each letter, beginning with the most common. The same letters always get the same places, so
    /// that a restart of the game isn't a free redraw.
    /// </summary>
    public List<WordIndex> GetRandomSeededPositionsForCollection(IReadOnlyList<string> letters)
    {
        var dice = new Random(-letters.Sum(letter => letter.FirstOrDefault()));
        return [.. letters.Where(letter => letter != "").OrderBy(GetRarity).Select(Land)];

        WordIndex Land(string letter)
        {
            var words = GetCurrentCollection().Where(word => word.Contains(letter)).ToList();
            if (words.Count == 0)
                return new(letter);

            var word = words[dice.Next(words.Count)];
            var places = Enumerable.Range(0, word.Length).Where(index => word[index] == letter[0]).ToList();
            return new(letter, word, places[dice.Next(places.Count)]);
        }
    }

    /// <summary>Adds drawn letters to the collection and saves.</summary>
    /// <param name="isOfBox">
    /// Whether the letters come from the box, which is emptied then. Letters that were won elsewhere leave the box as
    /// it is.
    /// </param>
    public void SaveCollection(IEnumerable<WordIndex> draw, bool isOfBox)
    {
        if (isOfBox)
            Record.AbCurrentCollectionBox = [];
        CollectFTUXBox();
        foreach (var place in draw)
            CollectTileFromBox(place);
    }

    public void CollectTileFromBox(WordIndex place)
    {
        var (letter, word, index) = place;
        if (word == "" || HasCollectedWordAtIndex(word, index))
        {
            Record.AbCurrentCollectionBonus += GetRewardForLetter(letter);
            return;
        }

        var mask = MaskOf(word, GetCurrentCollectionProgress);
        Record.AbCurrentCollectionProgress =
        [
            .. GetCurrentCollectionProgress.Where(entry => !IsEntryOf(word, entry)),
            $"{word}{mask[..index]}1{mask[(index + 1)..]}",
        ];
    }

    /// <summary>
    /// Pays the prize and begins the next collection, in one save. Letters that have come meanwhile are for that one.
    /// </summary>
    /// <returns>The coins that were paid.</returns>
    public decimal CompleteCurrentCollection()
    {
        var payout = GetCurrentRewardAmount();
        CurrencyController.CreditBeforeShow(payout, Events.TZ_ALPHABET_COLLECTION);
        Record.AbCurrentCollectionProgress = [];
        Record.AbCurrentCollectionBonus = 0;
        currentVideoRewardLetter = "";
        TakeLanguage();
        Record.AbCurrentCollectionIndex =
            (Record.AbCurrentCollectionIndex + 1) % Math.Max(Data.AlphabetCollections.Count, 1);
        Record.AbTotalCollectionsComplete++;
        return payout;
    }

    // A tile as the reward for a video.

    /// <summary>
    /// Decides by chance whether to offer a tile for a video after this level. Only players who have met a tile get the
    /// offer.
    /// </summary>
    public bool ShouldShowPostLevelAd() => Record.AbNextLevel != 0 &&
        (QAHACK_AlwaysPostLevelTile || Stage.Dice.Next(Math.Max(Econ.AbPostLevelTileFreqModulo, 1)) == 0);

    public string GetCurrentVideoRewardLetter() => currentVideoRewardLetter != ""
        ? currentVideoRewardLetter
        : currentVideoRewardLetter = PickNextCollectionLetter();

    /// <summary>Puts the tile for a video into the box. A tile that lies on the board stays there.</summary>
    public void CollectCurrentVideoRewardTile()
    {
        var letter = GetCurrentVideoRewardLetter();
        currentVideoRewardLetter = "";
        App.Player.TrackNonCoinReward(Events.TZ_ALPHABET_TILE_VID_REW,
            additionalParams: new Dictionary<string, object?> { ["Alphabet Tile Rarity"] = $"{GetRarity(letter)}" });
        PutIntoBox(letter);
    }

    protected override void InitMonoSingleton()
    {
        GameFlow.Current.Guests.Add(this);
        GameFlow.Current.OnLevelComing.Add(HookBoard);
        Bus.Hear(Notifications.OnLocalize, OnLocalize);
    }

    protected override void OnStart() => ParseAlphabetData();

    protected override void OnDestroy() => GameFlow.Current.Guests.Remove(this);

    static bool IsEntryOf(string word, string entry) =>
        entry.Length == 2 * word.Length && entry.StartsWith(word, StringComparison.Ordinal);

    static void CollectFTUXBox()
    {
        if (Record.AbNextLevel == 0)
            Record.AbNextLevel = 1;
    }

    void OnLocalize() => ParseAlphabetData();

    /// <summary>
    /// Takes over the game's language for the next collection. A collection that has begun keeps its language.
    /// </summary>
    void ParseAlphabetData()
    {
        if (GetCurrentCollectionBox.Count + GetCurrentCollectionProgress.Count == 0)
            TakeLanguage();
    }

    static void TakeLanguage()
    {
        var language = Meta.GetCurrentLanguage();
        if (SupportLangs.Contains(language))
            Record.AbCurrentLanguage = language;
    }

    string PickNextCollectionLetter()
    {
        var letters = Candidates;
        var dice = new RandomSet { Replacement = true };
        if (letters.Count == 0)
        {
            Log.Warning("No matching letters...");
            return "";
        }

        foreach (var (i, letter) in letters.Index())
            dice.Add(i, MathF.Round(letter.Value * 100));
        return letters[dice.Roll()].Key;
    }

    void PutIntoBox(string letter) => Record.AbCurrentCollectionBox = [.. GetCurrentCollectionBox, letter];
}
