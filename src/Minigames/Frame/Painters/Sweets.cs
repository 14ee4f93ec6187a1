using Glyphora.Client.Painters;
using static Glyphora.Client.Painters.Palette;

namespace Glyphora.Minigames;

/// <summary>The bright colours of the fair's toys. Neighbours in the list are easy to tell apart.</summary>
public static class Sweets
{
    public static readonly IReadOnlyList<EnamelTone> All =
        [Of("#E8503A"), Of("#2C9FD8"), Of("#58AE3C"), Of("#9A5CC8"), Of("#F08A1C"), Of("#E4589A")];

    static EnamelTone Of(string code)
    {
        var colour = Hex(code);
        return new(colour.Towards(White, 0.3f), colour, colour.Darker(0.45f), White);
    }
}
