/*
 * Checks the wand, which opens up to five letters, the picker, which opens a chosen one, and the
 * free hints and demos around them. Tests set prices, tokens or coins, play a short level and then
 * press the tools through their controllers or the buttons that Tool finds on the level's screen.
 * Picking takes two steps: the picker has to be opened first, then Pick clicks a cell and
 * confirms. Teach starts the lesson that is due and waits for its popup.
 */
using Glyphora.Player;

namespace Glyphora.Client.Tests;

/// <summary>The wand, the picker, hints that are given away, and the lessons.</summary>
public sealed class HintToolTests : BoardFixture
{
    protected override IEnumerable<Feature> Features => [new HintsFeature()];

    static TZMegaHintController Wand => TZMegaHintController.Instance!;

    static HintPickerController Picker => HintPickerController.Instance!;

    static TZWindowManager Windows => TZWindowManager.Instance!;

    /// <summary>
    /// In the boards 0 is a closed letter and 1 an open one; perWord lists the letters opened in
    /// each word, sorted. Five letters over two closed words of three make 2 and 3, and a board
    /// with one closed letter gets just that one.
    /// </summary>
    [Theory]
    [InlineData("000 000 000 000 000", 1, null, "1 1 1 1 1")]
    [InlineData("111 000 000", 1, null, "2 3")]
    [InlineData("110 111", 1, null, "1")]
    [InlineData("000 000", 2, 1, "3")] // the one word whose turn it is, and no more
    [InlineData("000 111", 2, 1, "")]
    public void The_wand_spreads_its_letters(string board, int version, int? only, string perWord)
    {
        var words = board.Split();
        // The choice is random, so the rule has to hold for twenty seeds, not for one lucky draw.
        for (var seed = 0; seed < 20; seed++)
        {
            var chosen = HintChoice.Mega(words, 5, version, new(seed), only);
            Assert.Equal(perWord, string.Join(' ', chosen.CountBy(at => at.Line).Select(word => word.Value).Order()));
            // The two sequences are equal only if no cell was chosen twice and each one was
            // closed.
            Assert.Equal(chosen.Distinct(), chosen.Where(at => words[at.Line][at.Cell] == '0'));
        }
    }

    /// <summary>
    /// The first word has its first letter open already, so the three letters go to the starts of
    /// the other words.
    /// </summary>
    [Fact]
    public void The_second_wand_opens_first_letters_first() => Assert.Equal(
        [(1, 0), (2, 0), (3, 0)], HintChoice.Mega(["100", "000", "0000", "010"], 3, version: 2, new(1)).Order());

    [Theory]
    [InlineData(false, 700)]
    [InlineData(true, 1000)]
    public void The_level_waits_for_the_wand_which_works_once_and_never_for_nothing(bool isFree, int coinsLeft)
    {
        Player.SetCredits(1000);
        Play("CATS", "CATS");
        Wand.OnMegaHintPressed(isFree);
        // The first press is still at work, so this one must be ignored: 1000 less one price of
        // 300 leaves 700, and the free press leaves all 1000.
        Wand.OnMegaHintPressed(freeHint: false);
        Assert.Equal(("CATS", coinsLeft), (Reading, Player.Credits));
        Until(() => Wand.CanHint || MainController.Instance!.IsGameComplete);
        // The wand is ready again before the level ends. That gap lets the next press come when no
        // letter is closed, and it must cost nothing.
        Assert.False(MainController.Instance!.IsGameComplete);

        Wand.OnMegaHintPressed(freeHint: false);
        Assert.Equal(coinsLeft, Player.Credits);
        Until(() => MainController.Instance.IsGameComplete);
    }

    [Fact]
    public void A_token_brings_its_tool_before_its_level()
    {
        App.GetGameEcon().HintPickerEnabled = true;
        Play("CATS", "CAT|CATS", playerLevel: 10);
        // At level 10 neither tool is there until the player owns a token for it.
        Assert.Equal([null, null], Tools());
        Player.CreditMegaHints(12);
        Player.CreditPickerHints(100);
        Assert.Equal(["12", "99+"], Tools());

        // Who has spent the last one keeps the tool, at its price.
        Player.CreditMegaHints(-11, spends: true);
        Player.CreditPickerHints(-99, spends: true);
        Player.SetCredits(1000);
        Picker.OnHintPickButtonClicked(free: false);
        Pick(1, 3);
        Wand.OnMegaHintPressed(freeHint: false);
        Assert.Equal(("", "300"), (Tool(LevelEntry.Wand)?.Badge, Tool(LevelEntry.Wand)?.Price));
        Assert.Equal(("", "180"), (Tool(LevelEntry.Picker)?.Badge, Tool(LevelEntry.Picker)?.Price));

        static IEnumerable<string?> Tools() => [Tool(LevelEntry.Wand)?.Badge, Tool(LevelEntry.Picker)?.Badge];
    }

    /// <summary>
    /// Half of 180 is 90, so 89 coins must not even open the picker, while 90 open it and are spent
    /// to the last coin.
    /// </summary>
    [Theory]
    [InlineData(89, false)]
    [InlineData(90, true)]
    public void The_picker_opens_for_the_price_that_it_charges(int coins, bool opens)
    {
        App.GetGameEcon().HintPickerEnabled = true;
        Player.SetCredits(coins);
        Player.CreditLimitedTimeHintOffer(TokenHintType.Hint_C, discount: 50, duration: 5, "Test");
        Play("CATS", "CAT|CATS");
        Assert.Equal("90", Tool(LevelEntry.Picker)!.Price);
        Picker.OnHintPickButtonClicked(free: false);
        Assert.Equal(opens, HintPickerController.IsPickingHint);
        if (opens)
            Pick(1, 2);
        Assert.Equal(opens ? ("... ..T.", 0m) : ("... ....", coins), (Reading, Player.Credits));

        Today.Now += TimeSpan.FromMinutes(6);
        Frames(1);
        Assert.Equal("180", Tool(LevelEntry.Picker)!.Price);
    }

    [Fact]
    public void A_price_is_charged_as_it_is_shown()
    {
        var econ = App.GetGameEcon();
        econ.HintPickerEnabled = true;
        Player.SetCredits(2000);
        Player.CreditLimitedTimeHintOffer(TokenHintType.Hint_C, discount: 50, duration: 5, "Test");
        Play("CATS", "CATS|CAST|ACTS|SCAT", playerLevel: 50);
        var (bulb, wand) = (Tool(LevelEntry.Hint)!, Tool(LevelEntry.Wand)!);

        (econ.HintCost, econ.HintMEGACost) = (200, 450); // the server has other prices now
        // The buttons keep the prices they showed when the server's values changed, and these are
        // the ones charged: 2000 - 300 - 120 = 1580. After its click the bulb shows the new 200.
        Assert.Equal(("120", "300"), (bulb.Price, wand.Price));
        Wand.OnMegaHintPressed(freeHint: false);
        Seconds(3);
        bulb.Click();
        Assert.Equal(1580, Player.Credits);
        Assert.Equal("200", bulb.Price);

        Picker.OnHintPickButtonClicked(free: false);
        Today.Now += TimeSpan.FromMinutes(6); // the discount ends while the player thinks
        Frames(2);
        Pick(3, 3);
        // The picker was opened at 90, so 90 is charged although the discount has run out: 1580 -
        // 90 = 1490. Only then does the button return to 180.
        Assert.Equal(1490, Player.Credits);
        Assert.Equal("180", Tool(LevelEntry.Picker)!.Price);
    }

    [Fact]
    public void A_paid_hint_restarts_the_wait_for_the_free_one_and_picking_pauses_it()
    {
        App.GetGameEcon().SpHintConstant = 0.15f; // 2 words of 33 seconds: 9.9 seconds
        Player.SetCredits(1000);
        Play("CATS", "CAT|CATS");
        var bulb = Tool(LevelEntry.Hint)!;
        Seconds(8);
        bulb.Click();
        // Five seconds count since the paid hint, and the ten in the picker don't. Had the click
        // not restarted the wait, or the picker not paused it, more than 9.9 seconds would have
        // passed and the price below would read FREE. Seven more seconds bring the count to 12.
        Seconds(5);
        Picker.OnHintPickButtonClicked(free: false);
        Seconds(10);
        Picker.OnHintPickCloseButtonClicked();
        Assert.Equal("120", bulb.Price);
        Seconds(7);
        Assert.Equal("FREE", bulb.Price);

        bulb.Click();
        // Longer than the wait once more, but the level has given its one free hint, so the price
        // stays at 120.
        Seconds(12);
        Assert.Equal(("120", 880, 1), (bulb.Price, Player.Credits, Player.Properties.LifetimeStruggleHints));
    }

    /// <summary>
    /// The last level itself is no longer part of the trial: 49 is free and 50 is paid. Two paid
    /// hints use up the 240 coins.
    /// </summary>
    [Theory]
    [InlineData(true, 49, true)]
    [InlineData(true, 50, false)]
    [InlineData(false, 49, false)]
    public void The_trial_gives_every_hint_away_below_its_last_level(bool isInProduct, int level, bool isFree)
    {
        Switches.Set("SupportsFreeHints", isInProduct);
        App.GetGameEcon().FreeHintFinalLevel = 50;
        Prefs.SeenMegaHintFTUX = true;
        Player.SetCredits(240);
        Play("CATS", "CAT|CATS", playerLevel: level);
        Tool(LevelEntry.Hint)!.Click();
        // Keeps the clicks apart, since a quick second one could be ignored as a double click.
        Seconds(1);
        Tool(LevelEntry.Hint)!.Click();
        Assert.Equal(isFree ? (240m, 2) : (0, 0), (Player.Credits, MainController.Instance!.TrialHintsUsed));
    }

    [Fact]
    public void The_demo_of_the_light_bulb_gives_one_letter_away()
    {
        Switches.Set("ShowV2HintTutorial", false);
        Player.SetCredits(120);
        Play("CATS", "CAT|CATS", playerLevel: 3);
        Teach(() => TZHintButtonDemoPopup.IsShowing);
        var bulb = Tool(LevelEntry.Hint)!;
        Assert.Equal("FREE", bulb.Price);
        2.Times(bulb.Click); // a double click doesn't buy a second one
        Assert.Equal(("C.. ....", 120, "120"), (Reading, Player.Credits, bulb.Price));
        Seconds(1);
        // The lesson is over once its letter is used: no window waits, and asking again starts
        // none.
        Assert.False(Windows.HasQueuedWindows() || HintLessons.ShowHintTutorial());
    }

    [Fact]
    public void The_demo_of_the_picker_stays_until_a_letter_is_picked()
    {
        Switches.Set("ShowV2HintTutorial", false);
        Switches.Set("ShowV2PickerHintTutorial", false);
        App.GetGameEcon().HintPickerEnabled = true;
        Player.SetCredits(0);
        Play("CATS", "CAT|CATS", playerLevel: 25);
        Teach(() => TZHintPickerDemoPopup.IsShowing);
        var dim = GameMaskOverlay.Instance!;
        Tool(LevelEntry.Picker)!.Click();
        // The dimming would cover the cells that the player has to pick from, so it lifts while
        // the picker is open. Leaving without a pick brings it back, as the lesson isn't done.
        Assert.False(dim.IsEnabled);
        Picker.OnHintPickCloseButtonClicked();
        Assert.True(dim.IsEnabled);

        Seconds(1);
        Tool(LevelEntry.Picker)!.Click();
        Pick(0, 1);
        Seconds(1);
        // The player has no coins, so the letter can only have been the demo's gift.
        Assert.Equal((".A. ....", false, false), (Reading, dim.IsEnabled, Windows.HasQueuedWindows()));
    }

    [Fact]
    public void Paid_hints_work_after_a_demo_that_was_only_closed()
    {
        App.GetGameEcon().HintPickerEnabled = true; // and never used: its lesson is long past
        Player.SetCredits(120);
        Play("CATS", "CAT|CATS", playerLevel: 42);
        Teach(() => TZHintMegaDemoPopup.IsShowing);
        Windows.CloseCurrentWindow();
        Seconds(1);
        // The player has exactly the price of one hint. The closed demo must neither block it nor
        // come back afterwards.
        Board.HintClick();
        Assert.Equal(("C.. ....", false), (Reading, HintLessons.ShowHintTutorial()));
    }

    [Fact]
    public void In_the_demo_of_the_wand_the_hand_points_at_what_is_free()
    {
        Player.SetCredits(300);
        Play("CATS", "CAT|CATS", playerLevel: 42);
        Teach(() => TZHintMegaDemoPopup.IsShowing);
        Seconds(1);
        var hand = Stage.Scenes.Find<PointingHand>()!.Object.WorldPosition;
        // Clicks whichever button lies nearest to the hand, so a hand that points at the wrong
        // place fails the test. Five letters with all 300 coins left show that the free wand was
        // meant.
        Stage.Scenes.FindAll<Button>().MinBy(button => (button.Object.WorldPosition - hand).Length())!.Click();
        Assert.Equal((5, 300), (Board.Lines.Sum(line => line.NumLettersFound), Player.Credits));
    }

    [Fact]
    public void A_button_that_advertises_names_the_price_of_the_sale()
    {
        App.GetGameEcon().HintDiscountSizePercent = 40;
        var (wand, picker) = (new SceneObject("Wand", active: false), new SceneObject("Picker", active: false));
        // The 40 percent is what remains to be paid: 300 * 0.4 = 120 for the wand and 180 * 0.4 =
        // 72 for the picker.
        Assert.Equal(120, new TZMegaHintButton(wand.Add(new RoundButton())) { AlwaysShowDiscount = true }.HintCost);
        Assert.Equal(72, new TZHintPickerButton(picker.Add(new RoundButton())) { AlwaysShowDiscount = true }.HintCost);
    }

    /// <summary>
    /// Null while the screen has no such tool, which the tests use to tell an absent tool from one
    /// without a badge.
    /// </summary>
    static RoundButton? Tool(LevelEntry entry) => LevelScreen.Instance!.Find(entry)?.Get<RoundButton>();

    /// <summary>
    /// The picker must be open already. The click only marks the cell; the letter is opened and
    /// paid for on confirmation.
    /// </summary>
    static void Pick(int line, int cell)
    {
        Board.Lines[line].Cells[cell].OnClick(new());
        Picker.OnHintPickConfirmButtonClicked();
    }

    void Teach(Func<bool> isShowing)
    {
        // The lessons work with the overlay, and a second one must not be added when the level has
        // one.
        if (GameMaskOverlay.Instance == null)
            new SceneObject("Overlay").Add<GameMaskOverlay>();
        Assert.True(HintLessons.ShowHintTutorial());
        Until(isShowing);
    }
}
