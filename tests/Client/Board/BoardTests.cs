/*
 * Plays whole levels by touch and reads the outcome from the board, the player and the screen.
 * Play stores a level and opens its scene, Sweep spells a word on the wheel, and Reading gives the
 * lines as text with a dot for each hidden letter. In the answers a bar separates words and a star
 * marks one that pays coins; the lines are then sorted, so an index into Board.Lines follows the
 * sorted order and not that of the text. Tests of resumption save the settings, then call Restart
 * and Open.
 */
using Glyphora.Player;

namespace Glyphora.Client.Tests;

public sealed class BoardTests : BoardFixture
{
    [Fact]
    public void Words_stand_by_length_and_alphabet_and_are_found_by_sweeping()
    {
        // DOG is given twice but gets one line, and the star is no part of EGO. The lines are CAT,
        // DOG, EGO and BIRD, which is why CAT is the first incomplete word below.
        Play("BIRDCATOGE", "BIRD|DOG|CAT|*EGO|DOG");
        Assert.Equal("... ... ... ....", Reading);

        Sweep("DOG");
        Sweep("BIRD");
        Assert.Equal("... DOG ... BIRD", Reading);
        Assert.Equal(["DOG", "BIRD"], Board.CompletedWords);
        Assert.Equal("CAT", Board.GetFirstIncompleteWord());
        Assert.Empty(Errors);
    }

    [Fact]
    public void Letters_with_marks_stand_where_a_dictionary_has_them()
    {
        Play("RÄATENG", "REN|RÄT|*RAT|ÄRA|ENG");
        // A mark matters only between words that are otherwise equal: RAT comes before RÄT, but
        // both before REN. Sorting by character codes would put ÄRA last.
        Assert.Equal(["ÄRA", "ENG", "RAT", "RÄT", "REN"], Board.Lines.Select(line => line.Answer));
    }

    [Fact]
    public void A_starred_word_pays_once()
    {
        Play("CATS", "CAT|*SAT|ACTS");
        var coins = Player.Credits;
        Sweep("SAT");
        Assert.Equal(coins + 5, Player.Credits);
        Sweep("SAT");
        Assert.Equal(coins + 5, Player.Credits);
    }

    [Fact]
    public void Each_word_says_what_it_is()
    {
        Play("CATSR", "CAT|SAT|CARTS", extra: "tar|Star");
        var said = new List<string>();
        Board.OnValidWordSubmitted.Add(word => said.Add($"{word.Word}{(word.IsExtra ? " extra" : "")}"));
        Board.OnInvalidWordSubmitted.Add(word => said.Add($"{word} wrong"));
        // Seven sweeps make four reports: the repeated CAT and TAR and the single T are silent.
        // The extra words were given in mixed case and are still matched and reported in capitals.
        foreach (var word in new[] { "CAT", "CAT", "TAR", "TAR", "STAR", "CRT", "T" })
            Sweep(word);

        Assert.Equal(["CAT", "TAR extra", "STAR extra", "CRT wrong"], said);
        Assert.Equal(["TAR", "STAR"], ExtraWord.Instance!.ExtraWordsFound);
        Assert.Equal(2, Board.GameLevel!.GoldenApplesExtraWords);
    }

    [Fact]
    public void Where_lengths_count_an_extra_word_needs_an_open_answer_of_its_own()
    {
        Switches.Set(nameof(MetaGameBehavior.ExtraWordGameplayUpdate), true);
        Play("CATSR", "CAT|CARTS", extra: "TAR|RAT|STAR");
        // TAR is taken because CAT, of the same length, is still open. STAR is refused, as no
        // answer has four letters, and RAT later, because with CAT found no answer of three
        // letters is left.
        Sweep("TAR");
        Sweep("STAR");
        Assert.Contains(Stage.Scenes.FindAll<IText>(), text => text.Text.Contains("no 4-letter"));
        Seconds(5);
        Sweep("CAT");
        Sweep("RAT");
        Assert.Contains(Stage.Scenes.FindAll<IText>(), text => text.Text.Contains("All 3-letter"));
        Assert.Equal(["TAR"], ExtraWord.Instance!.ExtraWordsFound);
    }

    [Fact]
    public void A_popup_waits_until_the_word_is_spelled()
    {
        Play("CATSR", "CAT|SAT|CARTS");
        var way = Facts.Way("sweep", "CAT")!.Select(Stage.Screen.ToPixels).ToArray();
        Stage.Input.Add(new(InputKind.Down, way[0], 1));
        Frames(1);
        // The finger is still down on the first letter, so the popup is created but must stay
        // inactive, however long that lasts.
        var popup = TZWindowManager.Instance!.ShowUGUIMonolith<TZSettingsPopup>();
        Seconds(2);
        Assert.False(popup.Object.IsActive);

        // This presses the letter that is already held, goes on to the end and lifts the finger,
        // which completes CAT and lets the popup come.
        Touch(way);
        Assert.Equal(["CAT"], Board.CompletedWords);
        Seconds(1);
        Assert.True(popup.Object.IsActive);
    }

    /// <summary>
    /// CTR would end the streak and CAT would be found, so the two words show that neither a miss
    /// nor a hit is counted after the interruption.
    /// </summary>
    [Theory]
    [InlineData("CTR")]
    [InlineData("CAT")]
    public void A_sweep_that_something_interrupts_is_no_word(string word)
    {
        Play("CATSR", "CAT|SAT|CARTS");
        Sweep("SAT");
        Spell(word);
        Stage.Input.Add(new(InputKind.Cancel)); // the window has lost the focus
        Seconds(1);
        // The finger goes up only after the cancel; this late event must not submit the letters.
        // The streak of 1 comes from SAT.
        Release(word);
        Assert.Equal(1, WordStreak.CurrentStreak);
        Assert.Equal(["SAT"], Board.CompletedWords);
        Assert.DoesNotContain(Stage.Scenes.FindAll<IText>(), text => text.Text == word);
    }

    [Fact]
    public void The_sweep_that_sends_a_tip_away_finds_its_word()
    {
        Play("CATSR", "CAT|SAT|CARTS");
        var mask = TZWindowManager.Instance!.ShowUGUIMonolith<UGUIClickableMask>();
        (mask.LetsThrough, mask.OnClickAction) = (true, () => { });
        Seconds(1);
        // One and the same touch has to dismiss the mask and reach the wheel below it.
        Sweep("CAT");
        Assert.Equal(["CAT"], Board.CompletedWords);
        Seconds(1);
        Assert.True(mask.IsDestroyed);
    }

    [Fact]
    public void A_tip_about_a_pickup_goes_with_a_press_once_it_has_been_seen()
    {
        new SceneObject("Tips").Add<UGUIDynamicPlacementManager>();
        Play("CATSR", "CAT|SAT|CARTS");
        LinePickup.LayAnywhere(Board, new Artwork())!.Explain("It won't wait!");
        Until(IsTold);
        // This press comes as soon as the tip is up and must not close it. The next one follows
        // about a second later, when there was time to read.
        Press();
        Assert.True(IsTold());
        Seconds(0.5);
        Press();
        Assert.False(IsTold());

        bool IsTold() => Stage.Scenes.Find<DynamicToolTip>() != null;

        void Press()
        {
            // The type is written out because a bare default would pass a null array to the params
            // parameter, and Touch would fail on its first point.
            Touch(default(System.Numerics.Vector2));
            Seconds(0.5);
        }
    }

    [Fact]
    public void Words_in_a_row_bring_more_and_more_apples()
    {
        // Each word adds as many apples as the streak is long: 1, then 2 for a total of 3, then 3
        // for 6. CTR sets the streak back to 0 and takes nothing away, so CARS adds 1 again. The
        // level keeps the highest streak, 3.
        Play("CATSR", "CAT|SAT|RAT|CARTS|CARS");
        foreach (var (word, streak, apples) in new[]
            { ("CAT", 1, 1), ("SAT", 2, 3), ("RAT", 3, 6), ("CTR", 0, 6), ("CARS", 1, 7) })
        {
            Sweep(word);
            Assert.Equal((word, streak, apples), (word, WordStreak.CurrentStreak, Player.Stars));
        }

        Assert.Equal((3, 7), (Board.GameLevel!.HighestWordStreak, Board.GameLevel.GoldenApplesStreaks));
    }

    [Fact]
    public void A_level_goes_on_where_it_was_left_even_after_a_sudden_end()
    {
        Play("CATSR", "CAT|SAT|CARTS", extra: "TAR");
        Sweep("SAT");
        Sweep("TAR");
        Board.DoFreeHint(Board.Lines[2], Board.Lines[2].Cells[3]);
        Stage.Settings.Save();

        Restart();
        Open();
        Assert.Equal("... SAT ...T.", Reading);
        Assert.Equal(["TAR"], ExtraWord.Instance!.ExtraWordsFound);
        Assert.Empty(Errors);
    }

    [Fact]
    public void An_apple_flies_for_a_new_extra_word_but_not_when_the_level_is_resumed()
    {
        Play("CATSR", "CAT|SAT|CARTS", extra: "TAR");
        Sweep("TAR");
        Assert.True(IsAppleFlying());
        Stage.Settings.Save();

        Restart();
        Open();
        // Gives a flight the chance to start, so that its absence means something. The badge still
        // shows 1: the count is restored without the animation.
        Frames(2);
        Assert.False(IsAppleFlying());
        Assert.Equal("1", ExtraWord.Instance!.Basket.Find<CountBadge>()!.Text);

        static bool IsAppleFlying() => MonoUtils.Instance!.TextFlyTransform.FindChild("Apple") != null;
    }

    [Fact]
    public void What_extra_words_have_earned_outlasts_a_sudden_end()
    {
        TicketFixture.Give(multiplier: 3);
        Play("CATSR", "CAT|SAT|CARTS", extra: "TAR");
        Sweep("TAR");
        var earned = Board.GameLevel!.TotalApplesEarned;
        Stage.Settings.Save();

        Restart();
        Open();
        // The ticket's factor of 3 is kept in two parts: 1 apple for the word itself and 2 as the
        // bonus on top.
        Assert.Equal((1, 2), (Board.GameLevel!.GoldenApplesExtraWords, Board.GameLevel.GoldenApplesExtraWordsSubBonus));
        Assert.Equal(earned, Board.GameLevel.TotalApplesEarned);
        Assert.True(earned > 1 + 2); // streaks, too
    }

    [Fact]
    public void Extra_words_pay_once_also_if_the_level_is_left_for_another()
    {
        Play("CATSR", "CAT|SAT|CARTS", extra: "TAR");
        Sweep("TAR");
        var apples = Player.Stars;
        // Changing the language leaves the level, and only then is the apple for TAR paid: it is
        // not yet in the count taken above.
        Localization.Instance.CurrentLanguage = "es";
        Assert.Equal(apples + 1, Player.Stars);

        Localization.Instance.CurrentLanguage = "en";
        Play("CATSR", "CAT|SAT|CARTS", extra: "TAR");
        // The same level starts with an empty list, so the apple that was already paid can't be
        // paid again.
        Assert.Empty(ExtraWord.Instance!.ExtraWordsFound);
    }

    [Fact]
    public void Letters_come_to_rest_though_the_player_repeats_a_word_that_is_still_flying()
    {
        Play("CATSR", "CAT|SAT|CARTS");
        Sweep("SAT");
        Seconds(0.1);
        // The letters of the first sweep are still on their way, so a second animation meets the
        // first. Afterwards none may be left tilted.
        Sweep("SAT");
        Seconds(3);
        Assert.All(Board.Lines[1].Cells, cell => Assert.Equal(0, cell.Object.FindChild("Letter")!.Rotation));
    }

    [Fact]
    public void A_word_may_take_any_empty_line_and_is_found_there_again()
    {
        App.GetGameEcon().JumbledWords = true;
        Play("CATSR", "CAT|RAT|SAT|CARTS", playerLevel: 10);
        Board.DoFreeHint(Board.Lines[0], Board.Lines[0].Cells[0]);
        Sweep("SAT");
        Assert.Equal("C.. SAT ... .....", Reading);
        Sweep("CAT"); // it shows a letter, so it stays
        Sweep("RAT");
        Assert.Equal("CAT SAT RAT .....", Reading);

        Stage.Settings.Save();
        Restart();
        Open();
        // JumbledWords is not set again after the restart, and each found word stands in its
        // sorted line: progress must follow the words, not the lines they were shown in.
        Assert.Equal("CAT RAT SAT .....", Reading);
    }

    [Fact]
    public void A_star_pays_once_even_when_its_word_has_moved()
    {
        App.GetGameEcon().JumbledWords = true;
        Play("CATSR", "*CAT|SAT|CARTS", playerLevel: 10);
        var coins = Player.Credits;
        Sweep("SAT"); // comes into the starred line
        Stage.Settings.Save();

        Restart();
        App.GetGameEcon().JumbledWords = true;
        Open();
        Sweep("CAT");
        // The coins were counted before SAT came into the starred line. If the star paid for SAT
        // and again for CAT, the difference would be 10.
        Assert.Equal(coins + 5, Player.Credits);
    }

    [Fact]
    public void Progress_of_an_earlier_version_is_taken_over_once()
    {
        // The older form holds the answers first and then one text per line, where 1 is a letter
        // that shows. It must be there before Play, which opens the board. The star on SAT doesn't
        // keep it from matching the new level.
        CryptoPlayerPrefsX.SetStringArray("level_progress2", ["CAT|*SAT|CARTS", "111", "010", "00000"]);
        Play("CATSR", "CAT|SAT|CARTS");
        Assert.Equal("CAT .A. .....", Reading);
        // The key is removed, so the old progress can't be read a second time over newer progress.
        Assert.False(Stage.Settings.HasKey("level_progress2"));
    }

    [Fact]
    public void Rare_words_that_were_asked_for_survive_the_end_of_the_game()
    {
        Play("CATSR", "CAT|SAT|CARTS");
        PlayingLevel.GetLevel(GameplayMode.NormalProgression)!.ExtraRequiredWords = "SAT|";
        // The board was built before the words were asked for, so the scene is opened again to
        // take them in. The bar at the end must not add an empty word.
        Open();
        Assert.Equal(["SAT"], Board.ExtraRequiredList);
        Stage.Settings.Save();

        Restart();
        Open();
        Assert.Equal(["SAT"], Board.ExtraRequiredList);
    }

    [Fact]
    public void The_board_stays_until_its_last_letter_has_come()
    {
        Play("GARDEN", "AGE|GARDEN", playerLevel: 2); // no golden apples fly yet, which would take longer
        Sweep("AGE");
        Sweep("GARDEN");
        Assert.True(Board.Lines[1].IsArriving);
        // The fade of the layout is the first sign that the board is leaving, so the check after
        // it looks at the earliest moment at which a letter could still be in the air.
        Until(() => MainController.Instance!.MainLayoutCanvasGroup!.Alpha < 1);
        Assert.False(Board.Lines[1].IsArriving);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_board_stays_until_the_last_words_apples_have_landed_or_the_player_clicks(bool clicks)
    {
        Play("CAT", "AT|CAT");
        Sweep("CAT");
        // Lets the one apple for CAT land, so that the counter stands at 1 before the last word.
        Seconds(3);
        Sweep("AT");
        if (clicks)
            Stage.Scenes.FindAll<Button>().Single(button => button.Object.Name == "Skip").Click();
        var apples = MainController.Instance!.GoldenAppleStatView!;
        Until(() => MainController.Instance.MainLayoutCanvasGroup!.Alpha < 1);
        Assert.DoesNotContain(Board.Lines, line => line.IsArriving);
        // AT is second in the streak and brings 2 more apples. After a click the board fades while
        // the counter still shows 1; without one it waits until the counter has moved on.
        Assert.Equal(clicks, apples.Text.CurrentTextValue == 1);
    }

    [Fact]
    public void The_level_ends_when_all_that_flies_has_landed()
    {
        Play("CAT", "AT|CAT");
        var ended = false;
        Board.OnBeforeLevelComplete.Add(_ => ended = true);
        // The first blocker belongs to an object and the second to none. Both must be in place
        // before the last word, which starts the completion.
        var feature = new SceneObject("Feature").Add<Group>();
        Board.AddLevelCompleteBlocker(LevelCompleteBlockerType.EVENT_POINT_GAIN_V1, feature);
        Board.AddLevelCompleteBlocker(LevelCompleteBlockerType.MEGA_HINT);

        Sweep("CAT");
        Sweep("AT");
        Frames(1);
        Assert.Equal(31, Player.Level); // it counts at once
        Seconds(5);
        Assert.True(Board.IsLevelCompletionFlowInProgress && !ended);
        // One of two blockers is gone, and the level still has to wait for the other.
        Board.RemoveLevelCompleteBlocker(LevelCompleteBlockerType.MEGA_HINT);
        Seconds(2);
        Assert.False(ended);

        // A blocker whose owner is destroyed counts as lifted; otherwise the level could never
        // end.
        feature.Object.Destroy(); // it can't lift its blocker any more
        Seconds(2);
        Assert.True(ended);
    }

    [Fact]
    public void The_basket_shows_its_words_and_explains_them()
    {
        Play("CATSR", "CAT|SAT", extra: "TAR|STAR");
        Sweep("STAR");
        Sweep("TAR");
        Click(nameof(LevelEntry.ExtraWords));
        // Intersect keeps the order of its first sequence, so this compares the words as the popup
        // lists them and passes over its other labels.
        Assert.Equal(["STAR", "TAR"], Texts("TZExtraWordsFoundPopup").Intersect(Board.ExtraWords));

        Click("help_upper");
        Assert.Contains(Texts("TZExtraWordsInfoPopup"), text => text.Contains("golden apple"));
        Click("ok_upper");
        Assert.Contains("TAR", Texts("TZExtraWordsFoundPopup"));
        Assert.Empty(Errors);

        void Click(string name)
        {
            // Several open windows may have a button of this name; Last takes one of them where
            // Single would throw. The second after the click lets the window come or go.
            Stage.Scenes.FindAll<Button>().Last(button => button.Object.Name == name).Click();
            Seconds(1);
        }

        IEnumerable<string> Texts(string window) => Stage.Scenes.FindAll<VLMWindow>()
            .Single(open => open.Object.Name == window).Object.FindAll<Label>().Select(label => label.Text);
    }

    [Fact]
    public void Features_mark_cells_and_unmark_them()
    {
        Play("CATS", "CAT|*SAT");
        var (empty, starred) = (Board.Lines[0].Cells[0], Board.Lines[1].Cells[0]);
        // This picture is the measure for each pair below: a mark must change it, and its
        // counterpart must bring back the very same bytes. A trace left by one pair would
        // therefore fail at once and not spoil the next. Stars work in reverse, since they show
        // from the start: hiding is the change and showing the way back.
        var plain = Shot();
        foreach (var (mark, unmark) in new (Action Mark, Action Unmark)[]
        {
            (() => empty.ShowDynamicImage("gem-stone"), empty.HideDynamicImage),
            (() => empty.ToggleFastFinishGlow(), () => empty.ToggleFastFinishGlow(forceOff: true)),
            (() => empty.ToggleRevealDefGlow(), () => empty.ToggleRevealDefGlow(off: true)),
            (() => empty.SetPickerHintSpriteSwap(true), () => empty.SetPickerHintSpriteSwap(false)),
            (() => Board.Lines[0].MakeVisible(false), () => Board.Lines[0].MakeVisible(true)),
            (starred.HideStarred, starred.ShowStarred),
        })
        {
            mark();
            Assert.NotEqual(plain, Shot());
            unmark();
            Assert.Equal(plain, Shot());
        }

        byte[] Shot()
        {
            using var picture = Stage.Screen.Shot(new(270, 480));
            return picture.Encode().ToArray();
        }
    }

    [Fact]
    public void The_title_says_which_levels_are_hard()
    {
        // The list has to be set before Play, as the title is made with the scene. Level 30 is the
        // neighbour that must stay plain.
        App.GetGameEcon().KLVHardLevels = [31];
        Play("CATS", "CAT|SAT", playerLevel: 30);
        Assert.False(MainController.Instance!.LevelLabelHard!.IsOn);
        Play("CATS", "CAT|SAT", playerLevel: 31);
        Assert.True(MainController.Instance!.LevelLabelHard!.IsOn);
    }

    [Fact]
    public void Testers_get_words_and_letters_for_nothing()
    {
        Play("CATS", "CAT|SAT|CATS", extra: "ACT");
        // Between them the two calls give one answer and one extra word, so SAT stays open for the
        // taps.
        Board.Hack_GrantWord();
        Board.Hack_GrantWord();
        Assert.Equal(("CAT ... ....", "ACT"), (Reading, ExtraWord.Instance!.ExtraWordsFound.Single()));

        // The switch alone does nothing: the same tap reveals a letter only once the device also
        // counts as a company device.
        WordRegion.HackTapToReveal = true;
        Tap();
        Assert.Equal("CAT ... ....", Reading);
        CompanyDevices.Instance.CompanyDevice = true;
        Tap();
        Assert.Equal("CAT .A. ....", Reading);

        void Tap() => Touch(Stage.Screen.ToPixels(Board.Lines[1].Cells[1].Object.ToWorld.Translation));
    }
}
