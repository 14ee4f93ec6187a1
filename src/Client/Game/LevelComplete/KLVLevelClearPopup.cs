using System.Collections;
using System.Numerics;
using Glyphora.Client.Features.DailyChest;
using Glyphora.Client.Features.GoldenMultiplier;

namespace Glyphora.Client;

/// <summary>
/// After every level: the golden apples that it brought fly to the others, the chest comes closer, and sometimes it
/// opens.
/// </summary>
public sealed class KLVLevelClearPopup(LevelCompletePopup host) : TZLevelClearPopup(host)
{
    Ribbon title = null!;
    Artwork apple = null!;
    Label earned = null!;
    LevelBarView barView = null!;
    PostLevelOffer offer = null!;
    PushButton continueButton = null!, buttonSkip = null!;
    CurrencyStatView total = null!;
    AfterLevelWays sideWays = null!;
    SceneObject card = null!;

    LevelBar bar = null!;
    int apples, balance;
    bool hasStarted, isGiftCollected;
    Action? onPopupClose;

    public LevelCompleteGoldenApplesUI GoldenApplesGroup { get; private set; } = null!;

    public override SceneObject CenterUI => total.Object;

    static ICategoryPacks? Pack => LevelContext.Current.PackInPlay;

    static GameNeighbours Neighbours => GameNeighbours.Current;

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    public void Build(Ui ui)
    {
        var sky = new SceneObject("Sky", ui.Window).Fill();
        sky.Add(new Celebration { HeartY = 200, Strength = 0.4f });
        sky.Add(new WindowTransitionTween { EnterDirection = Direction.None });

        ui.Card(content => content
            .Shine()
            .Title(out title, "", "", Tone.Alert)
            .Art(out apple, "apple", 280)
            .Number(out earned, "", 104)
            .Column(lines => GoldenApplesGroup = LevelCompleteGoldenApplesUI.Add(lines), gap: 12)
            .Own("Progress", new(0, LevelBarView.Height),
                place => barView = place.Add(new LevelBarView(place, ExplainChest)))
            .Own("Offer", new(660, 110), place => offer = place.Add(new PostLevelOffer(place)))
            .Primary(out continueButton, "continue_upper", "CONTINUE", OnClick_TapToContinue));
        card = title.Object.Parent!;
        card.Add(new WindowTransitionTween());
        title.Object.Size = new(880, 130);

        total = CurrencyStatView.AddOnTop(ui.Window, Currency.GoldenApples);
        total.AutoUpdate = false;
        total.Object.Y = -total.Object.Y; // it comes in from above
        buttonSkip = SkipButton.Add(ui.Window, OnSkipButtonClicked);
        sideWays = ui.Window.Add(new AfterLevelWays(LevelCompletePopup, card));
    }

    /// <summary>Everything as it was before the level.</summary>
    public void Setup()
    {
        var level = MainController.Instance?.GameLevel;
        apples = level?.TotalApplesEarned ?? 0;
        if (GoldenMultiplierManager.Available is { } multiplier && level != null)
            apples += multiplier.GetCurrentLevelCompleteBonus - level.GoldenApplesStreaks;
        bar = LevelBar.Current;

        // Those in a chest are told of when it opens.
        var inChest = bar.Chest?.Content.FirstOrDefault(thing => thing.Reward.Type == GiftRewardType.GOLDEN_CURRENCY);
        balance = (int)(inChest?.StartBalance ?? App.Player.Stars);

        title.Text = Pack switch
        {
            { IsPackNewlyCompleted: true } => Texts.Say("category_complete_e_upper", "CATEGORY COMPLETE!"),
            not null => Texts.Say("level_complete_upper", "LEVEL COMPLETE"),
            null => string.Format(Texts.Say("level_#_complete_exc", "LEVEL {0} COMPLETE!"), FinishedLevel),
        };
        continueButton.Text = NextStep();
        earned.Text = $"+{apples}";
        earned.Object.IsOn = apples > 0;
        total.Text.Set(balance - apples);
        barView.Show(bar);
        offer.Choose(FinishedLevel);
        if (offer.Object.IsOn) // on a low screen the apple makes room, or the ribbon would reach the balance
            apple.Object.Add(new Shaped(shape => apple.Object.Size = new(shape.Pick(130, 280, 280))));
        GoldenApplesGroup.Setup();

        buttonSkip.Object.IsOn = SkipButton.IsUnlocked && !UsedTapToSkip;
        continueButton.IsInteractable = false;
        continueButton.Object.Scale = title.Object.Scale = apple.Object.Scale = earned.Object.Scale = default;
    }

    /// <summary>Runs when the window closes. Live events put away there what they have shown.</summary>
    public void AddOnPopupCloseCallback(Action action) => onPopupClose += action;

    public void CloseAndGoToScene(SceneType scene)
    {
        LevelCompletePopup.SceneToLoadOnClosed = scene;
        LevelCompletePopup.HandleWindowClose();
        foreach (var action in Delegate.EnumerateInvocationList(onPopupClose))
            Log.Try(action, "A live event failed when the window after the level closed");
        onPopupClose = null;
    }

    /// <summary>The gift has been opened: the player goes on.</summary>
    public void ResetLevelClearAfterGiftReward()
    {
        if (Pack == null)
            OnClick_TapToContinue();
        else
            continueButton.Text = Texts.Say("play_title_uppe", "PLAY");
    }

    protected override void OnEnable()
    {
        if (hasStarted)
            return; // another window was in its place for a while

        hasStarted = true;
        TZAudioController.Play(GeneralClip.LevelComplete);
        Run(Celebrate());
    }

    IEnumerator Celebrate()
    {
        yield return Wait.Seconds(UsedTapToSkip ? 0 : 0.1);
        yield return Play(Arrive());
        if (apples > 0)
        {
            Play(new AppleFlight(Object, apple.Object, title.Object, total).Play(apples, balance));
            yield return Play(Object.Sequence().Wait(AppleFlight.LeavingSeconds(apples)));
        }

        foreach (var happening in GameFlow.Current.Events.ToArray())
            yield return Show(() =>
                happening.DoLevelCompleteEventProgressAnimation(this, AddOnPopupCloseCallback, UsedTapToSkip));

        var advance = Play(barView.Advance(Object.Sequence()));
        if (bar is { IsFull: true, Chest: { } chest })
        {
            yield return advance;
            yield return Play(LiftChest());
            OpenDailyChestReward(chest);
            yield break;
        }

        yield return Play(InviteOn()); // while the bar still fills
        buttonSkip.Object.IsOn = false;
        foreach (var happening in GameFlow.Current.Events.ToArray())
            Show(() => happening.DoLevelCompleteEventWrapUpAnimation(this, UsedTapToSkip));
    }

    /// <summary>Lets a live event have its say. If it fails, the player goes on all the same.</summary>
    Routine Show(Func<IEnumerator?> animation)
    {
        return Run(Begin());

        IEnumerator Begin()
        {
            yield return animation();
        }
    }

    Sequence Arrive() => Object.Sequence()
        .Append(title.Object.Grow(1, 0.4f, Ease.OutBack))
        .Insert(0.1f, apple.Object.Grow(1, 0.4f, Ease.OutBack))
        .Insert(0.2f, earned.Object.Grow(1, 0.3f, Ease.OutBack))
        .Insert(0.2f, total.Object.MoveY(Currency.GoldenApples.Position.Y, 0.3f, Ease.OutBack));

    /// <summary>The full chest shakes, and comes into the middle while everything else makes room.</summary>
    Sequence LiftChest()
    {
        var chest = barView.Prize;
        chest.MoveTo(Object);
        card.Get<Group>()!.ReceivesTouches = false;
        var (width, y) = TZDailyChestRewardPopup.PlaceChest(new(Stage.Screen.Canvas.Y));
        var way = new Vector2(0, y) - chest.ToWorld.Translation;
        return Object.Sequence()
            .Append(chest.ShakeRotation(seconds: 0.3f, strength: 9))
            .Append(card.Fade(0, 0.25f))
            .Join(chest.Move(chest.Position + way, 0.4f, Ease.InOutSine))
            .Join(chest.Grow(width / LevelBarView.PrizeWidth, 0.4f, Ease.InOutSine));
    }

    /// <summary>The way on is open; the button breathes until it is pressed.</summary>
    Sequence InviteOn()
    {
        continueButton.IsInteractable = true;
        sideWays.Open();
        var button = continueButton.Object;
        return Object.Sequence()
            .Append(button.Grow(1, 0.3f, Ease.OutBack, from: 0.5f))
            .Call(() => button.Breathe());
    }

    void OpenDailyChestReward(ChestAdvance chest)
    {
        if (Meta.ShowUGUIFlyOut<TZDailyChestRewardPopup>() is not { } popup)
        {
            OnClick_TapToContinue();
            return;
        }

        popup.Setup(chest, UsedTapToSkip, ResetLevelClearAfterGiftReward);
        popup.Shown += () => barView.Prize.IsOn = false; // its own chest stands there now
    }

    void ExplainChest() => Meta.ShowUGUIFlyOut<TZDailyChestPopup>();

    static string NextStep() => Pack switch
    {
        { IsPackNewlyCompleted: true } => Texts.Say("continue_upper", "CONTINUE"),
        { IsChapterCompleted: true } => Texts.Say("collect_upper", "COLLECT"),
        not null => Texts.Say("play_title_uppe", "PLAY"),
        null when App.Player.HasReinstallDataPending => Texts.Say("next_upper", "NEXT"),
        null => string.Format(Texts.Say("level_#_upper", "LEVEL {0}"), App.Player.Level),
    };

    void OnClick_TapToContinue()
    {
        if (Pack is { IsPackNewlyCompleted: true })
        {
            Neighbours.Categories?.ShowMainScreen(fromLevelComplete: true);
            LevelCompletePopup.Close();
        }
        else if (Pack is { IsChapterCompleted: true } && !isGiftCollected)
            OpenChapterGift();
        else
        {
            AmplitudePluginHelper.LastFeatureAccessPoint = FeatureAccessPoints.next_level_lc_button;
            CloseAndGoToScene(NextScene());
        }
    }

    void OpenChapterGift()
    {
        isGiftCollected = true;
        var popup = LevelCompletePopup.OpenStackingMonolith<TZGiftRewardPopup>();
        var gift = new GiftReward(GiftRewardType.COINS, App.GetGameEcon().CategoryChapterReward);
        popup?.Setup([gift], GiftRewardSource.ChapterReward);
        popup?.OnPopupClosed += ResetLevelClearAfterGiftReward;
    }

    /// <summary>The next level, unless something in the lobby waits for the player.</summary>
    static SceneType NextScene()
    {
        if (Pack != null)
            return SceneType.Game;
        if (!App.Player.HasReinstallDataPending)
            return GameFlow.Current.CallsToLobby.Exists(calls => calls()) ? SceneType.Lobby : SceneType.Game;

        App.Player.RestoreReinstallData();
        return SceneType.Lobby;
    }
}
