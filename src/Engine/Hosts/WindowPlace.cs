using System.Globalization;
using SkiaSharp;

namespace Glyphora.Engine;

/// <summary>Where the player left the window. It belongs to the machine, so it is kept apart from the save.</summary>
/// <param name="Bounds">The window's rectangle on the desktop while it isn't maximised.</param>
public readonly record struct WindowPlace(SKRectI Bounds, bool IsMaximised)
{
    /// <summary>In a smaller window, nobody could read the texts.</summary>
    public static readonly SKSizeI Smallest = new(360, 480);

    /// <summary>
    /// How many pixels of the window's upper edge must be on a display, so that the player can drag it.
    /// </summary>
    const int Grip = 100, Farthest = 1 << 16;

    /// <returns>Null when there is none, or the file says nothing of use.</returns>
    public static WindowPlace? Read(string path)
    {
        try
        {
            var numbers = File.ReadAllText(path).Split(' ').Select(n => int.Parse(n, CultureInfo.InvariantCulture));
            return numbers.ToArray() is [var x, var y, > 0 and var width, > 0 and var height, var maximised] all &&
                all.All(number => number is > -Farthest and < Farthest)
                ? new(SKRectI.Create(x, y, width, height), maximised != 0)
                : null;
        }
        catch (Exception problem) when (
            problem is IOException or UnauthorizedAccessException or FormatException or OverflowException)
        {
            return null;
        }
    }

    /// <summary>The place as today's displays allow it; null when its display has gone.</summary>
    public WindowPlace? On(IEnumerable<SKRectI> displays)
    {
        var edge = Bounds with { Bottom = Bounds.Top + 1 };
        foreach (var display in displays.Where(display => SKRectI.Intersect(display, edge).Width >= Grip))
        {
            var width = Math.Max(Math.Min(Bounds.Width, display.Width), Smallest.Width);
            var height = Math.Max(Math.Min(Bounds.Height, display.Height), Smallest.Height);
            return this with { Bounds = SKRectI.Create(Bounds.Left, Bounds.Top, width, height) };
        }

        return null;
    }

    public void Write(string path)
    {
        try
        {
            File.WriteAllText(path, FormattableString.Invariant(
                $"{Bounds.Left} {Bounds.Top} {Bounds.Width} {Bounds.Height} {(IsMaximised ? 1 : 0)}"));
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The window's place could not be kept: {problem.Message}");
        }
    }
}
