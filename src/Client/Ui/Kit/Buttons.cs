using Glyphora.Client.Ui.Painters;

namespace Glyphora.Client.Ui;

/// <summary>Buttons by role.</summary>
public static class Buttons
{
    const float MainWidth = 660, MainHeight = 138;
    const float Width = 300, Height = 116;
    const float ToolSize = 136;

    /// <summary>The one thing to do here, at the foot of a popup.</summary>
    public static T Primary<T>(this T flow, out PushButton button, string key, string text, Action click, string? picture = null)
        where T : Flow => flow.IsColumn
            ? flow.Push(out button, Tone.Primary, key, text, click, MainWidth, MainHeight, 64, picture)
            : flow.Push(out button, Tone.Primary, key, text, click, picture: picture);

    /// <summary>The second choice.</summary>
    public static T Quiet<T>(this T flow, out PushButton button, string key, string text, Action click, string? picture = null)
        where T : Flow => flow.Push(out button, Tone.Quiet, key, text, click, picture: picture);

    /// <summary>Something that costs coins or gems.</summary>
    public static T Price<T>(this T flow, out PushButton button, string price, Action click, string picture = "coin")
        where T : Flow => flow.Push(out button, Tone.Price, "", price, click, picture: picture);

    public static T Push<T>(
        this T flow, out PushButton button, Tone tone, string key, string text, Action click,
        float width = Width, float height = Height, float textSize = 48, string? picture = null) where T : Flow
    {
        button = flow.Put(key == "" ? "Button" : key, width, height).Add(new PushButton
        {
            Text = Texts.Say(key, text),
            Tone = tone,
            TextSize = textSize,
            Picture = picture,
        });
        button.Clicked += click;
        return flow;
    }

    /// <summary>A tool with a picture.</summary>
    public static T Tool<T>(this T flow, out RoundButton button, string name, string picture, Action click) where T : Flow
    {
        button = flow.Put(name, ToolSize, ToolSize).Add(new RoundButton { Picture = picture });
        button.Clicked += click;
        return flow;
    }

    /// <summary>A tool with a sign.</summary>
    public static T Tool<T>(this T flow, out RoundButton button, string name, LineIcon icon, Action click) where T : Flow
    {
        button = flow.Put(name, ToolSize, ToolSize).Add(new RoundButton { Icon = icon });
        button.Clicked += click;
        return flow;
    }
}
