using Glyphora.Client.Painters;

namespace Glyphora.Client;

/// <summary>
/// Adds texts to a popup, each for a certain purpose. A text is given by its key, together with the English words
/// beside it.
/// </summary>
public static class Texts
{
    /// <summary>The title of a part of the popup.</summary>
    public static T Heading<T>(this T flow, out Label label, string key = "", string text = "") where T : Flow =>
        flow.Write(out label, key, text, Theme.Skin.Heading);

    /// <summary>A normal text.</summary>
    public static T Text<T>(this T flow, out Label label, string key = "", string text = "") where T : Flow =>
        flow.Write(out label, key, text, Theme.Skin.Body);

    /// <summary>A small text that explains something.</summary>
    public static T Note<T>(this T flow, out Label label, string key = "", string text = "") where T : Flow =>
        flow.Write(out label, key, text, Theme.Skin.Note);

    /// <summary>A large number.</summary>
    public static T Number<T>(this T flow, out Label label, string text = "", float size = 96) where T : Flow =>
        flow.Write(out label, "", text, TextStyles.Prize(size));

    /// <summary>A text on a dark background: felt, glass, the sky.</summary>
    public static T OnDark<T>(this T flow, out Label label, string key = "", string text = "", float size = 42)
        where T : Flow =>
        flow.Write(out label, key, text, Theme.Skin.OnDark(size));

    /// <summary>
    /// A name or message that somebody else has written, shown without formatting. In a row it takes the remaining
    /// room, on one line. If it is part of one of our texts, use <see cref="Markup.Escape"/> instead.
    /// </summary>
    public static T Literal<T>(this T flow, out Label label, string text = "", TextStyle? style = null) where T : Flow
    {
        style ??= flow.IsColumn ? Theme.Skin.Body : Theme.Skin.Body with { Anchor = Side.Left };
        var place = flow.IsColumn ? flow.Put("Text", 0, 0) : flow.Put("Text", 1, style.Size * 1.5f);
        if (!flow.IsColumn)
            place.Add(new LayoutItem { Flexible = 1 });
        label = place.Add(new Label(text, style) { HasTags = false, Wraps = flow.IsColumn, SmallestFit = 0.5f });
        return flow;
    }

    public static T Write<T>(this T flow, out Label label, string key, string text, TextStyle style) where T : Flow
    {
        label = flow.Put(key == "" ? "Text" : key, 0, 0).Add(new Label(Say(key, text), style));
        return flow;
    }

    /// <summary>The colon between a name and its value. In French, a space comes before it, too.</summary>
    public static string Colon => Localization.Instance.CurrentLanguage == "fr" ? " : " : ": ";

    /// <summary>The text under the key in the player's language; the text itself when it has no key.</summary>
    public static string Say(string key, string text) => key == "" ? text : Localization.Localize(key, text);
}
