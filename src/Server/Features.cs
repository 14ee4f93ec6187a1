using System.Text.Json.Nodes;

namespace Glyphora.Server;

/// <summary>
/// All features of the server, with a line for each. A feature's folder has its routes, its tables and its sections of
/// the tuning.
/// </summary>
static class Features
{
    public static readonly Action<Backend>[] All =
    [
        Users.UsersFeature.Plug,
        Settings.SettingsFeature.Plug,
        Words.WordsFeature.Plug,
        DailyChallenge.DailyChallengeFeature.Plug,
        Store.StoreFeature.Plug,
        LiveEvents.LiveEventsFeature.Plug,
        SpinKing.SpinKingFeature.Plug,
        Lightning.LightningFeature.Plug,
        Jigsaw.JigsawFeature.Plug,
        Promotions.PromotionsFeature.Plug,
        Tickets.TicketsFeature.Plug,
        Library.LibraryFeature.Plug,
        LoveStories.LoveStoriesFeature.Plug,
        Offers.OffersFeature.Plug,
        CategoryPacks.CategoryPacksFeature.Plug,
        SpellingBee.SpellingBeeFeature.Plug,
        DailyVerse.DailyVerseFeature.Plug,
        Clubs.ClubsFeature.Plug,
        Restore.RestoreFeature.Plug,
        Cup.CupFeature.Plug,
        TierTournaments.TiersFeature.Plug,
        Portraits.PortraitsFeature.Plug,
        Leaderboard.LeaderboardFeature.Plug,
        Fair.FairFeature.Plug,
        LetterBank.LetterBankFeature.Plug,
        Links.LinksFeature.Plug,
        Testers.TestersFeature.Plug,
        Invitations.InvitationsFeature.Plug,
    ];
}

/// <summary>What a feature plugs into.</summary>
/// <param name="Routes">A route may take a <see cref="Caller"/> and a <see cref="Body"/>.</param>
/// <param name="Time">The only clock. Nothing that a request says may stand in for it.</param>
sealed record Backend(
    IEndpointRouteBuilder Routes, Records Records, Tuning Tuning, TimeProvider Time, Arguments Arguments)
{
    public DateTimeOffset Now => Time.GetUtcNow();

    /// <summary>Answers with a picture under a name that no file below /files has.</summary>
    /// <param name="file">Its own name there; null if there is no such picture.</param>
    public IResult Picture(string? file) => file == null
        ? throw Wrong.Unknown("No such picture")
        : Results.File(Path.GetFullPath(file, Path.GetFullPath(Arguments.Files)), "image/webp");

    /// <summary>Routes for testers. They answer 403 unless the tuning lets testers in.</summary>
    public IEndpointRouteBuilder TestRoutes { get; } = Routes.MapGroup("").AddEndpointFilter((request, next) =>
        Tuning.Current<DailyChallenge.Economy>("daily_challenge").AllowHacks
            ? next(request)
            : throw Wrong.Forbidden("This server isn't open to testers"));

    public LiveEvents.Rota Rota { get; } = new(Tuning, Records);

    public Members.Roster Roster { get; } = new(Records);

    /// <summary>
    /// Each of these writes into the knobs what depends on the time, or on the level of the player who gets them.
    /// </summary>
    public List<Action<JsonObject, int>> KnobShapers { get; } = [];

    /// <summary>Each of these writes into the settings what depends on the time.</summary>
    public List<Action<JsonObject>> SettingsShapers { get; } = [];
}
