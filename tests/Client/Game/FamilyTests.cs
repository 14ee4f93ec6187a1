using Glyphora.Client.Features.DailyChallenge;
using Glyphora.Player;

namespace Glyphora.Client.Tests;

/// <summary>Each product as a whole.</summary>
public sealed class FamilyTests
{
    [Fact]
    public void Products_that_are_played_in_turn_leave_each_others_saves_alone()
    {
        using var profile = new Profile(null);
        Run("Glyphora", "play 2");
        Run("Ushermoor", "until Play", "expect level 1", "expect coins 500", "play 1");
        Run("Glyphora", "play 0", "expect level 3", "expect coins 200");
        Run("Ushermoor", "play 0", "expect level 2");

        void Run(string product, params string[] lines) => Play(product, profile, lines);
    }

    [Fact]
    public void A_product_without_resources_says_so_and_ends()
    {
        using var profile = new Profile(null);
        var failure = Assert.Throws<Failure>(() => Play("Brisklet", profile, "start", "wait 1"));
        Assert.Contains("Could not load WordApp_Brisklet", failure.Message);
        Assert.Contains("isn't running", failure.Message);
    }

    [Theory]
    [InlineData(GameNames.Pellicot)]
    [InlineData(GameNames.Ushermoor)]
    [InlineData(GameNames.Orrinsby)]
    public void No_text_speaks_of_Glyphora_or_its_apples(GameNames product)
    {
        _ = new Stage(seed: 1);
        App.Game = product;
        var texts = Localization.Instance;
        texts.SetLocalizedCurrency(App.GetBehavior().MetaGameBehavior.GetSpecialCurrencyLocalizationKey());

        // Those that name the currency are asked for by Glyphora alone.
        string[] names = ["", "_cap_first", "_meta", "_meta_singular"];
        var said = Localization.Parse(Stage.Resources.Text("game/texts/en")).Keys
            .Except(names.Select(form => $"golden_apples{form}")).Select(key => texts.Get(key))
            .Concat(Client.Features.All.Features.Where(feature => feature.IsInProduct)
                .SelectMany(feature => feature.Tips));
        Assert.All(said, text => Assert.DoesNotMatch("(?i)glyphora|golden apple|apples", text));
    }

    [Theory]
    [InlineData("en", "chest")]
    [InlineData("de", "Truhe")]
    [InlineData("fr", "coffre")]
    [InlineData("es", "cofre")]
    public void Thistlewane_promises_gifts_instead_of_chests(string language, string chest)
    {
        _ = new Stage(seed: 1);
        App.Game = GameNames.Thistlewane;
        Localization.Instance.CurrentLanguage = language;
        Assert.All(["faq_coins_a", "klvpets_info_desc_1"],
            key => Assert.DoesNotContain(chest, Localization.Localize(key)));
    }

    // A challenge ends with a result of its own, so this window is opened by hand.
    [Theory]
    [InlineData("Pellicot", "until Morning", "tap Morning")]
    [InlineData("Thistlewane")]
    public void Collect_after_a_challenge_leads_to_the_players_own_level(string product, params string[] wayIn)
    {
        using var profile = new Profile(null);
        using var session = new Session(new RealGame(), new("", null, product), profile.Folder);
        var script = new Script(session, TextWriter.Null);
        script.Do("given level 9", "given coins 500", "until DailyChallenge", "wait 1", "tap DailyChallenge");
        script.Do([.. wayIn, "wait 3", "play 0", "sweep each missing", "until \"CONTINUE\""]);

        TZWindowManager.Instance!.ShowUGUIMonolith<LevelCompletePopup>().ShowWithEffects(skip: false);
        Stage.Current.Scenes.Find<TZDailyChallengeLevelComplete>()!.Close();
        script.Do("until Menu", "wait 1", "tap \"COLLECT\"", "until \"LEVEL 9\"", "expect coins 530");
        Assert.False(LevelContext.Current.IsPlayingDailyChallenge);
        session.Errors.Judge();
    }

    static void Play(string product, Profile profile, params string[] lines)
    {
        using var session = new Session(new RealGame(), new("", null, product), profile.Folder);
        new Script(session, TextWriter.Null).Run(lines, product);
    }
}
