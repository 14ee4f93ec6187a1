using System.Text.RegularExpressions;
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Client.Features.Offers;

/// <summary>
/// A design for the banner, a stone or a frame of the coin rush, by the name that the settings give it. A few are built
/// in. Any other is a picture on the server, and looks plain until that is loaded.
/// </summary>
public sealed partial record RushArt(string Name)
{
    const string Folder = "/files/klv/store/";

    public static readonly RushArt Plain = new("stone"), Gold = new("gold");

    static readonly Dictionary<string, (SKColor Light, SKColor Deep, Sky Sky)> BuiltIn = new()
    {
        ["stone"] = (Hex("#F0EBDD"), Hex("#BDB6A4"), Sky.Spring),
        ["gold"] = (Hex("#FFF0B4"), Hex("#F2B446"), Sky.Gold),
        ["rose"] = (Hex("#FFEDE8"), Hex("#EDA9A8"), Sky.Blossom),
    };

    sealed class QueuedRequests : HashSet<string>;

    public bool IsBuiltIn => BuiltIn.ContainsKey(Name);

    /// <summary>The server's picture, once it is loaded.</summary>
    public SKImage? Image => IsFile ? ImageRequest.LoadLocally(FileName) : null;

    public Sky Sky => Tones.Sky;

    (SKColor Light, SKColor Deep, Sky Sky) Tones => BuiltIn.GetValueOrDefault(Name, BuiltIn[Plain.Name]);

    bool IsFile => !IsBuiltIn && PlainName().IsMatch(Name);

    string FileName => $"{Name}.png";

    /// <summary>
    /// Loads a design's picture from the server, unless it is there or on its way. After a failure, the server's next
    /// reply starts another try.
    /// </summary>
    /// <param name="arrived">Called when the design can be shown.</param>
    public static RushArt Fetch(string name, Action<RushArt>? arrived = null)
    {
        var art = new RushArt(name);
        var queued = Stage.One<QueuedRequests>();
        if (!art.IsBuiltIn && !art.IsFile)
            Log.Warning($"The coin rush's picture \"{name}\" is no plain file name, and is left out.");
        else if (art.IsBuiltIn || ImageRequest.ImageInLocal(art.FileName))
            arrived?.Invoke(art);
        else if (queued.Add(name))
            ImageRequest.Download(Folder + art.FileName, art.FileName, OnComplete, () => queued.Remove(name));
        return art;

        void OnComplete(string file, SKImage? picture)
        {
            queued.Remove(name);
            if (picture != null)
                arrived?.Invoke(art);
        }
    }

    public void PaintStone(SKCanvas canvas, Look look, SKRect box)
    {
        using var shape = OfferArt.StoneShape(box);
        canvas.DropShadow(shape, look.Skin.Shadow.Opacity(0.45f), drop: 18, blur: 16);
        OfferArt.Stone(canvas, box, Tones.Light, Tones.Deep);
        PaintImage(canvas, shape);
    }

    /// <summary>Paints the bright place where the goods lie.</summary>
    public void PaintFrame(SKCanvas canvas, SKRect box)
    {
        using var hollow = OfferArt.StoneShape(box);
        canvas.Fill(hollow, Tones.Light.Towards(White, 0.4f).Opacity(0.75f), blur: 22);
        PaintImage(canvas, hollow);
    }

    /// <summary>Fills the shape with the server's picture, if there is one.</summary>
    public void PaintImage(SKCanvas canvas, SKPath shape)
    {
        if (Image is not { } image)
            return;

        var box = shape.Bounds;
        var scale = Math.Max(box.Width / image.Width, box.Height / image.Height);
        canvas.Within(shape, () => canvas.DrawImage(
            image, Geometry.BoxAround(box.Centre, image.Width * scale, image.Height * scale),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear)));
    }

    [GeneratedRegex(@"\A[A-Za-z0-9][A-Za-z0-9_.-]{0,99}\z")]
    private static partial Regex PlainName();
}
