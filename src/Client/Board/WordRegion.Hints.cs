using Glyphora.Client.Features.Offers;
using Glyphora.Client.Features.Store;

namespace Glyphora.Client;

// This part reveals letters, for coins, for tokens or as a gift.
public partial class WordRegion
{
    bool isDemoShowing;

    /// <summary>Sparks for the cell that a hint opens.</summary>
    public Particles? HintEffect { get; set; }

    /// <summary>The number of the current word, on a board that asks for one word at a time; else null.</summary>
    public virtual int? LineInTurn => null;

    /// <summary>
    /// Whether the player can get a letter as a gift now: the board isn't solved, and no lesson is running.
    /// </summary>
    public bool CanTakeGift => Lines.Any(line => !line.IsShown) && !IsLevelCompletionFlowInProgress &&
        !TZFTUXManager.Instance.IsShowing && !LevelContext.Current.IsTutorialHoldingTheWheel;

    /// <summary>Called when the lesson about hints begins. Until it ends, only its own free hint works.</summary>
    public void OnHintDemoEnable() => isDemoShowing = true;

    public void OnHintDemoDisable() => this.DelayedCallEndOfFrame(() => isDemoShowing = false);

    /// <summary>Opens a letter and takes what it costs: a token if there is one, else coins.</summary>
    /// <param name="line">The word; without one, the board chooses.</param>
    /// <param name="cell">The letter; without one, the first that is hidden.</param>
    public virtual void HintClick(
        bool free = false, LineWord? line = null, Cell? cell = null, bool isPickerHint = false)
    {
        if (TZFTUXManager.Instance.IsShowing || isDemoShowing && !free || IsLevelCompletionFlowInProgress)
            return;

        IsMovingObjectCollected = false;
        free |= !isPickerHint && HintFeatureManager.Instance?.FreeHintOnLastCheck == true;
        var player = App.Player;
        var price = isPickerHint ? HintPrice.Picker : HintPrice.Regular;
        var hasToken = (isPickerHint ? player.HintPicker : player.Hints) > 0;

        if (!free && !hasToken && CurrencyController.GetBalance() < price)
        {
            SendToStore(PackId == null
                ? TrackerPurchasePoints.Game_Hint_OOC
                : TrackerPurchasePoints.Game_Hint_Categories_OOC);
        }
        else if (ChooseCell(line, cell, isPickerHint) is { } chosen)
        {
            if (!free)
                Pay(price, hasToken, isPickerHint);
            UseHint(chosen.Line, chosen.Cell, free, isPickerHint);
        }

        TZAudioController.Play(ButtonClip.Default);
    }

    /// <summary>Reveals a letter as a gift, in the word with the most revealed letters.</summary>
    public virtual void HintReward()
    {
        var index = HintChoice.NearestToEnd([.. Lines.Select(line => line.Progress)]);
        if (index < 0)
            return;

        var line = Lines[index];
        line.ShowHintGetCell();
        if (line.IsShown)
            CompleteByHint(line);
        Prefs.AddToNumHint();
        TZAudioController.Play(GeneralClip.UseHint);
        Level?.HintsUsed += 1;
        CountForChapter();
        CheckGameComplete();
    }

    /// <summary>Reveals a letter that another feature gives.</summary>
    /// <param name="source">The object from which the letter flies.</param>
    public virtual void DoFreeHint(LineWord? line, Cell? cell, SceneObject? source = null)
    {
        if (line == null || cell is null or { IsShown: true })
            return;

        line.ShowHintGetCell(cell, source);
        OnHintUsedAtLocation.Raise(cell);
        ApplyHintToLine(line, cell);
        TZAudioController.Play(GeneralClip.UseHint);
        TellOfTurn(line, hintUsed: true);
        CheckGameComplete();
    }

    /// <summary>Handles a letter that the mega hint has just revealed. Its animation comes later.</summary>
    public virtual void MegalHint(LineWord line, Cell cell)
    {
        if (TZFTUXManager.Instance.IsShowing)
            return;

        IsMovingObjectCollected = false;
        OnHintUsedAtLocation.Raise(cell);
        OnPreprocessPlayerTurn.Raise(new(IsHint: true, Line: line, Cell: cell));
        AnswerHint(line, cell);
        if (!line.IsShown)
            OnMegaHintUsed.Raise(new(line.Answer, line.GetHintCellIndex(cell), IsFree: false, IsPickerHint: false));
        TellOfTurn(line, hintUsed: true);
        CheckGameComplete();
    }

    internal static void CountForChapter()
    {
        App.Player.Properties.HintsUsedOnCurrentChapter++;
        App.Player.Properties.LastUsedHintTime = DateTimeCheat.UtcNow;
    }

    internal static void SendToStore(TrackerPurchasePoints point) => TZStarterPackController.OfferOrOpenStore(point);

    /// <summary>
    /// Tells the features about a letter that any hint has revealed, and completes the word if it was the last.
    /// </summary>
    protected virtual void AnswerHint(LineWord line, Cell cell)
    {
        if (line.IsShown)
            CompleteByHint(line);
        else
            GameFlow.Current.Guests.ForEach(guest => guest.OnHintRevealedLetter(line.Answer, cell));
    }

    protected void CompleteByHint(LineWord line)
    {
        PayForStar(line);
        OnValidWordSubmitted.Raise(new(line.Answer, IsExtra: false));
        TZAudioController.Play(GeneralClip.WordFound);
        OnWordFound.Raise(line.Answer);
        GameFlow.Current.Guests.ForEach(guest => guest.OnHintCompletedWord(line.Answer));
        RemindOfNextWord();
        TextPreview.Instance?.FadeOut();
    }

    static void Pay(decimal price, bool hasToken, bool isPickerHint)
    {
        if (!hasToken)
        {
            CurrencyController.DebitBalance(
                price, isPickerHint ? "Picker Hint" : "Hint", HintPrice.Explain(isPickerHint), animated: false);
            return;
        }

        if (isPickerHint)
        {
            App.Player.CreditPickerHints(-1, spends: true);
            Level?.PickerTokensUsed += 1;
        }
        else
        {
            App.Player.CreditHints(-1, spends: true);
            Level?.HintTokensUsed += 1;
        }

        Track("Hint Token Spent", new() { ["type"] = isPickerHint ? "Picker Hint" : "Hint" });
    }

    static void Track(string name, Dictionary<string, object?>? parameters = null) =>
        TrackerManager.Instance.Track(name, parameters);

    /// <summary>The letter to reveal. Null if there is none, so that the hint costs nothing.</summary>
    (LineWord Line, Cell Cell)? ChooseCell(LineWord? line, Cell? cell, bool isPickerHint)
    {
        foreach (var guest in GameFlow.Current.Guests)
            line = guest.ChooseLineForHint(Lines, line, isPickerHint);

        if (line == null)
        {
            var index = HintChoice.Line(
                [.. Lines.Select(each => each.Progress)], App.GetGameEcon().StandardHintLogicVer);
            line = index < 0 ? null : Lines[index];
        }

        cell = line?.Cells.Contains(cell!) == true ? cell : line?.HiddenCells.FirstOrDefault();
        return cell is { IsShown: false } ? (line!, cell) : null;
    }

    void UseHint(LineWord line, Cell cell, bool isFree, bool isPickerHint)
    {
        var hub = HintFeatureManager.Instance;
        var index = line.GetHintCellIndex(cell);
        line.ShowHintGetCell(cell, isPickerHint ? null : hub?.HintButton?.Object);
        if (!isPickerHint)
            hub?.OnHintUsed(isFree);

        OnPreprocessPlayerTurn.Raise(new(IsHint: true, Line: line, Cell: cell));
        OnHintUsed.Raise(new(line.Answer, index, isFree, isPickerHint));
        OnHintUsedAtLocation.Raise(cell);
        ApplyHintToLine(line, cell);
        CountHint(isFree, isPickerHint);
        TellOfTurn(line, hintUsed: true);
        TZAudioController.Play(GeneralClip.UseHint);
        CheckGameComplete();
    }

    void CountHint(bool isFree, bool isPickerHint)
    {
        Prefs.AddToNumHint();
        if (isPickerHint)
        {
            App.Player.Properties.LifetimeHintPickers++;
            Level?.HintsUsedPicker += 1;
        }
        else
        {
            Prefs.UsedHint(isFree);
            Level?.HintsUsed += 1;
        }

        if (isFree)
        {
            Level?.FreeHintsUsed = true;
            return;
        }

        CountForChapter();
        Bus.Post(this, Notifications.OnHintUsed);
        Track("hint_used");
        Track($"hint_used_{App.Player.Properties.LifetimeHints}");
    }

    void ApplyHintToLine(LineWord line, Cell cell)
    {
        AnswerHint(line, cell);
        if (line.IsShown)
            GameFlow.Current.Guests.ForEach(guest => guest.OnSpelling(false));
    }
}
