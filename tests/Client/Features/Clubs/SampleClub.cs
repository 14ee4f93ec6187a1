using Glyphora.Client.Features.Clubs;

namespace Glyphora.Client.Tests;

/// <summary>A club in the middle of its season, and the group that it races in, without any server.</summary>
static class SampleClub
{
    public const int Mine = 4, Other = 2, Me = 3, Leader = 1, CoLeader = 2, Member = 4;

    static readonly string[] Clubs =
    [
        "Quill and Quince", "The Pippin Pickers", "Night Owls", "Bramble Brigade", "Word Wanderers", "Cider Scribes",
        "Velvet Vowels", "Hedgerow Heroes", "Plum Puzzlers", "Ink Spots", "Mossy Stones", "Tea and Tiles",
        "Letter Larks", "Sunday Spellers", "Late Bloomers",
    ];

    static readonly string[] People =
        ["Hazel", "Old Tom", "Willow", "Marigold", "Finn", "Juniper", "Basil", "Rosalind"];

    public static LeaguesDataController DAO => LeaguesManager.DAO!;

    public static Guild Club => DAO.MyGuild!;

    /// <param name="myId">Which of the members the player is.</param>
    public static void Join(int myId = Me)
    {
        App.Player.Level = Math.Max(App.Player.Level, App.GetGameEcon().LeaguesUnlockLevel);
        DAO.Pref_GuildId = Mine;
        var ranked = DAO.GetGuildsInMyTier();
        foreach (var id in Enumerable.Range(1, Clubs.Length))
        {
            DAO.AddOrMergeKnownGuild(ClubOf(id));
            ranked.AddGuild(id, ClubOf(id));
        }

        foreach (var id in Enumerable.Range(1, People.Length))
        {
            DAO.AddOrMergeKnownMember(MemberOf(Mine, id));
            DAO.GetGuild(Mine)!.AddMember(MemberOf(Mine, id));
            DAO.GetGuild(Other)!.AddMember(MemberOf(Other, id + People.Length));
        }

        (DAO.MyId, DAO.IsMaster, DAO.IsOfficer) = (myId, myId == Leader, myId == CoLeader);
        LeaguesManager.Instance!.RequestInitialDataCallback(new(new Dictionary<string, object?>()));
        LeaguesEconomy.UpdateSeasonRewardsEconomy(Enum.GetNames<GuildTier>().ToDictionary(
            tier => tier.Replace('_', ' '), _ => Json.Read("""{ "1_2": 320, "3_5": 210, "6_11": 130, "12": 55 }""")));
    }

    /// <summary>The club came second in the tier below, and its prize waits.</summary>
    public static void WinPromotion()
    {
        Join();
        (DAO.SeasonRewardAmount, DAO.LastSeasonRank, DAO.LastSeasonTier, DAO.SeasonPromotion) = (320, 2, 7, true);
        DAO.LastSeasonGuildRanking = [.. new[] { 1, Mine, 3, 2 }.Concat(Enumerable.Range(5, 11)).Select((id, i) =>
        {
            var club = ClubOf(i + 1);
            (club.ServerId, club.Name, club.AvatarId) = (id, Clubs[id - 1], id);
            return club;
        })];
    }

    static Guild ClubOf(int id) => new()
    {
        ServerId = id,
        Name = Clubs[id - 1],
        Motto = "A word a day keeps the worm away",
        AvatarId = id,
        Tier = (int)GuildTier.Gold_III,
        Rank = id,
        LeaguePoints = 5200 - 290 * id,
        LeaguePointsMultiplier = 1.2m,
        LeagueContributedCoins = "1600",
        GuildLevel = 2,
        MemberCount = People.Length,
        MaximumMembers = 15,
    };

    static Profile MemberOf(int club, int id) => new()
    {
        ServerId = id,
        GuildServerId = club,
        Name = People[(id - 1) % People.Length],
        AvatarId = id * 3 % 30,
        LeaguePoints = 1400 - 80 * id,
        LeagueCoins = $"{id % 4 * 150}",
        GuildMaster = id == Leader,
        Officer = id is CoLeader or 5,
        IsMemberActive = id != 8,
        IsComputer = id > 5,
    };
}
