namespace Glyphora.Debug;

/// <param name="title">Stands over the page's options.</param>
[AttributeUsage(AttributeTargets.Class)]
public sealed class PageAttribute(string title) : Attribute
{
    public string Title => title;

    /// <summary>The page that the way back leads to. Left out, it is the product's root.</summary>
    public Type? Above { get; init; }

    public string BackLabel { get; init; } = "← Back To Main";

    /// <summary>Further options that stand among the page's own. Their classes are no pages by themselves.</summary>
    public Type[] With { get; init; } = [];

    /// <summary>What a tester has to know before using the page.</summary>
    public string Note { get; init; } = "";

    /// <summary>Whether the menu begins with this page, so that there is no way back.</summary>
    public bool IsRoot { get; init; }
}
