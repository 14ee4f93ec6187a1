// Easel FIGURES OUTPUT [NAME…] paints all pictures, or those whose paths hold one of the names.

using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text.Json;
using Glyphora.Easel;

// The first two arguments are required, and leaving one out ends the run with an exception. With
// no names, wanted is empty, which means all pictures.
var (figures, output, wanted) = (args[0], args[1], args[2..]);

Painting[] paintings = [.. Jigsaws.All.Select(jigsaw => jigsaw.Painting), .. Journeys.All, .. Couples.All];
// Checked before anything is painted, so a clash costs no time. Landscapes and postcards are not
// compared.
if (paintings.GroupBy(each => (each.Place, each.Hour)).FirstOrDefault(same => same.Count() > 1) is { } twins)
    return Refuse($"{string.Join(" and ", twins.Select(each => each.Name))} show the same place in the same light.");

// Each entry holds a path and a function, so pictures filtered out below are never painted.
Picture[] pictures =
[
    .. Jigsaws.All.Select(jigsaw => new Picture(PathOf(jigsaw), () => jigsaw.Painting.Paint(figures, square: false))),
    .. Journeys.All.Select(journey => Square("content/puzzle-time", journey)),
    .. Couples.All.Select(couple => Square("game/features/love-stories", couple)),
    Square("game/Glyphora/Events/PuzzleCollection", Journeys.All[0]),
    .. Landscapes.All.Index().Select(each => new Picture(
        Landscapes.PathOf(each.Index), () => each.Item.Paint(figures, scale: Landscapes.Scale))),
    .. Postcards.All.Select(scenery => new Picture(Postcards.PathOf(scenery), () => Postcards.Paint(scenery))),
];

// A name matches anywhere in the path, folders included, and case counts.
var chosen = pictures.Where(picture => wanted.Length == 0 || wanted.Any(picture.Path.Contains));
// Without buffering, a worker takes one picture at a time, so slow ones do not hold up a batch.
// Paintings run side by side and must not change shared state.
Parallel.ForEach(Partitioner.Create(chosen, EnumerablePartitionerOptions.NoBuffering),
    new() { MaxDegreeOfParallelism = Environment.ProcessorCount }, Save);
// The list needs every jigsaw's file, so only a full run writes it.
return wanted.Length == 0 ? ListJigsaws() : 0;

static string PathOf(Jigsaw jigsaw) => $"content/jigsaw/{jigsaw.Painting.Name}.webp";

Picture Square(string folder, Painting painting) =>
    new($"{folder}/{painting.Name}.webp", () => painting.Paint(figures, square: true));

void Save(Picture picture)
{
    var file = Path.Combine(output, picture.Path);
    Directory.CreateDirectory(Path.GetDirectoryName(file)!);
    using var image = picture.Paint();
    using var webp = image.Encode(SKEncodedImageFormat.Webp, 90);
    File.WriteAllBytes(file, webp.ToArray());
}

// The server reads this list. Clients keep a picture by its file's name, so the name changes with the picture.
int ListJigsaws()
{
    List<object> list = [];
    foreach (var jigsaw in Jigsaws.All)
    {
        var (name, file) = (jigsaw.Painting.Name, Path.Combine(output, PathOf(jigsaw)));
        // Refuses when more than a fifth is bare: of 100 pieces, 20 pass and 21 do not.
        if (jigsaw.CountBarePieces(file) is var bare && bare * 5 > jigsaw.Pieces)
            return Refuse($"{bare} of the {jigsaw.Pieces} pieces of {name} show next to nothing.");

        // Eight hex digits of the content's hash go into the name, so the same bytes keep the same
        // name.
        var image = $"jigsaw-{name}-{Convert.ToHexStringLower(SHA256.HashData(File.ReadAllBytes(file)))[..8]}.webp";
        File.Move(file, Path.Combine(Path.GetDirectoryName(file)!, image), overwrite: true);
        list.Add(new { name, image, jigsaw.Theme, jigsaw.Across, jigsaw.Lines, jigsaw.Core });
    }

    // The web options write property names in camel case, so Theme becomes theme.
    var json = JsonSerializer.Serialize(list, JsonSerializerOptions.Web);
    File.WriteAllText(Path.Combine(output, "content/jigsaw/puzzles.json"), json);
    return 0;
}

static int Refuse(string reason)
{
    Console.Error.WriteLine(reason);
    return 1;
}

/// <param name="Path">Its place among the game's assets.</param>
sealed record Picture(string Path, Func<SKImage> Paint);
