/*
 * Stores a window's place as text, reads it back against the displays that are there now, and
 * compares what is written again; null stands for a place that can't be used.
 */
using SkiaSharp;

namespace Glyphora.Engine.Tests;

public sealed class WindowPlaceTests : IDisposable
{
    /// <summary>
    /// Left, top, right and bottom: the second display lies left of the first and measures 1280 ×
    /// 720.
    /// </summary>
    static readonly SKRectI[] Displays = [new(0, 0, 1920, 1080), new(-1280, 0, 0, 720)];

    readonly string path = Path.GetTempFileName();

    public void Dispose() => File.Delete(path);

    [Theory]
    [InlineData("100 50 600 900 1", "100 50 600 900 1")]
    [InlineData("-900 10 600 900 0", "-900 10 600 720 0")] // its display is lower now
    [InlineData("100 50 120 90 0", "100 50 360 480 0")]
    [InlineData("2500 50 600 900 0", null)] // its display has gone
    [InlineData("100 -400 600 900 0", null)]
    [InlineData("100 50 2147483647 900 0", null)]
    [InlineData("100 50 six", null)]
    public void The_window_returns_to_where_it_can_be_reached(string stored, string? expected)
    {
        File.WriteAllText(path, stored);
        var place = WindowPlace.Read(path)?.On(Displays);
        place?.Write(path);
        Assert.Equal(expected, place == null ? null : File.ReadAllText(path));
    }
}
