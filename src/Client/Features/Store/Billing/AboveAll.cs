using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.Store;

/// <summary>
/// Shows a popup over all that there is, other popups too, and in no queue: a purchase asks and answers while the offer
/// stays where it is.
/// </summary>
public sealed class AboveAll : Component, IClosesOnRelaunch
{
    const int Order = 2000;
    const float Darkness = 0.72f, FadeSeconds = 0.2f;

    public static T Show<T>(Action<T> setUp) where T : Popup, new()
    {
        var layer = new SceneObject("Above all", Stage.Current.Scenes.Lasting.Ground).Fill();
        layer.Add(new Raised { Order = Order });
        var shade = new SceneObject("Shade", layer).CoverScreen();
        shade.Add(new Sheet(Theme.Skin.Shadow.Opacity(Darkness)) { IsTouchable = true });
        var dark = shade.Add(new Group { Alpha = 0 });
        Fade(1);

        var window = Stage.One<Templates>().ForPopup<T>().Instantiate(layer, active: false);
        var frame = window.Add<VLMWindow>();
        frame.ActionOnClose = () => Fade(0).Then(layer.Destroy);
        frame.Setup(window.Get<VLMWindowSetting>());
        var popup = window.Get<T>()!;
        layer.Add<AboveAll>();
        setUp(popup);
        window.IsOn = true;
        TZAudioController.Play(ButtonClip.Forward);
        return popup;

        Tween Fade(float to) => shade.Animate(dark.Alpha, to, FadeSeconds, alpha => dark.Alpha = alpha).InRealTime();
    }

    void IClosesOnRelaunch.CloseForRelaunch() => Object.Destroy();
}
