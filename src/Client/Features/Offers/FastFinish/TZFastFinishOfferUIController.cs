using Glyphora.Client.Features.Store;
using Kept = Glyphora.Client.Features.Offers.FastFinishLevel;
using Manager = Glyphora.Client.Features.Offers.TZFastFinishOfferManager;

namespace Glyphora.Client.Features.Offers;

/// <summary>
/// The fast finish within one level: counts the time and the missing letters, makes the offer, and fills the board.
/// </summary>
public sealed class TZFastFinishOfferUIController : MonoSingleton<TZFastFinishOfferUIController>
{
    const int MostWords = 2;
    const float SecondsBetweenSaves = 30;

    readonly FastFinishButton fastOfferButton;
    WordRegion? board;
    TZFastFinishOfferFTUXPopup? ftux;
    float countdown, savedCountdown;
    bool reachedMinLevel, isCounting, isPaused;
    decimal offerCost;

    TZFastFinishOfferUIController(SceneObject place)
    {
        place.IsOn = false;
        fastOfferButton = place.Add(new FastFinishButton());
        fastOfferButton.Clicked += Offer_onClick;
    }

    public bool BuyVowelOrLetterUsed
    {
        set
        {
            Kept.BuyVowelOrLetterUsed = value;
            GetRemainingWordsLetterCount();
        }
    }

    /// <summary>
    /// Whether the offer may come in this level. It doesn't after the player has used help, unless it was there before.
    /// </summary>
    bool IsOfferPossibleInLevel => reachedMinLevel &&
        (Kept.IsOfferButtonShown || !(Kept.HintUsed || Kept.BuyVowelOrLetterUsed || Kept.OfferUsed));

    List<LineWord> Missing => [.. board!.Lines.Where(line => line.HiddenCells.Any())];

    /// <summary>
    /// Adds the controller beside the place of its button, because that place is switched off most of the time.
    /// </summary>
    public static void Build(SceneObject place) => place.Parent!.Add(new TZFastFinishOfferUIController(place));

    /// <summary>The price for the missing letters: a third of a hint for each.</summary>
    public static decimal PriceOf(int letters, decimal hintCost) =>
        (decimal)MathF.Round((float)hintCost / 3 * letters);

    /// <summary>Stops or continues the clock, which stands still while the wand's letters fly.</summary>
    public void MegaHintUsed(bool pause) => isPaused = pause;

    /// <summary>
    /// Counts the missing words and letters. When few are left and the time has come, they glow and the offer is made.
    /// </summary>
    public void GetRemainingWordsLetterCount()
    {
        if (board == null)
            return;

        var missing = Missing;
        Kept.WordsRemaining = missing.Count;
        Kept.RemainLetterCount = missing.SelectMany(line => line.HiddenCells).Distinct().Count();
        if (missing.Count > MostWords || countdown > 0 || !IsOfferPossibleInLevel)
            return;

        foreach (var cell in board.Lines.SelectMany(line => line.Cells))
            cell.ToggleFastFinishGlow();
        if (Kept.RemainLetterCount > 0)
            ShowOffer();
        else
            fastOfferButton.Leave();
    }

    protected override void OnStart()
    {
        if (!Manager.IsActive || WordRegion.Instance is not { } words)
            return;

        Kept.Begin(App.Player.Level);
        reachedMinLevel = Manager.ReachedMinLevel;
        countdown = Kept.Countdown;
        savedCountdown = Kept.Countdown;
        Kept.BuyVowelOrLetterUsed = false;
        Manager.Instance?.ExperiencedFirstTime = false;

        words.OnLevelLoadComplete.Add(OnLevelLoaded);
        words.OnWordFound.Add(_ => GetRemainingWordsLetterCount());
        words.OnHintUsed.Add(OnHintUsed);
        words.OnMegaHintUsed.Add(OnHintUsed);
        words.OnHintUsedAtLocation.Add(OnLetterRevealed);
        words.OnBoardFinished.Add(OnBoardFinished);
        Stage.Quitting += SaveCountdown;
    }

    protected override void OnUpdate()
    {
        if (!isCounting || isPaused)
            return;

        if (countdown > 0)
        {
            countdown = Math.Max(countdown - Stage.Clock.Delta, 0);
            if (countdown == 0 || savedCountdown - countdown >= SecondsBetweenSaves)
                SaveCountdown();
        }
        else if (Sight.IsQuiet) // the time may end while the player is in the library
        {
            isCounting = false;
            GetRemainingWordsLetterCount();
        }
    }

    protected override void OnDestroy()
    {
        Stage.Quitting -= SaveCountdown;
        SaveCountdown();
    }

    void OnLevelLoaded(GameLevel level)
    {
        board = WordRegion.Instance;
        isCounting = IsOfferPossibleInLevel;
    }

    void OnHintUsed(HintUsed hint)
    {
        Kept.HintUsed = true;
        isCounting &= IsOfferPossibleInLevel;
        GetRemainingWordsLetterCount();
    }

    /// <summary>Lowers the price when a letter came without a hint, as from the shelf of letters.</summary>
    void OnLetterRevealed(Cell cell)
    {
        if (Kept.IsOfferButtonShown)
            GetRemainingWordsLetterCount();
    }

    void OnBoardFinished(GameLevel level)
    {
        isCounting = false;
        board = null;
        ftux.Alive()?.Get<VLMWindow>()?.Withdraw(); // a player who finishes alone keeps the free one
        Manager.DidUserSpendCoin(Kept.BuyVowelOrLetterUsed, Kept.HintUsed, Kept.OfferUsed);
        Manager.Instance?.OfferUsedAmpTracking = Kept.OfferUsed;
        Kept.Forget();
    }

    void ShowOffer()
    {
        if (!Manager.FtuxShown)
        {
            ShowFirstTime();
            return;
        }

        offerCost = PriceOf(Kept.RemainLetterCount, App.GetGameEcon().HintCost);
        Kept.IsOfferButtonShown = true;
        fastOfferButton.Show(Goods.Write(offerCost));
    }

    void ShowFirstTime()
    {
        if (ftux.Alive() != null)
            return;

        Manager.Instance?.ExperiencedFirstTime = true;
        offerCost = 0;
        ftux = App.GetBehavior().MetaGameBehavior.ShowUGUIMonolith<TZFastFinishOfferFTUXPopup>();
        ftux?.Setup(Offer_onClick);
    }

    void Offer_onClick()
    {
        if (board == null || Kept.OfferUsed || Missing.Count == 0)
            return;

        if (offerCost > 0 && !CurrencyController.DebitBalance(offerCost, Manager.FAST_FINISH_COIN_SOURCE))
        {
            TZStoreProxy.Open(TrackerPurchasePoints.Fast_Finish_OOC, outOfCredits: true);
            Manager.Instance?.InOOCFlow = true;
            return;
        }

        Kept.OfferUsed = true;
        Kept.IsOfferButtonShown = false;
        fastOfferButton.Leave();
        Sound.Play("FastFinish");
        foreach (var line in Missing)
        {
            if (!line.IsShown) // a crossing word may have completed it
                board.CheckAnswer(line.Answer);
            foreach (var cell in line.Cells)
                cell.ToggleFastFinishGlow(forceOff: true);
        }
    }

    void SaveCountdown()
    {
        if (isCounting)
            Kept.Countdown = savedCountdown = countdown;
    }
}
