using System.Reflection;
using Glyphora.Debug;
using Glyphora.Player;

namespace Glyphora.Client.Tests;

/// <summary>All that a tester can press and read: a new page is covered as soon as it exists.</summary>
[Trait("Long", "yes")]
public sealed class EveryOptionTests : IDisposable
{
    /// <summary>What ends the game, or is meant to.</summary>
    static readonly string[] Apart = ["Player:ResetPlayer", "General:CRASH"];

    /// <summary>What has to run before a page's options have anything to do, where a level is not enough.</summary>
    static readonly Dictionary<string, string[]> Running = new()
    {
        ["General"] = ["option General SetAsLapsed"],
        ["KLVPets"] = ["option KLVPets SetFood 100"],
    };

    /// <summary>Options that change nothing that one could see here, and why.</summary>
    static readonly Dictionary<string, string> Unseen = new()
    {
        ["Main:CopyErrors"] = "there is no error to copy",
        ["GameOfTheDay:Refresh"] = "the server answers as before",
        ["Languages:en"] = "it is spoken already",
        ["Languages:hi eses id tr tl ptbr ko pl pt zhTW nl ru ms it ja th zhCN"] = "the game has no such texts",
    };

    readonly Profile profile = new(null);
    Session session;

    public EveryOptionTests() => session = NewSession(null);

    public static TheoryData<string> Pages => [.. OptionPages.Names];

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
        session = NewSession(product);
        Play("given company", "given level 2", "lobby");
        foreach (var page in OptionPages.All)
            PressAll(page, option => Press(page, option));
    }

    /// <summary>In a level of a player who has everything.</summary>
    [Theory]
    [MemberData(nameof(Pages))]
    public void Every_option_of_a_page_changes_something(string name)
    {
        string[] start = ["given company", "given level 120", "offer everything", "play 0"];
        Play([.. start, .. Running.GetValueOrDefault(name, [])]);
        var page = OptionPages.Find(name)!;
        DebugPanel.Instance!.Show(page);
        var idle = new List<string>();
        PressAll(page, option =>
        {
            var (before, scene) = (State(page), Stage.Current.Scenes.Active);
            Press(page, option);
            var isIdle = State(page) == before;
            session.Pass(0.1); // another scene comes with the next frames
            if (isIdle && Stage.Current.Scenes.Active == scene && !IsUnseen(name, option.Name))
                idle.Add(option.Name);
        });
        Assert.Empty(idle);
    }

    /// <summary>In a level of an old player, and before anything has begun.</summary>
    [Theory]
    [InlineData("given level 120", "play 2")]
    [InlineData("start")]
    public void Every_text_source_returns_text(params string[] lines)
    {
        Play(["given company", .. lines]);
        var sources = typeof(SRDebugger_Instantiator).GetMethods(BindingFlags.Static | BindingFlags.Public)
            .Where(method => method.ReturnType == typeof(string) && method.GetParameters().Length == 0);
        Assert.All(sources, source => Assert.NotNull(source.Invoke(null, null)));
    }

    [Fact]
    public void On_other_devices_there_is_nothing_of_it()
    {
        Play("given level 60", "lobby", "key f1", "key f12");
        var parts = Stage.Current.Scenes.FindAll<Component>(evenInactive: true)
            .Where(part => part.GetType().Assembly == typeof(DebugPanel).Assembly);
        Assert.Empty(parts);
        Assert.Empty(Directory.GetFiles(Stage.DataFolder, "Screenshot*"));
        Assert.Null(Stage.Current.Input.Preview);
        Assert.DoesNotContain("option:", Facts.Names);

        session.Errors.Expect("Nobody keeps this");
        Log.Error("Nobody keeps this.");
        Assert.Equal("", ClientErrors.Text);
    }

    /// <summary>An error names the option that was pressed last.</summary>
    void PressAll(OptionPage page, Action<Option> press)
    {
        foreach (var option in page.Options)
        {
            if (option.Kind == OptionKind.Value || Apart.Contains($"{page.PageName}:{option.Name}"))
                continue;

            session.Errors.Where = $"{page.PageName}:{option.Name}";
            press(option);
            session.Pass(0.1);
            session.PassUntil(() => !Bootstrapper.IsLoadingScene && ScreenFaderV2.Instance?.IsBusy != true, limit: 10);
        }
    }

    static bool IsUnseen(string page, string option) => Unseen.Keys
        .Any(key => key.Split(':') is [var its, var options] && its == page && options.Split(' ').Contains(option));

    /// <summary>As a tester does: a field gets another value, and a switch is turned.</summary>
    static void Press(OptionPage page, Option option)
    {
        var panel = DebugPanel.Instance!;
        panel.Open();
        panel.Show(page);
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
        Stage.Settings.Save();
        return string.Join('\n',
        [
            File.ReadAllText(Path.Combine(Stage.DataFolder, "settings.json")),
            SRDebugger_Instantiator.GetPlayerAllInfoString(),
            .. page.Options.Select(option => option.Text),
            .. stage.Scenes.FindAll<VLMWindow>().Select(window => window.Object.Name),
            .. NotificationSchedule.Current.Scheduled.Select(reminder => $"{reminder}"),
            $"{DebugPanel.Instance!.Page.PageName} {VLMHUDWindow.Instance!.Text} {stage.Host.Clipboard}",
            $"{stage.Clock.Scale} {stage.Scenes.Active.Name} {stage.Routines.AwaitsWork} {Bootstrapper.IsLoadingScene}",
        ]);
    }

    Session NewSession(string? product) => new(new RealGame(), new("", null, product), profile.Folder);

    void Play(params string[] lines)
    {
        var script = new Script(session, TextWriter.Null);
        foreach (var line in lines)
            script.Do(line);
    }
}
