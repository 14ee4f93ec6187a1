using System.Buffers.Binary;
using System.Runtime.InteropServices;
using Concentus;

namespace Glyphora.Engine;

/// <summary>Music, decoded as it plays. The asset build writes it as Opus, in Ogg pages of whole packets.</summary>
sealed class OpusFile : SoundFile
{
    const int HeadPages = 2;

    /// <summary>How long a packet can be, in samples of each channel.</summary>
    const int LongestPacket = 5760;

    /// <summary>How many bytes of samples come before the music begins. They are left out.</summary>
    readonly int skipped;

    static OpusFile() => OpusCodecFactory.AttemptToUseNativeLibrary = false;

    public OpusFile(string path) : base(path)
    {
        var head = Pages().First().Packets[0];
        if (!head.StartsWith("OpusHead"u8))
            throw new InvalidDataException($"{path} holds no music.");

        Channels = head[9];
        Rate = 48_000;
        skipped = BinaryPrimitives.ReadUInt16LittleEndian(head.AsSpan(10)) * Channels * SampleSize;
        Length = Pages().Last().Reached * Channels * SampleSize - skipped;
    }

    public override bool IsCompressed => true;

    /// <summary>Each piece is valid until the next one is asked for.</summary>
    public override IEnumerable<ReadOnlyMemory<byte>> Read()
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
    IEnumerable<(long Reached, List<byte[]> Packets)> Pages()
    {
        using var file = new BinaryReader(new MemoryStream(File.ReadAllBytes(Place)));
        while (file.ReadBytes(27) is [.., var parts] header)
        {
            var packets = new List<byte[]>();
            var size = 0;
            foreach (var part in file.ReadBytes(parts))
            {
                size += part;
                if (part == byte.MaxValue)
                    continue; // the packet has more

                packets.Add(file.ReadBytes(size));
                size = 0;
            }

            yield return (BinaryPrimitives.ReadInt64LittleEndian(header.AsSpan(6)), packets);
        }
    }
}
