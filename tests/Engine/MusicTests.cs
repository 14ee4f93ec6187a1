/*
 * Reads a compressed sound whole and checks its length, its size on disk, its loudness and that
 * its end meets its start.
 */
using System.Runtime.InteropServices;

namespace Glyphora.Engine.Tests;

public class MusicTests
{
    [Fact]
    public void Compressed_music_comes_back_whole_and_runs_round_without_a_leap()
    {
        var path = Assets.Find("sounds/Menu")!;
        var music = new SoundFile(path);
        var bytes = new MemoryStream();
        foreach (var piece in music.Read())
            bytes.Write(piece.Span);
        Assert.Equal(music.Length, bytes.Length);
        Assert.InRange(new FileInfo(path).Length, 1, music.Length / 8);

        // Takes every second 16-bit sample, which is one channel of two; their root mean square
        // then sets how large a leap at the seam may be.
        var left = MemoryMarshal.Cast<byte, short>(bytes.ToArray()).ToArray().Where((_, i) => i % 2 == 0).ToArray();
        var level = Math.Sqrt(left.Average(sample => (double)sample * sample));
        Assert.InRange(level, 200, 5000);
        Assert.InRange(Math.Abs(left[0] - left[^1]), 0, level / 4);
    }
}
