/*
 * Hands the base class one painting, which draws a sign from the current text.
 */
using Glyphora.Client.Painters;

namespace Glyphora.Client;

/// <summary>The large play button of the lobby.</summary>
public sealed class PlaySign : PressedButton, IText
{
    readonly Painting face;

    /// <summary>
    /// The lambda reads Text and Depth at each painting, not here.
    /// </summary>
    public PlaySign() => face = new(
        (canvas, look, box) => Sign.Paint(canvas, look, box, Text, Depth), margin: 60);

    public string Text
    {
        get;
        set => Change(ref field, value);
    } = "";

    protected override Painting Face => face;
}
