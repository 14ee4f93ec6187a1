using System.Numerics;
using SkiaSharp;

namespace Glyphora.Engine;

// Where the object lies. Lengths are design units, 1080 of them to the canvas's width, and y points up.
// An object is a rectangle that hangs on its parent's rectangle by anchors, given as fractions of the parent's size.
public sealed partial class SceneObject
{
    /// <summary>How many design units a unit of the world has.</summary>
    public const float WorldUnit = 100;

    static readonly Vector2 Middle = new(0.5f);

    Vector2 anchorMin = Middle, anchorMax = Middle, pivot = Middle;
    Vector2 position, sizeDelta, scale = Vector2.One;
    float rotation;
    Matrix3x2 toWorld;
    bool placeIsKnown;

    /// <summary>Both anchors at once: the point of the parent that the object keeps its distance to.</summary>
    public Vector2 Anchor
    {
        get => anchorMin;
        set => Set(ref anchorMin, value, ref anchorMax, value, sizeToo: true);
    }

    public Vector2 AnchorMin
    {
        get => anchorMin;
        set => Set(ref anchorMin, value, sizeToo: true);
    }

    public Vector2 AnchorMax
    {
        get => anchorMax;
        set => Set(ref anchorMax, value, sizeToo: true);
    }

    /// <summary>The point of the object that is placed, and around which it turns and grows.</summary>
    public Vector2 Pivot
    {
        get => pivot;
        set => Set(ref pivot, value);
    }

    /// <summary>How far the pivot is from the anchor.</summary>
    public Vector2 Position
    {
        get => position;
        set => Set(ref position, value);
    }

    public float X
    {
        get => position.X;
        set => Position = position with { X = value };
    }

    public float Y
    {
        get => position.Y;
        set => Position = position with { Y = value };
    }

    /// <summary>In degrees, counterclockwise.</summary>
    public float Rotation
    {
        get => rotation;
        set
        {
            if (rotation == value)
                return;

            rotation = value;
            PlaceChanged();
        }
    }

    public Vector2 Scale
    {
        get => scale;
        set => Set(ref scale, value);
    }

    public Vector2 Size
    {
        get => sizeDelta + Stretch;
        set => Set(ref sizeDelta, value - Stretch, sizeToo: true);
    }

    public float Width
    {
        get => Size.X;
        set => Size = Size with { X = value };
    }

    public float Height
    {
        get => Size.Y;
        set => Size = Size with { Y = value };
    }

    /// <summary>How much larger the object is than the space between its anchors.</summary>
    public Vector2 SizeDelta
    {
        get => sizeDelta;
        set => Set(ref sizeDelta, value, sizeToo: true);
    }

    /// <summary>The rectangle around the pivot, which is (0, 0); y points up, so Bottom is above Top.</summary>
    public SKRect Box
    {
        get
        {
            var size = Size;
            var corner = -pivot * size;
            return SKRect.Create(corner.X, corner.Y, size.X, size.Y);
        }
    }

    /// <summary>The same rectangle as painters see it: y points down.</summary>
    public SKRect PaintBox
    {
        get
        {
            var size = Size;
            return SKRect.Create(-pivot.X * size.X, (pivot.Y - 1) * size.Y, size.X, size.Y);
        }
    }

    /// <summary>How far the pivot is from the parent's pivot.</summary>
    public Vector2 LocalPosition
    {
        get => position + AnchorPoint;
        set => Position = value - AnchorPoint;
    }

    /// <summary>The pivot's place in the world, in world units; the middle of the canvas is (0, 0).</summary>
    public Vector2 WorldPosition
    {
        get => ToWorld.Translation / WorldUnit;
        set => LocalPosition = Parent == null ? value * WorldUnit : Parent.FromWorld(value * WorldUnit);
    }

    /// <summary>
    /// Turns a point that is given from this object's pivot into one from the middle of the canvas. Both are in design
    /// units.
    /// </summary>
    public Matrix3x2 ToWorld
    {
        get
        {
            if (!placeIsKnown)
            {
                toWorld = Matrix3x2.CreateScale(scale) * Matrix3x2.CreateRotation(rotation * MathF.PI / 180) *
                    Matrix3x2.CreateTranslation(LocalPosition);
                if (Parent != null)
                    toWorld *= Parent.ToWorld;
                placeIsKnown = true;
            }

            return toWorld;
        }
    }

    Vector2 Stretch => Parent == null || anchorMin == anchorMax ? default : Parent.Size * (anchorMax - anchorMin);

    Vector2 AnchorPoint => Parent == null
        ? default
        : Parent.Size * (anchorMin + (anchorMax - anchorMin) * pivot - Parent.pivot);

    /// <summary>Fills the parent, except for these margins.</summary>
    public SceneObject Fill(float left = 0, float top = 0, float right = 0, float bottom = 0)
    {
        AnchorMin = default;
        AnchorMax = Vector2.One;
        SizeDelta = new(-left - right, -top - bottom);
        Position = new(
            left - (left + right) * pivot.X,
            bottom - (top + bottom) * pivot.Y);
        return this;
    }

    /// <summary>A point given around this object's pivot, as design units of the canvas.</summary>
    public Vector2 AtWorld(Vector2 local) => Vector2.Transform(local, ToWorld);

    /// <summary>A point of the canvas, in design units, as seen from this object's pivot.</summary>
    public Vector2 FromWorld(Vector2 point) =>
        Matrix3x2.Invert(ToWorld, out var inverse) ? Vector2.Transform(point, inverse) : default;

    /// <summary>Whether a point of the canvas, in design units, lies on it, turned and scaled as it is.</summary>
    /// <param name="margin">How far beside the rectangle still counts.</param>
    public bool Covers(Vector2 point, float margin = 0)
    {
        if (!Matrix3x2.Invert(ToWorld, out var inverse))
            return false;

        var local = Vector2.Transform(point, inverse);
        var box = Box;
        return local.X >= box.Left - margin && local.X <= box.Right + margin &&
            local.Y >= box.Top - margin && local.Y <= box.Bottom + margin;
    }

    /// <summary>
    /// Whether the object moves slowly and for ever, like rays that turn or a button that breathes. Fewer pictures are
    /// drawn for its sake.
    /// </summary>
    public bool IsCalm { get; set; }

    /// <summary>
    /// The number of the last picture in which the object was in sight: neither covered nor in a faded group.
    /// </summary>
    internal int LastSeen { get; set; }

    internal void Redraw()
    {
        if (IsCalm || LastSeen < Stage.Screen.Drawn)
            Stage.Screen.RedrawCalmly();
        else
            Stage.Screen.Redraw();
    }

    internal void PlaceChanged(bool sizeToo = false)
    {
        Redraw();
        Forget(sizeToo);
    }

    void Set(ref Vector2 field, Vector2 value, bool sizeToo = false)
    {
        if (field == value)
            return;

        field = value;
        PlaceChanged(sizeToo);
    }

    void Set(ref Vector2 first, Vector2 firstValue, ref Vector2 second, Vector2 secondValue, bool sizeToo)
    {
        Set(ref first, firstValue, sizeToo);
        Set(ref second, secondValue, sizeToo);
    }

    /// <summary>Forgets the place that was worked out for this object and for all below it.</summary>
    void Forget(bool sizeToo)
    {
        if (!placeIsKnown && !sizeToo)
            return;

        placeIsKnown = false;
        if (sizeToo)
        {
            LayoutChanged();
            for (var i = 0; i < components.Count; i++)
                components[i].ChangeSize();
        }

        for (var i = 0; i < children.Count; i++)
            children[i].Forget(sizeToo && children[i].anchorMin != children[i].anchorMax);
    }

    void LayoutChanged() => Stage.Layouts.Changed(this);

    void PutAt(Matrix3x2 world)
    {
        if (!Matrix3x2.Invert(Parent!.ToWorld, out var inverse))
            return;

        var local = world * inverse;
        var across = new Vector2(local.M11, local.M12);
        LocalPosition = local.Translation;
        Rotation = MathF.Atan2(across.Y, across.X) * 180 / MathF.PI;
        Scale = new(across.Length(), local.GetDeterminant() / Math.Max(across.Length(), 1e-6f));
    }
}
