using System.Numerics;

namespace Glyphora.Engine;

/// <summary>
/// A component that knows how large its object had best be: a text, a picture, a layout. When that changes, it calls
/// <see cref="Layouts.Changed"/>.
/// </summary>
public interface IPreferredSize
{
    /// <param name="width">The width it will get, for what grows taller in a narrow place; infinite if unlimited.</param>
    Vector2 PreferredSize(float width);
}
