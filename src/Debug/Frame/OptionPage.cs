using System.ComponentModel;
using System.Reflection;
using System.Text.RegularExpressions;

namespace Glyphora.Debug;

/// <summary>
/// A page of the tester's panel. Its public properties are values, which can be changed where there is a setter, and
/// its public methods without parameters are buttons.
/// </summary>
public abstract partial class OptionPage : INotifyPropertyChanged
{
    const float NoticeSeconds = 3;

    /// <summary>Raised when a value has changed. The panel then reads all that it shows again.</summary>
    public event PropertyChangedEventHandler? PropertyChanged;

    public PageAttribute About => field ??= GetType().GetCustomAttribute<PageAttribute>() ?? new(GetType().Name);

    /// <summary>The page's options, in the order in which their groups show them.</summary>
    public IReadOnlyList<Option> Options => field ??=
    [
        .. Option.Of(this).Concat(About.With.SelectMany(more => OptionPages.Get(more).Options))
            .OrderBy(option => option.Order),
    ];

    /// <summary>What scripts call the page: <c>SROptions_Ads</c> is "Ads".</summary>
    public string PageName => NameOf(GetType());

    internal static string NameOf(Type page) => Prefix().Replace(page.Name, "");

    internal void DoOnPropertyChanged(string name) => PropertyChanged?.Invoke(this, new(name));

    /// <summary>Shows another page in place of this one.</summary>
    protected static void Open<T>() where T : OptionPage, new() => DebugPanel.Instance?.Show(OptionPages.Get<T>());

    /// <summary>Shows a text over the game, which is kept up to date, and closes the panel.</summary>
    /// <param name="staysOpen">Whether the panel stays open, below the text.</param>
    protected static void View(string title, Func<string> text, bool staysOpen = false)
    {
        VLMHUDWindow.SetupHUD(title, text);
        VLMHUDWindow.Instance?.IsOverPanel = staysOpen;
        if (!staysOpen)
            HidePanel();
    }

    /// <summary>
    /// Replaces the server's copy of the player. An option that takes something back, such as levels or purchases, has
    /// to call this: the old copy would be further, and would bring it again.
    /// </summary>
    protected static void UploadAnew() => ServerHandler.Instance.RequestDataFlush(immediate: true, reset: true);

    protected static void HidePanel() => DebugPanel.Instance?.Hide();

    /// <summary>Shows a short notice. It is drawn as it is, without tags.</summary>
    protected static void Tell(string message) =>
        DebugMessageDisplay.DisplayMessage(Markup.Escape(message), NoticeSeconds);

    [GeneratedRegex("^.*SROptions_?", RegexOptions.IgnoreCase)]
    private static partial Regex Prefix();
}
