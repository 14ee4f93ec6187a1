/*
 * Checks what a hint opens, what it costs and who may pay for it or redirect it. Each test sets
 * the balance or the settings, plays a small level and calls Board.HintClick, then compares
 * Reading with the player's tokens and coins. Price tests also go through HintButton, which has to
 * be updated before a new price counts. Giver and Guest stand in for features: one gives hints
 * away, the other occupies a line and draws hints to it.
 */
using Glyphora.Client.Features.Pets;

namespace Glyphora.Client.Tests;

public sealed class HintTests : BoardFixture
{
    [Fact]
    public void Tokens_come_before_coins_and_without_either_nothing_is_revealed()
    {
        Player.SetCredits(240);
        Player.CreditHints(1);
        Play("CATSR", "SAT|RAT|CARTS");
        // The token pays for the R, then 120 coins each for A and T. The fourth click finds
        // neither tokens nor coins and must change nothing, so only three hints are counted below.
        foreach (var (reading, tokens, coins) in new[]
            { ("R.. ... .....", 0, 240m), ("RA. ... .....", 0, 120), ("RAT ... .....", 0, 0), ("RAT ... .....", 0, 0) })
        {
            Board.HintClick();
            Assert.Equal((reading, tokens, coins), (Reading, Player.Hints, Player.Credits));
        }

        Assert.Equal(3, Player.Properties.LifetimeHints);
        Assert.Equal(1, WordStreak.CurrentStreak); // a word that a hint completes counts as found
        Assert.Empty(Errors);
    }

    [Fact]
    public void A_hint_that_reveals_nothing_costs_nothing()
    {
        Play("CATSR", "SAT|CARTS");
        var coins = Player.Credits;
        var (line, cell) = (Board.Lines[0], Board.Lines[0].Cells[1]);
        Board.HintClick(line: line, cell: cell, isPickerHint: true);
        Assert.Equal((".A. .....", coins - 180), (Reading, Player.Credits));
        // The A is already open, so the same hint again must leave the coins alone.
        Board.HintClick(line: line, cell: cell, isPickerHint: true);
        Assert.Equal((".A. .....", coins - 180), (Reading, Player.Credits));
    }

    [Fact]
    public void A_running_discount_is_shown_and_charged()
    {
        Player.CreditLimitedTimeHintOffer(TokenHintType.Hint_A, discount: 25, duration: 5, "Test");
        Play("CATSR", "SAT|CARTS");
        var coins = Player.Credits;
        // 25 percent of 120 is 30, which leaves 90.
        Assert.Equal(90, HintFeatureManager.Instance!.HintButton!.HintCost);
        Board.HintClick();
        Assert.Equal(coins - 90, Player.Credits);

        Today.Now += TimeSpan.FromMinutes(6);
        // The offer lasted five minutes; the button needs a frame to notice that the clock has
        // passed it.
        Frames(1);
        Assert.Equal(120, HintFeatureManager.Instance.HintButton.HintCost);
    }

    /// <summary>
    /// A hard level takes 10 off the 120, and a pet of level 4 another 20. In the last case the
    /// pet's discount exceeds the price of 30, which must stop at zero and not add coins.
    /// </summary>
    [Theory]
    [InlineData(false, 0, 120)]
    [InlineData(true, 0, 110)]
    [InlineData(true, 4, 90)]
    [InlineData(false, 10, 0, 30)] // nobody is paid for a hint
    public void Hard_levels_and_pets_make_hints_cheaper(bool isHard, int petLevel, int price, int usual = 120)
    {
        Play("CATSR", "SAT|CARTS");
        Board.GameLevel!.IsChallengingLevel = isHard;
        App.GetGameEcon().HintCost = usual;
        if (petLevel > 0)
            PetFixture.GiveFed(KLVPetName.GOLDIE, petLevel);
        // The level and the price were changed after Play, so the button has to work out its price
        // again before the click.
        HintFeatureManager.Instance!.HintButton!.UpdateDisplay();
        var coins = Player.Credits;
        Board.HintClick();
        Assert.Equal(coins - price, Player.Credits);
    }

    [Fact]
    public void Features_say_where_a_hint_goes_and_which_lines_are_theirs()
    {
        Play("CATSR", "SAT|RAT|CARTS");
        GameFlow.Current.Guests.Add(new Guest());
        Assert.Equal([0, 1], Board.AvailableLineIndices);
        Board.HintClick(free: true);
        Assert.Equal("... ... C....", Reading);
    }

    [Fact]
    public void Those_who_give_hints_away_take_turns()
    {
        Play("CATSR", "SAT|RAT|CARTS");
        var hub = HintFeatureManager.Instance!;
        var (first, second) = (new Giver(1), new Giver(1));
        hub.Object.Add(first);
        hub.Object.Add(second);
        // Called once both givers are attached, so that the hub takes them into account.
        hub.UpdateFreeHintEligable();
        var coins = Player.Credits;
        Board.HintClick(isPickerHint: true); // never free
        Assert.Equal((coins - 180, 1, 1), (Player.Credits, first.Left, second.Left));

        Player.SetCredits(0);
        // The coins are gone, so a letter can only come from a giver. The first gives its hint,
        // then the second; the third click finds nothing. With the paid letter that makes the
        // three of RAT.
        foreach (var left in new[] { (0, 1), (0, 0), (0, 0) })
        {
            Board.HintClick();
            Assert.Equal(left, (first.Left, second.Left));
        }

        Assert.Equal("RAT ... .....", Reading);
    }

    [Fact]
    public void The_server_tunes_hints_and_lets_the_button_draw_attention()
    {
        SettingsHandler.Instance.OnServerUpdate(Json.ReadObject(
            """{"hints": {"hl_s_ver": 2, "h_anim": true, "s_h": {"hc": 1.5}}}"""));
        Play("CATSR", "CAT|SATS|CARTS");
        var econ = App.GetGameEcon();
        // The message carries the 2 and the 1.5, but nothing for SpHintsPerLevel, which is 1
        // without it.
        Assert.Equal((2, 1.5f, 1), (econ.StandardHintLogicVer, econ.SpHintConstant, econ.SpHintsPerLevel));

        Assert.InRange(SizeAfterMistakes(), 1.1, 1.3);
        Seconds(4);
        Assert.Equal(1, SizeAfterMistakes(), 0.01); // not again within two minutes

        float SizeAfterMistakes()
        {
            foreach (var word in new[] { "TAC", "TSA", "CRT" })
                Sweep(word);
            // Long enough for the button to be caught while it is swollen; the four seconds
            // between the calls let it shrink again.
            Seconds(0.4);
            return HintFeatureManager.Instance!.HintButton!.Object.Scale.X;
        }
    }

    sealed class Giver(int hints) : HintFeatureHandler
    {
        public int Left { get; private set; } = hints;

        /// <summary>
        /// Eligible at all times, so that Left alone decides whether a hint can be given.
        /// </summary>
        public override bool FreeHintEligable => true;

        public override bool HasFreeHintsRemaining => Left > 0;

        public override void OnMyFreeHintUsed() => Left--;
    }

    sealed class Guest : IBoardGuest
    {
        public IEnumerable<int> OccupiedLines => [2];

        /// <summary>
        /// Ignores the line that was asked for and needs a level of at least three lines.
        /// </summary>
        public LineWord ChooseLineForHint(IReadOnlyList<LineWord> lines, LineWord? line, bool isPickerHint) => lines[2];
    }
}
