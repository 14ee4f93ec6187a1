using Glyphora.Client.Features.DailyChallenge;
using Glyphora.Client.Features.GoldenMultiplier;
using Glyphora.Client.Features.Tickets;
using Glyphora.Client.Painters;

namespace Glyphora.Client;

/// <summary>
/// Keeps the extra words: those that the player finds although they aren't on the board. At the end of the level, each
/// brings a golden apple.
/// </summary>
public sealed class ExtraWord : MonoSingleton<ExtraWord>
{
    public const string DailyChallenge = "dailychallenge", CategoryLevels = "categorylevels";

    /// <summary>The list for replaying a missed challenge, so that the current challenge keeps its own words.</summary>
    public const string MissedDailyChallenge = "misseddailychallenge";

    const float MessageSeconds = 3.5f;
    const float FlightSeconds = 0.3f, FlightBow = 40;
    const string LastTip = "LastExtraWordDisplay";

    /// <summary>The tip about definitions returns after this many levels, up to a last level.</summary>
    const int LevelsBetweenTips = 20, LastTipLevel = 199;

    readonly List<string> found = [];
    SceneObject? lightOpenEffect;
    string place = "";
    bool isPaid;

    /// <summary>What the found words fly into.</summary>
    public required SceneObject Basket { get; init; }

    /// <summary>Raised with the new number of found words.</summary>
    public event Action<int>? OnExtraWordAdded;

    /// <summary>The extra words, in the order in which they were found.</summary>
    public IReadOnlyList<string> ExtraWordsFound => found;

    /// <summary>Whether the player has looked at the list during this level.</summary>
    public bool HasViewedWordList { get; set; }

    public static string DefinitionTip => Texts.Say("tap_any_word_definition", "Tap any word to view\nits definition!");

    public static bool PaysAtLevelEnd => Meta.SupportsExtraWordsList && App.Game != GameNames.Thistlewane;

    static GameLevel? CurrentLevel => WordRegion.Instance?.GameLevel;

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    /// <summary>The name of the current mode if it has a list of its own; else null.</summary>
    static string? GameType => LevelContext.Current switch
    {
        { IsPlayingDailyChallenge: true } =>
            TZDailyChallengeManager.Instance!.Status.PlayingPersistentLevel ? DailyChallenge : MissedDailyChallenge,
        { PackInPlay: { } packs } => $"{CategoryLevels}_{packs.CurrentPackId}",
        _ => null,
    };

    public static void ClearEventExtraWordProgress(string gameType) => Prefs.ForgetExtraWords(gameType);

    /// <summary>Says that words can be tapped to see their meaning. This works only in English.</summary>
    /// <returns>False if it wasn't said, as while another message shows.</returns>
    public static bool DisplayDefinitionFlyout() =>
        Meta.GetCurrentLanguage() == "en" &&
        TZGameplayMessage.Instance?.ShowMessage(DefinitionTip, MessageSeconds, Moment.Tip) == true;

    /// <summary>Judges a word that isn't on the board, and takes it if it is a new extra word.</summary>
    /// <param name="isWord">Whether the word belongs to the level.</param>
    public bool ProcessWord(string word, bool isWord)
    {
        if (found.Contains(word))
        {
            TZAudioController.Play(GeneralClip.ExtraWordExist);
            Tell("already_found_extra_word", "You already found this extra word!");
            return false;
        }

        if (word.Length <= 2 || !isWord || Meta.ExtraWordGameplayUpdate && !IsLengthOpen(word.Length))
            return false;

        Fly(word);
        Add(word);
        GameFlow.Current.Guests.ForEach(guest => guest.OnExtraWordFound());
        TZAudioController.Play(GeneralClip.ExtraWordFound);
        return true;
    }

    /// <summary>
    /// Called when the player finds a rare word. From time to time, they are told how to look up its meaning.
    /// </summary>
    public void CheckRequiredExtraWord()
    {
        var level = App.Player.Level;
        if (!Meta.SupportsWordDefinitions || level > LastTipLevel ||
            level - Stage.Settings.GetInt(LastTip) < LevelsBetweenTips)
            return;

        DisplayDefinitionFlyout();
        Stage.Settings.SetInt(LastTip, level);
    }

    /// <summary>Called when the player has taken the coins for a full basket.</summary>
    public void OnClaimed() => UpdateUI();

    protected override void OnStart()
    {
        UpdateUI();
        if (WordRegion.Instance is not { } board)
            return;

        board.OnLevelLoaded.Add(Resume);
        board.OnBoardFinished.Add(_ => Pay());
        MainController.Instance?.OnLevelComplete.Add(_ => Pay()); // also when the level is left for another
    }

    /// <summary>Where extra words pay coins, the basket shines while it is full.</summary>
    void UpdateUI()
    {
        if (Meta.SupportsExtraWordsList)
            return;

        if (lightOpenEffect == null)
        {
            lightOpenEffect = new SceneObject("Full", Basket) { Size = Basket.Size };
            lightOpenEffect.Add(new Painting((canvas, _, box) =>
            {
                using var ring = Shapes.Circle(box.Centre, box.Width / 2);
                canvas.Stroke(ring, Palette.Glow, 16, blur: 16);
            }, margin: 40, state: "full basket"));
            lightOpenEffect.Breathe();
        }

        lightOpenEffect.IsOn = TZExtraWordsPopup.IsFull;
    }

    static void Tell(string key, string text, int letters = 0) =>
        TZGameplayMessage.Instance?.ShowMessage(string.Format(Texts.Say(key, text), letters), MessageSeconds);

    /// <summary>
    /// Whether the board still has hidden words of this length. If not, a message says why the word doesn't count.
    /// </summary>
    static bool IsLengthOpen(int letters)
    {
        var lines = WordRegion.Instance?.Lines.Where(line => line.NumLetters == letters).ToList() ?? [];
        if (lines.Exists(line => !line.IsShown))
            return true;

        if (lines.Count == 0)
            Tell("extra_word_flyout_no_req", "There are no {0}-letter required words!", letters);
        else
            Tell("extra_word_flyout_found_all", "All {0}-letter words already found!", letters);
        return false;
    }

    void Resume(GameLevel level)
    {
        // Words of another level may be stored under the same key. They don't count here.
        var known = WordRegion.Instance!.ExtraWords;
        place = GameType ?? Prefs.CurrentLevelKey;
        isPaid = false;
        found.Clear();
        found.AddRange(Prefs.GetExtraWords(place).Where(known.Contains).Distinct());
        level.GoldenApplesExtraWords = found.Count;
    }

    void Add(string word)
    {
        found.Add(word);
        if (CurrentLevel is { } level)
        {
            level.GoldenApplesExtraWords = found.Count;
            level.GoldenApplesExtraWordsSubBonus = SubscriptionBonus(found.Count);
        }

        Prefs.SetExtraWords(place, found);
        Prefs.ExtraProgress++;
        Prefs.TotalExtraAdded++;
        UpdateUI();
        OnExtraWordAdded?.Invoke(found.Count);
    }

    /// <summary>The bonus of a golden ticket. If the player has both, the annual one counts.</summary>
    static int SubscriptionBonus(int words)
    {
        if (GoldenMultiplierManager.IsAvailable)
            return 0;

        foreach (var ticket in TZSubscriptionManager.GoldenKinds.Reverse())
        {
            if (TZSubscriptionManager.IsSubscriptionActived(ticket))
                return TZSubscriptionManager.GetAdditionalPoints(words, ticket);
        }

        return 0;
    }

    /// <summary>
    /// Pays for the words once, then forgets them, so that they can't pay again if the level comes back.
    /// </summary>
    void Pay()
    {
        if (isPaid)
            return;

        isPaid = true;
        if (found.Count > 0 && !LevelContext.Current.IsPlayingDailyChallenge && PaysAtLevelEnd)
        {
            var bonus = CurrentLevel?.GoldenApplesExtraWordsSubBonus ?? 0;
            var parameters = new Dictionary<string, object?> { ["Base Reward"] = found.Count };
            if (bonus > 0)
                parameters["Golden Ticket Bonus"] = bonus;
            App.Player.Properties.LifetimeApplesEarnedFromExtraWords += found.Count;
            GoldenApplesManager.CreditBalance(
                found.Count + bonus, "extra_word", ignoreSubscriptionBonus: true, additionalParams: parameters);
            Bus.Post(this, Notifications.OnStarsUpdated);
        }

        if (!LevelContext.Current.IsPlayingDailyChallenge)
            Prefs.ForgetExtraWords(place);
    }

    /// <summary>Lets the word fly from the preview into the basket. Without a basket, the word fades away.</summary>
    void Fly(string word)
    {
        if (MonoUtils.Instance is not { } layers || TextPreview.Instance is not { } preview)
            return;

        var flying = new SceneObject(word, layers.TextFlyTransform) { Size = new(10, WordPreview.Height) };
        flying.Add(new Painting((canvas, look, box) =>
            WordPreview.Paint(canvas, look, box.Centre, word), margin: 300));
        flying.Position = flying.PositionOn(preview.Object);
        preview.Empty();
        if (!Basket.IsOn)
        {
            flying.Fade(0, FlightSeconds).Then(flying.Destroy);
            return;
        }

        var goal = flying.PositionOn(Basket);
        var middle = CUtils.GetMiddlePoint(new(flying.Position, 0), new(goal, 0), FlightBow);

        flying.Grow(0.45f, FlightSeconds, Ease.InQuad);
        flying.Follow([new(middle.X, middle.Y), goal], FlightSeconds, Ease.InOutSine).Then(() =>
        {
            Shine();
            flying.Fade(0, 0.3f).Then(flying.Destroy);
        });
    }

    /// <summary>The basket jumps in a light that turns, because a word has fallen into it.</summary>
    void Shine()
    {
        Basket.Punch(by: 0.18f, seconds: 0.35f);
        WordRegion.Instance?.HintEffect?.Burst(Basket.ToWorld.Translation, radius: Basket.Width * 0.6f, number: 16);
        if (lightOpenEffect is { IsOn: true })
            return;

        var light = new SceneObject("Light", Basket.Parent)
        {
            Position = Basket.Position, Size = Basket.Size * 2, SiblingIndex = 0,
        };
        light.Add(new Painting((canvas, look, box) => Rays.Paint(
            canvas, box.Centre, box.Width / 2, count: 12, look.Skin.Price.Light, look.Skin.Price.Light, time: 0),
            state: "basket's light"));
        light.Turn(-60, 0.4f).Then(light.Destroy);
    }
}
