using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>
/// A row of a <see cref="RowList{T}"/>. It is built once and then shows one item after another, so
/// <see cref="Show"/> sets all that any item may have changed, and handlers ask for <see cref="Item"/>.
/// </summary>
public abstract class ListRow<T> : Component
{
    const float Margin = 28, Gap = 20;

    readonly RowPlate plate = new();

    public T Item { get; private set; } = default!;

    public int Index { get; private set; }

    /// <summary>The enamel that <see cref="Show"/> may give a row that stands out. The pinned one is golden.</summary>
    protected Tone? Tone
    {
        get => plate.Tone;
        set => plate.Tone = value;
    }

    internal void Furnish()
    {
        Object.Add(plate);
        Build(new(Object, isColumn: false, Gap) { Layout = { Padding = new(Margin, 0, Margin, 0) } });
    }

    internal void Take(T item, int index, bool isPinned)
    {
        (Item, Index, Tone) = (item, index, isPinned ? Client.Tone.Price : null);
        Show(item);
    }

    /// <summary>Says what is in the row, from left to right.</summary>
    protected abstract void Build(Flow row);

    protected abstract void Show(T item);
}

/// <summary>What a row lies on. It keeps the finger from the rows that pass below a pinned one.</summary>
sealed class RowPlate : Painting
{
    public RowPlate() => (Margin, IsTouchable) = (24, true);

    public Tone? Tone
    {
        get;
        set => Change(ref field, value);
    }

    protected override object State => ("row", Tone);

    protected override void Paint(SKCanvas canvas, Look look, SKRect box) =>
        Row.Plate(canvas, look, box, Tone is { } tone ? look.Skin.Enamel(tone) : null);
}
