using System.Text.Json.Nodes;

namespace Glyphora.Server.Members;

/// <summary>A player as others see them. Unlike a player's id, a member's id is for everybody to know.</summary>
sealed record Member(int Id)
{
    public const string NoName = "Player";

    /// <summary>The name, as cleaned by <see cref="Typed"/>.</summary>
    public string Name { get; init; } = NoName;

    public int Avatar { get; init; } = -1;
    public string Portrait { get; init; } = "";
    public int Level { get; init; } = 1;
    public int GoldenCurrency { get; init; }

    /// <summary>
    /// The player's id; 0 for a computer player. Nobody else is told this or the <see cref="SocialId"/>.
    /// </summary>
    public int Player { get; init; }

    public string SocialId { get; init; } = "";
    public bool UsesSocialPicture { get; init; }

    public bool IsComputer => Computers.Is(Id);

    /// <summary>
    /// Begins the member's row in a ranking. Only the viewer's own row has "is_me": the game only looks whether the key
    /// is there.
    /// </summary>
    public JsonObject AsRow(bool isMe)
    {
        var row = new JsonObject { ["name"] = Name, ["avatar_id"] = Avatar, ["portrait_id"] = Portrait };
        if (isMe || IsComputer)
            row[isMe ? "is_me" : "cpu"] = true;
        return row;
    }
}

/// <summary>The members of this server: one for each player, in a club or not, and the computer players.</summary>
sealed class Roster(Records records)
{
    public const string Tables = """
        CREATE TABLE IF NOT EXISTS members (
            id INTEGER PRIMARY KEY AUTOINCREMENT, player INTEGER NOT NULL, name TEXT NOT NULL, avatar INTEGER NOT NULL,
            portrait TEXT NOT NULL, level INTEGER NOT NULL, golden_currency INTEGER NOT NULL, social_id TEXT NOT NULL,
            social_picture INTEGER NOT NULL);
        CREATE TABLE IF NOT EXISTS member_players (player INTEGER PRIMARY KEY, member INTEGER NOT NULL);
        CREATE INDEX IF NOT EXISTS member_players_by_member ON member_players (member);
        """;

    /// <summary>SQL that makes a member of each player who isn't one yet, for records of earlier servers.</summary>
    public const string Admit = $"""
        INSERT INTO members SELECT NULL, id, '{Member.NoName}', -1, '', 1, 0, '', 0 FROM players
            WHERE id NOT IN (SELECT player FROM member_players);
        INSERT INTO member_players SELECT player, id FROM members
            WHERE player NOT IN (SELECT player FROM member_players);
        """;

    /// <summary>What a game calls its own membership before it knows the id.</summary>
    public const int Mine = -1;

    /// <summary>Raised when nobody plays as this member any more.</summary>
    public event Action<Member>? Abandoned;

    /// <summary>The player's membership. It begins when it is first asked for.</summary>
    public Member Of(Player player) => Of(player.Id);

    public Member Of(int player)
    {
        if (records.Query("SELECT member FROM member_players WHERE player = $1", row => row.GetInt32(0), player)
            is [var known])
            return Find(known)!;

        var id = records.Query(
            "INSERT INTO members VALUES (NULL, $1, $2, -1, '', 1, 0, '', 0) RETURNING id", row => row.GetInt32(0),
            player, Member.NoName).Single();
        records.Execute("INSERT INTO member_players VALUES ($1, $2)", player, id);
        return Find(id)!;
    }

    /// <summary>The member with this id, who may be a computer player.</summary>
    public Member? Find(int id) => Computers.Is(id) ? Computers.Member(id) : records.Query(
        "SELECT player, name, avatar, portrait, level, golden_currency, social_id, social_picture FROM members " +
        "WHERE id = $1",
        row => new Member(id)
        {
            Player = row.GetInt32(0),
            Name = row.GetString(1),
            Avatar = row.GetInt32(2),
            Portrait = row.GetString(3),
            Level = row.GetInt32(4),
            GoldenCurrency = row.GetInt32(5),
            SocialId = row.GetString(6),
            UsesSocialPicture = row.GetBoolean(7),
        },
        id).SingleOrDefault();

    /// <summary>The member to show for this id. One whom nobody knows any more has no name.</summary>
    public Member Seen(int id) => Find(id) ?? new(id);

    /// <summary>The caller's player who is this member; 403 if the member is anybody else.</summary>
    public Player Own(Caller caller, int id) => records.Query(
            "SELECT player FROM member_players JOIN players ON id = player WHERE member = $1 AND device = $2",
            row => row.GetInt32(0), id, caller.Device) is [var player, ..]
        ? records.Find(player)!
        : throw Wrong.Forbidden("This membership belongs to another device");

    public void Save(Member member) => records.Execute(
        "UPDATE members SET player = $2, name = $3, avatar = $4, portrait = $5, level = $6, golden_currency = $7, " +
        "social_id = $8, social_picture = $9 WHERE id = $1",
        member.Id, member.Player, member.Name, member.Avatar, member.Portrait, member.Level, member.GoldenCurrency,
        member.SocialId, member.UsesSocialPicture);

    /// <summary>A player who has restored another's progress is that member from now on, on both devices.</summary>
    public void Share(Player from, Player to)
    {
        var (restored, former) = (Of(from), Of(to));
        records.Execute("UPDATE member_players SET member = $2 WHERE player = $1", to.Id, restored.Id);
        Save(restored with { Player = to.Id });
        if (records.Query("SELECT 1 FROM member_players WHERE member = $1", _ => true, former.Id) is [])
            Abandoned?.Invoke(former);
    }
}
