using SkiaSharp;

namespace Glyphora.Client.Tests;

/// <summary>For tests of where things stand.</summary>
static class Layouts
{
    /// <summary>What it covers of the canvas.</summary>
    public static SKRect Box(SceneObject thing)
    {
        var (from, to) = (
            thing.AtWorld(new(thing.Box.Left, thing.Box.Top)), thing.AtWorld(new(thing.Box.Right, thing.Box.Bottom)));
        return new SKRect(from.X, from.Y, to.X, to.Y).Standardized;
    }

    /// <summary>Leaves a picture in build/places.</summary>
    public static void Shoot(HeadlessHost host, string name)
    {
        var folder = Directory.CreateDirectory(Path.Combine(Assets.Folder, "../places"));
        using var picture = Stage.Current.Screen.Shot(host.Size);
        using var file = File.Create(Path.Combine(folder.FullName, $"{name}.png"));
        picture.Encode(SKEncodedImageFormat.Png, 100).SaveTo(file);
    }
}
