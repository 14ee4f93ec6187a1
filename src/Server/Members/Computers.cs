namespace Glyphora.Server.Members;

/// <summary>
/// The server's own players. None is stored: all that there is to know of one follows from its id. Any 400 ids in a row
/// have different names.
/// </summary>
static class Computers
{
    /// <summary>The clubs' ids begin here, and those of all other computer players where they end.</summary>
    public const int FirstId = 1_000_000_000, AfterClubs = 2_000_000_000;

    /// <summary>Marks the name of a computer player where the game gets only a text.</summary>
    public const string Sign = "•";

    /// <summary>The last face is a prize, which they never win.</summary>
    const int Faces = 30;

    /// <summary>
    /// How far the next id's name is from this id's in the list. It is far, since the list is sorted, and the steps
    /// reach every name.
    /// </summary>
    const long Stride = 157;

    public static readonly string[] Names = Lines.Of("Members/names.txt");

    public static bool Is(int id) => id >= FirstId;

    public static Member Member(int id)
    {
        var level = 30 + (int)(1500 * Math.Pow(Luck.Of(id, 1), 2));
        return new(id)
        {
            Name = Names[id * Stride % Names.Length],
            Avatar = Luck.Below(Faces, id, 2),
            Level = level,
            GoldenCurrency = level * 55,
        };
    }
}

/// <summary>Random numbers that are the same whenever they are asked for, and on every machine.</summary>
static class Luck
{
    /// <summary>A number from 0 to below 1. The same seeds always give the same one.</summary>
    public static double Of(params ReadOnlySpan<long> seeds)
    {
        var mix = 0UL;
        foreach (var seed in seeds)
        {
            mix += (ulong)seed + 0x9E3779B97F4A7C15;
            mix = (mix ^ (mix >> 30)) * 0xBF58476D1CE4E5B9;
            mix = (mix ^ (mix >> 27)) * 0x94D049BB133111EB;
            mix ^= mix >> 31;
        }

        return (mix >> 11) / (double)(1UL << 53);
    }

    public static int Below(int count, params ReadOnlySpan<long> seeds) => (int)(count * Of(seeds));

    public static double Between(double least, double most, params ReadOnlySpan<long> seeds) =>
        least + (most - least) * Of(seeds);
}
