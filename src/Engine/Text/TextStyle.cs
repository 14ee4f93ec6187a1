using SkiaSharp;

namespace Glyphora.Engine;

/// <summary>How strong letters are. The numbers name the font files.</summary>
public enum Weight
{
    /// <summary>Hints in fields.</summary>
    Note = 600,

    /// <summary>Numbers, rows, running text.</summary>
    Body = 700,

    /// <summary>Titles, buttons, single letters.</summary>
    Title = 800,
}

public enum Side
{
    Left,
    Centre,
    Right,
}

/// <summary>How words are set. The edge keeps light letters readable on bright ground.</summary>
public sealed record TextStyle(float Size, SKColor Color, Weight Weight = Weight.Title)
{
    /// <summary>Colour at the foot of the letters; their top has <see cref="Color"/>.</summary>
    public SKColor? Foot { get; init; }

    public SKColor Edge { get; init; }

    public float EdgeWidth { get; init; }

    /// <summary>How far the edge colour reaches down, as if the letters were thick.</summary>
    public float Drop { get; init; }

    /// <summary>Extra room between letters.</summary>
    public float Spacing { get; init; }

    public bool IsItalic { get; init; }

    /// <summary>Where the given point lies: at the text's left end, its centre or its right end.</summary>
    public Side Anchor { get; init; } = Side.Centre;

    /// <summary>The same look, larger or smaller.</summary>
    public TextStyle Scaled(float by) => this with
    {
        Size = Size * by,
        EdgeWidth = EdgeWidth * by,
        Drop = Drop * by,
        Spacing = Spacing * by,
    };
}
