using System.Numerics;

namespace Glyphora.Engine;

/// <summary>
/// A component that knows how large its object had best be, such as a text or a layout. When that changes, it calls
/// <see cref="Layouts.Changed"/>.
/// </summary>
public interface IPreferredSize
{
    /// <param name="width">The room there is: in a narrow place a text grows taller. Infinite if unlimited.</param>
    Vector2 PreferredSize(float width);
}
