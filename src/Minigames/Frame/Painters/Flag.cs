using System.Numerics;

namespace Glyphora.Minigames;

/// <summary>What marks a checkpoint.</summary>
public static class Flag
{
    /// <summary>Where its pole meets the ground, as a pivot.</summary>
    public static readonly Vector2 Foot = new(0.25f, 0.06f);

    public static string Picture => Bundles.PictureOr(Bundles.Framework, "Icon_Progress_Bar_Flag") ?? "";
}
