namespace Glyphora.Client.Features.DailyChallenge;

/// <param name="Name">The English name, by which the server knows the animal.</param>
public sealed record ZooTile(string Name, int RequiredStars)
{
    public string UpperName => Texts.Say($"{Name.ToLowerInvariant()}_upper", Name.ToUpperInvariant());
    public string FunFact => Texts.Say($"zoo_fact_{Slug}", "");

    /// <summary>The name of the picture, which is used in all sizes.</summary>
    public string Picture => $"zoo/{Slug}";

    public bool IsOfMonth => ZooTilePool.OfMonth(Name) != null;

    string Slug => Name.ToLowerInvariant().Replace(' ', '_');

    public override string ToString() => $"name: {Name}, requiredStars: {RequiredStars}, funFact: {FunFact}";
}

/// <summary>The animals of the zoo.</summary>
public static class ZooTilePool
{
    /// <summary>The animals that come with the stars that a player has won in total.</summary>
    public static readonly IReadOnlyList<ZooTile> LifetimeZooTiles =
    [
        new("Sheep", 1), new("Sloth", 5), new("Chinchilla", 10), new("Penguin", 15), new("Wolf", 25),
        new("Ostrich", 50), new("Crocodile", 75), new("Zebra", 100), new("Kangaroo", 125), new("Gorilla", 150),
        new("Giraffe", 175), new("Koala", 200), new("Owl", 250), new("Hippo", 300), new("Tiger", 350),
        new("Rhino", 400), new("Elephant", 450), new("Lion", 500), new("Skunk", 600), new("Hummingbird", 750),
        new("Dolphin", 1000), new("Sea Otter", 1500), new("Bear", 2000),
    ];

    /// <summary>
    /// The animals of which one can be earned each month. The server's rules say how many stars that takes.
    /// </summary>
    public static readonly IReadOnlyList<ZooTile> MonthlyZooTiles =
    [
        .. new[]
        {
            "Monkey", "Rabbit", "Ant", "Snake", "Beaver", "Snail", "Flamingo", "Woodpecker", "Horse", "Lizard", "Fox",
            "Moose", "Pig", "Goat", "Rooster", "Bat", "Squirrel", "Rat",
        }.Select(name => new ZooTile(name, 100)),
    ];

    public static int Count => LifetimeZooTiles.Count + MonthlyZooTiles.Count;

    public static ZooTile? OfMonth(string? name) => MonthlyZooTiles.FirstOrDefault(tile => tile.Name == name);

    /// <summary>
    /// Chooses the animal of a month among those that the player doesn't have. Last month's animal comes again only if
    /// no other is left.
    /// </summary>
    public static ZooTile? Choose(DateTime month, IReadOnlySet<ZooTile> collected, string previous)
    {
        // In the zoo's first eighteen months, from November 2019, each month began its search at another animal.
        var age = (month.Year - 2019) * 12 + month.Month - 11;
        var start = age >= 0 && age < MonthlyZooTiles.Count ? age : 0;
        return MonthlyZooTiles.Skip(start).Concat(MonthlyZooTiles.Take(start))
            .Where(tile => !collected.Contains(tile)).MinBy(tile => tile.Name == previous);
    }
}
