/*
 * Walks the chunks of a wave file for its format and the place of its samples, which are loaded
 * only at the first Read and come as one piece.
 */
using System.Buffers.Binary;

namespace Glyphora.Engine;

/// <summary>A short sound, which stays in memory once it was heard.</summary>
sealed class WaveFile : SoundFile
{
    readonly long start;
    byte[]? kept;

    public WaveFile(string path) : base(path)
    {
        using var file = File.OpenHandle(path);
        Span<byte> chunk = stackalloc byte[24];
        // The first chunk follows a 12-byte header; one of size 16 puts the next 24 bytes on, as
        // its name and size take 8.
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
        // A size beyond the file's end is cut, because Read slices exactly Length bytes.
        Length = Math.Min(BinaryPrimitives.ReadUInt32LittleEndian(chunk[4..]), RandomAccess.GetLength(file) - start);
    }

    public override IEnumerable<ReadOnlyMemory<byte>> Read()
    {
        // The array holds the headers too, so start still fits.
        yield return (kept ??= File.ReadAllBytes(Place)).AsMemory((int)start, (int)Length);
    }
}
