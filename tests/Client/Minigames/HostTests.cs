/*
 * Tests the rules that the minigame host applies to whichever game it runs, mostly with WordMemory
 * as the example. A test enters a game with Fair.Enter, which returns the host, then reports won
 * or lost levels to it and reads the open window, the prices and the progress stored in the
 * settings. The test framework builds a new instance for each case, so each has its own
 * SampleLevel. Dispose closes that level and then demands that no fault was collected, so a test
 * can fail there although its own assertions held.
 */
using Glyphora.Minigames;

namespace Glyphora.Client.Tests;

/// <summary>What all minigames share: ranks, tuning, and the books.</summary>
public sealed class HostTests : IDisposable
{
    readonly SortedSet<string> faults = [];
    readonly SampleLevel game;

    public HostTests() => game = new(faults, size: 0.1f);

    /// <summary>
    /// Null when no window is open, which is what the rows without a window expect.
    /// </summary>
    static string? Window => MinigamesWindowManager.Instance!.CurrentWindow?.Name;

    public void Dispose()
    {
        game.Dispose();
        Assert.Empty(faults);
    }

    /// <summary>
    /// The level is rank times 100 plus the checkpoint and the wins since: rank 0 at 75 with 25
    /// wins gives 100. Ranks out of range are pulled in for this sum, so 9 counts as 5 and five
    /// wins give 505, although 9 stays in the store; -3 counts as 0. A checkpoint of 120 is past
    /// the rank's end, and one win leads to level 100.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 4, null, 4, """{"rank":0,"checkpoint":0,"cps_reached":0}""")]
    [InlineData(0, 0, 5, "MinigamesCheckpoint_Window", 5, """{"rank":0,"checkpoint":5,"cps_reached":1}""")]
    [InlineData(0, 5, 1, null, 6, """{"rank":0,"checkpoint":5,"cps_reached":0}""")]
    [InlineData(0, 75, 25, "MinigamesRankup_Window", 100, """{"rank":1,"checkpoint":0,"cps_reached":1}""")]
    [InlineData(5, 75, 25, "MinigamesRankup_Window", 500, """{"rank":5,"checkpoint":0,"cps_reached":1}""")]
    [InlineData(9, 0, 5, "MinigamesCheckpoint_Window", 505, """{"rank":9,"checkpoint":5,"cps_reached":1}""")]
    [InlineData(-3, 75, 25, "MinigamesRankup_Window", 100, """{"rank":1,"checkpoint":0,"cps_reached":1}""")]
    [InlineData(0, 120, 1, "MinigamesRankup_Window", 100, """{"rank":1,"checkpoint":0,"cps_reached":1}""")]
    public void Levels_lead_to_checkpoints_and_ranks(
        int rank, int checkpoint, int won, string? window, int level, string stored)
    {
        var host = Fair.Enter("WordMemory", rank, checkpoint);
        // ToList plays the wins here, before the window and the store are read. Just the last win
        // may report a window.
        var opened = Enumerable.Range(0, won).Select(_ => host.HandleLevelComplete()).ToList();
        Assert.Equal([.. new bool[won - 1], window != null], opened);
        Assert.Equal((window, level, stored),
            (Window, host.CurrentPlayerLevel, Stage.Settings.GetString("WordMemory")));
    }

    /// <summary>
    /// CountLevel stores the fifth level without opening a window. The first HandleLevelComplete
    /// then opens the window for that same level instead of counting it again, and the second
    /// counts the sixth.
    /// </summary>
    [Fact]
    public void A_level_is_stored_before_its_show_and_counts_once()
    {
        var host = Fair.Enter("WordMemory", checkpoint: 4);
        host.CountLevel();
        Assert.Equal((null, """{"rank":0,"checkpoint":5,"cps_reached":1}"""),
            (Window, Stage.Settings.GetString("WordMemory")));

        Assert.True(host.HandleLevelComplete());
        Assert.False(host.HandleLevelComplete());
        Assert.Equal(("MinigamesCheckpoint_Window", 6), (Window, host.CurrentPlayerLevel));
    }

    /// <summary>
    /// A refused table leaves the maximum level at 600, but c_p from the same JSON is still taken:
    /// the continue price starts at 40 and stands at 65 after one continue.
    /// </summary>
    [Theory]
    [InlineData("[]")]
    [InlineData("7")]
    [InlineData("""[{"level":0,"name":"None"}]""")]
    [InlineData("""[{"level":0,"checkpoints":[5,"many"]}]""")]
    [InlineData("""[{"level":9,"checkpoints":[5]},{"level":0,"checkpoints":[5]}]""")]
    public void A_table_that_cannot_be_played_by_is_passed_over_and_the_prices_still_count(string ranks)
    {
        var host = Fair.Enter("WordMemory");
        Tune(host, $$"""{"ranks":{{ranks}},"c_p":40}""");
        host.Cointinue(host.GetCurrentContinueCost);
        Assert.Equal((600, 65m, 120m),
            (host.GetMaximumPlayerLevel, host.GetCurrentContinueCost, host.GetCurrentHintCost));
    }

    [Fact]
    public void The_price_on_an_open_window_follows_the_tuning_and_a_made_up_rank_can_be_shown()
    {
        var host = Fair.Enter("WordMemory", rank: 1);
        host.HandleLevelFailed();
        game.Pass(1);
        Tune(host, """{"c_p":77}""");
        Assert.Contains("77", Stage.Current.Scenes.FindAll<IText>().Select(text => text.Text));

        // This table has a single rank that starts at level 3, and its name holds an unclosed tag.
        // The open window has to live through the change and still close with Back.
        Tune(host, """{"ranks":[{"level":3,"pct":9,"name":"<b>Tin","checkpoints":[2]}]}""");
        Assert.Equal(0, host.GetPlayerLevelInCurrentRank);
        Stage.Current.Input.Back.Press();
        game.Pass(1);
        Assert.Equal("MinigamesGameOver_Window", Window);
    }

    [Theory]
    [InlineData(0, 0, 100)]
    [InlineData(0, 25, 92.5)]
    [InlineData(2, 75, 30)]
    [InlineData(2, 100, 60)]
    public void The_share_of_players_falls_from_one_rank_to_the_next(int rank, int checkpoint, decimal share) =>
        Assert.Equal(share, MinigamesContinue_Window.ShareOfPlayers(Fair.Enter("WordMemory", rank, checkpoint)));

    [Theory]
    [InlineData(0, "Only 85% of players reach Gold")]
    [InlineData(4, "Only 0.5% of players reach Master")]
    public void A_checkpoint_tells_how_rare_the_next_rank_is(int rank, string note)
    {
        Fair.Enter("WordMemory", rank);
        Assert.Equal(note, MinigameRankProgressBar.Tooltip);
    }

    /// <summary>
    /// At level 31 the game is still locked, so a link to it or saved progress is what lists it. An
    /// unlock level of -1 is not taken and leaves 275, whereas the text "0" is read as a number.
    /// </summary>
    [Fact]
    public void A_game_that_has_a_checkpoint_or_a_link_is_listed_before_its_level()
    {
        Fair.Furnish();
        App.Player.Level = 31;
        Assert.False(MinigameMainMenuButton.IsShown);
        Assert.Empty(MinigamesPopup.Listed);

        Bootstrapper.DeeplinkedWhichMinigame = 12;
        Assert.True(MinigameMainMenuButton.IsShown);
        Assert.Equal("WordMemory", MinigamesPopup.Listed.Single().Id);

        Bootstrapper.DeeplinkedWhichMinigame = -1;
        new MinigamePlayerData().Save("WordMemory");
        var memory = MinigamesPopup.Listed.Single();
        App.GetGameEcon().MinigameUnlockLevels = new() { ["WordMemory"] = -1 };
        Assert.Equal(275, memory.UnlockLevel);
        App.GetGameEcon().MinigameUnlockLevels = new() { ["WordMemory"] = "0" };
        Assert.Equal(0, memory.UnlockLevel);
    }

    /// <summary>
    /// With 51 themes and 50 remembered, draw 52 has one theme free, the very first. When both
    /// themes on offer are remembered, the one drawn longer ago wins: drawn[5] before drawn[9].
    /// </summary>
    [Fact]
    public void No_theme_comes_twice_in_fifty_and_with_too_few_the_oldest_returns()
    {
        string[] themes = [.. Enumerable.Range(0, 51).Select(number => $"{number}")];
        var history = new ThemeHistory([]);
        var drawn = themes.Select(_ => history.Draw(themes)).ToList();
        Assert.Equal(themes.Order(), drawn.Order());
        Assert.Equal(drawn[0], history.Draw(themes));
        Assert.Equal(drawn[5], history.Draw([drawn[9], drawn[5]]));
    }

    static void Tune(MinigameManager host, string econ) =>
        host.UpdateGameplayDataFromKnobs(new(Json.ReadObject("""{"word_memory":{"econ":""" + econ + "}}")));
}
