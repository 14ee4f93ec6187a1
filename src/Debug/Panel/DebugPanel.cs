using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Debug;

/// <summary>The tester's workbench over the game: the open page of options, and what else helps a tester.</summary>
public sealed class DebugPanel : MonoSingleton<DebugPanel>
{
    const float Margin = 36, HeadHeight = 84;

    static readonly string[] Titles = ["Options", "Pages", "System", "Tools"];

    readonly SceneObject?[] tabs = new SceneObject?[Titles.Length];
    SceneObject? bench;
    TabBar bar = null!;
    OptionsTab? options;
    Pins? pins;

    public bool IsOpen => bench?.IsOn == true;

    /// <summary>The page that is shown, or will be when the panel opens.</summary>
    public OptionPage Page { get; private set; } = null!;

    /// <summary>
    /// Whether a press on an option pins it to the screen's edge, or takes it from there, instead of using it.
    /// </summary>
    public bool IsPinning { get; set; }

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
        VLMHUDWindow.Instance?.IsOverPanel = false;
        Turn(bar.Open);
    }

    public void Hide() => bench?.IsOn = false;

    /// <summary>Turns to a page, whether the panel is open or not.</summary>
    public void Show(OptionPage page)
    {
        Page = page;
        options?.Show(page);
        bar?.Open = 0;
    }

    /// <summary>Leaves the page, and takes away what was pinned.</summary>
    public void GoBack()
    {
        pins?.Clear();
        Show(Page.About.Above is { } above
            ? OptionPages.Get(above)
            : HackBehavior.Current.GetGameSpecificSROptions());
    }

    public bool IsPinned(Option option) => pins?.Has(option) == true;

    public void TogglePin(Option option) => (pins ??= Overlay.Add<Pins>(Overlay.Pins)).Toggle(option, this);

    /// <summary>
    /// Presses an option, or gives it a new value. What goes wrong is shown to the tester; the panel and the game go
    /// on.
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
            if (exception is not FormatException) // a value that was refused is no failure
                Log.Error($"The option {option.Name} failed", exception);
        }

        Refresh();
    }

    /// <summary>Reads all values again that can be seen.</summary>
    public void Refresh()
    {
        if (IsOpen)
            options?.Refresh();
        pins?.Refresh();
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
        bar = new SceneObject("Tabs", head).Fill(right: HeadHeight + Bench.Gap).Add(new TabBar(Titles));
        bar.Opened += Turn;
        new SceneObject("ClosePanel", head) { Anchor = new(1, 0.5f), Pivot = new(1, 0.5f), Size = new(HeadHeight - 8) }
            .Add(new Client.CloseButton()).Clicked += Hide;
        return window;
    }

    /// <summary>
    /// Opens a tab. The one with the page of options is kept; the others are made anew each time, to show what is so
    /// now.
    /// </summary>
    void Turn(int tab)
    {
        foreach (var (index, place) in tabs.Index())
        {
            place?.IsOn = index == tab;
            if (place == null || index == 0)
                continue;

            place.Destroy();
            tabs[index] = null;
        }

        if (tabs[tab] == null)
            Furnish(tab, tabs[tab] = new SceneObject(Titles[tab], bench).Fill(Margin, HeadHeight + Margin, Margin));
        options?.Refresh();
    }

    void Furnish(int tab, SceneObject place)
    {
        switch (tab)
        {
            case 0:
                options = new(place, this);
                options.Show(Page);
                break;
            case 1:
                PagesTab.Build(place, this);
                break;
            case 2:
                SystemTab.Build(place);
                break;
            case 3:
                ToolsTab.Build(place, this);
                break;
        }
    }

    static void PaintFelt(SKCanvas canvas, Look look, SKRect box)
    {
        using var felt = Shapes.Rectangle(box);
        canvas.Fill(felt, Gradient.Down(box, look.Skin.Felt.Top.Darker(0.45f), look.Skin.Felt.Top.Darker(0.6f)));
    }
}
