using Glyphora.Client.Painters;

namespace Glyphora.Client;

/// <summary>
/// Shows a popup above everything, even above other popups, without waiting for its turn. So a purchase can ask
/// something while the offer stays open.
/// </summary>
public sealed class AboveAll : Component, IClosesOnRelaunch, ITyped
{
    const int Order = 2000;
    const float Darkness = 0.72f, FadeSeconds = 0.2f;

    bool darkens;

    /// <summary>The last popup that blocks the game; null while none does.</summary>
    public static AboveAll? Top => Stage.One<Shown>().FindLast(above => above.darkens);

    /// <param name="pausesGame">
    /// Whether the popup stands for a screen of the system, so that the game is paused as if the player had left. What
    /// moves on the popup has to move in real time.
    /// </param>
    /// <param name="darkens">Darkens the game. This is off for a notice, during which the player can go on.</param>
    public static T Show<T>(Action<T> setUp, bool pausesGame = false, bool darkens = true) where T : Popup, new()
    {
        var layer = new SceneObject("Above all", Stage.Current.Scenes.Lasting.Ground).Fill();
        layer.Add(new Raised { Order = Order });
        var shade = new SceneObject("Shade", layer).CoverScreen();
        var dark = shade.Add(new Group { Alpha = 0 });
        if (pausesGame)
            AddOrchard(shade);
        if (darkens)
            shade.Add(new Sheet(Theme.Skin.Shadow.Opacity(Darkness)) { IsTouchable = true });
        Fade(1);

        var window = Stage.One<Templates>().ForPopup<T>().Instantiate(layer, active: false);
        var frame = window.Add<VLMWindow>();
        var above = layer.Add(new AboveAll { darkens = darkens });
        frame.ActionOnClose = () =>
        {
            above.GiveBack();
            Fade(0).Then(layer.Destroy);
        };
        frame.Setup(window.Get<VLMWindowSetting>());
        var popup = window.Get<T>()!;
        setUp(popup);
        window.IsOn = true;
        TZAudioController.Play(ButtonClip.Forward);
        if (pausesGame)
            above.TakeOver();
        return popup;

        Tween Fade(float to) => shade.Animate(dark.Alpha, to, FadeSeconds, alpha => dark.Alpha = alpha).InRealTime();
    }

    public bool OnTyped(in InputEvent typed)
    {
        if (Stage.Input.Focus is { } field)
            return field.OnTyped(typed);
        if (typed.Key == Key.Back)
            Stage.Input.Back.Press();
        return true;
    }

    void ITyped.OnFocusLost()
    {
    }

    void IClosesOnRelaunch.CloseForRelaunch() => Object.Destroy();

    protected override void OnCreate() => Stage.One<Shown>().Add(this);

    protected override void OnDestroy()
    {
        Stage.One<Shown>().Remove(this);
        GiveBack();
    }

    /// <summary>Covers the game completely, as if the player were elsewhere.</summary>
    static void AddOrchard(SceneObject shade)
    {
        var place = new SceneObject("Orchard", shade).Fill();
        place.Add(new Landscape { Scenery = Theme.Skin.Scenery ?? new(Season.Summer, Hour.Moonlit) });
        place.Add(new Opaque());
    }

    void TakeOver()
    {
        Stage.Input.Focus = null;
        Stage.Cover = Object;
    }

    /// <summary>Continues the game, unless something else covers it by now.</summary>
    void GiveBack()
    {
        if (Stage.Cover == Object)
            Stage.Cover = null;
    }

    sealed class Shown : List<AboveAll>;
}
