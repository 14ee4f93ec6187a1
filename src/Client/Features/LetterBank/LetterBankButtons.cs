using System.Collections;
using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Painters;
using static Glyphora.Client.Features.LetterBank.LetterBankEventHandler;

namespace Glyphora.Client.Features.LetterBank;

/// <summary>Counts up the player's deposit on the event's button above the board, word by word.</summary>
public sealed class LetterBankEventGameplayUIController : MonoSingleton<LetterBankEventGameplayUIController>
{
    const float CountSeconds = 0.5f;

    TZEventButtonV2? eventButton;
    TweenCoinsText? tweenCoinsText;

    public static bool IsFeaturedGameEvent => TavroEventsController.Instance
        ?.GetGameSceneOrderedEventHandler(LevelContext.Current.IsPlayingDailyChallenge)?.EventType == EVENT_ID;

    public void SetEventButtonAndText(TZEventButtonV2 button, TweenCoinsText text)
    {
        eventButton = button;
        tweenCoinsText = text;
    }

    public void UpdateCurrency(int from, int to)
    {
        if (!IsFeaturedGameEvent || tweenCoinsText.Alive() is not { } counter)
            return;

        counter.Set(Math.Min(from, to));
        if (from >= to)
            return;

        counter.CountUp(to, CountSeconds);
        StartProgressHighlightingAnim();
    }

    public void StartProgressHighlightingAnim() => Sparks.Burst(eventButton!.Icon);

    /// <summary>Shows the player's deposit, unless the counter is counting up or already shows more.</summary>
    public void RefreshUI()
    {
        if (tweenCoinsText.Alive() is { IsTweening: false } counter &&
            LetterBankEventHandler.Instance?.MyScore is { } score && score >= counter.CurrentTextValue)
            counter.Set(score);
    }

    protected override void OnStart()
    {
        Bus.Hear(LetterBankEventHandler.OnLetterBankEventDataUpdate, OnLetterBankEventDataUpdate);
        Bus.Hear(EventNotifications.OnGameEventButtonUpdate, OnGameEventButtonUpdate);
        RefreshUI();
    }

    void OnLetterBankEventDataUpdate() => RefreshUI();
    void OnGameEventButtonUpdate() => RefreshUI();
}

/// <summary>
/// The event's button, which shows the player's deposit. During a level, <see
/// cref="LetterBankEventGameplayUIController"/> changes the number.
/// </summary>
public sealed class TZEventButtonProgressLetterBank : TZEventButtonProgress
{
    public override void Initialize(TZEventHandler handler)
    {
        base.Initialize(handler);
        var counter = Object.Add(new TweenCoinsText(Label));
        counter.Set(((LetterBankEventHandler)handler).MyScore);
        if (Context == EventButtonPanel.DisplayContext.Game)
            LetterBankEventGameplayUIController.Instance?.SetEventButtonAndText(this, counter);
    }

    public override void Refresh(IDictionary? data)
    {
    }
}

/// <summary>The letter bank's row in the list of events: a progress bar with a gift at the end of each tier.</summary>
public sealed class EventListItemContentLetterBank : EventListItemContentProgressbar
{
    readonly List<Artwork> gifts = [];

    public override void Build(Flow row)
    {
        base.Build(row);
        var bar = row.Place.Children[^1];
        for (var tier = 1f; tier <= Tiers; tier++)
        {
            var gift =
                new SceneObject("Gift", bar) { Anchor = new(tier / Tiers, 0.5f), X = -20, Y = 4, Size = new(68) };
            gifts.Add(gift.Add(new Artwork()));
        }
    }

    public override void Setup(TZEventHandler handler)
    {
        var bank = (LetterBankEventHandler)handler;
        SetupSlider("", PrizeBar.Part(LetterBankProgressBar.Gifts(bank), bank.CurrentBankValue));
        foreach (var (gift, prize) in gifts.Zip(LetterBankProgressBar.Gifts(bank)))
            gift.Name = prize.Picture;
    }
}

/// <summary>
/// Shows how full the club's bank is, on a bar with the three gifts. Gifts that are collected are open.
/// </summary>
public sealed class LetterBankProgressBar
{
    readonly PrizeBar slider;
    readonly Label textCurrentBankValue;

    public LetterBankProgressBar(Flow flow)
    {
        flow.PrizeBar(out slider);
        textCurrentBankValue =
            new SceneObject("Bank", Object) { Anchor = new(0, 0), X = 110, Y = 38, Size = new(170, 48) }
            .Add(new Label("", TextStyles.Prize(36) with { Anchor = Side.Left }) { Wraps = false });
    }

    public SceneObject Object => slider.Object;

    public static BarPrize[] Gifts(LetterBankEventHandler bank) =>
        [.. bank.RequiredPoints.Select(
            (at, index) => new BarPrize(at, bank.IsRewarded(index + 1) ? "gift-open" : "gift"))];

    /// <param name="seconds">How long the bar takes to fill.</param>
    public void UpdateSlider(LetterBankEventHandler bank, float seconds)
    {
        if (!slider.Prizes.SequenceEqual(Gifts(bank)))
            slider.Prizes = Gifts(bank);
        textCurrentBankValue.Text = $"{bank.CurrentBankValue}";
        slider.FillTo(bank.CurrentBankValue, seconds);
    }
}
