namespace Glyphora.Client.Features.Ads;

/// <summary>What a card or a banner shows, in the player's language.</summary>
/// <param name="Heading">What kind of card it is.</param>
/// <param name="More">What players read when they tap the card.</param>
public sealed record CardContent(string Heading, string Picture, string Title, string Sentence, string More);

/// <summary>What our ads are about: a word, or a feature that the player has.</summary>
public sealed class AdCards
{
    const string WordsFile = "game/features/ads/words", StoredDay = "ad_card_day";

    /// <summary>
    /// The languages of the words. After its picture, a row of the table has a word and a sentence for each of them.
    /// </summary>
    static readonly string[] Languages = ["en", "es", "fr", "de"];

    readonly List<(Func<CardContent> Content, Func<bool> IsUnlocked)> features = [];
    readonly List<int> bag = []; // the cards to come: words by their rows, then features
    int last = -1;

    public static AdCards Current => Stage.One<AdCards>();

    public IEnumerable<CardContent> All => Enumerable.Range(0, Count).Select(Content);

    /// <summary>
    /// The rows of the table of words. A game of pictures has none, and its cards are about its features alone.
    /// </summary>
    string[][] Words => field ??= !Product.Current.HasWords ? [] :
    [
        .. Stage.Resources.Text(WordsFile).Split('\n', StringSplitOptions.RemoveEmptyEntries)
            .Where(line => !line.StartsWith('#')).Select(line => line.TrimEnd().Split('\t')),
    ];

    int Count => Words.Length + features.Count;

    static int Today => DateOnly.FromDateTime(DateTimeCheat.Today).DayNumber;

    /// <summary>Adds a feature's card. Its title is the text KEY_upper, its sentence the text KEY.</summary>
    public static void Add(string picture, string key, Func<bool> isUnlocked) => Current.features.Add((() => new(
        Texts.Say("card_feature_upper", "GOOD TO KNOW"), picture, Localization.Localize($"{key}_upper"),
        Localization.Localize(key), Texts.Say("card_feature_more", "Try it whenever you like. There is no hurry.")),
        isUnlocked));

    /// <summary>
    /// The content for the next card that fills the screen. The first of each day is the word of the day.
    /// </summary>
    public CardContent Next()
    {
        if (Words.Length == 0 || Stage.Settings.GetInt(StoredDay) == Today)
            return Draw();

        Stage.Settings.SetInt(StoredDay, Today);
        bag.Remove(last = Today % Words.Length);
        return Content(last);
    }

    /// <summary>Draws any card. None comes again before all others had their turn.</summary>
    public CardContent Draw()
    {
        bag.RemoveAll(card => !MayCome(card));
        if (bag.Count == 0)
            bag.AddRange(Enumerable.Range(0, Count).Where(MayCome));

        last = bag[Stage.Current.Dice.Next(bag.Count)];
        bag.Remove(last);
        return Content(last);
    }

    /// <summary>Whether a card can be drawn now. The word of the day can't, because it has its own turn.</summary>
    bool MayCome(int card) => card != last &&
        (card < Words.Length ? card != Today % Words.Length : features[card - Words.Length].IsUnlocked());

    CardContent Content(int card)
    {
        if (card >= Words.Length)
            return features[card - Words.Length].Content();

        var row = Words[card];
        var column = 1 + 2 * Math.Max(0, Array.IndexOf(Languages, Localization.Instance.CurrentLanguage));
        var heading = card == Today % Words.Length
            ? Texts.Say("card_word_of_day_upper", "WORD OF THE DAY")
            : Texts.Say("card_word_upper", "A WORD TO KEEP");
        var riddle = Texts.Say("card_word_more", "Can you find another word in its {0} letters?");
        return new(heading, $"words/{row[0]}", row[column], row[column + 1], string.Format(riddle, row[column].Length));
    }
}
