using System.Buffers.Binary;
using System.Runtime.InteropServices;
using Concentus;

namespace Glyphora.Engine;

/// <summary>
/// A sound, as samples of 16 bits. The asset build writes it as Opus, in Ogg pages of whole packets. Music is decoded
/// as it plays; an effect stays in memory once it was heard, so that it sounds at once the next time.
/// </summary>
public sealed class SoundFile
{
    const int HeadPages = 2;
    const int SampleSize = 2;

    /// <summary>How long a packet can be, in samples of each channel.</summary>
    const int LongestPacket = 5760;

    /// <summary>In seconds. What is longer is music.</summary>
    const double LongestEffect = 6;

    readonly string path;

    /// <summary>How many bytes of samples come before the sound begins. They are left out.</summary>
    readonly int skipped;

    byte[]? kept;

    static SoundFile() => OpusCodecFactory.AttemptToUseNativeLibrary = false;

    public SoundFile(string path)
    {
        this.path = path;
        var pages = Pages().ToList();
        var head = pages[0].Packets[0];
        if (!head.AsSpan().StartsWith("OpusHead"u8))
            throw new InvalidDataException($"{path} holds no sound.");

        Channels = head[9];
        skipped = BinaryPrimitives.ReadUInt16LittleEndian(head.AsSpan(10)) * Channels * SampleSize;
        Length = pages[^1].Reached * Channels * SampleSize - skipped;
    }

    public string Name => Path.GetFileNameWithoutExtension(path);

    public int Channels { get; }

    /// <summary>Samples a second, for each channel.</summary>
    public int Rate => 48_000;

    /// <summary>The size of all samples, in bytes.</summary>
    public long Length { get; }

    public double Seconds => (double)Length / (Rate * Channels * SampleSize);

    /// <summary>Whether the pieces are still to be decoded. That takes so long that a worker should do it.</summary>
    public bool IsCompressed => kept == null;

    /// <summary>All samples, piece by piece. Each piece is valid until the next one is asked for.</summary>
    public IEnumerable<ReadOnlyMemory<byte>> Read()
    {
        if (kept != null)
        {
            yield return kept;
            yield break;
        }

        var whole = Seconds <= LongestEffect ? new MemoryStream() : null;
        foreach (var piece in Decode())
        {
            whole?.Write(piece.Span);
            yield return piece;
        }

        kept = whole?.ToArray();
    }

    IEnumerable<ReadOnlyMemory<byte>> Decode()
    {
        using var decoder = OpusCodecFactory.CreateDecoder(Rate, Channels);
        var samples = new short[LongestPacket * Channels];
        var piece = new MemoryStream();
        long at = -skipped;
        foreach (var (_, packets) in Pages().Skip(HeadPages))
        {
            piece.SetLength(0);
            foreach (var packet in packets)
            {
                var count = decoder.Decode(packet, samples, LongestPacket) * Channels;
                piece.Write(MemoryMarshal.AsBytes(samples.AsSpan(0, count)));
            }

            var (from, to) = (Math.Clamp(-at, 0, piece.Length), Math.Clamp(Length - at, 0, piece.Length));
            at += piece.Length;
            yield return piece.GetBuffer().AsMemory((int)from..(int)to);
        }
    }

    /// <returns>With each page, how many samples of each channel there are up to its end.</returns>
    IEnumerable<(long Reached, List<ArraySegment<byte>> Packets)> Pages()
    {
        const int headSize = 27;
        var file = File.ReadAllBytes(path);
        for (var at = 0; at + headSize <= file.Length;)
        {
            var reached = BinaryPrimitives.ReadInt64LittleEndian(file.AsSpan(at + 6));
            var parts = new ArraySegment<byte>(file, at + headSize, file[at + headSize - 1]);
            at += headSize + parts.Count;

            var packets = new List<ArraySegment<byte>>();
            var size = 0;
            foreach (var part in parts)
            {
                size += part;
                if (part == byte.MaxValue)
                    continue; // the packet has more

                packets.Add(new(file, at, size));
                at += size;
                size = 0;
            }

            yield return (reached, packets);
        }
    }
}
