/*
 * Drives the real game through scripts and checks that the headless player notices what is wrong.
 * Every test gets a new session over its own profile folder, with the server down and level 12
 * given. Lines go through Run, or through a Script that the test keeps, and all of them act on
 * that one session, so what one call starts or changes is there for the next. A script that goes
 * wrong throws Failure, and its message is what the tests look at. Popups made for the tests are
 * shown by ShowAfterLevel and note their answers in a list held by Stage.
 */
using Glyphora.Player;

namespace Glyphora.Client.Tests;

/// <summary>The headless player on the real game, into which a test has put something that it doesn't know.</summary>
[Trait("Long", "yes")]
public sealed class PlayTests : IDisposable
{
    readonly Profile profile = new(null);
    readonly Session session;

    public PlayTests()
    {
        session = new(new RealGame(), new("", null), profile.Folder);
        // Both are set before any start. Level 12 is what the scripts count from: one played level
        // makes 13, two make 14.
        session.Serve(isUp: false);
        session.Give("level", 12);
    }

    public void Dispose()
    {
        // The session works in the profile's folder, so it has to go first.
        session.Dispose();
        profile.Dispose();
    }

    [Fact]
    public void A_listener_that_throws_fails_the_script()
    {
        session.Start();
        // The listener can only be added once the session has started, and it throws each time a
        // level is counted.
        GameFlow.Current.OnLevelCounted.Add(_ => throw new InvalidOperationException("on purpose"));
        var failure = Assert.Throws<Failure>(() => Run("play 2", "expect level 14"));
        Assert.Matches(@"^Errors that nobody expected: 2\.\nscript, line 1: play 2\n.*on purpose", failure.Message);
    }

    [Fact]
    public void A_balance_that_rests_at_a_wrong_number_fails_the_script()
    {
        session.Start();
        CurrencyStatView? balance = null;
        // The condition also stores what it finds, and it stays null both while there is no such
        // object and while that object has no balance view.
        Assert.True(session.PassUntil(
            () => (balance = session.Eyes.Find("Credits", isText: false, out _)?.Get<CurrencyStatView>()) != null, 20));
        // Without this the view could put its number right by itself before the wait is over.
        balance!.AutoUpdate = false;
        balance.Text.Set(7);
        // The script only waits and expects nothing, so the comparison of 7 with the 200 owned is
        // made by the player itself.
        Assert.Contains(
            "It says 7 × coin, and the player owns 200.",
            Assert.Throws<Failure>(() => Run("wait 5")).Message);
    }

    [Fact]
    public void An_offer_is_left_without_buying()
    {
        ShowAfterLevel<Offer>();
        Run("play 1", "expect level 13", "expect coins 200");
        // Answer adds to this same list. One entry means that the offer came once and that neither
        // of the two buttons with a price was tapped.
        Assert.Equal(["Thanks"], Stage.One<List<string>>());
    }

    [Fact]
    public void A_window_without_a_way_out_fails_the_script()
    {
        ShowAfterLevel<Trap>();
        Assert.Contains("Trap has no way out.", Assert.Throws<Failure>(() => Run("play 1")).Message);
    }

    [Fact]
    public void Given_switches_hold_over_the_product_at_every_start()
    {
        // The switches are given once, before the first start. The loop then starts and kills
        // twice without giving them again.
        Run("given switch SupportsLibrary true", "given switch FTUXLevel 7", "given switch SupportsMegaHint false");
        for (var starts = 0; starts < 2; starts++)
        {
            session.Start();
            session.Pass(1);
            var (meta, level) = (App.GetBehavior().MetaGameBehavior, App.GetBehavior().GameplayBehavior);
            // SupportsPets was not given. Its true is the product's own value, which the given
            // switches must leave alone.
            Assert.Equal((true, 7, true, false),
                (meta.SupportsLibrary, meta.FTUXLevel, meta.SupportsPets, level.SupportsMegaHint));
            session.Kill();
        }

        Assert.Contains("no switch Flies", Assert.Throws<Failure>(() => Run("given switch Flies true")).Message);
    }

    [Theory]
    [InlineData(42, false)]
    [InlineData(43, true)]
    public void A_given_level_brings_the_lessons_before_it(int level, bool isTaught)
    {
        // This replaces the 12 from the constructor. The lesson counts as seen from 43 on, so 42
        // and 43 are the two sides of that edge.
        Run($"given level {level}");
        session.Start();
        Assert.Equal(isTaught, Prefs.SeenMegaHintFTUX);
    }

    [Fact]
    public void Who_has_lost_the_settings_is_greeted_after_the_first_level_and_goes_on_where_they_were()
    {
        Run("server up", "start", "wait 5", "play 1", "wait 3", "expect level 13", "kill");
        // The files go while the game is killed, so that the next start finds no settings.
        foreach (var file in Directory.GetFiles(profile.Folder, "settings*"))
            File.Delete(file);

        // With the server down the game begins at level 1. The server comes back during that
        // level, and only after NEXT do level 13 and the 200 coins return.
        Run("server down", "start", "until Play", "wait 3", "tap Play", "wait 3", "server up", "wait 8",
            "expect level 1", "solve", "until NEXT", "wait 3", "tap NEXT", "until \"LEVEL 13\"", "expect coins 200");
    }

    [Fact]
    public void Replies_come_late_or_when_they_are_freed_or_never_in_played_time()
    {
        const string Word = "/api/word/definitions/apple";
        var answers = new List<bool>();
        var script = new Script(session, TextWriter.Null);
        // The delay and the hold are set before the start, so that they already apply to the first
        // requests.
        script.Do("server up", $"late 2 {Word}", "hold /", "start", "wait 5", "expect unanswered \"GET /\"");
        Assert.False(NetworkConnectivityPinger.Connected);
        script.Do("free /", "wait 0.1", "expect unanswered \"\"");
        Assert.True(NetworkConnectivityPinger.Connected);

        Ask();
        // The reply is 2 seconds late: at 1.9 it is still open, at 2.1 it has arrived.
        script.Do("wait 1.9", $"expect unanswered \"GET {Word}\"");
        Assert.Empty(answers);
        script.Do("wait 0.2");
        Assert.Equal([true], answers);

        script.Do("lose /", $"lose {Word}");
        // A lost request ends only by its timeout of 5 seconds, which gives a null reply and so a
        // false in the list.
        Ask(timeout: 5);
        NetworkConnectivityPinger.Instance!.Ping();
        script.Do("wait 4.9", $"free {Word}"); // too late for what is lost
        Assert.Equal([true], answers);
        script.Do("wait 0.2");
        Assert.Equal([true, false], answers);
        // The ping went out together with the request but has a longer limit: at 5.1 seconds it
        // still counts as connected, by 10.1 it does not.
        Assert.True(NetworkConnectivityPinger.Connected);
        script.Do("wait 5");
        Assert.False(NetworkConnectivityPinger.Connected);

        void Ask(int timeout = 20) =>
            App.NetworkManager.DoGet(Word, (_, reply) => answers.Add(reply != null), timeout: timeout);
    }

    void Run(params string[] lines) => new Script(session, TextWriter.Null).Run(lines, "script");

    /// <summary>
    /// Starts the session itself, because the listener needs the current GameFlow. A test that
    /// calls this must not start again.
    /// </summary>
    void ShowAfterLevel<T>() where T : Popup, new()
    {
        session.Start();
        GameFlow.Current.OnLevelCounted.Add(_ => TZWindowManager.Instance!.ShowUGUIMonolith<T>());
    }

    sealed class Offer : Popup
    {
        public override void Build(Ui ui) => ui.Card(card => card
            .Primary(out _, "", "$0.99", () => Answer("Money"))
            .Price(out _, "50", () => Answer("Coins"))
            .Quiet(out _, "", "NO, THANKS", () => Answer("Thanks")));

        void Answer(string answer)
        {
            Stage.One<List<string>>().Add(answer);
            Close();
        }
    }

    /// <summary>
    /// Its one button would close it, but carries a price, and the player does not pay to get out.
    /// </summary>
    sealed class Trap : Popup
    {
        public override void Build(Ui ui) => ui.Card(card => card.Price(out _, "50", Close));
    }
}
