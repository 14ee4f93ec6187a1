using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Debug;

/// <summary>The tester's workbench over the game: the open page of options, and what else helps a tester.</summary>
public sealed class DebugPanel : MonoSingleton<DebugPanel>
{
    const float Margin = 36, HeadHeight = 96;

    SceneObject? bench;
    OptionsTab options = null!;

    public bool IsOpen => bench?.IsOn == true;

    /// <summary>The page that is shown, or will be when the panel opens.</summary>
    public OptionPage Page { get; private set; } = null!;

    public void Toggle()
    {
        if (IsOpen)
            Hide();
        else
            Open();
    }

    public void Open()
    {
        bench ??= Build();
        bench.IsOn = true;
        options.Refresh();
    }

    public void Hide() => bench?.IsOn = false;

    /// <summary>Turns to a page, whether the panel is open or not.</summary>
    public void Show(OptionPage page)
    {
        Page = page;
        options?.Show(page);
    }

    /// <summary>
    /// Does what a click or an entry does. What goes wrong is told to the tester; the panel and the game go on.
    /// </summary>
    /// <param name="entry">The new value, for an option that takes one.</param>
    public void Use(Option option, string? entry = null)
    {
        try
        {
            if (entry == null)
                option.Press();
            else
                option.Write(entry);
        }
        catch (Exception exception)
        {
            DebugMessageDisplay.DisplayMessage(Markup.Escape(exception.Message), 3);
            if (exception is not (FormatException or ArgumentException)) // a value that was refused is no failure
                Log.Error($"The option {option.Name} failed", exception);
        }

        options?.Refresh();
    }

    protected override void InitMonoSingleton() => Page = HackBehavior.Current.GetGameSpecificSROptions();

    SceneObject Build()
    {
        var window = new SceneObject("Bench", Object, active: false).Fill();
        new SceneObject("Felt", window).CoverScreen()
            .Add(new Painting(PaintFelt, state: "bench") { IsTouchable = true });

        var head = new SceneObject("Head", window)
        {
            AnchorMin = new(0, 1), AnchorMax = new(1, 1), Pivot = new(0.5f, 1), Y = -Margin / 2,
            SizeDelta = new(-2 * Margin, HeadHeight),
        };
        var row = new Flow(head, isColumn: false, gap: 16);
        row.Spread().Put("ClosePanel", 80, 80).Add(new Client.CloseButton()).Clicked += Hide;
        options = new(new SceneObject("Options", window).Fill(Margin, HeadHeight + Margin, Margin, Margin), this);
        options.Show(Page);
        return window;
    }

    static void PaintFelt(SKCanvas canvas, Look look, SKRect box)
    {
        using var felt = Shapes.Rectangle(box);
        canvas.Fill(felt, Gradient.Down(box, look.Skin.Felt.Top.Darker(0.45f), look.Skin.Felt.Top.Darker(0.6f)));
    }
}
