using Glyphora.Server.Members;

namespace Glyphora.Server.Clubs;

/// <summary>
/// The server's own clubs. Each tier has the same ones for ever, and an id tells tier and place. A club is stored only
/// once a person has come to it. From then on it rises and falls like any other, and the next in line fills its place.
/// </summary>
static class Rivals
{
    /// <summary>How many clubs of a tier set its pace. They are full, so that nobody rises by merely joining.</summary>
    const int Pacesetters = 5;

    /// <summary>How many clubs of a tier have a name of their own, and how many it has in all.</summary>
    const int Named = 16, InLine = 30;

    const int HighestToJoin = 10, Emblems = 24;

    public static readonly string[] Names = Lines.Of("Clubs/Words/clubs.txt");
    public static readonly string[] Mottos = Lines.Of("Clubs/Words/mottos.txt");

    /// <summary>The clubs with room: ten in each of the six tiers of bronze, the lowest first.</summary>
    public static IEnumerable<int> ToJoin => Listed.Where(HasRoom);

    /// <summary>The clubs that a search finds.</summary>
    public static IEnumerable<int> Listed =>
        Enumerable.Range(Tiers.Highest, Tiers.Lowest).Reverse().SelectMany(tier => Of(tier).Take(Tiers.Group));

    public static IEnumerable<int> Of(int tier) => Enumerable.Range(tier * 100, InLine);

    public static bool Exists(int id) => id / 100 is >= Tiers.Highest and <= Tiers.Lowest && id % 100 < InLine;

    public static bool SetsThePace(int id) => Exists(id) && id % 100 < Pacesetters;

    /// <summary>A club's name. Clubs far down the line borrow the names of a distant tier.</summary>
    public static string NameOf(int id) => Names[Number(id) * 53 % Names.Length];

    public static Club Make(int id, Economy economy)
    {
        var tier = id / 100;
        var number = Number(id);
        var level = Math.Min(economy.TopLevel, 1 + (Tiers.Lowest - tier) / 3 + Luck.Below(2, id, 1));
        var club = new Club
        {
            Id = id,
            Name = NameOf(id),
            Motto = Mottos[number * 7 % Mottos.Length],
            Avatar = number * 7 % Emblems,
            IsPrivate = (id % 100 + tier) % 3 == 1,
            Requirement = economy.RequirementOpts.Definition.Take(Math.Max(1, 14 - tier)).LastOrDefault(),
            Tier = tier,
            Level = level,
            Seasons = 3 + 2 * (Tiers.Lowest - tier) + Luck.Below(9, id, 2),
        };

        var members = economy.PlacesAt(level) - (HasRoom(id) ? 2 + Luck.Below(2, id, 3) : 0);
        var fund = economy.FundAt(level) + (economy.FundAt(level + 1) - economy.FundAt(level)) * Luck.Of(id, 4) / 2;
        for (var i = 0; i < members; i++)
        {
            club.Seats.Add(new()
            {
                Member = Crew.NewId(club),
                Joined = 0,
                Role = i switch { 0 => Role.Leader, 1 => Role.CoLeader, _ => Role.Member },
            });
        }

        Crew.ShareOut(club);
        club.Seats.ForEach(seat => seat.Coins = (long)(fund * seat.Share / Crew.Gift) * Crew.Gift);
        club.CoinsLeft = Math.Max(0, economy.FundAt(level) - club.Seats.Sum(seat => seat.Coins));
        return club;
    }

    static bool HasRoom(int id) => id / 100 >= HighestToJoin && id % 100 is >= Pacesetters and < Tiers.Group;

    static int Number(int id) => (id / 100 - 1 + id % 100 / Named * 7) % Tiers.Lowest * Named + id % 100 % Named;
}
