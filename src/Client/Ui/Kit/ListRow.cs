using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>
/// A row of a <see cref="RowList{T}"/>. It is built once and then shows different items one after another. So
/// <see cref="Show"/> has to set everything that may differ between items, and handlers have to read
/// <see cref="Item"/>.
/// </summary>
public abstract class ListRow<T> : Component
{
    const float Margin = 28, Gap = 20;

    readonly RowPlate plate = new();

    public T Item { get; private set; } = default!;

    public int Index { get; private set; }

    /// <summary>The colour that <see cref="Show"/> may give a row that stands out. The pinned one is golden.</summary>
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
        if (!Equals(item, Item))
            Stage.Input.Reuse(Object);
        Item = item;
        Index = index;
        Tone = isPinned ? Client.Tone.Price : null;
        Show(item);
    }

    /// <summary>Adds the content of the row, from left to right.</summary>
    protected abstract void Build(Flow row);

    protected abstract void Show(T item);
}

/// <summary>The background of a row. It blocks touches on the rows that pass below a pinned one.</summary>
sealed class RowPlate : Painting
{
    public RowPlate()
    {
        Margin = 24;
        IsTouchable = true;
    }

    public Tone? Tone
    {
        get;
        set => Change(ref field, value);
    }

    protected override object State => ("row", Tone);

    protected override void Paint(SKCanvas canvas, Look look, SKRect box) =>
        Row.Plate(canvas, look, box, Tone is { } tone ? look.Skin.Enamel(tone) : null);
}
