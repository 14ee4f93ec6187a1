/*
 * Tests buttons from the touch on the screen to what the player sees and hears: scale, tint,
 * gradients, overlays, sounds and clicks. Touch puts an input at the place of a component and runs
 * a frame, and Seconds lets the transitions pass. What buttons and listeners report is gathered in
 * told, and the sounds in the host, so that both their number and their order can be checked.
 * Buttons that need a network get its answer from the test itself.
 */
using Glyphora.Client.Spare;
using SkiaSharp;

namespace Glyphora.Client.Tests;

public sealed class ButtonTests : GameFixture
{
    /// <summary>
    /// Field initializers run before the base constructor in C#, so the host is there even if the
    /// fixture asks for it while being built.
    /// </summary>
    readonly HeadlessHost host = new();
    readonly List<string> told = [];

    public ButtonTests() => new SceneObject("Audio").Add<TZAudioController>();

    protected override IHost Host => host;

    [Fact]
    public void A_button_gives_and_is_heard_once()
    {
        var button = Place("Push", new PushButton { Text = "PLAY" });
        button.Clicked += () => told.Add("clicked");
        Touch(InputKind.Down, button);
        Seconds(0.3);
        // While held, the button has shrunk to 0.96 and made no sound yet; sound and click belong
        // to the release.
        Assert.Equal((0.96f, 0), (button.Object.Scale.X, host.Heard.Count));
        Touch(InputKind.Up, button);
        Seconds(0.3);
        Assert.Equal(1, button.Object.Scale.X);
        // One sound by the name of Default, and one click.
        Assert.Equal("Default.1", $"{Assert.Single(host.Heard)}.{told.Count}");

        // A feature's button speaks for itself, and the hints hear that the player does something.
        host.Heard.Clear();
        var listener = new SceneObject("Listener").Add(new Listener(told));
        NotificationCenter.DefaultCenter.AddObserver(listener, Notifications.OnPointerDown);
        // Of the two rounds, the first makes the usual sound and the second none, which is why one
        // Default is expected for two clicks. In both, the pointer is told before the feature.
        foreach (var isCustom in new[] { false, true })
        {
            var feature = Place("Feature", new RoundButton());
            feature.Object.Add(new Feature(told) { UseCustomSound = isCustom });
            Seconds(0.8); // or it would be another click on the last button
            Tap(feature);
            feature.Object.DestroyNow();
        }

        Assert.Equal(["Default"], host.Heard);
        Assert.Equal(["clicked", "pointer", "feature", "pointer", "feature"], told);
    }

    [Fact]
    public void A_button_that_grows_in_is_whole_after_a_press()
    {
        var place = new SceneObject("Growing") { Size = new(300, 100), Scale = default };
        var button = place.Add(new PushButton { Text = "COLLECT" });
        place.Grow(1, 0.2f);
        Seconds(0.3);
        // The press comes while the place may still be growing. The release has to lead to the
        // full size of 1, not back to the size found at the press.
        Touch(InputKind.Down, button);
        Seconds(0.1);
        Touch(InputKind.Up, button);
        Seconds(0.3);
        Assert.Equal(1, place.Scale.X);
    }

    [Theory]
    [InlineData(TransformType.Percentage, 10, 0.5f)] // a tenth of the button's width, and half of what it was
    [InlineData(TransformType.Pixel, 0.1f, 0.25f)]
    public void Many_things_follow_one_button(TransformType type, float offset, float scale)
    {
        // The button is 100 wide, so 0.1 as a percentage moves the icon by 10, and its scale goes
        // from 2 to 2 × 0.25 = 0.5. As pixels, the same numbers are used as they are: 0.1 and
        // 0.25.
        var button = Place("Picture", new Button());
        var (icon, lamp, lid) = (Child("icon"), Child("lamp"), Child("lid"));
        icon.Scale = new(2);
        button.Object.Add(new MultiGraphicButton
        {
            AutoGetTintGraphics = true,
            DontTintGraphics = [lid.Get<Painted>()!],
            PressedOverlays = [lamp.Get<Painted>()!],
            Overlays = [lid.Get<Painted>()!],
            OffsetTransforms = [icon],
            PressedOffsetType = type,
            PressedOffset = new(0.1f, 0),
            ScalingTransforms = [icon],
            PressedScalingType = type,
            PressedScale = new(0.25f),
            ScaleTransitionType = ScaleTransitionType.Animated,
        });
        Assert.Equal("FFFFFF 0 2 off off", Look());

        Touch(InputKind.Down, button);
        Seconds(0.25);
        // D9 is 217, about 85 percent of the full 255, and B2 further down is 178, about 70
        // percent. The lamp is on while pressed.
        Assert.Equal($"D9D9D9 {offset} {scale} on off", Look());
        Touch(InputKind.Up, button);
        Seconds(0.05);
        // On its way back the scale may go beyond its 2, so the upper limit is 3.
        Assert.InRange(icon.Scale.X, scale, 3f);
        Seconds(0.25);
        Assert.Equal("FFFFFF 0 2 off off", Look());

        button.IsInteractable = false;
        Seconds(0.25);
        Assert.Equal("B2B2B2 0 2 off on", Look());
        // The lid is excepted from tinting, so it stays white while the icon darkens.
        Assert.Equal(SKColors.White, lid.Get<Painted>()!.Tint);

        SceneObject Child(string name)
        {
            var child = new SceneObject(name, button.Object) { Size = new(20) };
            // Draws nothing; the tests need just its tint and whether it is enabled.
            child.Add(new Painted((_, _) => { }));
            return child;
        }

        // Gives the icon's tint, offset and scale, then lamp and lid, as one text, so that a
        // failure shows the whole state.
        string Look()
        {
            var tint = icon.Get<Painted>()!.Tint;
            return $"{tint.Red:X2}{tint.Green:X2}{tint.Blue:X2} {icon.X} {icon.Scale.X} " +
                $"{(lamp.Get<Painted>()!.Enabled ? "on" : "off")} {(lid.Get<Painted>()!.Enabled ? "on" : "off")}";
        }
    }

    [Fact]
    public void A_gradient_fades_from_state_to_state()
    {
        var button = Place("Gradient", new Button());
        var sheet = button.Object.Add(new GradientSheet(default));
        button.Object.Add(new GradientButton
        {
            GradientDefault = new(SKColors.Black, SKColors.White),
            GradientPressed = new(SKColors.White, SKColors.White, Angle: 90),
            GradientHover = new(SKColors.Black, SKColors.White),
            GradientDisabled = new(SKColors.Red, SKColors.Red),
        });
        Seconds(0.15);
        Touch(InputKind.Down, button);
        Seconds(0.05);
        // In the middle of the change the red part is between 0 and 255 and the angle between 0
        // and 90. The limits are wide, because Touch also runs a frame.
        Assert.InRange(sheet.Colors.Color1.Red, 80, 200);
        Assert.InRange(sheet.Colors.Angle, 30, 75);
        Seconds(0.1);
        Assert.Equal(new(SKColors.White, SKColors.White, Angle: 90), sheet.Colors);
        button.IsInteractable = false;
        Seconds(0.15);
        // Both colours of the disabled gradient are red, so the second one, white until now, shows
        // that the change is complete.
        Assert.Equal(SKColors.Red, sheet.Colors.Color2);
    }

    [Fact]
    public void What_needs_a_network_looks_for_one_first()
    {
        // Disabled, so that it doesn't look for a network itself. The test gives the answer by
        // calling OnPingDone.
        var pinger = new SceneObject("Pinger").Add(new NetworkConnectivityPinger { Enabled = false });
        var (first, second) = (Online("first"), Online("second"));
        Frames(1);

        first.Click();
        // Ignored while the first still waits: the second stays interactable, and told later has
        // only the answer of the first.
        second.Click(); // one at a time
        Assert.Equal((false, true), (first.IsInteractable, second.IsInteractable));
        Assert.True(first.Object.FindChild("Waiting")!.IsOn);
        pinger.OnPingDone!(true);
        Assert.Equal(["first True"], told);
        Assert.True(first.IsInteractable);
        Assert.False(first.Object.FindChild("Waiting")!.IsOn);

        // Who leaves meanwhile hears nothing, and holds nobody up.
        first.Click();
        first.Object.Parent!.IsOn = false;
        // Leaving takes back the question. If it stayed, the second button couldn't ask, and the
        // answer would reach one that is gone.
        Assert.Null(pinger.OnPingDone);
        second.Click();
        // Having no network is an answer too, and the button passes it on as false.
        pinger.OnPingDone!(false);
        Assert.Equal(["first True", "second False"], told);
    }

    [Fact]
    public void Some_pop_up_a_moment_later()
    {
        // Both begin at scale 2, so that growing back to 2 can be told from growing to a plain 1.
        var (always, once) = (new SceneObject("always") { Scale = new(2) }, new SceneObject("once") { Scale = new(2) });
        always.Add<TZButtonDelayShow>();
        once.Add<TZDelayShow>();
        foreach (var isFirst in new[] { true, false })
        {
            Seconds(0.15);
            // In the first round both are hidden. In the second, one hides again and the other is
            // at its full 2 at once, although it was switched off while still growing.
            Assert.Equal((0, isFirst ? 0 : 2), (always.Scale.X, once.Scale.X));
            Seconds(0.3);
            // The upper limit is above 2, as the scale may go beyond its aim while popping up.
            Assert.InRange(always.Scale.X, 1, 2.5f);
            always.IsOn = once.IsOn = false; // half way
            always.IsOn = once.IsOn = true;
        }

        Seconds(0.75);
        Assert.Equal((2, 2), (always.Scale.X, once.Scale.X));
    }

    static T Place<T>(string name, T button) where T : Button =>
        new SceneObject(name) { Size = new(100, 50) }.Add(button);

    PushButton Online(string name)
    {
        PushButton? made = null;
        // The card makes the button and hands it out through made, so it exists once Card has
        // returned.
        new Ui(new SceneObject(name)).Card(card =>
            card.Primary(out made, "", name, connected => told.Add($"{name} {connected}")));
        return made!;
    }

    void Tap(Component thing)
    {
        // Lets a button that was just placed take part in a frame before it is touched.
        Frames(1);
        Touch(InputKind.Down, thing);
        Touch(InputKind.Up, thing);
    }

    void Touch(InputKind kind, Component thing)
    {
        // The input is only queued here, at the component's position in screen pixels; the frame
        // after it delivers it.
        Stage.Input.Add(new(kind, Stage.Screen.ToPixels(thing.Object.ToWorld.Translation), Pointer: 1));
        Frames(1);
    }

    sealed class Feature(List<string> told) : MyButton
    {
        protected override void OnButtonClick()
        {
            base.OnButtonClick();
            told.Add("feature");
        }
    }

    sealed class Listener(List<string> told) : Component
    {
        /// <summary>
        /// Called by the name of the notification, like the listener's method for the popups.
        /// </summary>
        public void OnPointerDown() => told.Add("pointer");
    }
}
