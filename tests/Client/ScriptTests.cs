/*
 * Runs small scripts against SampleGame and checks what they print, what they leave behind and how
 * they fail. Play opens a Session on the test's temporary folder, runs the script line by line and
 * returns the printed text, while a failing command surfaces as a Failure. Plays within one test
 * share that folder, and so the saved state. The clock test uses Session and Script directly,
 * because it needs options of its own.
 */
using Glyphora.Player;

namespace Glyphora.Client.Tests;

/// <summary>The headless player itself, on a game of one button.</summary>
public sealed class ScriptTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each test, so each gets an empty folder, which Dispose
    /// removes.
    /// </summary>
    readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void It_plays_across_a_sudden_end_and_sees_what_was_saved()
    {
        // The blank in the path makes the quotes in the script necessary, and the subfolder
        // doesn't exist until the shot is taken.
        var picture = Path.Combine(folder, "my shots", "end.png");
        // The two taps raise 7 to 9, which is printed. The kill loses both, so the game starts
        // again with 7, and the short drag across the button counts as a press and makes 8.
        var said = Play($"""
            given coins 7        # before the game starts
            until "PICK" 5
            tap PICK
            tap 540,1160
            print coins
            kill
            start
            until "7 coins"
            until "Apple tree"   # an object's name
            drag 400,1160 500,1160 0.1
            wait 600
            expect stored:coins 8
            texts
            shot "{picture}"
            """);
        Assert.Equal(["9", "8 coins", "PICK"], said.Split('\n', StringSplitOptions.RemoveEmptyEntries));
        // A PNG file starts with the byte 0x89.
        Assert.Equal(0x89, File.ReadAllBytes(picture)[0]);
    }

    /// <summary>Each press is saved twice.</summary>
    [Fact]
    public void It_ends_the_game_at_the_write_that_a_script_names()
    {
        // Writes count from the kill command. The tap before it leaves 1 coin and 1 "saved again".
        // The next tap makes writes 1 and 2, with 2 in both. The third tap's first save is write
        // 3, which still lands, so 3 coins are stored beside a "saved again" of 2.
        var game = new SampleGame
        {
            Picked = () =>
            {
                Stage.Settings.Save();
                Stage.Settings.SetInt("saved again", Stage.Settings.GetInt("coins"));
                Stage.Settings.Save();
            },
        };
        Play("""
            until PICK
            tap PICK
            kill at write 3
            repeat 5
            tap PICK
            end
            expect coins 99      # passed over
            start
            expect coins 3
            expect "stored:saved again" 2
            """, game);
    }

    [Theory]
    [InlineData("until PICK\nkill at write 2\ntap PICK\nstart", "to be killed first, at write 2, and there were 0.")]
    [InlineData("until \"PLAY\" 1", "There is no \"PLAY\". Visible: 0 coins | PICK")]
    [InlineData("until PICK\nexpect coins 3", "coins is 0.")]
    [InlineData("until PICK\nexpect text \"10 coins\"", "Visible: 0 coins")]
    [InlineData("print gems", "Nobody knows gems. Known are: coins")]
    [InlineData("until PICK\nsweep CAT", "Nothing here can sweep CAT.")]
    [InlineData("wait long", "It is written: wait SECONDS")]
    [InlineData("server off", "server up|down")]
    [InlineData("until PICK 5 more", "until THING [SECONDS]")]
    [InlineData("until PICK\nexpect no text \"PICK\"", "It is there.")]
    [InlineData("until PICK\nexpect coins >= 0\nexpect coins not 1\nexpect coins > 0", "coins is 0.")]
    [InlineData("wait 1\nexpect error \"rotten\"", "No error with \"rotten\" was logged.")]
    [InlineData("jump", "There is no such command. There are: ")]
    [InlineData("kill\ntap PICK", "The game isn't running.")]
    [InlineData("repeat 3\nexpect coins 99", "has no \"end\"")]
    public void A_failed_command_says_what_it_saw_instead(string script, string reason)
    {
        var failure = Assert.Throws<Failure>(() => Play(script));
        Assert.Contains(reason, failure.Message);
        // Each script fails at its last line, so its number of lines is also the line number to be
        // named.
        Assert.Contains($"line {script.Split('\n').Length}:", failure.Message);
    }

    [Theory]
    [InlineData("a listener", "rotten apple")]
    [InlineData("a worker", "rotten pear")]
    [InlineData("a picture", "pictures/nothing")]
    [InlineData("a sound", "no sound \"Nothing")]
    [InlineData("a text", "no text \"nothing")]
    public void What_goes_wrong_in_the_game_fails_a_script_that_does_not_expect_it(string fault, string error)
    {
        // The fault strikes when the script taps PICK. The worker's error is logged from another
        // thread, through a task that a routine waits for.
        var game = new SampleGame
        {
            Picked = fault switch
            {
                "a listener" => () => throw new InvalidOperationException("rotten apple"),
                "a worker" => () =>
                    Stage.Current.Routines.Run(new[] { Task.Run(() => Log.Error(error)) }.GetEnumerator()),
                "a picture" => () => new SceneObject("Gift", Stage.Current.Scenes.Active.Ground) { Size = new(100) }
                    .Add(new Picture("nothing")),
                "a sound" => () => Sound.Play("Nothing"),
                _ => () => Localization.Localize("nothing"),
            },
        };
        // The wait gives errors that don't surface within the press itself time to be logged.
        const string script = "until PICK\ntap PICK\nwait 0.6";
        Assert.Contains(error, Assert.Throws<Failure>(() => Play(script, game)).Message);
        // Expecting some other error doesn't excuse this one.
        Assert.Throws<Failure>(() => Play($"{script}\nexpect error \"another\"", game));
        // Only the part after the last quote is expected, as a quote inside would end the script's
        // argument early: from 'no sound "Nothing' that is Nothing.
        Play($"{script}\nexpect error \"{error.Split('"')[^1]}\"", game);
    }

    [Theory]
    [InlineData("America/Los_Angeles", "+1d", "2026-03-08T18:00-07:00")] // a day of 23 hours
    [InlineData("America/Los_Angeles", "+24h", "2026-03-08T19:00-07:00")]
    [InlineData("Pacific/Auckland", "+1d", "2026-03-08T18:00+13:00")]
    public void The_clock_is_that_of_the_zone(string zone, string leap, string then)
    {
        // Without these zone names the test passes without checking anything.
        if (!ScenarioTests.HasZones)
            return;

        var options = Options.Read(["--zone", zone, "--now", "2026-03-07T18:00", "script"]);
        using var session = new Session(new SampleGame(), options, folder);
        new Script(session, TextWriter.Null).Do($"clock {leap}", "start");
        var now = session.Stage.Calendar.GetLocalNow();
        // Summer time starts in Los Angeles on 8 March 2026. A leap of one day keeps the wall
        // clock at 18:00, while 24 hours lead to 19:00. Auckland's offset doesn't change that
        // night.
        Assert.Equal(then, $"{now:yyyy-MM-ddTHH:mmzzz}");
    }

    string Play(string script, SampleGame? game = null)
    {
        // A fixed line end lets callers split the output at "\n" on Windows too.
        using var output = new StringWriter { NewLine = "\n" };
        using var session = new Session(game ?? new SampleGame(), new("", null), folder);
        new Script(session, output).Run(script.Split('\n'), "script");
        return output.ToString();
    }
}
