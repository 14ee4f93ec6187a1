/*
 * Drives the real game by script and presses the options of the debug panel, page by page. A text
 * snapshot of the game is taken before and after each press, and an option that alters neither it
 * nor the scene is idle. The tables below say what must run first, which options are left out and
 * which may stay idle. Profile and session belong together: a restart disposes both and makes new
 * ones, and disposing also judges the errors logged so far. Other tests read the text sources and
 * make sure that a device not marked as the company's shows none of this.
 */
using System.Reflection;
using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Features.SpinKing;
using Glyphora.Debug;
using Glyphora.Player;

namespace Glyphora.Client.Tests;

/// <summary>All that a tester can press and read: a new page is covered as soon as it exists.</summary>
[Trait("Long", "yes")]
public sealed class EveryOptionTests : IDisposable
{
    /// <summary>What ends the game, or is meant to.</summary>
    static readonly string[] Apart = ["Player:ResetPlayer", "General:CRASH"];

    /// <summary>
    /// What has to run before a page's options have anything to do, where a level isn't enough. With several, each
    /// option needs one of them.
    /// </summary>
    static readonly Dictionary<string, string[][]> Running = new()
    {
        ["Alphabet"] = [["option Alphabet AddLetterTile"]],
        ["DailyChallenge"] = [["tap DailyChallenge", "play 0", "option DailyChallenge SetStars 500"]],
        ["GameEvents"] =
        [[
            $"offer \"{ScenarioTests.PathOf("debug/every-event.json")}\"", "wait 5",
            "option GameEvents KeyToRichesShowKeyEveryLevel true", "play 1",
            "option GameEvents SetPiggyBankV3AlmostFull",
        ]],
        ["General"] = [["option General SetAsLapsed"]],
        ["KLVPets"] = [["option KLVPets SetFood 100"]],
        ["Leagues"] = [["lobby", "tap Clubs", "wait 3"]],
        ["TheLibrary"] = [["lobby", "tap Library", "wait 3"]],
        ["Minigames"] =
            [["fair Whack"], ["fair EmojiMatch"], ["fair WordQuiz"], ["fair TwistyArrow"], ["fair Just2Emojis"]],
    };

    /// <summary>Options that change nothing that one could see here, and why.</summary>
    static readonly Dictionary<string, string> Unseen = new()
    {
        ["Ads:AdsHighval AdsMediumval AdsLowval AdsOrganic AdsDefault"] = "a player who has paid stays among the best",
        ["Ads:ShowMediationTestSuite"] = "it waits behind the panel",
        ["Ads:SwitchToAdsRemovalVer1"] = "it is the first version already",
        ["DailyChallenge:Minus10Stars Minute100Stars"] = "the month has just begun again",
        ["DailyChallenge:ResetMonthTile HackMonthTileCollection"] = "the server answers later",
        ["GameEvents:PlayerLevelDown1 PlayerLevelDown10 PlayerLevelDown100"] = "the challenge has been won by then",
        ["GameEvents:ResetPiggyBankV3ResetProgress"] = "the bank has just begun anew",
        ["GameEvents:None"] = "nothing is forced already",
        ["GameOfTheDay:Refresh"] = "the server answers as before",
        ["General:SendRemoteNotification"] = "it comes with the server's next answer",
        ["Jigsaw:SolvePuzzle"] = "debug/goods.txt has joined one",
        ["Languages:en"] = "it is spoken already",
        ["Languages:hi eses id tr tl ptbr ko pl pt zhTW nl ru ms it ja th zhCN"] = "the game has no such texts",
        ["Main:CopyErrors"] = "there is no error to copy",
        ["Minigames:FailLevel"] = "the level has been won by then",
        ["Minigames:Pause15Seconds StopTimer ResumeTimer"] = "only the clock stands still",
        ["Minigames:EmojiMatchSlowDownTimer EmojiMatchStopTimer EmojiMatchResumeTimer"] = "only the clock changes",
        ["Nimbrel:GrantExplosion TimeRemaing5 CompleteLevel"] = "debug/pictures.txt tries them in three levels",
        ["Pellicot:CopyErrors"] = "there is no error to copy",
        ["PiggyBank:SetAsBasic"] = "a new bank is basic already",
        ["Player:ResetDailyChallenge"] = "this player has begun none",
        ["PluginTracker:LogGitlog"] = "it writes into the log",
        ["Resets:ResetInvites"] = "it is the server that forgets",
        ["Tournaments2:RemoveUsername"] = "this player has never typed one",
        ["Tournaments2:ForceNotFetchState"] = "debug/contests.txt has places to forget",
        ["UIs:ClearQueuedWindowOps"] = "the history is seen when it is next looked at",
    };

    /// <summary>
    /// Neither field is readonly, since a restart replaces both; the session works in the folder of
    /// its profile.
    /// </summary>
    Profile profile = new(null);
    Session session;

    public EveryOptionTests() => session = new(new RealGame(), new("", null), profile.Folder);

    /// <summary>
    /// xUnit reads this without an instance of the class, so the names have to be there before any
    /// session runs.
    /// </summary>
    public static TheoryData<string> Pages => [.. OptionPages.Names];

    /// <summary>
    /// The session goes first, as it works in the profile's folder. The errors are judged last, so
    /// a judgement that throws finds both already released.
    /// </summary>
    public void Dispose()
    {
        session.Dispose();
        profile.Dispose();
        session.Errors.Judge();
    }

    /// <summary>By a new player, who has none of the features yet.</summary>
    [Theory]
    [InlineData("Glyphora")]
    [InlineData("Pellicot")]
    [InlineData("Ushermoor")]
    [InlineData("Orrinsby")]
    [InlineData("Nimbrel")]
    public void Every_option_can_be_pressed_in_the_lobby(string product)
    {
        Restart(product);
        // The expectation belongs to one session, so it has to follow the restart.
        if (product == "Nimbrel")
            session.Errors.Expect("Piggy Bank Handler needs to be instantiated");
        // The first line is needed for the panel: without it the game has none of the debug parts,
        // as a later test shows.
        Play("given company", "given level 2", "lobby");
        // The list of idle options is ignored here, because a new player lacks much of what they
        // act on. Only errors can fail this test.
        foreach (var page in OptionPages.All)
            PressAll(page);
    }

    /// <summary>In a level of a player who has everything.</summary>
    [Theory]
    [MemberData(nameof(Pages))]
    public void Every_option_of_a_page_changes_something(string name)
    {
        // Null means that no run has ended yet, which differs from an empty set, where each option
        // has already changed something.
        HashSet<string>? idle = null;
        // A page without an entry gets one run with no extra lines.
        foreach (var running in Running.GetValueOrDefault(name, [[]]))
        {
            // Nimbrel is the name of a page and of a game, and its page is tried in that game; the
            // other pages use the default one.
            Restart(name == "Nimbrel" ? name : null);
            Play("given company", "given level 200");
            Play(name == "Nimbrel"
                ? ["until \"LEVEL 200\"", "wait 1", "tap Play", "until Board", "wait 3"]
                : ["offer everything", "play 0"]);
            Play(running);
            var idleNow = PressAll(OptionPages.Find(name)!);
            // Only what was idle in each run so far stays. An option for one of the five minigames
            // is idle in the other four, but its own run takes it off the set.
            idle = idle?.Intersect(idleNow).ToHashSet() ?? [.. idleNow];
        }

        // The table of unseen options only excuses: it is asked after all runs, about options that
        // are still idle.
        var useless = string.Join(' ', idle!.Where(option => !IsUnseen(name, option)));
        Assert.True(useless == "", $"These change nothing: {useless}");
    }

    /// <summary>In a level of an old player, and before anything has begun.</summary>
    [Theory]
    [InlineData("given level 120", "play 2")]
    [InlineData("start")]
    public void Every_text_source_returns_text(params string[] lines)
    {
        Play(["given company", .. lines]);
        // Sources are found by their shape: public, static, without parameters and returning a
        // string. A new one is covered by itself, and one that throws fails the test as null does.
        var sources = typeof(SRDebugger_Instantiator).GetMethods(BindingFlags.Static | BindingFlags.Public)
            .Where(method => method.ReturnType == typeof(string) && method.GetParameters().Length == 0);
        Assert.All(sources, source => Assert.NotNull(source.Invoke(null, null)));
    }

    [Fact]
    public void On_other_devices_there_is_nothing_of_it()
    {
        // The script leaves out "given company" and presses both keys, so that a panel or a
        // screenshot would show up if they still worked.
        Play("given level 60", "lobby", "key f1", "key f12");
        // Inactive objects are searched too, since a hidden part would also be a part. Whatever
        // comes from the panel's assembly counts.
        var parts = Stage.Current.Scenes.FindAll<Component>(evenInactive: true)
            .Where(part => part.GetType().Assembly == typeof(DebugPanel).Assembly);
        Assert.Empty(parts);
        Assert.Empty(Directory.GetFiles(Stage.DataFolder, "Screenshot*"));
        Assert.Null(Stage.Current.Input.Preview);
        Assert.DoesNotContain("option:", Facts.Names);

        // Without this the logged error would fail the test when the session is judged.
        session.Errors.Expect("Nobody keeps this");
        Log.Error("Nobody keeps this.");
        Assert.Equal("", ClientErrors.Text);
    }

    /// <summary>An error names the option that was pressed last.</summary>
    /// <returns>Those that changed nothing.</returns>
    List<string> PressAll(OptionPage page)
    {
        var idle = new List<string>();
        // The snapshot holds the name of the page shown, so the page must be open before the first
        // one is taken; otherwise the first option would seem to change something.
        DebugPanel.Instance!.Show(page);
        foreach (var option in page.Options)
        {
            // A value can only be read, and the options set apart would end the game or the
            // player's state.
            if (option.Kind == OptionKind.Value || Apart.Contains($"{page.PageName}:{option.Name}"))
                continue;

            session.Errors.Where = $"{page.PageName}:{option.Name}";
            var (before, scene) = (State(page), Stage.Current.Scenes.Active);
            Press(page, option);
            // Compared before any time passes, so that what the running game changes by itself
            // isn't credited to the option.
            var isIdle = State(page) == before;
            session.Pass(0.1); // another scene comes with the next frames
            if (isIdle && Stage.Current.Scenes.Active == scene)
                idle.Add(option.Name);
            // The next option should meet a settled scene, so loading and fading get up to ten
            // seconds to end.
            session.PassUntil(() => !Bootstrapper.IsLoadingScene && ScreenFaderV2.Instance?.IsBusy != true, limit: 10);
        }

        return idle;
    }

    /// <summary>
    /// A key is a page, a colon and option names parted by spaces. "Minigames:Pause15Seconds
    /// StopTimer ResumeTimer" thus excuses StopTimer on that page alone, and names have to match
    /// whole.
    /// </summary>
    static bool IsUnseen(string page, string option) => Unseen.Keys
        .Any(key => key.Split(':') is [var its, var options] && its == page && options.Split(' ').Contains(option));

    /// <summary>As a tester does: a field gets another value, and a switch is turned.</summary>
    static void Press(OptionPage page, Option option)
    {
        var panel = DebugPanel.Instance!;
        // Opened and turned to the page each time, because the option before may have closed the
        // panel or brought another scene.
        panel.Open();
        panel.Show(page);
        // The new value has to differ from the old, or the snapshots would be equal: "True"
        // becomes "False", 5 with a step of 1 becomes 6, the text "12" becomes "13", and text that
        // is no whole number becomes "REWARD".
        if (option.Kind == OptionKind.Action)
            panel.Use(option);
        else if (option.Kind == OptionKind.Switch)
            panel.Use(option, $"{option.Text != "True"}");
        else if (option.Kind == OptionKind.Number)
            panel.Use(option, $"{double.Parse(option.Text) + option.Step}");
        else if (option.Kind == OptionKind.Text)
            panel.Use(option, int.TryParse(option.Text, out var number) ? $"{number + 1}" : "REWARD");
    }

    /// <summary>What is stored, shown, asked for and planned.</summary>
    static string State(OptionPage page)
    {
        var stage = Stage.Current;
        // Saved first, so that the file read below already has the settings changed in memory.
        Stage.Settings.Save();
        // The parts are joined in a fixed order into one string, so a single comparison finds any
        // difference. An effect that touches none of them is invisible here and makes its option
        // look idle.
        return string.Join('\n',
        [
            File.ReadAllText(Path.Combine(Stage.DataFolder, "settings.json")),
            SRDebugger_Instantiator.GetPlayerAllInfoString(),
            SRDebugger_Instantiator.GetPiggyBankV3Info(),
            .. TavroEventsController.Instance?.CurrentEventHandlers.Select(live => live.GetHackPanelEventData()) ?? [],
            .. page.Options.Select(option => option.Text),
            .. stage.Scenes.FindAll<VLMWindow>().Select(window => window.Object.Name),
            .. NotificationSchedule.Current.Scheduled.Select(reminder => $"{reminder}"),
            $"{DebugPanel.Instance!.Page.PageName} {VLMHUDWindow.Instance!.Title} {stage.Host.Clipboard}",
            $"{RiroRuzoSlotMachine.Instance.HackSpinType} {App.GetGameEcon().NoAdsPackagePriceToUse}",
            $"{stage.Clock.Scale} {stage.Scenes.Active.Name} {stage.Routines.AwaitsWork} {Bootstrapper.IsLoadingScene}",
        ]);
    }

    /// <summary>Another player, perhaps of another game.</summary>
    void Restart(string? product = null)
    {
        // This judges the run that ends here, so its errors aren't lost with the old session.
        // xUnit disposes the last one.
        Dispose();
        profile = new(null);
        session = new(new RealGame(), new("", null, product), profile.Folder);
    }

    /// <summary>
    /// Each call has its own script and drops the output; what carries over from call to call is
    /// the session.
    /// </summary>
    void Play(params string[] lines) => new Script(session, TextWriter.Null).Do(lines);
}
