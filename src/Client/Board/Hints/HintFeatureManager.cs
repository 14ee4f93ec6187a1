using System.Collections;

namespace Glyphora.Client;

/// <summary>
/// Manages everything about hints except which letter they reveal: who gives a free one, which discount runs, and
/// whether the player is stuck.
/// </summary>
public sealed class HintFeatureManager : MonoSingleton<HintFeatureManager>
{
    const int WrongWords = 3, WrongWordsInChallenge = 2;
    const double IdleSeconds = 15;

    readonly HintPulse standardPulse = new(), megaPulse = new();
    HintFeatureHandler? lastChosen;
    Routine? idleWatch;
    int wrongWords;

    /// <summary>Whether the next regular hint is free.</summary>
    public bool FreeHintOnLastCheck => lastChosen != null;

    /// <summary>A discount on regular hints.</summary>
    public LimitedTimeHintOffer Offer { get; } = new(TokenHintType.Hint_A, () => App.GetGameEcon().HintCost);

    public TZHintButton? HintButton { get; private set; }

    public HintTool? MegaHintButton { get; set; }

    public TZHintPickerButton? PickerHintButton { get; set; }

    public string DebugInfo => string.Join("\n\n", Handlers.Select(handler => handler.DebugInfo));

    static bool IsDailyChallenge => LevelContext.Current.IsPlayingDailyChallenge;

    static bool Pulses => HintSettings.Current.PulseAnimationsEnabled;

    HintFeatureHandler[] Handlers =>
        [.. Object.Components.OfType<HintFeatureHandler>().Where(handler => handler.Enabled)];

    /// <summary>Looks again for the first handler that can give a free hint, and lets the light bulb say so.</summary>
    public void UpdateFreeHintEligable()
    {
        lastChosen = Handlers.FirstOrDefault(handler => handler.FreeHintEligable && handler.HasFreeHintsRemaining);
        HintButton?.UpdateDisplay();
    }

    /// <summary>Called when a regular hint was used.</summary>
    public void OnHintUsed(bool wasFree)
    {
        var giver = lastChosen;
        foreach (var handler in Handlers)
        {
            if (handler == giver)
                handler.OnMyFreeHintUsed();
            else
                handler.OnHintUsed(wasFree);
        }

        UpdateFreeHintEligable();
        GameFlow.Current.Guests.ForEach(guest => guest.OnAnyHintUsed(wasFree));
    }

    public void DoHintButtonStartBehavior(TZHintButton button)
    {
        HintButton = button;
        lastChosen?.DoButtonStartBehavior(button);
    }

    /// <summary>Pays coins for the player's picker tokens, if the picker was switched off.</summary>
    public bool ShowPickerHintCompensationPopup() =>
        !App.GetGameEcon().HintPickerEnabled && App.Player.HintPicker > 0 && SceneDictator.IsInGameScene &&
        TZWindowManager.Instance?.ShowUGUIMonolith<TZHintRemovalCompensationPopup>() != null;

    /// <summary>
    /// Called after a wrong word. After a few of them, a hint button pulses, because the player may like help.
    /// </summary>
    public void OnInvalidWordSubmitted()
    {
        if (!Pulses)
            return;

        wrongWords++;
        if (IsDailyChallenge && wrongWords >= WrongWordsInChallenge)
            CheckForMegaHintPulse();
        else if (!IsDailyChallenge && wrongWords >= WrongWords)
            CheckForStandardHintPulse();
    }

    public void CheckForStandardHintPulse() => Check(HintButton, standardPulse, App.Player.Hints);

    protected override void OnStart()
    {
        foreach (var handler in Handlers.Where(handler => handler.FreeHintEligable))
            handler.Init();

        Bus.Hear(Notifications.OnPointerDown, OnPointerDown);
        if (WordRegion.Instance is { } board)
        {
            board.OnLevelLoadComplete.Add(_ => OnLevelStarted());
            board.OnValidWordSubmitted.Add(_ => wrongWords = 0);
            board.OnBeforeLevelComplete.Add(_ => OnBeforeLevelComplete());
            board.OnBoardFinished.Add(_ => OnLevelComplete());
        }

        UpdateFreeHintEligable();
    }

    void OnLevelStarted()
    {
        foreach (var handler in Handlers)
            handler.OnLevelStarted();
        wrongWords = 0;
        standardPulse.Reset();
        megaPulse.Reset();
        WatchIdling();
    }

    void OnBeforeLevelComplete()
    {
        idleWatch?.Stop();
        HintButton?.StopPulse();
        MegaHintButton?.StopPulse();
    }

    void OnLevelComplete()
    {
        foreach (var handler in Handlers.Where(handler => handler.FreeHintEligable))
            handler.OnLevelComplete();
    }

    /// <summary>Called at every touch of the wheel.</summary>
    void OnPointerDown() => WatchIdling();

    void WatchIdling()
    {
        idleWatch?.Stop();
        idleWatch = Pulses && !IsDailyChallenge ? Run(Watch()) : null;

        IEnumerator Watch()
        {
            while (true)
            {
                yield return Wait.RealSeconds(IdleSeconds);
                if (Sight.IsClear)
                    CheckForMegaHintPulse();
            }
        }
    }

    void CheckForMegaHintPulse() => Check(MegaHintButton, megaPulse, App.Player.MegaHints);

    void Check(HintTool? button, HintPulse pulse, int tokens)
    {
        if (!Pulses || button is null or { IsBusy: true } or { IsWorking: false })
            return;

        var canPay = tokens > 0 || CurrencyController.GetBalance() >= button.HintCost;
        if (!pulse.TryPulse(canPay, IsDailyChallenge, DateTimeCheat.Now))
            return;

        wrongWords = 0;
        button.AnimatePulse();
    }
}
