using Glyphora.Client.Features.Ads;
using Glyphora.Client.Features.SpellingBee;
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.DailyChallenge;

/// <summary>
/// The main screen of the daily challenge, with the month, the chosen day's two challenges, and the zoo.
/// </summary>
public sealed class TZDailyChallengeV2Popup : Popup
{
    const float Gap = 22, RowHeight = 76;

    TZDailyChallengeCalendarDisplay calendar = null!;
    TZDailyChallengePhaseBtn morningButton = null!, eveningButton = null!;
    DailyChallengeZooTileAreaUI zoo = null!;
    DailyChallengeProgressUI? weeklyProgressUI, monthlyProgressUI;
    TZZooTileRewardPopup? zooTileRewardPopup;
    SceneObject mainScreenBtn = null!;
    Action? onMainScreenBtnClicked, onPopupClosed;
    DateTime chosen;

    public bool IsZooTileRewardPopupActive => zooTileRewardPopup.Alive() != null;

    static TZDailyChallengeManager Manager => TZDailyChallengeManager.Instance!;
    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    /// <summary>"NEXT PUZZLE IN 02h 05m 09s"; in the last hour without the hours.</summary>
    public static string SayTimeLeft(TimeSpan left) => string.Format(
        Texts.Say("next_puzzle_in_upper", "NEXT PUZZLE IN {0}"),
        (left.TotalHours < 1 ? "" : $"{left.Hours:00}h ") + $"{left.Minutes:00}m {left.Seconds:00}s");

    public override void Build(Ui ui)
    {
        ui.FullScreen(screen =>
        {
            screen.Head(out _, "daily_challenge_upper", "DAILY CHALLENGE", Close).Layout.Spacing = Gap;
            calendar = TZDailyChallengeCalendarDisplay.Add(screen.Room("Calendar"));

            var cards = Band(screen, "Cards", 170, 210, 250);
            morningButton = TZDailyChallengePhaseBtn.Add(cards, isMorning: true);
            eveningButton = TZDailyChallengePhaseBtn.Add(cards, false);
            AddCountdown(screen.Room("Countdown", RowHeight));
            if (Meta.DailyChallengeRevamped)
            {
                (weeklyProgressUI, monthlyProgressUI) =
                    DailyChallengeProgressUI.AddBoth(screen.Room("Gifts", DailyChallengeProgressUI.Height));
            }

            zoo = DailyChallengeZooTileAreaUI.Add(Band(screen, "Zoo", 300, 430, 500));
        });

        new SceneObject("Help", ui.Window) { Anchor = new(1, 1), Position = new(-88, -75), Size = new(88) }
            .Add(new RoundButton { Icon = LineIcon.Question }).Clicked += ShowHelp;
        mainScreenBtn = new SceneObject("Tap anywhere", ui.Window, active: false).CoverScreen();
        mainScreenBtn.Add(new Sheet(default) { IsTouchable = true });
        mainScreenBtn.Add<Engine.Button>().Clicked += () => onMainScreenBtnClicked?.Invoke();
        ui.Window.Add<AdsUIController_HideBannerComponent>();
        calendar.DayChosen += OnDayChosen;
    }

    /// <summary>Adds an action for when the player leaves. It isn't called if they leave for a challenge.</summary>
    public void SetOnCloseCallback(Action action) => onPopupClosed += action;

    public override void Close()
    {
        var then = onPopupClosed;
        LeadToBee();
        LeaveForChallenge();
        then?.Invoke();
    }

    public void LeaveForChallenge()
    {
        onPopupClosed = null;
        base.Close();
    }

    /// <summary>Closes the screen for a message, and opens it again after that.</summary>
    public void ComeBackAfter(Popup? message)
    {
        var then = onPopupClosed;
        LeaveForChallenge();
        message?.Get<VLMWindow>()!.ActionOnClose += () =>
            TZWindowManager.Instance?.ShowUGUIMonolith<TZDailyChallengeV2Popup>(showNext: true).onPopupClosed = then;
    }

    /// <summary>Lets a tap anywhere end something that would otherwise end by itself.</summary>
    /// <param name="below">Whether the screen's own buttons still work, such as the day that is pointed at.</param>
    public void EnableScreenButton(Action action, bool below = false)
    {
        onMainScreenBtnClicked = action;
        mainScreenBtn.IsOn = true;
        mainScreenBtn.SiblingIndex = below ? 1 : int.MaxValue;
    }

    public void DisableScreenButton()
    {
        onMainScreenBtnClicked = null;
        mainScreenBtn.IsOn = false;
    }

    /// <param name="gift">The gift that came with the animal, if any.</param>
    public void OpenZooTileRewardPopup(ZooTile tile, IReadOnlyCollection<GiftReward> gift)
    {
        if (gift.Count > 0)
        {
            CurrencyController.OpenGift();
            Meta.ShowUGUIFlyOut<TZGiftRewardPopup>()?.Setup(gift);
        }
        else
            zooTileRewardPopup = TZZooTileRewardPopup.Show(Object, tile, collected: HandleTooltipReadyToShow);
    }

    /// <summary>Shows today in the calendar, as when a new day or afternoon has begun.</summary>
    public void RefreshDailyChallengeCalendar()
    {
        calendar.OnCloseTooltip();
        chosen = DateTimeCheat.Today;
        OnDailyChallengeDataUpdate();
    }

    protected override void OnStart()
    {
        Manager.CheckAndHandleRollover();
        chosen = Manager.Status.PlayingDate;
        OnDailyChallengeDataUpdate();
        if (Manager.Zoo.TakeNews() is ({ } tile, var gift))
            OpenZooTileRewardPopup(tile, gift);
        if (!IsZooTileRewardPopupActive)
            HandleTooltipReadyToShow();

        Bus.Hear(TZDailyChallengeManager.RefreshDailyChallengeCalendar, RefreshDailyChallengeCalendar);
        Bus.Hear(Notifications.OnDailyChallengeDataUpdate, OnDailyChallengeDataUpdate);
    }

    static SceneObject Band(Flow screen, string name, float squat, float usual, float tall)
    {
        var band = screen.Room(name, usual);
        band.Add(new Shaped(shape => band.Height = shape.Pick(squat, usual, tall)));
        return band;
    }

    /// <summary>
    /// Adds the time until the next challenge, between the coins and a button to the player's own level.
    /// </summary>
    void AddCountdown(SceneObject row)
    {
        var coins = new SceneObject("Coins", row) { Anchor = new(0, 0.5f), X = 128, Size = new(220, 66) };
        CurrencyStatView.Add(coins, Currency.Coins with { Width = 220 });
        var time = new SceneObject("Time", row).Fill(250, 0, 250, 0);
        time.Add(new Label("", Theme.Skin.OnDark(34)) { Wraps = false });
        time.Add(new Countdown
        {
            Left = TZDailyChallengeManagerHelper.GetTimeSpanToNextChallenge, Wording = SayTimeLeft,
        });
        new SceneObject("OwnLevel", row) { Anchor = new(1, 0.5f), X = -118, Size = new(236, RowHeight) }
            .Add(new PushButton
            {
                Text = $"{Texts.Say("level_upper", "LEVEL")} {App.Player.Level}", Tone = Tone.Quiet, TextSize = 36,
            }).Clicked += OnBackToMainGameClicked;
    }

    void OnDailyChallengeDataUpdate()
    {
        calendar.RefreshDailyChallengeCalendar(chosen);
        zoo.SetupZooTiles();
        weeklyProgressUI?.InitializeWeeklyProgress();
        monthlyProgressUI?.InitializeMonthlyProgress();
    }

    void OnDayChosen(DateTime day)
    {
        chosen = day;
        if (!Manager.PlayingChallenge) // the pause menu of a running challenge leads here too
            Manager.Status.PlayingDate = day;
        morningButton.Show(day);
        eveningButton.Show(day);
    }

    void ShowHelp()
    {
        calendar.OnCloseTooltip(); // the tooltip would lie over the panel
        ChallengeHelp.Show(Object);
    }

    void HandleTooltipReadyToShow()
    {
        if (Manager.IsTooltipReadyToShow)
            calendar.HandleTooltipShowing();
    }

    void OnBackToMainGameClicked()
    {
        Manager.Leave();
        LeaveForChallenge();
        if (!LeadToBee())
            Meta.PlayGame();
    }

    /// <summary>
    /// Goes to the lobby if a spelling quiz waits there, since that comes before the next level. True if one does.
    /// </summary>
    static bool LeadToBee()
    {
        var isReady = CorrectSpellingManager.Instance?.Available == true;
        if (isReady && Meta.GetActiveSceneType() != SceneType.Lobby)
            Meta.LoadScene(SceneType.Lobby);
        return isReady;
    }
}
