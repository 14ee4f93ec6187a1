using Glyphora.Client.Painters;

namespace Glyphora.Client;

/// <summary>Texts by role. A text is named by its key, with the English words beside it.</summary>
public static class Texts
{
    /// <summary>What a part of the popup is called.</summary>
    public static T Heading<T>(this T flow, out Label label, string key = "", string text = "") where T : Flow =>
        flow.Write(out label, key, text, Theme.Skin.Heading);

    /// <summary>What the player reads.</summary>
    public static T Text<T>(this T flow, out Label label, string key = "", string text = "") where T : Flow =>
        flow.Write(out label, key, text, Theme.Skin.Body);

    /// <summary>What explains the rest.</summary>
    public static T Note<T>(this T flow, out Label label, string key = "", string text = "") where T : Flow =>
        flow.Write(out label, key, text, Theme.Skin.Note);

    /// <summary>A number to be proud of.</summary>
    public static T Number<T>(this T flow, out Label label, string text = "", float size = 96) where T : Flow =>
        flow.Write(out label, "", text, TextStyles.Prize(size));

    /// <summary>A text that lies on dark ground: felt, glass, the sky.</summary>
    public static T OnDark<T>(this T flow, out Label label, string key = "", string text = "", float size = 42)
        where T : Flow =>
        flow.Write(out label, key, text, Theme.Skin.OnDark(size));

    /// <summary>
    /// A name or message from outside, drawn as it is. In a row it takes the room that is left, on one line. Where it
    /// is part of a text of ours, it goes through <see cref="Markup.Escape"/> instead.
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

    /// <summary>What stands between a name and its value. In French, a space comes before it, too.</summary>
    public static string Colon => Localization.Instance.CurrentLanguage == "fr" ? " : " : ": ";

    /// <summary>The text under the key in the player's language; the text itself when it has no key.</summary>
    public static string Say(string key, string text) => key == "" ? text : Localization.Localize(key, text);
}
