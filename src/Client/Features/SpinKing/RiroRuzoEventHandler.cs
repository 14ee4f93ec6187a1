using System.Collections;
using Glyphora.Client.Features.Lightning;
using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Features.Store;
using static Glyphora.Client.Features.LiveEvents.EventButtonPanel;

namespace Glyphora.Client.Features.SpinKing;

/// <summary>
/// The live event of the cider press. It keeps the player's spins in a bank, and reports every change to the server.
/// </summary>
public sealed class RiroRuzoEventHandler : TZEventHandler
{
    public const string RIRORUZO_EVENT_ID = "RiroRuzo", TrackingId = "Ziva Vuvi", Picture = "spins/event";
    public const int SpinsInPack = 200;

    readonly RiroRuzoEventUIController piece;
    bool isPopupDue;

    public RiroRuzoEventHandler() => piece = new(this);

    public static RiroRuzoEventHandler? Instance => TavroEventsController.Running<RiroRuzoEventHandler>();

    public static string PackName => string.Format(Texts.Say("spin_king_purchase_revised", "{0} SPINS"), SpinsInPack);

    public RiroRuzoEcon Econ { get; private set; } = new();

    public RiroRuzoProgress ProgressData { get; } = RiroRuzoProgress.Load();

    public int BankedSpins => ProgressData.BankedSpins;

    public int Span => ProgressData.Span;

    /// <summary>Whether the last level has brought a spin.</summary>
    public bool HasJustBanked { get; private set; }

    /// <summary>The word on which the level's spin lies; null if there is none.</summary>
    public string? PieceWord => piece.Word;

    /// <summary>For testers: whether the press also spins with an empty bank.</summary>
    public bool QAHACK_FreeSpins { get; set; }

    public bool IsBankedSpinsMax => BankedSpins >= Econ.MaxBankedSpins;

    /// <summary>Whether the bank has all the spins that can still be played in this run.</summary>
    public bool IsSpinsMax => BankedSpins + Span >= Econ.EventMaxSpins;

    public bool IsActive => !IsEventExpired && !EventCompleted();

    /// <summary>Whether a spin may lie on the current board.</summary>
    public bool PlayingChallenge =>
        !InDailyChallenge && !InCategoryPack && SceneDictator.IsInGameScene && !IsSpinsMax && !IsBankedSpinsMax;

    /// <summary>Whether the stored spin belongs to the current level.</summary>
    public bool IsSolvingInProgress => ProgressData.LastLevel == PlayingLevel.GetCurrentPlayerLevelNumber();

    /// <summary>How full the bank is. After a purchase, it can be more than 1.</summary>
    public float GetPercentProgress() => Econ.MaxBankedSpins > 0 ? (float)BankedSpins / Econ.MaxBankedSpins : 0;

    public static PurchaseModel? GetRiroruzoSpinsPack() => PurchaseModel.Of("id_riroruzo_spins");

    /// <summary>Plays a spin from the bank and pays what it wins, in one save.</summary>
    /// <returns>Null if the bank is empty.</returns>
    public RiroRuzoOutCome? Spin()
    {
        if (BankedSpins <= 0 && !QAHACK_FreeSpins)
            return null;

        if (BankedSpins > 0)
        {
            ProgressData.BankedSpins--;
            ProgressData.Span++;
            TellChange();
        }

        var outcome = RiroRuzoSlotMachine.Instance.CreateSpinOutCome();
        if (outcome.Reward > 0)
        {
            CurrencyController.CreditBeforeShow(outcome.Reward, TrackingId,
                extraParams: new Dictionary<string, object?> { ["Spin Balance"] = BankedSpins });
        }

        return outcome;
    }

    /// <summary>Adds bought spins. What this run doesn't use waits for the next one.</summary>
    public static void AddedSpins(int spins)
    {
        RiroRuzoProgress.BoughtSpins.Add(spins);
        Instance?.TellChange();
        Instance?.piece.UpdateUI();
    }

    public void ShowSlotPopup(bool fromLevelComplete = false)
    {
        isPopupDue = false;
        Open<TZRiroRuzoSlotPopup>()?.Setup(this, fromLevelComplete);
    }

    public override void Init(GameEventV2 record)
    {
        ProgressData.Keep();
        if (ProgressData.LastPopupShowLevel == -1) // so that the first full bank opens the press
            ProgressData.LastPopupShowLevel = App.Player.Level - RiroRuzoEcon.LevelsShowPopup - 10;
        if (string.IsNullOrEmpty(ProgressData.SavedLanguage))
            ProgressData.SavedLanguage = Meta.GetCurrentLanguage();
        SetupEvent(record);
    }

    public override void OnDataUpdated(GameEventV2 record)
    {
        if (record.Type == RIRORUZO_EVENT_ID && record.Id == MyEvent.Id)
            SetupEvent(record);
    }

    public override void Dispose() => piece.DestroySpinPiece();

    public override void OnWordRegionLoaded()
    {
        HasJustBanked = false;
        piece.UpdateSpinCollectionUI();
    }

    public override void OnGameSceneBegan() => ShowIfDue();
    public override void OnMenuLoaded() => ShowIfDue();
    public override int GetMovingWordIndex() => piece.OccupiedLine;
    public override void OnValidWordSubmitted(string word) => piece.InPlay()?.OnValidWordSubmitted(word);
    public override void OnHintIncompleteWord(string word, Cell cell) => piece.InPlay()?.OnHintIncompleteWord(cell);

    public override void OnPreprocessPlayerTurn(bool hintUsed, string? word, LineWord? line, Cell? cell) =>
        piece.InPlay()?.OnPreprocessPlayerTurn(word);

    public override void AppendLevelCompleteData(Dictionary<string, object?> report)
    {
        if (IsActive)
        {
            report["Spins Earned"] = ProgressData.ObtainedSpinPiece;
            report["Spin Balance"] = BankedSpins;
        }
    }

    public override void OnLevelComplete(int levelsProgressed)
    {
        HasJustBanked = ProgressData.ObtainedSpinPiece && !InCategoryPack && !IsEventExpired;
        if (!HasJustBanked)
            return;

        ProgressData.ResetLevelPieceData();
        if (!IsBankedSpinsMax)
            ProgressData.BankedSpins++;
        if (IsBankedSpinsMax && App.Player.Level >= ProgressData.LastPopupShowLevel + RiroRuzoEcon.LevelsShowPopup)
        {
            isPopupDue = true;
            ProgressData.LastPopupShowLevel = App.Player.Level;
        }

        TellChange();
    }

    /// <summary>Bought spins can be played even after the last spin of the run.</summary>
    public override bool EventCompleted() => Span >= Econ.EventMaxSpins && RiroRuzoProgress.BoughtSpins.Count == 0;

    public override bool IsChallengeCompleted() => EventCompleted();
    public override bool IsRewardReadyToCollect() => IsBankedSpinsMax;

    public override string GetEventIcon() => Picture;
    public override string GetEventDisplayName() => Texts.Say("spin_king_upper", "ZIVA VUVI");
    public override string GetGameButtonText() => $"{BankedSpins}";

    public override string GetMainMenuButtonText() =>
        (BankedSpins != Econ.InitialBaseSpins || Span != 0) && !EventCompleted() && BankedSpins != 0
            ? GetGameButtonText()
            : GetEventDisplayName();

    public override string GetHackPanelEventData() =>
        $"{BankedSpins}/{Econ.MaxBankedSpins} spins banked, {Span}/{Econ.EventMaxSpins} played";

    public override bool ShouldShowInDailyChallenge(bool isPlaying) => !InCategoryPack && !isPlaying;

    public override bool ShowEventUI(LayoutType layout, DisplayContext context) =>
        !EventCompleted() && (layout != LayoutType.EventProgress || context switch
        {
            DisplayContext.Game => IsSolvingInProgress && PlayingChallenge,
            DisplayContext.Chest or DisplayContext.LevelComplete => HasJustBanked,
            _ => true,
        });

    public override void LoadEventListItemContent(EventListItem loader)
    {
        if (EventCompleted())
            return;

        var content = loader.Load<EventListItemContentRiroRuzo>();
        content.SetupCollectedSpins($"{BankedSpins}/{Econ.MaxBankedSpins}", IsBankedSpinsMax);
        content.SetupSlider($"{(int)Math.Round(GetPercentProgress() * 100, digits: 3)}%", GetPercentProgress());
    }

    public override void OnMainMenuButtonPressed(bool connected)
    {
        if (EventCompleted())
            UpdateProgress();
        else
            ShowSlotPopup();
    }

    public override void OnGameButtonPressed(bool connected) => OnMainMenuButtonPressed(connected);
    public override void OnLevelCompleteButtonPressed(bool connected) => OnMainMenuButtonPressed(connected);

    public override IEnumerator DoLevelCompleteEventProgressAnimation(
        TZEventButtonV2? button, TZEventButtonV2? progress, TZLevelClearPopup popup, Action<Action>? addOnPopupClose,
        bool skip)
    {
        if (!HasJustBanked || button is not TZEventButtonV2_RiroRuzo bank || progress == null)
            yield break;

        bank.Appear(skip, delay: 0.1f);
        if (skip)
            progress.Object.IsOn = false;
        else
            yield return bank.PlayPointCollectionSequence(progress, popup.Object);

        if (isPopupDue && addOnPopupClose == null)
            ShowSlotPopup(fromLevelComplete: true);
    }

    /// <summary>Called for all purchases, even if the event doesn't run.</summary>
    internal static void OnPurchaseSuccess(PurchaseModel purchase)
    {
        if (purchase.Id.Contains("riroruzo_spins"))
            AddedSpins(SpinsInPack);
    }

    void SetupEvent(GameEventV2 record)
    {
        MyEvent = record;
        Econ = RiroRuzoEcon.Of(record.Economy);
        if (IsEventExpired || new JsonDictionary(record.EventData).GetJsonDictionary("progress") is not { } server)
            return;

        if (ProgressData.ParsePlayerProgressFromServer(record.Id, server, Econ.InitialBaseSpins))
            SendSpinsAmountToServer();
    }

    /// <summary>
    /// Opens the press in the scene after the level. This is needed if the event has no slot in the window after the
    /// level.
    /// </summary>
    void ShowIfDue()
    {
        var level = MainController.Instance;
        if (isPopupDue && IsActive && !InDailyChallenge && !InCategoryPack && level is not { HasIntroduced: true } &&
            LightningLevelsEventHandler.Instance?.IsLightningLevel != true)
        {
            isPopupDue = false;
            level?.HasIntroduced = true;
            Queue<TZRiroRuzoSlotPopup>()?.Setup(this);
        }
    }

    void TellChange()
    {
        SendSpinsAmountToServer();
        UpdateProgress();
    }

    /// <summary>
    /// Reports the spins to the server. A failed report isn't repeated, because the next one has the same numbers.
    /// </summary>
    void SendSpinsAmountToServer() => GameEventsManager.Instance?.PutUpdate(
        MyEvent.Id, new() { ["bucket"] = App.Player.PlayerBucket, ["spins"] = BankedSpins, ["span"] = Span });
}
