namespace Glyphora.Client.Spare;

/// <summary>
/// Shows the background picture of each scene: the one of the object with the tag "background_image".
/// </summary>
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
