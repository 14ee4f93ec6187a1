using System.Collections;
using System.Numerics;
using Glyphora.Client.Features.CategoryPacks;
using Glyphora.Client.Features.Cup;
using Glyphora.Client.Features.DailyChest;
using Glyphora.Client.Features.GoldenMultiplier;
using Glyphora.Client.Features.Library;
using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client;

/// <summary>
/// The show after every level: the new golden apples fly to the balance, live events show their progress, and the daily
/// chest comes closer or opens. Then the player can go on. All is paid before, so a click anywhere skips the show. Each
/// step is one sequence, so that a skip can finish them all at once. Derived classes hold what a product does
/// differently.
/// </summary>
public abstract class TZLevelClearPopup(LevelCompletePopup host) : Component
{
    protected const float HeroHeight = 280;
    const float TopRow = 166; // the balances, and an offer between them with its time
    const float ButtonAboveEdge = 148; // from the card's lower edge

    sealed class State
    {
        public bool UsedTapToSkip;
    }

    readonly List<Sequence> playing = [];
    Ribbon title = null!;
    Label earned = null!;
    LevelBarView barView = null!;
    PostLevelOffer offer = null!;
    PushButton continueButton = null!;
    Engine.Button buttonSkip = null!;
    CurrencyStatView total = null!;
    CurrencyStatView? coins;
    AfterLevelWays sideWays = null!;
    Celebration celebration = null!;
    SceneObject card = null!, apple = null!;

    LevelBar bar = null!;
    ChapterBookLevelCompleteDisplay? books;
    int apples, before, balance;
    bool hasStarted;
    Action? onPopupClose;

    /// <summary>Whether the player has skipped the show after this level.</summary>
    public static bool UsedTapToSkip
    {
        get => Stage.One<State>().UsedTapToSkip;
        set => Stage.One<State>().UsedTapToSkip = value;
    }

    public LevelCompletePopup LevelCompletePopup => host;

    public LevelCompleteGoldenApplesUI GoldenApplesGroup { get; private set; } = null!;

    public AfterLevelEvents LiveEvents { get; private set; } = null!;

    /// <summary>The balance of golden apples, to which live events let things fly.</summary>
    public SceneObject CenterUI => total.Object;

    protected static bool IsChallenge => LevelContext.Current.IsPlayingDailyChallenge;

    /// <summary>The level that was just finished; the player is on the next one.</summary>
    protected static int FinishedLevel => App.Player.Level - 1;

    protected static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    /// <summary>Whether the player has opened the gift that this level has brought.</summary>
    protected bool IsGiftCollected { get; set; }

    protected PushButton ContinueButton => continueButton;

    protected LevelBarView BarView => barView;

    /// <summary>Whether a button says that the show can be skipped.</summary>
    protected virtual bool HasSkipButton => true;

    /// <summary>
    /// Seconds from the moment at which the player can go on until the buttons round the card come in.
    /// </summary>
    protected virtual float WaysDelay => 0;

    /// <summary>Seconds from these buttons until the offer in the corner.</summary>
    protected virtual float SaleDelay => 0;

    /// <summary>Seconds from the bar until what follows it, unless that is a chest.</summary>
    protected virtual float ButtonDelay => 0.25f;

    /// <summary>For how many seconds the open chest is seen before its content comes out.</summary>
    protected virtual float ChestDelay => 0.5f;

    /// <summary>Where beside the apple it is told what live events have gained, from its middle.</summary>
    protected virtual float GainsY => 0;

    /// <summary>The bar that the level fills; null for none, as after a daily challenge.</summary>
    protected virtual LevelBar? Bar => IsChallenge ? null : LevelBar.Current;

    protected virtual string Title =>
        string.Format(Texts.Say("level_#_complete_exc", "LEVEL {0} COMPLETE!"), FinishedLevel);

    /// <summary>The text of the button that leads on.</summary>
    protected virtual string NextStep => IsChallenge ? Texts.Say("collect_upper", "COLLECT")
        : App.Player.HasReinstallDataPending ? Texts.Say("next_upper", "NEXT")
        : string.Format(Texts.Say("level_#_upper", "LEVEL {0}"), App.Player.Level);

    /// <summary>Whether the new apples fly into the trophy of a running cup.</summary>
    static bool GathersForCup => Product.Current.GathersForCup &&
        Tournaments2Manager.Instance is { Running: not null } cups && cups.Lessons.IsTournamentStarted();

    /// <summary>Whether the level has ended a chapter of a pack, which brings a gift.</summary>
    protected static bool GivesPackGift => LevelContext.Current.PackInPlay is { IsChapterCompleted: true };

    public virtual void Build(Ui ui)
    {
        var sky = new SceneObject("Sky", ui.Window).Fill();
        celebration = sky.Add(new Celebration { HeartY = 200, Strength = 0.4f });
        sky.Add(new WindowTransitionTween { EnterDirection = Direction.None });

        ui.Card(content => content
            .Shine()
            .Title(out title, "", "", Tone.Alert)
            .Own("Hero", new(0, HeroHeight), place => apple = BuildHero(place))
            .Number(out earned, "", 104)
            .Column(lines => GoldenApplesGroup = LevelCompleteGoldenApplesUI.Add(lines), gap: 12)
            .Own("Progress", new(0, LevelBarView.Height),
                place => barView = place.Add(new LevelBarView(place, OnClick_OpenDailyChestPopup)))
            .Own("Books", new(0, ChapterBookLevelCompleteDisplay.Height), AddBooks)
            .Own("Pack", new(0, CategoryPackCompleteDisplay.Height), AddPack)
            .Own("Events", new(0, AfterLevelEvents.Height), place => LiveEvents = new(place, apple, GainsY))
            .NextUnlock()
            .Own("Offer", new(660, 110), place => offer = place.Add(new PostLevelOffer(place)))
            .Primary(out continueButton, "continue_upper", "CONTINUE", OnClick_TapToContinue));
        card = title.Object.Parent!;
        var entrance = new SceneObject("Entrance", ui.Window).Fill(); // the card's own scale fits it to the screen
        card.MoveTo(entrance);
        entrance.Add(new WindowTransitionTween());
        var fit = card.Get<FitScreen>()!;
        fit.Above = TopRow;
        fit.StandOn(ButtonAboveEdge, shape => shape.Pick(300, 480, 640));
        title.Object.Size = new(880, 130);

        total = CurrencyStatView.AddOnTop(
            ui.Window, Currency.GoldenApples with { Explain = TZGoldenApplesInfoPopup.Show });
        total.AutoUpdate = false;
        total.Object.Y = -total.Object.Y; // the balance comes in from above
        sideWays = ui.Window.Add(new AfterLevelWays(LevelCompletePopup, card));
        buttonSkip = SkipButton.Cover(ui.Window, OnSkipButtonClicked);
        offer.Withdrawn += () => continueButton.Object.Breathe(to: 0.9f, seconds: 1); // all that is left to press
    }

    /// <summary>Shows all numbers as they were before the level.</summary>
    public void Setup()
    {
        var level = MainController.Instance?.GameLevel;
        apples = level?.GoldenApplesStreaks ?? 0; // the balance has bonuses and extra words already
        if (Meta.SupportsGoldenMultiplierManager && level != null)
            apples += Stage.One<GoldenMultiplierManager>().GetCurrentLevelCompleteBonus +
                level.GoldenApplesPaid - level.GoldenApplesStreaks;
        barView.Object.IsOn = Bar != null;
        bar = Bar ?? LevelBar.None;

        // The balance leaves out the apples in a chest or a gift until that opens.
        var inPrize = bar.Content.FirstOrDefault(thing => thing.Reward.Type == GiftRewardType.GOLDEN_CURRENCY);
        balance = (int)(inPrize?.StartBalance ?? App.Player.Stars);
        before = Math.Min(balance, Math.Max(balance - apples, App.Player.StarsLeft)); // some may be spent already

        title.Text = Title;
        continueButton.Text = NextStep;
        ShowEarned(apples);
        earned.Object.IsOn = apples > 0;
        total.Text.Set(before);
        barView.Show(bar);
        offer.Choose(FinishedLevel);
        GoldenApplesGroup.Setup();
        LiveEvents.Setup();
        books?.Display(App.Player.Level, secondsBeforeDisplay: 0.1f);

        barView.Object.GetOrAdd<Group>().Alpha = 0;
        buttonSkip.Object.IsOn = !UsedTapToSkip;
        if (HasSkipButton)
            SkipButton.Show(buttonSkip);
        continueButton.IsInteractable = false;
        continueButton.Object.Scale = title.Object.Scale = apple.Scale = earned.Object.Scale = default;
    }

    /// <summary>
    /// Fades everything out except the sky, to make room for the end of a chapter in the same window.
    /// </summary>
    public void Hide()
    {
        playing.ForEach(step => step.Stop()); // or the buttons round the card would still come, after a quick player
        foreach (var part in Object.Children.Where(part => part.Name != "Sky" && part.IsOn).ToList())
        {
            part.GetOrAdd<Group>().ReceivesTouches = false;
            part.Fade(0, 0.2f).Then(() => part.IsOn = false);
        }
    }

    /// <summary>Fades out what stands below a part of the card, until <see cref="InviteAgain"/>.</summary>
    public void HideBelow(SceneObject part, float seconds)
    {
        foreach (var below in card.Children.Where(other => other.SiblingIndex > part.SiblingIndex))
        {
            below.GetOrAdd<Group>().ReceivesTouches = false;
            below.Fade(0, seconds);
        }
    }

    /// <summary>Shows the button that leads on again.</summary>
    public void InviteAgain()
    {
        continueButton.Object.GetOrAdd<Group>().ReceivesTouches = true;
        continueButton.Object.Fade(1, 0.15f);
    }

    /// <summary>
    /// Adds an action that runs when the window closes. Live events remove there what they have shown.
    /// </summary>
    public void AddOnPopupCloseCallback(Action action) => onPopupClose += action;

    public void CloseAndGoToScene(SceneType scene)
    {
        LevelCompletePopup.SceneToLoadOnClosed = scene;
        LevelCompletePopup.HandleWindowClose(isChapterClearWindowClosed: IsGiftCollected);
        foreach (var action in Delegate.EnumerateInvocationList(onPopupClose))
            Log.Try(action, "A live event failed when the window after the level closed");
        onPopupClose = null;
    }

    /// <summary>Goes on after the player has opened a gift.</summary>
    public virtual void ResetLevelClearAfterGiftReward() => OnClick_TapToContinue();

    protected override void OnEnable()
    {
        if (hasStarted)
        {
            celebration.HasConfetti = false; // this window returns after another one
            return;
        }

        hasStarted = true;
        TZAudioController.Play(GeneralClip.LevelComplete);
        Run(Celebrate());
    }

    /// <returns>The large apple.</returns>
    protected virtual SceneObject BuildHero(SceneObject place)
    {
        var hero = new SceneObject("apple", place) { Size = new(HeroHeight) };
        hero.Add(new Artwork { Name = "apple" });
        return hero;
    }

    protected virtual void OnClick_TapToContinue() => CloseAndGoToScene(NextScene());

    /// <summary>
    /// The next level. It is the lobby instead if a feature calls the player there, or if an earlier progress is to be
    /// restored.
    /// </summary>
    protected static SceneType NextScene()
    {
        return App.Player.HasReinstallDataPending || GameFlow.Current.CallsToLobby.Exists(calls => calls())
            ? SceneType.Lobby
            : SceneType.Game;
    }

    protected virtual Sequence PlayStartAnims() => Appear(titleAt: 0, titleSeconds: 0.4f, heroAt: 0.2f);

    /// <summary>Lets the title appear, then the large apple, and right after it the amounts.</summary>
    protected Sequence Appear(float titleAt, float titleSeconds, float heroAt) => Object.Sequence()
        .Insert(titleAt, title.Object.Grow(1, titleSeconds, Ease.OutBack))
        .Insert(heroAt, apple.Grow(1, 0.4f, Ease.OutBack))
        .Insert(heroAt + 0.1f, earned.Object.Grow(1, 0.3f, Ease.OutBack))
        .Join(total.Object.MoveY(Currency.GoldenApples.Position.Y, 0.3f, Ease.OutBack));

    /// <summary>
    /// Lets the new apples fly to the balance, or into the trophy of a running cup. Then the balance counts them.
    /// </summary>
    protected virtual Sequence PlayAcornsCreditAnimation()
    {
        if (FindTrophy() is { } cup)
        {
            var last = Tournaments2Button.SecondsToGather(apples);
            var seconds = last - Tournaments2Button.SecondsToGather(0);
            return Credit(cup.Gather(Object, apple, apples).Insert(0, Object.Count(apples, 0, seconds, ShowEarned)),
                after: last, 0.5f);
        }

        if (!UsedTapToSkip)
        {
            var flight = CurrencyParticles.Add(Object, Currency.GoldenApples);
            flight.SetOrigin(apple);
            total.ArtificalTargetBalance = balance;
            flight.PlayParticles(total.CurrencyIcon, apples);
        }

        return Credit(Object.Sequence(), after: 0, 0.3f);
    }

    /// <summary>Shows the balance of apples with those of this level.</summary>
    protected void ShowTotal() => total.Text.Set(balance);

    /// <summary>Removes the earned amount, which is in the balance now. Its place stays free.</summary>
    protected Tween RemoveEarned(float seconds) => earned.Object.Fade(0, seconds);

    /// <summary>Lets the earned amount shrink for a moment, as if something had left it.</summary>
    protected Sequence Squeeze(Sequence show, float at, float until) => show
        .Insert(at, earned.Object.Grow(0.85f, 0.1f, Ease.OutCirc))
        .Insert(until, earned.Object.Grow(1, 0.1f, Ease.OutCirc));

    protected virtual Sequence PlayChapterProgressAnim()
    {
        var show = Advance(countAt: 0.4f);
        return GivesPackGift ? barView.PresentGift(show, growSeconds: 0.5f) : show;
    }

    /// <summary>
    /// The step in which the bar appears and counts the finished level. What follows may begin while it still fills.
    /// </summary>
    protected Sequence Advance(float countAt, float fillAt = 0.15f, float seconds = 0.5f)
    {
        Play(barView.Fill(fillAt, seconds));
        return barView.Advance(countAt);
    }

    /// <summary>Adds to a show how the full chest comes to the middle and grows to its size there.</summary>
    protected virtual Sequence Lift(Sequence show, SceneObject chest, Vector2 place, float size) => show
        .Join(chest.Move(place, 0.3f, Ease.InOutSine))
        .Join(barView.LightChest())
        .Join(chest.Grow(size, 0.3f, Ease.InOutSine));

    /// <summary>What comes after the bar and before the button that leads on; null for nothing.</summary>
    protected virtual Sequence? PlaySale() => null;

    /// <summary>Shows the buttons round the card, which don't lead to the next level.</summary>
    protected virtual void ShowWays()
    {
        AddStoreButton();
        sideWays.Open(SaleDelay);
    }

    /// <summary>Shows the button that leads on.</summary>
    protected virtual Sequence Invite(SceneObject button) =>
        Object.Sequence().Append(button.Grow(1, 0.3f, Ease.OutBack, from: 0.5f));

    /// <summary>Lets what the player may press next swell and sink for ever.</summary>
    protected virtual void Pulse(SceneObject button) => TZChestRevealPopup.Pulse(button);

    static void AddPack(SceneObject place)
    {
        place.IsOn = CategoryPacksManager.IsPlaying;
        place.Add<CategoryPackCompleteDisplay>();
    }

    void AddBooks(SceneObject place)
    {
        place.IsOn = Meta.SupportsLibrary && Meta.InNormalGameMode;
        books = place.IsOn ? place.Add(new ChapterBookLevelCompleteDisplay(place)) : null;
    }

    IEnumerator Celebrate()
    {
        yield return Wait.Seconds(UsedTapToSkip ? 0 : 0.1);
        if (GathersForCup)
            sideWays.ShowRow(); // the apples will fly there
        yield return Play(PlayStartAnims());
        yield return GoldenApplesGroup.Lesson;
        var opensWindow = GameFlow.Current.Events.Exists(happening => happening.OpensWindow);
        var progress = Run(ShowProgress());
        // Who skips the show may go on while the events end theirs, but not below a window that is still to open.
        yield return Wait.Until(() => progress.IsOver || UsedTapToSkip && !opensWindow);
        if (books is { HasAward: true })
        {
            yield return progress;
            yield return books.PlayBookCompleteAnimation(Object, card);
        }

        if (barView.Object.IsOn)
            yield return Play(PlayChapterProgressAnim());
        if (bar is { IsFull: true, Chest: { } chest })
        {
            yield return progress;
            yield return Play(LiftChest());
            OpenDailyChestReward(chest);
            yield break;
        }

        if (ButtonDelay > 0 && barView.Object.IsOn)
            yield return Play(Object.Sequence().Wait(ButtonDelay));
        if (PlaySale() is { } sale)
        {
            buttonSkip.Object.SiblingIndex = int.MaxValue; // a click passes this, too, and opens nothing below
            yield return Play(sale);
        }

        Play(PlayConcludingAnimation());
        yield return progress;
        foreach (var happening in GameFlow.Current.Events.ToArray())
            Show(() => happening.DoLevelCompleteEventWrapUpAnimation(this, UsedTapToSkip));
    }

    /// <summary>Shows what the level has brought for the cup or the balance, and then for the live events.</summary>
    IEnumerator ShowProgress()
    {
        yield return Play(PlayAcornsCreditAnimation());
        foreach (var happening in GameFlow.Current.Events.ToArray())
            yield return Show(() =>
                happening.DoLevelCompleteEventProgressAnimation(this, AddOnPopupCloseCallback, UsedTapToSkip));
    }

    Tournaments2Button? FindTrophy() => GathersForCup && sideWays.ShowRow() is var row && row.Stands(LobbyEntry.Cup)
        ? row.Object.Find<Tournaments2Button>()
        : null;

    /// <param name="after">When the last apple has left, in seconds.</param>
    /// <param name="seconds">How long the balance counts.</param>
    Sequence Credit(Sequence flight, float after, float seconds) => Squeeze(flight, after, after + seconds - 0.1f)
        .Insert(after + 0.5f, Object.Count(before, balance, seconds, total.Text.Set))
        .Insert(after + 0.5f, total.Object.Grow(1.15f, 0.2f, Ease.OutCirc))
        .Insert(after + 0.3f + seconds, total.Object.Grow(1, 0.2f, Ease.OutCirc))
        .Call(() => RemoveEarned(UsedTapToSkip ? 0 : 0.2f), at: after + 1); // while the next step begins

    void ShowEarned(decimal left) => earned.Text = left > 0 ? $"+{left.Whole()}" : "0";

    /// <summary>Plays a live event's part of the show. If it fails, the show goes on.</summary>
    Routine Show(Func<IEnumerator?> animation)
    {
        return Run(Begin());

        IEnumerator Begin()
        {
            yield return animation();
        }
    }

    /// <summary>Lets the full chest move to the middle, strain and open, while everything else fades out.</summary>
    Sequence LiftChest()
    {
        var chest = barView.Prize;
        chest.MoveTo(Object);
        card.GetOrAdd<Group>().ReceivesTouches = false;
        var (width, y) = TZDailyChestRewardPopup.PlaceChest(new(Stage.Screen.Canvas.Y));
        var place = chest.Position + new Vector2(0, y) - chest.ToWorld.Translation;
        var size = width / LevelBarView.PrizeWidth;
        return Lift(Object.Sequence().Append(card.Fade(0, 0.15f)), chest, place, size)
            .Append(chest.Grow(0.8f * size, 0.2f))
            .Append(chest.Grow(1.2f * size, 0.1f))
            .Call(() => Sound.Play("ProgressEndOpenReward"))
            .Append(chest.Grow(size, 0.1f, Ease.OutBack))
            .Join(barView.OpenChest(0.1f))
            .Wait(ChestDelay);
    }

    /// <summary>The last step of the show, in which the player can go on.</summary>
    Sequence PlayConcludingAnimation()
    {
        buttonSkip.Object.IsOn = false;
        total.AutoUpdate = true; // other windows may bring more from here on
        continueButton.IsInteractable = true;
        offer.Open();
        return Invite(continueButton.Object)
            .Call(() => Pulse(offer.Object.IsOn ? offer.Object : continueButton.Object))
            .Call(ShowWaysLeft, at: WaysDelay);

        void ShowWaysLeft()
        {
            if (coins == null)
                ShowWays();
        }
    }

    /// <summary>Lets the balance of coins come in from above, with the way to the store.</summary>
    void AddStoreButton()
    {
        coins = CurrencyStatView.AddOnTop(Object, Currency.Coins, OpenStore);
        var y = Currency.Coins.Position.Y;
        coins.Object.MoveY(y, 0.25f, Ease.OutQuad, from: coins.Object.Y = -y);
    }

    static void OpenStore()
    {
        AmplitudePluginHelper.LastFeatureAccessPoint = FeatureAccessPoints.store_lc_button;
        PopupActions.Current.Store?.Invoke();
    }

    void OpenDailyChestReward(ChestAdvance chest)
    {
        if (Meta.ShowUGUIFlyOut<TZDailyChestRewardPopup>() is not { } popup)
        {
            OnClick_TapToContinue();
            return;
        }

        buttonSkip.Object.IsOn = false; // the popup has its own
        popup.Setup(chest, UsedTapToSkip, ResetLevelClearAfterGiftReward);
        popup.Shown += () => barView.Prize.IsOn = false; // the popup's own chest stands there now
    }

    static void OnClick_OpenDailyChestPopup() => Meta.ShowUGUIFlyOut<TZDailyChestPopup>();

    void OnSkipButtonClicked()
    {
        UsedTapToSkip = true;
        foreach (var step in playing.ToArray())
            step.Finish();
    }

    /// <summary>Starts a step of the show, so that a skip can finish it.</summary>
    Sequence Play(Sequence step)
    {
        playing.RemoveAll(earlier => earlier.IsOver);
        playing.Add(step);
        if (UsedTapToSkip)
            step.Finish();
        return step;
    }
}
