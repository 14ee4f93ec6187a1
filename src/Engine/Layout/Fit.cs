using System.Numerics;

namespace Glyphora.Engine;

/// <summary>
/// Makes an object as large as what is in it: its text, or its children in their layout. Switch off the direction in
/// which the layout around it decides (a grid's cell, a flexible or filling <see cref="LayoutItem"/>). Otherwise the
/// two would undo each other's work for ever.
/// </summary>
public sealed class Fit : Component, ILayout
{
    public bool Width { get; init; } = true;

    public bool Height { get; init; } = true;

    /// <summary>Added to the content's size.</summary>
    public Vector2 Margin { get; init; }

    public Vector2 Least { get; init; }

    public Vector2 Most { get; init; } = new(float.PositiveInfinity);

    public void Arrange()
    {
        var size = Object.Size;
        var content = Vector2.Zero;
        var room = (Width ? Most.X : size.X) - Margin.X;
        for (var i = 0; i < Object.Components.Count; i++)
        {
            if (Object.Components[i] is IPreferredSize one && Object.Components[i].Enabled)
                content = Vector2.Max(content, one.PreferredSize(room));
        }

        content = Vector2.Clamp(content + Margin, Least, Most);
        Object.Size = new(Width ? content.X : size.X, Height ? content.Y : size.Y);
    }

    protected internal override void OnEnable() => Stage.Layouts.Changed(Object);
}
