using System.Buffers.Binary;
using Microsoft.Win32.SafeHandles;

namespace Glyphora.Engine;

/// <summary>
/// The samples of a .wav file. Short ones stay in memory once they were asked for; music is read while it plays.
/// </summary>
public sealed class SoundFile
{
    const int LongestKept = 2 << 20;
    const int SampleSize = 2;

    readonly SafeFileHandle file;
    readonly long start;
    byte[]? kept;

    public SoundFile(string path)
    {
        Name = Path.GetFileNameWithoutExtension(path);
        file = File.OpenHandle(path, options: FileOptions.SequentialScan);

        Span<byte> chunk = stackalloc byte[24];
        for (start = 12; ; start += BinaryPrimitives.ReadUInt32LittleEndian(chunk[4..]) + 8L)
        {
            if (RandomAccess.Read(file, chunk, start) < 8)
                throw new InvalidDataException($"{path} holds no sound.");
            if (chunk.StartsWith("data"u8))
                break;
            if (!chunk.StartsWith("fmt "u8))
                continue;

            Channels = BinaryPrimitives.ReadInt16LittleEndian(chunk[10..]);
            Rate = BinaryPrimitives.ReadInt32LittleEndian(chunk[12..]);
            if (BinaryPrimitives.ReadInt16LittleEndian(chunk[22..]) != 8 * SampleSize)
                throw new InvalidDataException($"{path} has no samples of 16 bits.");
        }

        start += 8;
        Length = Math.Min(BinaryPrimitives.ReadUInt32LittleEndian(chunk[4..]), RandomAccess.GetLength(file) - start);
    }

    public string Name { get; }

    public int Channels { get; }

    /// <summary>Samples a second, for each channel.</summary>
    public int Rate { get; }

    /// <summary>In bytes.</summary>
    public long Length { get; }

    public double Seconds => (double)Length / (Rate * Channels * SampleSize);

    /// <returns>How many bytes there were; 0 at the end.</returns>
    public int Read(long at, Span<byte> samples)
    {
        var count = (int)Math.Min(samples.Length, Length - at);
        if (Length > LongestKept)
            return RandomAccess.Read(file, samples[..count], start + at);

        if (kept == null)
        {
            kept = new byte[Length];
            RandomAccess.Read(file, kept, start);
            file.Dispose();
        }

        kept.AsSpan((int)at, count).CopyTo(samples);
        return count;
    }
}
