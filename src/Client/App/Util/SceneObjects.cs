using System.Collections;
using System.Numerics;

namespace Glyphora.Client;

/// <summary>A point of the parent on which an object hangs.</summary>
public enum Anchor
{
    none,
    topLeft,
    topCenter,
    topRight,
    centerLeft,
    centerCenter,
    centerRight,
    bottomLeft,
    bottomCenter,
    bottomRight,
}

/// <summary>Methods for scene objects that many features need.</summary>
public static class MonoExtensions
{
    /// <summary>Puts the object back to its parent's pivot, upright and at full size.</summary>
    public static void ResetLocal(this SceneObject thing)
    {
        thing.LocalPosition = default;
        thing.Rotation = 0;
        thing.Scale = Vector2.One;
    }

    /// <summary>Places a point of the object on the same point of its parent.</summary>
    public static void SetUIAnchor(this SceneObject thing, Anchor anchor)
    {
        if (anchor == Anchor.none)
            return;

        var (row, column) = Math.DivRem((int)anchor - 1, 3);
        thing.Anchor = thing.Pivot = new(column / 2f, 1 - row / 2f);
    }

    /// <summary>Destroys all children at the end of the frame; those that come until then stay.</summary>
    public static void DestroyChildren(this SceneObject thing)
    {
        foreach (var child in thing.Children.ToArray())
            child.Destroy();
    }

    public static void SetActiveChildren(this SceneObject thing, bool state)
    {
        foreach (var child in thing.Children.ToArray())
            child.IsOn = state;
    }

    /// <summary>
    /// Calls back after this many frames have been drawn; at once for none. It ends with the component's object.
    /// </summary>
    public static void DelayedCallEndOfFrame(this Component component, Action callback, int count = 1)
    {
        component.Run(Call());

        IEnumerator Call()
        {
            for (var i = 0; i < count; i++)
                yield return Wait.EndOfFrame;
            callback();
        }
    }

    public static int SetBit(this int value, int bit) => value | 1 << bit;

    public static int UnsetBit(this int value, int bit) => value & ~(1 << bit);

    public static bool IsBitSet(this int value, int bit) => (value & 1 << bit) != 0;
}
