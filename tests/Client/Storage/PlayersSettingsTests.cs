/*
 * Carries one player's settings into the game of another and checks which of them arrive. The
 * constructor plays both sides: it fills one stage and packs its settings into a string, then
 * restarts, fills a second stage and gives that player the id 77. Tests pass a record through Hear
 * to App.Player.UpdateData, run a frame and restart before they look at the outcome. One test
 * instead measures how long the packed string gets after years of play.
 */
using Glyphora.Client.Features.DailyVerse;
using Glyphora.Client.Features.Library;

namespace Glyphora.Client.Tests;

/// <summary>The game of one player becomes that of another, whose record the server sends.</summary>
public sealed class PlayersSettingsTests : GameFixture
{
    /// <summary>What Ann's machine has sent to the server.</summary>
    readonly string anns;

    public PlayersSettingsTests()
    {
        _ = new Stage(); // on Ann's machine, which has a key of its own
        Stage.Settings.SetInt("lives", 3);
        Stage.Settings.SetFloat("share", 0.5f);
        Stage.Settings.SetString("board", "CAT \"|\" Ö");
        CPlayerPrefs.SetInt("keys", 7);
        CPlayerPrefs.SetBool("sound_enabled", false);
        Stage.Settings.SetString("iap_granted", "[1]");
        // Has to come before Restart, since the lines below write other values under the same
        // names, such as 1 instead of 3 for lives.
        anns = PlayersSettings.Pack();

        Restart();
        Stage.Settings.SetInt("lives", 1);
        Stage.Settings.SetInt("only here", 1);
        Stage.Settings.SetString("wfi_amb_code", "8"); // a friend of this player's
        Stage.Settings.SetString("iap_granted", "[2]");
        CPlayerPrefs.SetInt("keys", 1);
        // The record in Hear names the same id, so the tests can tell that the id is still 77
        // afterwards.
        App.Player.Id = "77";
        Frames(1);
    }

    static string Device => App.Player.Uuid;

    [Fact]
    public void Another_players_settings_replace_all_but_the_machines()
    {
        Assert.DoesNotContain("iap_granted", anns);
        Assert.DoesNotContain("sound_enabled", anns);
        // Kept in a variable because Device asks App.Player anew each time and has to be compared
        // with its value from before the record.
        var device = Device;

        Hear(anns);
        Frames(1);
        Restart();

        Assert.Equal(
            (3, 0.5f, 7),
            (Stage.Settings.GetInt("lives"), Stage.Settings.GetFloat("share"), CPlayerPrefs.GetInt("keys")));
        Assert.Equal("CAT \"|\" Ö", Stage.Settings.GetString("board"));
        // CPlayerPrefs gives 7 for this key, while the raw setting must not show it.
        Assert.NotEqual("7", Stage.Settings.GetString("keys")); // it is enciphered again
        Assert.False(Stage.Settings.HasKey("only here") || Stage.Settings.HasKey("wfi_amb_code"));
        Assert.Equal(("[2]", "77", device), (Stage.Settings.GetString("iap_granted"), App.Player.Id, Device));
        Assert.Equal((9, 40, true), (App.Player.Level, App.Player.Edition, App.Player.IsBack));
    }

    [Fact]
    public void Settings_from_outside_change_neither_the_machine_nor_their_types()
    {
        var device = Device;
        // Four entries have the wrong type for their group: text for lives and share, numbers for
        // board and keys. The player's id, the uuid and iap_granted belong to the machine. That
        // leaves "only here" as the one known setting that is taken over.
        Hear("""
            {"ints": {"lives": "many", "only here": 2, "player_id": 5}, "floats": {"share": "NaN"},
            "texts": {"player_uuid": "stolen", "board": 4, "iap_granted": "[]"}, "enciphered": {"keys": 9}, "more": 1}
            """);
        Frames(1);
        Restart();

        Assert.Equal(2, Stage.Settings.GetInt("only here"));
        // A wrong value doesn't leave the old one in place: lives and keys were 1 before the
        // record, and now their keys are gone.
        foreach (var key in new[] { "lives", "share", "board", "keys" })
            Assert.False(Stage.Settings.HasKey(key), key);
        Assert.Equal(("[2]", "77", device), (Stage.Settings.GetString("iap_granted"), App.Player.Id, Device));
    }

    /// <summary>An older version of the game has sent the record.</summary>
    [Theory]
    [InlineData("")]
    [InlineData("no settings")]
    public void A_record_without_settings_changes_only_what_it_names(string settings)
    {
        Hear(settings);
        Frames(1);
        Restart();
        Assert.Equal((9, 1, 1), (App.Player.Level, Stage.Settings.GetInt("lives"), CPlayerPrefs.GetInt("keys")));
    }

    [Fact]
    public void Years_of_play_still_fit_into_what_is_sent()
    {
        var verses = new SceneObject("Verses").Add<DailyBibleVerseManager>();
        // Ten years of days. Each 50th is a favourite, and day 50 after 1 January is 20 February,
        // the date asked for at the end.
        for (var day = 1; day <= 3650; day++)
        {
            LevelWords.Remember(day * 3, "ANSWERS");
            verses.UpdateVerseSave($"{new DateTime(2026, 1, 1).AddDays(day):yyyy-MM-dd}", day % 50 == 0, true, true);
        }

        var memory = Stage.One<LevelMemory>();
        // The words W000000 to W019999 alone are 140,000 characters, close to the upper limit for
        // the whole string. The lower limit shows that the years were packed at all.
        memory.Remember(Enumerable.Range(0, 20_000).Select(number => $"W{number:000000}"));
        memory.StorePlayedWords();
        Assert.InRange(PlayersSettings.Pack().Length, 50_000, 150_000);
        Assert.Equal("ANSWERS", LevelWords.Of(3 * 3650));
        Assert.True(verses.GetFavoriteStateFromSave("2026-02-20"));
    }

    [Fact]
    public void If_the_disk_refuses_the_former_player_stays_whole()
    {
        // The obstacle stands while the record arrives and goes before the next frame, so that
        // only the takeover meets it.
        var inTheWay = RefuseSaves();
        Hear(anns);
        inTheWay.Delete();
        Assert.False(Stage.StartsOver);

        Stage.Settings.SetInt("lives", 2);
        Frames(1);
        Restart();
        // Level 1 and keys 1 are from before the record, which names 9 and 7. Lives 2 was set
        // after the refusal and shows that saving works again.
        Assert.Equal((1, 2, 1), (App.Player.Level, Stage.Settings.GetInt("lives"), CPlayerPrefs.GetInt("keys")));
    }

    /// <summary>
    /// All values are text, as the record has them; the level "9" is later read as the number 9.
    /// </summary>
    static void Hear(string settings) => App.Player.UpdateData(new()
    {
        ["id"] = "77", ["level"] = "9", ["edition"] = "40", ["settings"] = settings,
    });
}
