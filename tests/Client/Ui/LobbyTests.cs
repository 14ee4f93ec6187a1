/*
 * Checks which entries stand, where they stand and which of them give way to others. StandIn
 * registers a simple button for each entry and keeps its spot in `spots` once it is built; Enter
 * does so before it loads the lobby. Taps go through the real input at the place of a spot, and
 * the buttons note them in `tapped`. Places are in canvas units, with x 0 in the middle.
 */
using SkiaSharp;
using static Glyphora.Client.LobbyEntry;
using static Glyphora.Client.Tests.Layouts;

namespace Glyphora.Client.Tests;

/// <summary>The lobby and the column after a level, with stand-ins for features. Shots go to build/places.</summary>
public sealed class LobbyTests : BoardFixture
{
    static readonly LobbyEntry[] Core = [Settings, Menu, Apples, Coins, LobbyEntry.Play];
    static readonly LobbyEntry[] Five = [DailyChallenge, LobbyEntry.Events, Clubs, LobbyEntry.Pets, Library];

    /// <summary>
    /// Taken from the enum, so a new entry joins the tests by itself and has to find a place there.
    /// SpellingBee is left out because it takes the place of Play, and OlderPiggyBank because it
    /// pushes out others.
    /// </summary>
    static readonly LobbyEntry[] Everything =
        [.. Enum.GetValues<LobbyEntry>().Except([.. Core, SpellingBee, OlderPiggyBank])];

    static readonly Dictionary<LobbyEntry, (string Picture, string English, string German)> Named = new()
    {
        [DailyChallenge] = ("spiral-calendar", "Daily Challenge", "Tagesrätsel"),
        [LobbyEntry.Events] = ("trophy", "Events", "Ereignisse"),
        [Clubs] = ("castle", "Clubs", "Clubs"),
        [LobbyEntry.Pets] = ("fox", "Pets", "Haustiere"),
        [Library] = ("books", "Library", "Bibliothek"),
        [Categories] = ("card-index", "Categories", "Kategorien"),
        [LobbyEntry.Minigames] = ("bullseye", "Minigames", "Minispiele"),
    };

    static readonly string[] Pictures = ["gift", "four-leaf-clover", "gem-stone", "bell", "open-book", "hedgehog"];

    readonly HeadlessHost host = new();
    /// <summary>
    /// Filled when a spot is built, not when its entry is registered, so an entry can't be looked
    /// up here before it has been shown.
    /// </summary>
    readonly Dictionary<LobbyEntry, LobbySpot> spots = [];
    readonly List<LobbyEntry> tapped = [];

    protected override IHost Host => host;

    /// <summary>
    /// In the order of the enum, which expected lists therefore have to follow.
    /// </summary>
    static IEnumerable<LobbyEntry> Standing => Enum.GetValues<LobbyEntry>().Where(entry => Lobby.Find(entry) != null);

    [Theory]
    [InlineData("none", "en")]
    [InlineData("five", "en")]
    [InlineData("all", "en")]
    [InlineData("all", "de")]
    public void Everything_has_its_place_and_nothing_overlaps(string which, string language)
    {
        Localization.Instance.CurrentLanguage = language;
        var added = which switch { "all" => Everything, "five" => Five, _ => [] };
        // They give way when everything is there. In the smaller sets they don't occur, so
        // excluding them changes nothing.
        LobbyEntry[] stepBack = [NoAds, Tiers, Collections];
        Enter(added);
        foreach (var height in new[] { 1440, 1920, 2400 })
        {
            host.Size = new(1080, height);
            // The lobby isn't loaded again for each height; it has to rearrange itself in this
            // time.
            Seconds(0.5);
            Shoot(host, $"lobby-{which}-{language}-{height}");

            var things = Standing.Select(entry => Lobby.Find(entry)!.Object).ToList();
            Assert.Equal(Core.Concat(added).Except(stepBack).Order(), Standing);
            var name = Box(Stage.Scenes.Active.Ground.FindChild("Letters")!);
            // Takes a sixth off the top and the bottom, which leaves two thirds of the height.
            name.Inflate(0, -name.Height / 6); // it has room around it for its shadow
            AssertApart(things, height, name);
        }
    }

    [Fact]
    public void A_wide_window_has_the_columns_at_its_edges_and_a_tip_points_there()
    {
        host.Size = new(2304, 1440);
        Enter([Alphabet, Cup]);
        Assert.Equal([-1072, 1072], new[] { Alphabet, Cup }.Select(entry => Box(Lobby.Find(entry)!.Object).MidX));

        // Visible from level 1 but locked until 1000, so at level 27 a tap shows a tip. The tip
        // has to span the x of its button.
        spots[Alphabet].Unlock(shownFrom: 1, level: 1000);
        Seconds(1);
        Tap(Alphabet);
        var tip = Stage.Scenes.Find<DynamicToolTip>()!.Object;
        Assert.InRange(-1072, Box(tip).Left, Box(tip).Right);
    }

    /// <summary>
    /// NoAds gives way to GenericEvents or RemoveAds. An entry that has stepped back itself pushes
    /// nobody out: OlderPiggyBank removes RemoveAds, so NoAds stays in the fourth case. Tiers
    /// stands beside Milestones but yields when RemoveAds, Milestones and Cup are all there.
    /// </summary>
    [Theory]
    [InlineData(new[] { NoAds }, new[] { NoAds })]
    [InlineData(new[] { NoAds, GenericEvents }, new[] { GenericEvents })]
    [InlineData(new[] { NoAds, RemoveAds }, new[] { RemoveAds })]
    [InlineData(new[] { NoAds, RemoveAds, OlderPiggyBank, NewerPiggyBank }, new[] { NoAds, OlderPiggyBank })]
    [InlineData(new[] { Milestones, Tiers }, new[] { Milestones, Tiers })]
    [InlineData(new[] { RemoveAds, Milestones, Cup, Tiers }, new[] { RemoveAds, Milestones, Cup })]
    public void Some_step_back_for_others(LobbyEntry[] there, LobbyEntry[] standing)
    {
        Enter(there);
        Assert.Equal(standing, Standing.Except(Core));
    }

    [Fact]
    public void What_is_absent_hidden_or_broken_leaves_no_gap()
    {
        // Fails while its spot is built; the lobby has to report that and close the gap.
        Lobby.Add(LobbyEntry.Minigames, _ => throw new InvalidOperationException("on purpose"));
        ExpectErrors("Minigames could not be shown");
        Enter([.. Five, Offer, SpellingBee]);
        Assert.Equal([-360, 0, 360], Across(Clubs, LobbyEntry.Pets, Library));
        Assert.Null(Lobby.Find(LobbyEntry.Play));

        var isOn = false;
        // The condition is asked again while the lobby runs, so setting `isOn` later is enough to
        // bring Events in.
        spots[LobbyEntry.Events].ShowWhile(() => isOn);
        spots[SpellingBee].Object.IsOn = false;
        // At level 27 it is hidden, at 28 shown but locked, and from 30 it would work. With Events
        // and Clubs gone, Pets and Library move to -270 and 270.
        spots[Clubs].Unlock(shownFrom: 28, level: 30);
        Seconds(1);
        // Play is back in the middle because SpellingBee has been switched off.
        Assert.Equal([0, -270, 270, 0], Across(DailyChallenge, LobbyEntry.Pets, Library, LobbyEntry.Play));

        (isOn, Player.Level) = (true, 28);
        Seconds(2);
        Assert.Equal([-222, 286, -360], Across(DailyChallenge, LobbyEntry.Events, Clubs));
        Tap(Clubs);
        Tap(Library);
        // The tap on the locked Clubs opened a tip and didn't reach its action.
        Assert.Equal([Library], tapped);
        Assert.Equal("Unlocks at level 30", Stage.Scenes.Find<DynamicToolTip>()!.Box.Text);
        Seconds(0.5);
        Shoot(host, "lobby-locked");

        static IEnumerable<int> Across(params LobbyEntry[] entries) =>
            entries.Select(entry => (int)MathF.Round(Box(Lobby.Find(entry)!.Object).MidX));
    }

    [Theory]
    [InlineData(1440)]
    [InlineData(1920)]
    public void The_window_after_a_level_has_the_right_column_and_comes_back_from_it(int height)
    {
        host.Size = new(1080, height);
        StandIn(Everything);
        // A level with one word, so the sweep completes it and the window after a level comes up.
        Play("CATSR", "CAT");
        Sweep("CAT");
        Until(() => Lobby.Find(Cup) != null);
        Seconds(3);
        Shoot(host, $"after-level-{height}");
        // The column has less room than the lobby, so many registered entries are missing, Tiers
        // among them.
        Assert.Equal([NewerPiggyBank, RemoveAds, Milestones, Cup, PortraitEvent, Offer], Standing);
        var window = Stage.Scenes.Find<LevelCompletePopup>()!;
        AssertApart(
            [.. Standing.Select(entry => spots[entry].Object)], height, Box(window.Object.FindChild("Progress")!));

        Tap(RemoveAds);
        Assert.Equal(FeatureAccessPoints.no_ads_lc_button, AmplitudePluginHelper.LastFeatureAccessPoint);
        // Two entries fewer make room: Tiers, Clubs and Pets are in the column when the window
        // comes back.
        spots[RemoveAds].Object.IsOn = spots[Milestones].Object.IsOn = false;
        var info = spots[Cup].Open<TZGoldenApplesInfoPopup>()!;
        // The window after the level hides while a popup opened from the column is up, and returns
        // when that closes.
        Until(() => info.Object.IsActive && !window.Object.IsActive);
        info.Close();
        Until(() => window.Object.IsActive);
        Assert.Equal([NewerPiggyBank, Cup, Tiers, PortraitEvent, Offer, LobbyEntry.Clubs, LobbyEntry.Pets], Standing);
    }

    /// <summary>
    /// Every thing has to be on the screen, off the area kept free and off all the others. The
    /// screen is taken as 1080 wide, so this doesn't suit the wide window.
    /// </summary>
    static void AssertApart(List<SceneObject> things, int height, SKRect keptFree)
    {
        // Half a unit more on each side forgives rounding. Boxes that merely touch don't count as
        // overlapping.
        var screen = SKRect.Inflate(SKRect.Create(-540, -height / 2f, 1080, height), 0.5f, 0.5f);
        foreach (var thing in things)
        {
            Assert.True(screen.Contains(Box(thing)), $"{thing} leaves the screen at {height}.");
            Assert.False(Box(thing).IntersectsWith(keptFree), $"{thing} covers what has to stay free at {height}.");
            foreach (var other in things.Where(other => other != thing))
                Assert.False(Box(thing).IntersectsWith(Box(other)), $"{thing} lies on {other} at {height}.");
        }
    }

    /// <summary>
    /// Goes to a point on the screen, so whatever lies on top there gets the touch.
    /// </summary>
    void Tap(LobbyEntry entry) => Touch(Stage.Screen.ToPixels(spots[entry].Object.ToWorld.Translation));

    void Enter(LobbyEntry[] entries)
    {
        StandIn(entries);
        // One below the level from which Clubs is shown in the test of hidden entries.
        Player.Level = 27;
        // Put on the lasting scene, so that loading the lobby as the single scene doesn't remove
        // it.
        new SceneObject("Tips", Stage.Scenes.Lasting.Ground).Add<UGUIDynamicPlacementManager>();
        Stage.Scenes.Add("LaunchScene", LobbyScene.Build);
        Stage.Scenes.Load("LaunchScene", single: true);
        Until(() => Lobby.Find(Settings) != null);
        Seconds(0.5);
    }

    void StandIn(LobbyEntry[] entries)
    {
        foreach (var entry in entries)
        {
            // This runs when the spot is built, so the language has to be set before the lobby is
            // entered.
            Lobby.Add(entry, spot =>
            {
                spots[entry] = spot;
                // Entries without a name of their own get a picture by their number: 7 % 6 is 1,
                // the clover.
                var (picture, english, german) =
                    Named.GetValueOrDefault(entry, (Pictures[(int)entry % Pictures.Length], "", ""));
                var name = Localization.Instance.CurrentLanguage == "de" ? german : english;
                var button = spot.Button(picture, () => tapped.Add(entry), text: name);
                button.Badge = entry is DailyChallenge or LobbyEntry.Calendar or Milestones ? "1" : "";
                button.Note = entry switch { DailyChallenge => "Day 12", Alphabet or Milestones => "3/26", _ => "" };
                if (entry is LobbyEntry.Events or Tiers or Offer or GenericEvents)
                    button.CountDown(() => TimeSpan.FromHours(28));
            });
        }
    }
}
