/*
 * Plays short levels in several products and checks the level-complete window and what follows it:
 * chapter gifts, chests, sales, multipliers and the way to the next scene. A test usually picks a
 * product with Become, lays out a board with Play, solves it with Finish and then drives the
 * window with Press. Become has to come before Play, because the level is played with the product
 * and features chosen there. Animations and scene changes take time, so steps wait with Until or
 * Seconds rather than reading the result at once.
 */
using Glyphora.Client.Features.ChapterGift;
using Glyphora.Client.Features.DailyChest;
using Glyphora.Client.Features.GoldenMultiplier;
using Glyphora.Client.Features.Offers;
using Glyphora.Client.Features.Pets;
using Glyphora.Client.Features.Styles;
using Glyphora.Player;

namespace Glyphora.Client.Tests;

/// <summary>What the siblings show in a level and after it.</summary>
public sealed class SiblingWindowTests : BoardFixture
{
    /// <summary>
    /// A field initializer runs before the base constructor, so Host already returns this object if
    /// the base class asks for it there.
    /// </summary>
    readonly HeadlessHost host = new();

    protected override IHost Host => host;

    LevelCompletePopup? Window => Stage.Scenes.Find<LevelCompletePopup>();

    IEnumerable<string> Texts => Stage.Scenes.FindAll<IText>().Select(text => text.Text);

    /// <summary>
    /// The place is counted within the chapter: level 13 is the first of the eight levels of
    /// chapter 4, hence 1/8. Level 4 is the last of chapter 1, so its button offers the gift
    /// instead of the next level.
    /// </summary>
    [Theory]
    [InlineData(2, "CHAPTER 1", "2/4 LEVELS", "LEVEL 3")]
    [InlineData(4, "CHAPTER 1", "4/4 LEVELS", "COLLECT")]
    [InlineData(13, "CHAPTER 4", "1/8 LEVELS", "LEVEL 14")]
    public void Thistlewanes_bar_counts_the_chapter_of_the_finished_level(
        int level, string chapter, string count, string button)
    {
        Become(GameNames.Thistlewane);
        Play("CATSR", "CAT", extra: "RAT", playerLevel: level);
        Sweep("RAT");
        Finish();
        // The bar and button get their final texts only after some frames, so wait for both before
        // checking the rest.
        Until(() => Texts.Contains(count) && Texts.Contains(button));
        Assert.Contains(chapter, Texts);
        Assert.Equal(button == "COLLECT", ChapterGiftFeature.LastGift.Count > 0);
        Assert.Equal(2, Player.Stars); // one for each word, and no more for the extra one
    }

    [Fact]
    public void The_way_to_the_special_scene_leads_past_the_chapters_gift_which_is_paid_once()
    {
        Become(GameNames.Thistlewane);
        // An empty scene is enough here, since only its becoming active is checked.
        Stage.Scenes.Add("Special", _ => { });
        Play("CATSR", "CAT", playerLevel: 4);
        var before = Player.Credits;
        Finish();
        // Taken after the level is finished, when the gift is already in the balance. Opening the
        // gift later must leave this number unchanged, or it would be paid twice.
        var coins = Player.Credits;
        Assert.True(coins > before);

        Press("Vozazes");
        Press("Collect");
        Press("Gift");
        Until(() => Stage.Scenes.Active.Name == "Special");
        Assert.Equal(coins, Player.Credits);
        Assert.Empty(Errors);
    }

    [Fact]
    public void A_closed_gifts_coins_are_left_out_until_the_player_pays_with_them()
    {
        Become(GameNames.Thistlewane);
        Play("CATSR", "CAT", playerLevel: 4);
        var before = Player.Credits;
        Finish();
        Assert.True(Player.Credits > before);
        // The gift is in Credits already, but OpenBalance holds it back while the gift is closed,
        // so a shown balance doesn't give it away.
        Assert.Equal(before, CurrencyController.OpenBalance);

        // One coin more than the open balance can only be paid with the gift's coins. The debit
        // succeeds, and from then on nothing is held back.
        Assert.True(CurrencyController.DebitBalance(before + 1, "Test"));
        Assert.Equal(Player.Credits, CurrencyController.OpenBalance);
        Press("continue_upper");
        Press("Collect");
        Press("Gift");
        Until(() => Window == null);
        Assert.Empty(Errors);
    }

    [Fact]
    public void A_tap_leaves_a_chapter_without_a_gift()
    {
        App.Game = GameNames.Thistlewane; // without its features, nobody pays
        Play("CATSR", "CAT", playerLevel: 4);
        Finish();
        // Kept to notice the next level: the tap has worked once MainController.Instance is a
        // different object.
        var level = MainController.Instance;
        Press("continue_upper");
        Assert.Null(Window!.Object.FindChild("Vozazes"));
        Press("Anywhere");
        Until(() => MainController.Instance != level);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_full_chalice_brings_the_next_style_whether_or_not_the_player_skips(bool skips)
    {
        Become(GameNames.Ushermoor);
        // From stored index 3 the next style is index 0. The skin changes only when the reward is
        // opened, so its old name is still expected while the popup waits.
        Stage.Settings.SetInt(StylesFeature.StoredIndex, 3);
        TZDailyChestRewardManager.Instance.CompleteChest();
        Play("CATSR", "CAT", playerLevel: 60);
        Finish();
        if (skips)
            Press("Skip");
        Until(() => Stage.Scenes.Find<TZDailyChestRewardPopup>() != null);
        Assert.Equal("Golden moor", Theme.Skin.Name);

        Open();
        Assert.Equal(("Moor", 0), (Theme.Skin.Name, QRHotSwapperManager.Instance!.GetStyleIndex()));
    }

    [Theory]
    [InlineData(GameNames.Glyphora, 0.4, 1.6)]
    [InlineData(GameNames.Pellicot, 0.9, 1.9)]
    public void A_full_chest_leaves_the_bar_in_time_and_stands_open_before_its_content_comes(
        GameNames product, double leaves, double isEmptied)
    {
        Become(product);
        TZDailyChestRewardManager.Instance.CompleteChest();
        Play("CATSR", "CAT");
        Finish();
        var bar = Window!.Object.Find<LevelBarView>()!;
        var chest = bar.Prize.Find<ChestFigure>()!;
        // Time is measured from the first frame in which the bar can be seen, not from the end of
        // the level.
        Until(() => bar.Object.Get<Group>()!.Alpha > 0);
        var start = Stage.Clock.RealNow;
        // The prize leaves the bar by getting another parent, which marks the moment exactly; the
        // chest must still be shut then.
        Until(() => bar.Prize.Parent != bar.Object);
        Assert.Equal(leaves, Stage.Clock.RealNow - start, tolerance: 0.06); // some frames lie between the steps
        Assert.Equal(0, chest.Open);
        // The popup is looked for even while inactive, because it exists before it is shown and
        // the chest must already be fully open at that point. In Glyphora that is 1.2 seconds
        // after leaving the bar, in Pellicot 1.0.
        Until(() => Stage.Scenes.Find<TZDailyChestRewardPopup>(evenInactive: true) != null);
        Assert.Equal(isEmptied, Stage.Clock.RealNow - start, tolerance: 0.06);
        Assert.Equal(1, chest.Open);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void In_Pellicot_a_running_sale_is_seen_before_the_way_on_unless_the_player_clicks(bool skips)
    {
        Become(GameNames.Pellicot);
        // Puts a sale that is always available into the lobby's offer spot, so that the window has
        // one to show.
        Lobby.Add(LobbyEntry.Offer, spot => spot.Object.Add(new LimitedTimeSaleButton(spot, new Sale())));
        Play("CATSR", "CAT", playerLevel: 9);
        Finish();
        Until(() => Stage.Scenes.Find<LimitedTimeSaleButton>() != null);
        Seconds(0.2);
        if (skips)
            Press("Skip");
        Seconds(0.2);
        // About 0.4 seconds after the sale appears the way on is still blocked, unless Skip was
        // pressed halfway.
        Assert.Equal(skips, Window!.Object.FindChild("continue_upper")!.Get<PushButton>()!.IsInteractable);
        Seconds(0.4);
        // Press waits for a button that can be clicked, so this also proves that the way on opens
        // without a skip.
        Press("continue_upper");
    }

    [Theory]
    [InlineData(GameNames.Glyphora)]
    [InlineData(GameNames.Pellicot)]
    [InlineData(GameNames.Thistlewane)]
    public void Who_installed_the_game_anew_is_led_to_the_lobby_after_the_level(GameNames product)
    {
        Become(product);
        Stage.Scenes.Add("LaunchScene", _ => { });
        Play("CATSR", "CAT", playerLevel: 2);
        // Without an id the player counts as new; the data that follows brings id 7 and level 80,
        // as for someone known to the server.
        Player.Id = Client.Player.NoId;
        Player.UpdateData(Json.ReadObject("""{"id": "7", "level": 80}""")!);
        Finish();
        // The finished level still leads from 2 to 3: the level 80 that arrived is not taken over
        // in the middle of play.
        Assert.Equal(3, Player.Level);
        Until(() => Texts.Contains("NEXT"));

        Press("continue_upper");
        Until(() => Stage.Scenes.Active.Name == "LaunchScene"); // where their progress comes back
    }

    [Fact]
    public void With_the_multiplier_the_window_counts_what_was_paid()
    {
        Become(GameNames.Orrinsby);
        App.GetGameEcon().GmEnabled = true;
        Player.Properties.GoldenMultiplier = 3;
        Play("CATSR", "CAT|SAT");
        Finish();
        Until(() => Texts.Contains("9"));
        Assert.Equal(9, Player.Stars);
        // Subset takes the larger set first, so both texts must be on screen. They agree with the
        // total: 3 stars from play times 3 makes 9, of which 6 are the multiplier's share.
        Assert.Subset(Texts.ToHashSet(), new HashSet<string> { "+9", "Golden Multiplier: +6" });
    }

    [Fact]
    public void Without_the_list_a_full_basket_pays_once_and_the_next_one_takes_more()
    {
        Switches.Set(nameof(MetaGameBehavior.SupportsExtraWordsList), false);
        var econ = App.GetGameEcon();
        var (target, coins) = (econ.ExtraWordsTarget, Player.Credits);
        // One word short of full: RAT fills the basket and SAT goes one beyond it, to target + 1.
        Prefs.ExtraProgress = target - 1;
        GoldenApplesManager.GoldenAppleFtuxShown = true;
        Play("CATSR", "CAT", extra: "RAT|SAT");
        var light = ExtraWord.Instance!.Basket.FindChild("Full")!;
        Assert.False(light.IsOn);
        Sweep("RAT");
        Sweep("SAT");
        Assert.True(light.IsOn);

        TZExtraWordsPopup.ShowTheProducts();
        // Clicked a second time on purpose; the coins below must rise by a single reward.
        Press("collect_upper").Click();
        // The word beyond the old target is carried over as 1, and the next target is larger by
        // the increment.
        Until(() => Texts.Contains($"1/{target + econ.ExtraWordsIncrement}"));
        Assert.Equal(coins + econ.ExtraWordsReward, Player.Credits);
        Assert.DoesNotContain("COLLECT", Texts);
        Assert.False(light.IsOn);
    }

    [Fact]
    public void On_a_low_screen_a_full_card_stays_below_the_balances()
    {
        Become(GameNames.Orrinsby);
        App.GetGameEcon().GmEnabled = true;
        // Set before Play, so that the level and its window are laid out for the low screen.
        host.Size = new(1080, 1440);
        Play("CATSR", "CAT");
        Finish();
        // A fed pet whose introduction is done adds its part to the card, which makes it as tall
        // as this test needs.
        PetFixture.GiveFed(KLVPetName.ZAVE).IsFtuxShown = true;
        Window!.LevelClearPopup.GoldenApplesGroup.SetupPetsUI();
        Seconds(2);
        var (ribbon, total) = (Window.Object.Find<Ribbon>()!.Object, Window.LevelClearPopup.CenterUI);
        // World Y grows upwards, so the ribbon's top edge has to lie under the lower edge of the
        // balances.
        Assert.True(ribbon.AtWorld(new(0, ribbon.Height / 2)).Y < total.AtWorld(new(0, -total.Height / 2)).Y);
    }

    /// <summary>
    /// Plugs in the same four features for each product. A test that wants a product without them
    /// sets App.Game alone.
    /// </summary>
    static void Become(GameNames product)
    {
        App.Game = product;
        Feature.PlugIn(
            new DailyChestFeature(), new ChapterGiftFeature(), new StylesFeature(), new GoldenMultiplierFeature());
    }

    /// <summary>
    /// Waits until a button with this object name can be clicked, takes the last one found if
    /// several share the name, and returns it so that a test can click again.
    /// </summary>
    Engine.Button Press(string name)
    {
        Engine.Button? button = null;
        Until(() => (button = Stage.Scenes.FindAll<Engine.Button>()
            .LastOrDefault(button => button.Object.Name == name && button.IsInteractable)) != null);
        button!.Click();
        return button;
    }

    void Finish()
    {
        // The answers are copied before the first sweep, so the loop doesn't depend on Board.Lines
        // while the sweeps change the board.
        foreach (var word in Board.Lines.Select(line => line.Answer).ToList())
            Sweep(word);
        Until(() => Window != null);
    }

    sealed class Sale : LimitedTimeSaleFeatureButton
    {
        public override string Picture => "coin";

        public override bool IsAvailable => true;

        public override TimeSpan GetOfferTimeLeft() => TimeSpan.FromHours(1);

        public override void OnClick(LobbySpot spot)
        {
        }
    }
}
