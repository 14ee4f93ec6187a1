using Glyphora.Server.Members;
using Glyphora.Server.Users;

namespace Glyphora.Server.Clubs;

/// <summary>What happens in a club. Each has a line in the files "news-…".</summary>
enum News
{
    Founded, Joined, Left, Removed, Leads, Promoted, Rose, Fell, // these are told in the chat, too
    Level, Stayed, Demoted, Gave, Multiplied, Edited,
}

/// <summary>
/// A club's chat and its log. What people write and what happens is stored. What computer players say and give isn't:
/// it follows from the time, and is put in between whenever somebody reads, in the reader's language.
/// </summary>
sealed class Talk(Records records, Roster roster, Crew crew, long now)
{
    public const string WriterForm = "INTEGER NOT NULL DEFAULT 0";

    public const string Table = $"""
        CREATE TABLE IF NOT EXISTS club_lines (
            id INTEGER PRIMARY KEY, club INTEGER NOT NULL, book TEXT NOT NULL, time INTEGER NOT NULL,
            name TEXT NOT NULL, news TEXT, text TEXT NOT NULL, writer {WriterForm});
        CREATE INDEX IF NOT EXISTS club_lines_by_club ON club_lines (club, book);
        """;

    public const int LongestMessage = 200;

    /// <summary>
    /// How many lines a book keeps, and how many of them are one network's once it is full. So nobody can wipe what the
    /// others have said.
    /// </summary>
    const int Kept = 100, KeptOfOneNetwork = 33;

    const string ChatBook = "chat", LogBook = "log";

    /// <summary>When the first person comes, the computer players have been talking for so long.</summary>
    const long Earlier = 2 * Pace.Day;

    public static readonly string[] Languages = ["en", "es", "fr", "de"];

    public static readonly Dictionary<string, string[]> SmallTalk =
        Languages.ToDictionary(language => language, language => Lines.Of($"Clubs/Words/chat-{language}.txt"));

    static readonly Dictionary<string, Dictionary<string, string>> Sentences = Languages.ToDictionary(
        language => language,
        language => Lines.Of($"Clubs/Words/news-{language}.txt").Select(line => line.Split(" = "))
            .ToDictionary(line => line[0], line => line[1]));

    /// <param name="Text">What was said, or the detail of the news.</param>
    /// <param name="Writer">
    /// The member who has said it, since others may have the same name, or whom the news is about. 0 for a club's news
    /// and for what computer players do.
    /// </param>
    sealed record Line(long Time, string Name, string? News, string Text, int Writer = 0);

    /// <summary>
    /// Adds a message to the chat. The game takes a line with a bar for news, so a bar in the message is replaced.
    /// </summary>
    public void Say(Club club, Member member, string message)
    {
        if (Typed.Text(message, LongestMessage).Replace('|', '¦') is { Length: > 0 } text)
            Add(club, ChatBook, new(now, member.Name, null, text, member.Id));
    }

    /// <param name="member">Whom the news is about; the club, if left out.</param>
    public void Tell(Club club, News news, int? member = null, string detail = "", long? time = null)
    {
        var line = new Line(
            time ?? now, member is { } id ? NameOf(id) : club.Name, $"{news}", detail,
            member is { } person && !Computers.Is(person) ? person : 0);
        Add(club, LogBook, line);
        if (news < News.Level)
            Add(club, ChatBook, line);
    }

    /// <summary>
    /// The chat's lines, each with its writer: "Ann: Hello" or, for news, their time, a bar and the sentence. Those are
    /// by nobody, 0.
    /// </summary>
    public IEnumerable<(string Text, int Writer)> Chat(Club club, string language) =>
        from line in Read(club, ChatBook, Chatter(club, SmallTalk.GetValueOrDefault(language, SmallTalk["en"])))
        let text = line.News == null
            ? $"{line.Name}: {line.Text}"
            : $"{line.Time}|{line.Name} {Sentence(line, language)}"
        select (text, line.News == null ? line.Writer : 0);

    /// <summary>The log's lines: a name, a bar and the rest of the sentence.</summary>
    public IEnumerable<string> Log(Club club, string language) =>
        Read(club, LogBook, Gifts(club)).Select(line => $"{line.Name}| {Sentence(line, language)}");

    public void Forget(Club club) => records.Execute("DELETE FROM club_lines WHERE club = $1", club.Id);

    static string Sentence(Line line, string language) =>
        Sentences.GetValueOrDefault(language, Sentences["en"])[line.News!].Replace("{0}", line.Text);

    string NameOf(int member) => $"{(Computers.Is(member) ? $"{Computers.Sign} " : "")}{roster.Seen(member).Name}";

    /// <summary>
    /// What computer players say: one line in each sitting. No line comes again before all the others have.
    /// </summary>
    IEnumerable<Line> Chatter(Club club, string[] lines) =>
        from sitting in Pace.SittingsBetween(club.Id, Math.Max((club.Since ?? now) - Earlier, now - 30 * Pace.Day), now)
        let time = Pace.Sitting(club.Id, sitting)
        let speaker = club.Computers.Where(seat => seat.Joined < time).MaxBy(seat => Luck.Of(seat.Member, sitting))
        where speaker != null
        select new Line(
            time, NameOf(speaker.Member), null, lines[(sitting * 37 + club.Id) % lines.Length], speaker.Member);

    IEnumerable<Line> Gifts(Club club) =>
        from seat in club.Computers
        from time in crew.GiftTimes(club, seat)
        select new Line(time, NameOf(seat.Member), $"{News.Gave}", $"{Crew.Gift}");

    IEnumerable<Line> Read(Club club, string book, IEnumerable<Line> unstored) => unstored
        .Concat(records.Query(
            "SELECT time, name, news, text, writer FROM club_lines WHERE club = $1 AND book = $2 ORDER BY id",
            row => new Line(
                row.GetInt64(0), row.GetString(1), row.IsDBNull(2) ? null : row.GetString(2), row.GetString(3),
                row.GetInt32(4)),
            club.Id, book))
        .OrderBy(line => line.Time).TakeLast(Kept);

    /// <summary>
    /// Writes a line into a book. From a full one, the oldest goes. If the writer's network has more than its share, it
    /// is the oldest of theirs, or of nobody's.
    /// </summary>
    void Add(Club club, string book, Line line)
    {
        records.Execute(
            "INSERT INTO club_lines VALUES (NULL, $1, $2, $3, $4, $5, $6, $7)",
            club.Id, book, line.Time, line.Name, line.News, line.Text, line.Writer);
        var lines = records.Query(
            "SELECT id, writer FROM club_lines WHERE club = $1 AND book = $2 ORDER BY id",
            row => (Id: row.GetInt64(0), Writer: row.GetInt32(1)), club.Id, book);
        if (lines.Count <= Kept)
            return;

        var neighbours = records.Query(
            "SELECT member FROM member_players WHERE player IN " +
            Newcomers.Companions("(SELECT player FROM members WHERE id = $1)"), row => row.GetInt32(0), line.Writer);
        var theirs = lines.FindAll(other => other.Writer == line.Writer || neighbours.Contains(other.Writer));
        var leaving = theirs.Count <= KeptOfOneNetwork
            ? lines[0]
            : lines.Find(other => other.Writer == 0 || theirs.Contains(other));
        records.Execute("DELETE FROM club_lines WHERE id = $1", leaving.Id);
    }
}
