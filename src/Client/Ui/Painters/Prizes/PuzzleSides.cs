namespace Glyphora.Client.Painters;

/// <summary>What a puzzle piece has on one side.</summary>
public enum Joint { Gap = -1, Flat, Ear }

/// <summary>The shape of a puzzle piece.</summary>
public readonly record struct PuzzleSides(Joint Top, Joint Right, Joint Bottom, Joint Left)
{
    public PuzzleSides Mirrored => new(Top, Left, Bottom, Right);

    /// <summary>The usual cut: ears up and down take turns with ears to the sides.</summary>
    /// <param name="piece">From 0, line by line.</param>
    public static PuzzleSides Of(int piece, int across, int lines)
    {
        var (line, place) = Math.DivRem(piece, across);
        var (upright, level) = (line + place) % 2 == 0 ? (Joint.Ear, Joint.Gap) : (Joint.Gap, Joint.Ear);
        return new(line > 0 ? upright : Joint.Flat, place < across - 1 ? level : Joint.Flat,
            line < lines - 1 ? upright : Joint.Flat, place > 0 ? level : Joint.Flat);
    }

    /// <param name="degrees">The angle, counterclockwise. It has to be a multiple of 90.</param>
    public PuzzleSides Turned(int degrees) =>
        degrees <= 0 ? this : new PuzzleSides(Right, Bottom, Left, Top).Turned(degrees - 90);
}
