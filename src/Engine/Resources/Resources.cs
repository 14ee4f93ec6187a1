using SkiaSharp;

namespace Glyphora.Engine;

/// <summary>
/// What the game is made of besides code. What is missing is logged once, and something harmless takes its place.
/// </summary>
public sealed class Resources
{
    /// <summary>
    /// How many pictures stay open: those that were asked for last. Skia keeps about as many unpacked. While a picture
    /// is open, Skia also keeps all blurred copies that were ever made of it.
    /// </summary>
    const int Open = 16;

    readonly OrderedDictionary<(string Name, int Side), SKImage> pictures = [];
    readonly HashSet<string> missed = [];

    /// <summary>
    /// Sees every picture before the game does, and may return another in its place, with the side that is asked for.
    /// It gets null for a name that no file has, so that the game can draw some pictures itself.
    /// </summary>
    public Func<string, int, SKImage?, SKImage?>? Finish { get; set; }

    /// <summary>The pictures that the game holds now, those included that it has made of its paintings.</summary>
    public IEnumerable<(string Name, long Bytes)> PicturesInMemory => pictures
        .Select(picture => (picture.Key.Name, 4L * picture.Value.Width * picture.Value.Height))
        .Concat(Stage.One<Prints>().InMemory);

    /// <summary>
    /// A picture from the folder "pictures". It belongs to the resources: don't dispose it, and ask anew each time.
    /// </summary>
    /// <param name="side">
    /// How many pixels its longer side needs at most. A small picture gets its <see cref="Finish"/> in less time.
    /// </param>
    public SKImage Picture(string name, int side = int.MaxValue)
    {
        if (!pictures.Remove((name, side), out var picture))
        {
            var packaged = Assets.Find($"pictures/{name}") is { } file ? SKImage.FromEncodedData(file) : null;
            picture = Finish == null ? packaged : Finish(name, side, packaged);
            if (picture != packaged)
                packaged?.Dispose();
            picture ??= Missing($"pictures/{name}", DrawMissing());
        }

        pictures.Add((name, side), picture);
        if (pictures.Count > Open)
        {
            pictures.GetAt(0).Value.Dispose();
            pictures.RemoveAt(0);
        }

        return picture;
    }

    /// <summary>What a text file says, or nothing when it is missing.</summary>
    public string Text(string path) =>
        Assets.Find(path) is { } file ? File.ReadAllText(file) : Missing(path, "");

    /// <summary>What any file holds, or nothing when it is missing.</summary>
    public byte[] Data(string path) =>
        Assets.Find(path) is { } file ? File.ReadAllBytes(file) : Missing(path, Array.Empty<byte>());

    T Missing<T>(string path, T instead)
    {
        if (missed.Add(path))
            Log.Error($"The game's resource \"{path}\" is missing.");
        return instead;
    }

    /// <summary>Stands out on every screen, so that a tester sees what is missing and where.</summary>
    static SKImage DrawMissing()
    {
        const int size = 64;
        using var surface = SKSurface.Create(new SKImageInfo(size, size));
        using var paint = new SKPaint { Color = SKColors.Black };
        surface.Canvas.Clear(SKColors.Magenta);
        surface.Canvas.DrawRect(0, 0, size / 2, size / 2, paint);
        surface.Canvas.DrawRect(size / 2, size / 2, size / 2, size / 2, paint);
        return surface.Snapshot();
    }
}
