/*
 * Keeps a column of pinned options, each with an OptionView of its own besides the one on its
 * card. DebugPanel creates the component at the first pin and then drives it through Toggle,
 * Refresh and Clear. The dictionary decides what counts as pinned, so it must change together with
 * the objects on the screen.
 */
namespace Glyphora.Debug;

/// <summary>
/// The options that a tester has pinned to the window's left edge, where they work with the panel closed.
/// </summary>
sealed class Pins : Component
{
    readonly Dictionary<Option, (OptionView View, SceneObject Place)> pinned = [];
    SceneObject column = null!;

    public bool Has(Option option) => pinned.ContainsKey(option);

    public void Toggle(Option option, DebugPanel panel)
    {
        // Removing tests and takes in one step: if the option was there, this press was meant to
        // unpin it.
        if (pinned.Remove(option, out var known))
        {
            known.Place.Destroy();
            return;
        }

        var place = new SceneObject("Pinned", column);
        place.Add(new RowLayout { Padding = 12 });
        place.Add(new Fit());
        place.Add(new Sheet(Theme.Skin.Paper.Bottom.WithAlpha(220)) { Radius = 24 });
        pinned[option] = (new(option, place, panel), place);
    }

    public void Clear()
    {
        foreach (var (_, place) in pinned.Values)
            place.Destroy();
        // Without this, Has would still report the options as pinned and Refresh would reach
        // destroyed views.
        pinned.Clear();
    }

    public void Refresh()
    {
        foreach (var (view, _) in pinned.Values)
            view.Refresh();
    }

    protected override void OnCreate()
    {
        column = new("Pins", Object) { Pivot = new(0, 0.5f) };
        // X is counted from the middle, so the left edge lies at minus half the view: -960 for a
        // width of 1920.
        column.Add(new Shaped(_ => column.X = -Stage.Screen.View.X / 2));
        column.Add(new ColumnLayout { Spacing = 12, Alignment = new(0, 0.5f) });
        column.Add(new Fit());
    }
}
