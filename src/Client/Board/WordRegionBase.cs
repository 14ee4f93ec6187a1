using System.Numerics;
using Glyphora.Client.Painters;

namespace Glyphora.Client;

/// <summary>A tray with words. They are as large as the board's object allows.</summary>
public abstract class WordRegionBase : Component
{
    readonly List<LineWord> lines = [];

    protected WordRegionBase(SceneObject place)
    {
        Behind = new SceneObject("Behind", place);
        SafeArea = new SceneObject("Tray", place);
        SafeArea.Add(new Painting((canvas, look, box) => Tray.Paint(canvas, look, box), margin: 60, state: "tray"));
    }

    /// <summary>The words in the order of the board: column by column, the shortest first.</summary>
    public IReadOnlyList<LineWord> Lines => lines;

    public int NumWords => lines.Count;

    public float CellSize { get; private set; }

    /// <summary>The tray around the words.</summary>
    public SceneObject SafeArea { get; }

    /// <summary>An object as large as the tray, for effects behind it.</summary>
    public SceneObject Behind { get; }

    /// <summary>Lines on which a feature has something, so that others leave them alone.</summary>
    public virtual IReadOnlyList<int> UnavailableLineIndices =>
        [.. GameFlow.Current.Guests.SelectMany(guest => guest.OccupiedLines)];

    public IReadOnlyList<int> AvailableLineIndices =>
        [.. Enumerable.Range(0, lines.Count).Except(UnavailableLineIndices)];

    public IReadOnlyList<LineWord> AvailableLineWords => [.. AvailableLineIndices.Select(index => lines[index])];

    protected static float Gap => App.GetBehavior().GameplayBehavior.LineWordCellGap;

    /// <summary>Resizes and places the words for the board's current size.</summary>
    public void ScaleToFit()
    {
        if (lines.Count == 0 || Object.Width <= 0 || Object.Height <= 0)
            return;

        (CellSize, var cells) = PlaceLines();
        SafeArea.Size = Behind.Size = cells + new Vector2(2 * Tray.Margin);
    }

    /// <returns>The size of a cell, and that of the rectangle around all cells.</returns>
    protected virtual (float CellSize, Vector2 Cells) PlaceLines()
    {
        var shape = new BoardShape([.. lines.Select(line => line.NumLetters)], Object.Size, Gap);
        for (var i = 0; i < lines.Count; i++)
        {
            lines[i].Resize(shape.CellSize, Gap);
            lines[i].Object.LocalPosition = shape.PlaceOf(i, lines[i].NumLetters);
        }

        return (shape.CellSize, shape.Cells);
    }

    protected LineWord AddLine(string answer)
    {
        var place = new SceneObject(answer, Object) { Pivot = default };
        var line = place.Add(new LineWord());
        line.Build(answer);
        lines.Add(line);
        return line;
    }

    protected void Clear()
    {
        foreach (var line in lines)
            line.Object.DestroyNow();
        lines.Clear();
    }

    protected override void OnSizeChanged() => ScaleToFit();
}
