using static Glyphora.Client.PopupStep;

namespace Glyphora.Client.Tests;

/// <summary>The scheduler, with a stand-in for every feature.</summary>
public sealed class AutoPopupTests : BoardFixture
{
    static readonly PopupStep[] OnlyInLobby = [DailyVerse, Jigsaw];

    /// <summary>
    /// Steps that a round in the lobby leaves out. The expected lists are all steps without one of
    /// these two groups, in the order of the enum.
    /// </summary>
    static readonly PopupStep[] OnlyInLevels =
    [
        OlderPiggyBank, Alphabet, StarterPack, LimitedPack, AppreciationPack, EventTutorial, MysteryGift,
        ChallengeTasks, PetNews, BalloonVideo,
    ];

    readonly List<PopupStep> asked = [];
    PopupStep[] due = [];
    int done;

    public AutoPopupTests()
    {
        Boot.Start(Stage);
        // Replacing too early would be undone or find nothing to replace, so this waits until the
        // features have added their own steps.
        Until(() => Feature.Plugged.Count > 0); // the stand-ins take the places of the real ones
        // Added from last to first, so that the right order in asked can't come from the order of
        // adding.
        foreach (var step in Enum.GetValues<PopupStep>().Reverse())
        {
            AutoPopups.Replace(step, () =>
            {
                asked.Add(step);
                return due.Contains(step);
            });
        }

        // Hangs from the lasting scene, because it has to go on counting when the lobby gives way
        // to a level.
        NotificationCenter.DefaultCenter.AddObserver(
            new SceneObject("Listener", Stage.Scenes.Lasting.Ground).Add(new Listener(() => done++)),
            Notifications.DoneQueuingAvailablePopups);
        Until(() => Stage.Scenes.Active.Name == "LaunchScene" && WordApp.DeferredEventHasFired);
        Seconds(1);
    }

    static PopupStep[] All => Enum.GetValues<PopupStep>();

    [Fact]
    public void Every_arrival_asks_those_of_its_scene_once_and_in_order()
    {
        // Nothing is cleared before this, so it is the round that the start itself caused.
        Assert.Equal(All.Except(OnlyInLevels), asked);

        asked.Clear();
        EnterLevel();
        Assert.Equal(All.Except(OnlyInLobby), asked);
        // One finished round for the lobby and one for the level.
        Assert.Equal(2, done);

        asked.Clear();
        // EnterLevel plays at exactly the starter pack's level, where that step is asked; at level
        // 25 it isn't any more.
        Play("CAT", "CAT", playerLevel: 25);
        Seconds(1);
        Assert.Equal(All.Except([.. OnlyInLobby, StarterPack]), asked);
    }

    [Theory]
    [InlineData(CalendarHint, true)]
    [InlineData(AppreciationPack, true)]
    [InlineData(AdvancedPlayer, true)]
    [InlineData(HintTutorial, true)]
    [InlineData(EventTutorial, true)]
    [InlineData(PetTutorial, true)]
    [InlineData(DailyBonus, false)]
    [InlineData(WaterfallSale, false)]
    public void After_some_nothing_more_comes_but_the_welcome_gift(PopupStep step, bool stops)
    {
        Walk(step);
        // A step that stops the round is followed by the welcome gift alone, and the round isn't
        // reported as finished. Otherwise it runs to its normal end, with done at 1.
        Assert.Equal(stops ? [step, WelcomeGift] : [VideoButtonPrompt, SceneExtras], asked[^2..]);
        Assert.Equal(stops ? 0 : 1, done);
    }

    [Theory]
    [InlineData(StarterPack, false)]
    [InlineData(LimitedPack, false)]
    [InlineData(UpstreamSale, false)]
    [InlineData(WaterfallSale, false)]
    [InlineData(AdsControl, false)]
    [InlineData(SnakeSale, true)]
    public void Bundles_come_only_where_nothing_else_was_offered(PopupStep step, bool bundles)
    {
        // Bundles come late in the round, so an offer made before them can take away their turn.
        // The snake sale doesn't count as such an offer.
        Walk(step);
        Assert.Equal(All.Except(bundles ? OnlyInLobby : [.. OnlyInLobby, Bundles]), asked);
    }

    [Fact]
    public void Who_only_comes_back_gets_no_lessons_and_who_comes_from_a_purchase_nothing()
    {
        EnterLevel();
        LeaveAndReturn();
        Assert.Equal(
            All.Except([
                .. OnlyInLobby, OlderPiggyBank, Alphabet, LiveEvents, HintTutorial, EventTutorial, PetTutorial,
                BalloonVideo,
            ]),
            asked);

        // Set before the pause, so that the return is taken for the end of a purchase, and no step
        // is asked.
        TrackingComponent.CurrentIntent = AppPauseIntent.Transaction;
        LeaveAndReturn();
        Assert.Empty(asked);

        void LeaveAndReturn()
        {
            asked.Clear();
            Stage.Pause(true);
            Stage.Pause(false);
            Seconds(1);
        }
    }

    [Fact]
    public void A_step_that_fails_keeps_no_other_from_its_turn()
    {
        // The error is logged and the round goes on. The failing step is missing from the list
        // only because its new function doesn't write its name.
        AutoPopups.Replace(CalendarHint, () => throw new InvalidOperationException("on purpose"));
        ExpectErrors("The automatic popup CalendarHint failed");
        Walk();
        Assert.Equal(All.Except([.. OnlyInLobby, CalendarHint]), asked);
    }

    [Fact]
    public void A_step_belongs_to_who_added_it_first()
    {
        ExpectErrors("Review was added to the automatic popups twice");
        // This second function writes nothing into asked, so finding Review there shows that the
        // first one is still in use.
        AutoPopups.Add(Review, () => false);
        Walk();
        Assert.Contains(Review, asked);
    }

    [Fact]
    public void No_event_is_taught_to_who_is_picking_a_letter()
    {
        EnterLevel();
        // Leaves the player in the middle of picking. The list is cleared after it, so that the
        // round below is the one that counts.
        HintPickerController.Instance!.OnHintPickButtonClicked(free: true);
        asked.Clear();
        TZWindowManager.Instance!.ShowAvailablePopups();
        Assert.Equal(All.Except([.. OnlyInLobby, EventTutorial]), asked);
    }

    void EnterLevel()
    {
        Play("CAT", "CAT", playerLevel: App.GetGameEcon().StarterPackLevel);
        Seconds(1);
    }

    void Walk(params PopupStep[] steps)
    {
        // Due is still empty while the level is entered, so nothing stops the round of the
        // arrival. After that the lists and the count are set for the round under test, which has
        // ended when ShowAvailablePopups returns.
        EnterLevel();
        asked.Clear();
        (due, done) = (steps, 0);
        TZWindowManager.Instance!.ShowAvailablePopups();
    }

    sealed class Listener(Action hear) : Component
    {
        /// <summary>
        /// The notification is delivered to the method that has its name, so the two must stay the
        /// same.
        /// </summary>
        void DoneQueuingAvailablePopups() => hear();
    }
}
