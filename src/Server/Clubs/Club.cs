using System.Text.Json.Serialization;
using Glyphora.Server.Members;

namespace Glyphora.Server.Clubs;

enum Role { Member, CoLeader, Leader }

/// <summary>
/// A club as it is stored. What its computer players have done since then is worked out by its <see cref="Crew"/>.
/// </summary>
sealed class Club
{
    /// <summary>
    /// The first id of a club that people have founded. The ids below belong to the <see cref="Rivals"/>.
    /// </summary>
    public const int FirstFounded = 10_000;

    public const int NoGroup = 0;

    public required int Id { get; init; }
    public string Name { get; set; } = "";
    public string Motto { get; set; } = "";
    public int Avatar { get; set; }
    public bool IsPrivate { get; set; }
    public int Requirement { get; set; }

    /// <summary>The name as a search compares it.</summary>
    public string Key => Name.ToUpperInvariant();

    public int Tier { get; set; } = Tiers.Lowest;

    /// <summary>The clubs with which it races: <see cref="NoGroup"/> while none of its members is a person.</summary>
    public int Group { get; set; } = 1;

    public int Level { get; set; } = 1;
    public decimal Multiplier { get; set; } = 1.0m;

    /// <summary>What members who have gone had brought: their points of this season, and their coins.</summary>
    public long PointsLeft { get; set; }

    public long CoinsLeft { get; set; }

    // These count all seasons that are over.
    public int Seasons { get; set; }
    public long TotalPoints { get; set; }
    public long TotalRewards { get; set; }

    /// <summary>
    /// When a person first joined or asked to. Null for one of the server's clubs to which nobody has come.
    /// </summary>
    public long? Since { get; set; }

    /// <summary>The members, in the order in which they joined.</summary>
    public List<Seat> Seats { get; init; } = [];

    public List<Request> Requests { get; init; } = [];

    /// <summary>Who was removed, and when.</summary>
    public Dictionary<int, long> Removed { get; init; } = [];

    /// <summary>
    /// How many computer players have joined, and when the next one will; null while there is no room.
    /// </summary>
    public int Arrivals { get; set; }

    public long? NextArrival { get; set; }

    [JsonIgnore] public bool IsFounded => Id >= FirstFounded;

    [JsonIgnore] public IEnumerable<Seat> People => Seats.Where(seat => !seat.IsComputer);

    [JsonIgnore] public IEnumerable<Seat> Computers => Seats.Where(seat => seat.IsComputer);

    public Seat? SeatOf(int member) => Seats.Find(seat => seat.Member == member);
}

/// <summary>A member's place in a club.</summary>
sealed class Seat
{
    public required int Member { get; init; }
    public required long Joined { get; init; }
    public Role Role { get; set; }
    public long Coins { get; set; }

    /// <summary>
    /// A person's points of this season, when they last scored, and on how many of its days they did.
    /// </summary>
    public long Points { get; set; }

    public long Scored { get; set; }
    public int Days { get; set; }

    /// <summary>A computer player's part of what all of them score for the club this season.</summary>
    public double Share { get; set; }

    public long LastPoints { get; set; }
    public int LastRank { get; set; } = -1;

    [JsonIgnore] public bool IsComputer => Computers.Is(Member);

    public bool IsActive(long now) => IsComputer || now - Math.Max(Joined, Scored) < 7 * Pace.Day;
}

/// <summary>Somebody asks to join. Nobody asks two clubs at once, so the member's id is the request's too.</summary>
sealed record Request(int Member, long Sent);

/// <summary>What is kept of a person, whichever club they are in.</summary>
sealed class Standing
{
    public int? Club { get; set; }

    /// <summary>The club that they have asked to join.</summary>
    public int? Asked { get; set; }

    /// <summary>The clubs that have invited them, and when the next of the server's clubs will.</summary>
    public List<int> Invitations { get; init; } = [];

    public long NextInvitation { get; set; }

    public long FirstJoined { get; set; }
    public long Contributed { get; set; }
    public long TotalPoints { get; set; }
    public long BestSeason { get; set; }

    /// <summary>What they have scored without a club, and in which season.</summary>
    public long PointsAlone { get; set; }

    public int SeasonAlone { get; set; }

    /// <summary>
    /// The bills that were granted last, the oldest first. A bill is what the game pays once the server has agreed.
    /// </summary>
    public List<string> Granted { get; init; } = [];

    public bool HasFirstReward { get; set; }
    public string Pro { get; set; } = "";
}
