/*
 * Checks the player's choice of difficulty, the extra pay and explanation of challenging levels,
 * and the mark on challenge levels. The level comes from a PlayerAt context that the constructor
 * installs as LevelContext.Current, so a test moves the player by setting a field. Windows open
 * and close over time, so tests wait with Seconds(Opening) or Seconds(Closing) before they look at
 * the result. The choice is kept in the settings, which the tests read back or fill with damaged
 * text.
 */
namespace Glyphora.Client.Tests;

/// <summary>How hard the player wants it, and the levels that are hard for everybody.</summary>
public sealed class DifficultyTests : WindowFixture
{
    readonly PlayerAt player = new();

    public DifficultyTests() => LevelContext.Current = player;

    static DifficultySettingManager Difficulty => DifficultySettingManager.Instance;

    [Fact]
    public void The_choice_is_offered_once_and_counts_from_the_next_level_on()
    {
        var scene = new SceneObject("Difficulty").Add<DifficultySettingManagerGameplay>();
        // Level 104 is one too early for the offer, which comes at 105.
        player.Level = 104;
        scene.OnLevelLoaded(new GameLevel());
        Assert.False(Windows.HasQueuedWindows());

        player.Level = 105;
        scene.OnLevelLoaded(new GameLevel());
        Seconds(Opening);
        Tap("TAP TO SELECT");
        Assert.Equal(DifficultyMode.Challenging, Difficulty.GetMode());
        // The choice is stored at once but starts with level 106, so the level being played keeps
        // its difficulty.
        Assert.False(Difficulty.IsPlayingChallengingLevels);

        Windows.CloseCurrentWindow();
        Seconds(Closing);
        // Still at level 105, where the offer would come again if the stored Prompted flag didn't
        // prevent it.
        scene.OnLevelLoaded(new GameLevel());
        Assert.False(Windows.HasQueuedWindows());

        player.Level = 106;
        Assert.True(Difficulty.IsPlayingChallengingLevels);
        var stored = DifficultySetting.Load();
        Assert.Equal((DifficultyMode.Challenging, 106, true), (stored.Mode, stored.StartingLevel, stored.Prompted));
    }

    [Fact]
    public void After_a_solved_level_the_choice_counts_for_the_one_that_follows()
    {
        // The current level is already solved, so there is nothing left to protect and the choice
        // counts right away.
        PlayingLevel.SetLevel(GameplayMode.NormalProgression, new() { Language = "en", Completed = true });
        Difficulty.UpdateSetting(DifficultyMode.Challenging);
        Assert.True(Difficulty.IsPlayingChallengingLevels);
    }

    [Fact]
    public void The_first_challenging_level_is_explained_once()
    {
        Stage.Scenes.Add("Game", _ => { });
        Stage.Scenes.Load("Game", single: true);
        Frames(2);
        new SceneObject("Places").Add<UGUIDynamicPlacementManager>();
        new SceneObject("Title").Add<DifficultySettingUIController_Game>();
        var scene = new SceneObject("Difficulty").Add<DifficultySettingManagerGameplay>();
        scene.OnLevelLoaded(new GameLevel());
        Assert.Empty(Stage.Scenes.FindAll<DynamicToolTip>());

        // The same kind of level is loaded twice; still finding a single tooltip after the second
        // time shows that the explanation isn't repeated.
        foreach (var _ in new[] { 1, 2 })
        {
            scene.OnLevelLoaded(new GameLevel { IsChallengingLevel = true });
            Seconds(1);
            Assert.Single(Stage.Scenes.FindAll<DynamicToolTip>());
        }
    }

    [Fact]
    public void A_challenging_level_pays_its_streaks_again()
    {
        var scene = new SceneObject("Difficulty").Add<DifficultySettingManagerGameplay>();
        var apples = App.Player.Stars;
        scene.OnLevelLoaded(new GameLevel());
        // On a normal level the award is ignored: no bonus is shown, and stars and multiplier stay
        // unchanged.
        scene.AwardExtraApples(5);
        scene.OnLevelComplete(scene.CurrentPlayingLevel!);
        Assert.Equal((false, apples), (scene.ShouldShowGoldenApplesBonus, App.Player.Stars));
        Assert.Equal(0, DifficultySettingManager.GetCurrentPointMultiplier());

        scene.OnLevelLoaded(new GameLevel { IsChallengingLevel = true });
        scene.AwardExtraApples(5);
        scene.AwardExtraApples(2);
        Assert.Equal(2, DifficultySettingManager.GetCurrentPointMultiplier());
        scene.OnLevelComplete(scene.CurrentPlayingLevel!);
        // The awards add up, 5 + 2 = 7, and are paid to the player when the level is completed.
        Assert.Equal((true, 7), (scene.ShouldShowGoldenApplesBonus, scene.GoldenApplesAward));
        Assert.Equal(apples + 7, App.Player.Stars);
    }

    [Fact]
    public void On_another_curve_the_next_level_is_normal_again()
    {
        Difficulty.UpdateSetting(DifficultyMode.Challenging);
        App.GetGameEcon().LevelCurveSwitch = 2;
        // Nobody changes the setting here; looking up the next level is enough to put it back to
        // normal once the curve is no longer v1.
        KLVChapterManager.Instance.GetGameLevelForPlayerLevelFromChapter(-1, checkLevelSkip: false);
        Assert.Equal(DifficultyMode.Normal, Difficulty.GetMode());
    }

    /// <summary>
    /// The stored text is empty, then JSON of the wrong shape, then an object with an unknown mode
    /// and a level that is no number. All must read as normal from level 0 instead of throwing.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("[1]")]
    [InlineData("""{"mode":"Impossible","starting_level":"soon"}""")]
    public void A_damaged_choice_is_none(string stored)
    {
        Stage.Settings.SetString("difficulty_setting", stored);
        Assert.Equal((DifficultyMode.Normal, 0), (Difficulty.GetMode(), Difficulty.Setting.StartingLevel));
    }

    [Fact]
    public void A_challenge_level_says_so_and_is_explained_once()
    {
        Stage.Settings.SetString("word_gameplay", """{"c_l":{"cb":0}}""");
        // The player starts at level 12345, which is not a challenge level; 12350 below is one.
        Assert.False(IsMarked());
        Assert.False(Windows.HasQueuedWindows());

        player.Level = 12350;
        Assert.True(IsMarked());
        Assert.True(Windows.ShowingWindow<TZChallengeLevelFlyout>());

        Windows.CloseCurrentWindow();
        Seconds(Closing);
        // The sign comes back on each new button, but the explanation doesn't open again.
        Assert.True(IsMarked());
        Assert.False(Windows.HasQueuedWindows());

        // Builds a new button on each call, so whether the explanation was shown can't be
        // remembered by the button itself. The wait gives its window time to open.
        bool IsMarked()
        {
            var button = new SceneObject("Level");
            var sign = button.Tag("");
            button.Add(new KLVChallengeLevelSwap(sign) { AllowsExplanation = true });
            Seconds(Opening);
            return sign.Object.IsOn;
        }
    }

    void Tap(string text) => Stage.Scenes.FindAll<PushButton>().First(button => button.Text == text).Click();

    sealed class PlayerAt : LevelContext
    {
        /// <summary>
        /// A plain field, read afresh through PlayerLevel, so a test can move the player while
        /// windows and scenes stay as they are.
        /// </summary>
        public int Level = 12345;

        public override int PlayerLevel => Level;
        public override string Language => "en";
    }
}
