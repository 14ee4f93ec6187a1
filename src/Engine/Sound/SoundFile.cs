namespace Glyphora.Engine;

/// <summary>A sound, as samples of 16 bits.</summary>
public abstract class SoundFile(string path)
{
    protected const int SampleSize = 2;

    public string Name { get; } = Path.GetFileNameWithoutExtension(path);

    public int Channels { get; protected init; }

    /// <summary>Samples a second, for each channel.</summary>
    public int Rate { get; protected init; }

    /// <summary>The size of all samples, in bytes.</summary>
    public long Length { get; protected init; }

    public double Seconds => (double)Length / (Rate * Channels * SampleSize);

    /// <summary>Whether the pieces take so long to decode that a worker should do it.</summary>
    public virtual bool IsCompressed => false;

    protected string Place => path;

    public static SoundFile Open(string path) => path.EndsWith(".opus") ? new OpusFile(path) : new WaveFile(path);

    /// <summary>All samples, piece by piece.</summary>
    public abstract IEnumerable<ReadOnlyMemory<byte>> Read();
}
