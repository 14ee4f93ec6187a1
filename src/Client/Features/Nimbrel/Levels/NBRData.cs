using System.Text.Json;
using System.Text.Json.Serialization;

namespace Glyphora.Client.Features.Nimbrel;

/// <summary>The size of a level in tiles, and its time in seconds.</summary>
/// <param name="SelectionWeight">How often levels of this size are drawn, compared with the others.</param>
public sealed record NBRLevelDefinition(int Height, int Width, int SelectionWeight, int Time)
{
    /// <summary>The seconds that players can buy when their time is over.</summary>
    [JsonIgnore]
    public int ExtraTime => Time / 2;

    [JsonIgnore]
    public int Area => Width * Height;
}

/// <summary>The pictures that a level's tiles show.</summary>
/// <param name="Sprites">
/// The pictures' names. Tiles and the player's progress know each picture by its place in this list.
/// </param>
public sealed record NBRImageSet(int Index, string Name, IReadOnlyList<string> Sprites);

/// <summary>What Nimbrel's levels are made from, as shipped and as the server has changed it since.</summary>
public sealed class NBRData
{
    const string Resource = "game/features/nimbrel/data";
    const string Sets = "game/features/nimbrel/sets";

    const int SmallestSet = 16; // as many as a collection has

    static readonly JsonSerializerOptions Commented = new()
    {
        ReadCommentHandling = JsonCommentHandling.Skip,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        Converters = { new JsonStringEnumConverter() },
    };

    sealed class Shipped
    {
        public readonly NBRData Data = Read(Stage.Resources.Text(Resource), Stage.Resources.Text(Sets));
    }

    public static NBRData Current => Stage.One<Shipped>().Data;

    public required NBREcon Econ { get; init; }

    public required IReadOnlyList<NBRLevelDefinition> LevelDefinitions { get; init; }

    [JsonIgnore]
    public IReadOnlyList<NBRImageSet> ImageSets { get; private set; } = [];

    /// <param name="text">JSON with comments.</param>
    /// <param name="sets">A line for each set: its name, a colon, and its pictures.</param>
    /// <exception cref="InvalidDataException">Some level could not be laid out, or never be cleared.</exception>
    public static NBRData Read(string text, string sets)
    {
        var data = JsonSerializer.Deserialize<NBRData>(text, Commented)!;
        data.ImageSets = [.. sets.Split('\n', StringSplitOptions.RemoveEmptyEntries).Select(ReadSet)];
        data.Check();
        return data;
    }

    static NBRImageSet ReadSet(string line, int index) => line.TrimEnd().Split(": ") is [var name, var pictures]
        ? new(index, name, [.. pictures.Split(' ').Select(picture => $"nimbrel/{picture}")])
        : throw new InvalidDataException($"A set of pictures isn't written as \"Name: picture picture\": {line}");

    void Check()
    {
        var areas = LevelDefinitions.Select(level => level.Area)
            .Concat(Econ.DefinedLevels.Select(level => level.Width * level.Height)).ToList();
        if (areas.Find(area => area <= 0 || area % 2 != 0) is var odd and not 0)
            throw new InvalidDataException($"A level has {odd} tiles, which can't all find a partner.");

        var needed = Math.Max(SmallestSet, NBRDataController.CountPictures(areas.Max()));
        if (ImageSets.FirstOrDefault(set => set.Sprites.Count < needed) is { } small)
            throw new InvalidDataException($"{small.Name} needs {needed} pictures and has {small.Sprites.Count}.");
        if (ImageSets.Count < 2)
            throw new InvalidDataException("There must be two sets of pictures at least.");
    }
}
