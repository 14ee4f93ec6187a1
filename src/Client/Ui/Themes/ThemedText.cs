namespace Glyphora.Client.Ui;

/// <summary>Lets the label beside it change its style and keep its size, as a tab does that is chosen.</summary>
public sealed class ThemedText : Component
{
    public void ApplyThemeTextSettings(TextStyle newText)
    {
        if (Get<Label>() is { } label)
            label.Style = newText.Scaled(label.Style.Size / newText.Size) with { Anchor = label.Style.Anchor };
    }
}

/// <summary>Shows the picture that lies behind each scene: the one of the object with the tag "background_image".</summary>
public sealed class FadeToBGTag : Component
{
    const string Tag = "background_image";

    protected override void OnCreate() => Stage.Scenes.Loaded += TakeBackground;

    protected override void OnDestroy() => Stage.Scenes.Loaded -= TakeBackground;

    void TakeBackground(Scene scene)
    {
        var background = Stage.Scenes.FindAll<Picture>().FirstOrDefault(picture => picture.Object.Tag == Tag);
        if (background != null)
            Get<Picture>()?.Name = background.Name;
    }
}
