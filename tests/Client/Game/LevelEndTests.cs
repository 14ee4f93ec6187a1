using System.Collections;
using Glyphora.Client.Features.DailyChest;
using Glyphora.Client.Features.Pets;

namespace Glyphora.Client.Tests;

/// <summary>From the last word to the next level.</summary>
public sealed class LevelEndTests : BoardFixture
{
    protected override IEnumerable<Feature> Features => [new DailyChestFeature()];

    LevelCompletePopup? Window => Stage.Scenes.Find<LevelCompletePopup>();

    PushButton Continue => Find("continue_upper", Window!);

    SceneObject Card => Window!.Object.Find<FitScreen>()!.Object;

    [Fact]
    public void The_window_shows_what_is_settled_already()
    {
        Play("CATSR", "CAT|SAT", playerLevel: 9);
        var reports = new List<Dictionary<string, object?>>();
        GameFlow.Current.OnReportingLevel.Add(reports.Add);
        GameFlow.Current.OnLevelCounted.Add(_ => throw new InvalidOperationException("on purpose"));
        Finish();

        Assert.Equal((10, 3, 1),
            (Player.Level, Player.Stars, TZDailyChestRewardManager.Instance.ChestProgress));
        Assert.Single(Errors); // the feature that failed kept nobody from the window
        var report = Assert.Single(reports);
        Assert.Equal(("9", "CATSR", "|CAT|SAT|", 2, false), (report["Current Lvl"], report["Current Lvl Name"],
            report["Words Completed"], report["Largest Word Streak"], report["Wooden Chest"]));
        Assert.False(Stage.Settings.HasKey("level_tracking"));

        Until(() => Continue.IsInteractable);
        Assert.Contains("LEVEL 9 COMPLETE!", Texts);
        Assert.Contains("+3", Texts);
        Assert.Contains("1/5 LEVELS", Texts);
        Assert.Contains("24:00:00", Texts);
    }

    [Fact]
    public void Apples_that_were_spent_during_the_level_leave_a_balance_that_the_player_had()
    {
        Player.AddStars(10);
        Play("CATSR", "CAT|SAT|RAT");
        Sweep("CAT");
        Sweep("SAT");
        Assert.True(GoldenApplesManager.DebitBalance(11, "Test"));
        var left = Player.Stars;
        Finish();
        Until(() => Window != null);
        var balance = Window!.Object.Find<CurrencyStatView>()!;
        Assert.Equal(left, balance.Text.CurrentTextValue);
        Until(() => balance.Text.CurrentTextValue == Player.Stars);
    }

    [Fact]
    public void A_pet_says_what_it_has_added_and_the_first_time_why()
    {
        new SceneObject("Managers", Stage.Scenes.Lasting.Ground).Add(new TZManagerLoader
        {
            Managers = [Template.Of<GameMaskOverlay>(), Template.Of<UGUIDynamicPlacementManager>()],
        });
        PetFixture.GiveFed(KLVPetName.ZAVE, level: 10);
        Play("CATSR", "CAT");
        Finish();
        Seconds(2);
        Assert.Contains("When fed, Zave gives you additional Golden Apples every level!", Texts);
        Assert.True(GameMaskOverlay.Instance!.IsEnabled);

        Touch(Stage.Screen.ToPixels(Stage.Scenes.Find<DynamicToolTip>()!.GotItButton.Object.ToWorld.Translation));
        Seconds(1);
        Assert.False(GameMaskOverlay.Instance.IsEnabled);
        Assert.Contains("Zave: 1", Texts);
        Assert.Null(Stage.Scenes.Find<DynamicToolTip>());
    }

    [Fact]
    public void The_lesson_holds_nobody_up_who_is_faster()
    {
        Play("CAT", "AT|CAT", playerLevel: 1);
        Sweep("AT"); // before the hand comes
        Sweep("CAT");
        Until(() => Window is { Object.IsActive: true });
        Assert.Empty(Errors);
    }

    [Fact]
    public void The_player_goes_on_once()
    {
        var ways = new List<SceneType>();
        GameFlow.Current.OnAfterLevel.Add(ways.Add);
        Play("CATSR", "CAT");
        Finish();
        Until(() => Continue.IsInteractable);
        var level = MainController.Instance;
        var button = Continue;
        button.Click();
        button.Click();
        Until(() => MainController.Instance != level && Board.GameLevel != null);
        Assert.Equal([SceneType.Game], ways);
        Assert.Empty(Errors);
    }

    [Fact]
    public void A_live_event_that_fails_leaves_the_way_on_open()
    {
        GameFlow.Current.Events.Add(new Broken());
        Play("CATSR", "CAT");
        Finish();
        Until(() => Continue.IsInteractable);
        Seconds(1);
        Assert.Equal(2, Errors.Count); // it has its say twice
    }

    [Fact]
    public void A_full_chest_opens_and_leads_on()
    {
        TZDailyChestRewardManager.Instance.CompleteChest();
        Play("CATSR", "CAT");
        Finish();
        Until(() => Stage.Scenes.Find<TZDailyChestRewardPopup>() != null);
        var collect = Find("collect_upper", Stage.Scenes.Find<TZDailyChestRewardPopup>()!);
        Until(() => collect.Object.Scale.X == 1);

        var level = MainController.Instance;
        collect.Click();
        Until(() => MainController.Instance != level && Board.GameLevel != null);
        Assert.Empty(Errors);
    }

    [Theory]
    [InlineData(9, false)]
    [InlineData(60, true)]
    public void Who_clicks_sees_the_end_at_once_and_from_a_level_on_a_button_says_so(int level, bool hasButton)
    {
        Play("CATSR", "CAT|SAT", playerLevel: level);
        Finish();
        Seconds(1.5);
        Assert.False(Continue.IsInteractable);
        Assert.Equal(hasButton, Texts.Contains("SKIP"));
        var skip = Window!.Object.FindAll<Engine.Button>().Single(button => button.Object.Name == "Skip");
        skip.Click();
        Seconds(0.2);
        Assert.True(Continue.IsInteractable);
        Assert.False(skip.Object.IsOn);
        Assert.Contains($"{Player.Stars}", Texts);
    }

    [Fact]
    public void A_click_on_the_solved_board_leads_past_both_shows()
    {
        Play("CATSR", "CAT|SAT", playerLevel: 60);
        foreach (var word in new[] { "CAT", "SAT" })
            Sweep(word);
        Stage.Scenes.FindAll<Engine.Button>().Single(button => button.Object.Name == "Skip").Click();
        Until(() => Window != null);
        Seconds(0.5);
        Assert.True(Continue.IsInteractable);
        Assert.Empty(Errors);
    }

    [Fact]
    public void The_way_on_has_one_place_however_high_the_card_grows()
    {
        Play("CATSR", "CAT|SAT");
        Finish();
        Until(() => Continue.IsInteractable);
        Seconds(1);
        var (place, height) = (Continue.Object.ToWorld.Translation, Card.Height);
        PetFixture.GiveFed(KLVPetName.ZAVE).IsFtuxShown = true;
        Window!.LevelClearPopup.GoldenApplesGroup.SetupPetsUI();
        Seconds(1);
        Assert.True(Card.Height > height);
        Assert.True((place - Continue.Object.ToWorld.Translation).Length() < 1);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void After_a_challenging_level_the_player_may_choose_again(bool isChallenging)
    {
        Play("CATSR", "CAT|SAT");
        Board.GameLevel!.IsChallengingLevel = isChallenging;
        Finish();
        Window!.Object.FindAll<Button>().SingleOrDefault(button => button.Object.Name == "Difficulty")?.Click();
        Seconds(1);
        Assert.Equal(isChallenging, Stage.Scenes.Find<TZDifficultySettingPopup>() != null);
    }

    [Fact]
    public void A_gift_comes_out_piece_by_piece_and_is_the_players_already()
    {
        Play("CATSR", "CAT|SAT");
        var (coins, isOver) = (Player.Credits, false);
        var popup = TZWindowManager.Instance!.ShowUGUIMonolith<TZGiftRewardPopup>()!;
        popup.Setup(Json.ReadObject("""{"coins": {"amount": 30}, "hint_a": {"amount": 2}}""")!,
            GiftRewardSource.Tournaments);
        popup.OnPopupClosed += () => isOver = true;
        Assert.Equal((coins + 30, 2), (Player.Credits, Player.Hints));

        Until(() => Texts.Contains("TAP TO OPEN (2)"));
        popup.Object.FindChild("Gift")!.Get<Button>()!.Click();
        Until(() => Texts.Contains("REWARDS LEFT (1)"));
        Until(() => isOver);
    }

    [Fact]
    public void A_lost_streak_can_be_bought_back()
    {
        SettingsHandler.Instance.OnServerUpdate(Json.ReadObject(
            """{"streak_improvements": {"str_imp_s": false}}"""));
        App.GetGameEcon().SsEnabled = true;
        GoldenApplesManager.GoldenAppleFtuxShown = true; // or a popup would explain them first
        Play("CATSR", "CAT|RAT|SAT|CARTS");
        var coins = Player.Credits;
        foreach (var word in new[] { "CAT", "RAT", "SAT", "CRT" })
            Sweep(word);
        Assert.Equal((0, 3), (WordStreak.CurrentStreak, WordStreak.Instance!.StreakOnOffer));

        WordStreak.Instance.Saver.Object.Find<Button>()!.Click();
        Assert.Equal((3, coins - 30), (WordStreak.CurrentStreak, Player.Credits));

        object? isUsed = null;
        GameFlow.Current.OnReportingLevel.Add(report => isUsed = report["Streak Saver Used"]);
        Finish();
        Assert.Equal(true, isUsed);
    }

    [Fact]
    public void Time_counts_while_the_player_can_play()
    {
        Play("CATSR", "CAT");
        Pass(5);
        var menu = App.GetBehavior().MetaGameBehavior.OpenPauseMenu()!;
        Seconds(1);
        Pass(100);
        Stage.Pause(true);
        Pass(1000);
        Stage.Pause(false);
        menu.CloseWindow();
        Seconds(1);
        Pass(3);

        object? seconds = null;
        GameFlow.Current.OnReportingLevel.Add(report => seconds = report["Completion Time"]);
        Finish();
        Assert.Equal(8.0, seconds);

        void Pass(double time) => Today.Now += TimeSpan.FromSeconds(time);
    }

    [Theory]
    [InlineData(600.004, 600)]
    [InlineData(600.01, 1000)]
    public void A_level_that_was_left_lying_is_told_apart(double passed, double told)
    {
        // The event has ended in the middle of the level.
        Player.LevelStartElapsed = Player.LevelStartElapsed.With("PuzzleChallenge", 500);
        Play("CATSR", "CAT");
        Today.Now += TimeSpan.FromSeconds(passed - 500);

        object? seconds = null;
        GameFlow.Current.OnReportingLevel.Add(report => seconds = report["Completion Time"]);
        Finish();
        Assert.Equal(told, seconds);
    }

    IEnumerable<string> Texts => Stage.Scenes.FindAll<IText>().Select(text => text.Text);

    static PushButton Find(string name, Component popup) =>
        popup.Object.FindAll<PushButton>().Single(button => button.Object.Name == name);

    void Finish()
    {
        foreach (var word in Board.Lines.Select(line => line.Answer).ToList())
            Sweep(word);
        Until(() => Window != null);
    }

    sealed class Broken : ILevelCompleteEvent
    {
        public IEnumerator DoLevelCompleteEventProgressAnimation(
            TZLevelClearPopup popup, Action<Action> addOnPopupClose, bool skip) => throw new NotSupportedException();

        public IEnumerator DoLevelCompleteEventWrapUpAnimation(TZLevelClearPopup popup, bool skip) =>
            throw new NotSupportedException();
    }
}
