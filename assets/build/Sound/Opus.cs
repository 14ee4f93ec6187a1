/*
 * Encodes a clip as stereo Opus and writes one Ogg stream: a header page, a page of tags, then the
 * sound. Save numbers the frames, Encode makes a packet of each, and Write packs up to 25 into a
 * page. The encoder and the page counter carry state, so frames and pages must go in order.
 */
using System.Buffers.Binary;
using Concentus;
using Concentus.Enums;

namespace Glyphora.Sound;

/// <summary>Writes sounds as Opus in Ogg pages (RFC 7845), in a twelfth of their room.</summary>
public static class Opus
{
    const int BitsPerSecond = 128_000;
    const int Frame = Clip.Rate / 50;
    const int FramesPerPage = 25;

    /// <summary>
    /// What comes before the clip and is skipped. In a loop that is its end, so that the decoder is in tune at the
    /// seam.
    /// </summary>
    const int LeadIn = 10 * Frame;

    const byte First = 2, Last = 4;

    public static void Save(this Clip clip, string path, bool loops)
    {
        OpusCodecFactory.AttemptToUseNativeLibrary = false; // the same on every machine
        using var encoder = OpusCodecFactory.CreateEncoder(Clip.Rate, 2, OpusApplication.OPUS_APPLICATION_AUDIO);
        (encoder.Bitrate, encoder.Complexity) = (BitsPerSecond, 5);
        // The encoder delays the sound by its lookahead, so a player has to drop that too to begin
        // at sample 0.
        var skipped = LeadIn + encoder.Lookahead;
        var end = skipped + clip.Length;

        using var file = File.Create(path);
        var pages = 0;
        Write(First, 0, [[.. "OpusHead"u8, 1, 2, .. Bytes(skipped, 2), .. Bytes(Clip.Rate, 4), 0, 0, 0]]);
        Write(0, 0, [[.. "OpusTags"u8, .. Bytes(0, 8)]]);
        foreach (var frames in Enumerable.Range(0, (end + Frame - 1) / Frame).Chunk(FramesPerPage))
        {
            // The last page tells the true end, not that of its padded frame, so that the player
            // drops the padding.
            var reached = Math.Min(end, (frames[^1] + 1) * Frame);
            Write(reached == end ? Last : default, reached, [.. frames.Select(Encode)]);
        }

        byte[] Encode(int frame)
        {
            var (samples, packet) = (new float[2 * Frame], new byte[1275]);
            for (var i = 0; i < Frame; i++)
            {
                // Frame 0 begins LeadIn samples before the clip. In a loop -1 becomes the last
                // sample; otherwise what lies outside stays silent.
                var at = frame * Frame + i - LeadIn;
                if (loops)
                    at = (at + clip.Length) % clip.Length;
                if (at >= 0 && at < clip.Length)
                    (samples[2 * i], samples[2 * i + 1]) = (clip.Left[at], clip.Right[at]);
            }

            return packet[..encoder.Encode(samples, Frame, packet, packet.Length)];
        }

        void Write(byte kind, int reached, byte[][] packets)
        {
            // Their count must fit in a byte: 25 packets of at most 1275 bytes take 6 sizes each,
            // 150 in all.
            byte[] sizes = [.. packets.SelectMany(Lacing)];
            byte[] page =
            [
                .. "OggS"u8, 0, kind, .. Bytes(reached, 8), .. Bytes(1, 4), .. Bytes(pages++, 4), .. Bytes(0, 4),
                (byte)sizes.Length, .. sizes, .. packets.SelectMany(packet => packet),
            ];
            // The sum is taken while its own four bytes, from 22 on, are still 0.
            BinaryPrimitives.WriteUInt32LittleEndian(page.AsSpan(22), Checksum(page));
            file.Write(page);
        }
    }

    /// <summary>A size is told in parts of 255, and ends with a smaller one.</summary>
    static IEnumerable<byte> Lacing(byte[] packet) =>
        Enumerable.Repeat((byte)255, packet.Length / 255).Append((byte)(packet.Length % 255));

    static IEnumerable<byte> Bytes(long number, int count) =>
        Enumerable.Range(0, count).Select(place => (byte)(number >> 8 * place));

    /// <summary>
    /// Ogg's CRC takes the highest bit first, starts at 0 and is not inverted at the end, unlike
    /// the common CRC-32.
    /// </summary>
    static uint Checksum(byte[] page)
    {
        var sum = 0u;
        foreach (var next in page)
        {
            sum ^= (uint)next << 24;
            for (var bit = 0; bit < 8; bit++)
                sum = sum << 1 ^ (sum >> 31) * 0x04C11DB7;
        }

        return sum;
    }
}
