using System.Numerics;
using SkiaSharp;

namespace Glyphora.Engine;

/// <summary>
/// A promise that nothing shines through this object's rectangle. While that fills the window, what lies below it
/// isn't drawn.
/// </summary>
public sealed class Opaque : Component
{
    protected internal override void OnEnable() => Stage.Screen.Opaque.Add(this);

    protected internal override void OnDisable() => Stage.Screen.Opaque.Remove(this);

    /// <param name="view">From the canvas's design units to pixels.</param>
    internal bool Hides(SKRect window, Matrix3x2 view)
    {
        for (var thing = Object; thing != null; thing = thing.Parent)
        {
            if (thing.IsDestroyed || thing.Get<Group>() is { IsWorking: true, Alpha: < 1 } ||
                thing.Get<Clip>() is { IsWorking: true })
                return false;
        }

        const float rounding = 0.5f;
        var place = Object.ToWorld * view;
        return place is { M12: 0, M21: 0 } &&
            SKRect.Inflate(place.ToSkia().MapRect(Object.Box), rounding, rounding).Contains(window);
    }
}
