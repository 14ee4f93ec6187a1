using System.Numerics;

namespace Glyphora.Engine;

/// <summary>A value that the player drags from left to right.</summary>
public sealed class Slider : Widget, IDrag
{
    float value;

    /// <summary>Raised when the player has moved the knob.</summary>
    public event Action<float>? Moved;

    /// <summary>Raised when the knob stands elsewhere, moved by the player or by the game.</summary>
    public event Action? Changed;

    public float Least { get; init; }

    public float Most { get; init; } = 1;

    /// <summary>Only multiples of this can be chosen; 0 allows everything.</summary>
    public float Step { get; init; }

    /// <summary>A child that stands where the value is.</summary>
    public SceneObject? Knob { get; init; }

    public float Value
    {
        get => value;
        set
        {
            var next = Step > 0 ? Least + MathF.Round((value - Least) / Step) * Step : value;
            next = Math.Clamp(next, Least, Most);
            if (next == this.value)
                return;

            this.value = next;
            PlaceKnob();
            Changed?.Invoke();
        }
    }

    /// <summary>How far the knob is on its way, from 0 to 1.</summary>
    public float Fraction => Most > Least ? (value - Least) / (Most - Least) : 0;

    public bool Wants(Vector2 way) => MathF.Abs(way.X) >= MathF.Abs(way.Y);

    public override void OnPress(Pointer pointer)
    {
        base.OnPress(pointer);
        Follow(pointer);
    }

    public void OnDrag(Pointer pointer) => Follow(pointer);

    protected internal override void OnCreate()
    {
        value = Math.Max(value, Least);
        PlaceKnob();
    }

    void Follow(Pointer pointer)
    {
        if (!IsUsable)
            return;

        var box = Object.Box;
        var before = value;
        Value = Least + (Object.FromWorld(pointer.At).X - box.Left) / box.Width * (Most - Least);
        if (value != before)
            Moved?.Invoke(value);
    }

    void PlaceKnob()
    {
        if (Knob == null)
            return;

        Knob.Anchor = new(Fraction, 0.5f);
        Knob.Position = default;
    }
}
