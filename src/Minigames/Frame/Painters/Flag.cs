using System.Numerics;

namespace Glyphora.Minigames;

/// <summary>The flag that marks a checkpoint.</summary>
public static class Flag
{
    /// <summary>The pivot at which the pole meets the ground.</summary>
    public static readonly Vector2 Foot = new(0.25f, 0.06f);

    public static string Picture => Bundles.PictureOr(Bundles.Framework, "Icon_Progress_Bar_Flag") ?? "";
}
