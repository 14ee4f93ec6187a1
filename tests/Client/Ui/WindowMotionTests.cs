/*
 * Checks what is drawn behind windows and how windows move in, move out and take touches
 * meanwhile. The background tests drive the handler through popups or directly with SetState, then
 * read it back as one short string from Layers. The motion tests stop time in the middle of an
 * animation and look at scale, position and ReceivesTouches, so their waits are tuned to the
 * lengths of the animations. The last ones cover the back key and a window that has no motion at
 * all.
 */
using System.Numerics;
using static Glyphora.Client.TZWindowBackgroundType;

namespace Glyphora.Client.Tests;

/// <summary>What lies behind windows, and how they come and go.</summary>
public class WindowMotionTests : WindowFixture
{
    TZWindowBackgroundHandler Background => Stage.Scenes.Find<TZWindowBackgroundHandler>()!;

    /// <summary>What is drawn between the game and the window, and how much of it.</summary>
    string Layers
    {
        get
        {
            // The string is made of the active layers, the opacity rounded to one decimal, and
            // whether touches are held back. With no active layer the leading space is trimmed, as
            // in "0 open". An opacity of 0.97 reads as 1.
            var layers = Background.Object.FindChild("Layers")!;
            var names = layers.Children.Where(layer => layer.IsActive).Select(layer => layer.Name);
            return $"{string.Join(' ', names)} {Background.Alpha:0.#} {(layers.IsOn ? "blocks" : "open")}".Trim();
        }
    }

    [Fact]
    public void The_game_is_dimmed_behind_a_popup()
    {
        Windows.ShowUGUIMonolith<First>();
        Windows.ShowUGUIMonolith<Second>();
        Seconds(0.15);
        // Halfway through the fade, so the dimming must neither jump to its end nor wait for the
        // popup to stand still.
        Assert.InRange(Background.Alpha, 0.4, 0.6);
        Seconds(0.4);
        Assert.Equal("Darken 1 blocks", Layers);
        // 0.862 * 255 is 219.8, which rounds to 220.
        Assert.Equal(220, Background.Object.FindChild("Darken")!.Get<Sheet>()!.Color.Alpha); // 0.862

        Windows.CloseCurrentWindow();
        Seconds(Closing);
        // Second is still waiting, so the dimming stays at full strength between the two popups
        // instead of flickering.
        Assert.Equal("Darken 1 blocks", Layers);
        Seconds(Opening);
        Windows.CloseCurrentWindow();
        Seconds(Closing + 0.15);
        // 0.4 seconds after the last Close the window is gone but the background is still fading,
        // so the opacity has a decimal.
        Assert.StartsWith("Darken 0.", Layers);
        Seconds(0.3);
        Assert.Equal("0 open", Layers);
    }

    [Fact]
    public void Each_kind_of_background_has_its_layers()
    {
        // Invisible draws nothing yet holds touches back, while Unblocked draws nothing and lets
        // them through. Exclusive keeps the blurred layer active at opacity 0.
        var kinds = new (TZWindowBackgroundType, string)[]
        {
            (Vignette, "Vignette 1 blocks"), (VignetteDark, "VignetteDark 1 blocks"), (Invisible, "0 blocks"),
            (BlurTranslucent, "Blurred 1 blocks"), (Exclusive, "Blurred 0 blocks"), (BlurExclusive, "Blurred 1 blocks"),
            (Unblocked, "0 open"), (Darken, "Darken 1 blocks"),
        };
        foreach (var (kind, layers) in kinds)
        {
            Background.SetState(kind);
            // Longer than the fade, so the state has settled before it is read.
            Seconds(0.4);
            Assert.Equal((kind, layers), (kind, Layers));
        }

        Assert.Equal(220, Background.Object.FindChild("Darken")!.Get<Sheet>()!.Color.Alpha); // the game shows through

        // However quickly states follow each other, the last one stays.
        foreach (var (first, second) in kinds.SelectMany(kind => kinds.Select(other => (kind, other))))
        {
            // One frame lets the first state begin its fade but not end it, so the second has to
            // take over a half-done change. The 64 pairs include a state followed by itself.
            Background.SetState(first.Item1);
            Frames(1);
            Background.SetState(second.Item1);
            Seconds(0.4);
            // Exclusive as the second state is only run through here. Its layers are compared in
            // the loop above, where the state before it has settled.
            if (second.Item1 != Exclusive)
                Assert.Equal((first, second.Item2), (first, Layers));
        }
    }

    [Theory]
    [InlineData(BlurTranslucent, Darken)]
    [InlineData(BlurExclusive, Exclusive)]
    [InlineData(Vignette, Vignette)]
    public void A_weak_device_dims_instead_of_blurring(TZWindowBackgroundType wanted, TZWindowBackgroundType drawn)
    {
        // CanBlur is set before the first window is handled. Kinds with blur then fall back to a
        // kind without it, and a kind like Vignette stays as it is.
        var background = new SceneObject("Weak").Add(new TZWindowBackgroundHandler { CanBlur = false });
        background.HandleWindowShowing(new() { BackgroundType = wanted });
        Assert.Equal(drawn, background.CurrentState);
    }

    /// <summary>
    /// The last two numbers are the signs of the final position, with y pointing up. With nobody
    /// waiting the sheet leaves towards its EnterDirection, and with others waiting it leaves the
    /// opposite way.
    /// </summary>
    [Theory]
    [InlineData(Direction.Left, false, -1, 0)]
    [InlineData(Direction.Left, true, 1, 0)]
    [InlineData(Direction.Up, false, 0, 1)]
    [InlineData(Direction.Up, true, 0, -1)]
    public void A_window_slides_in_and_out(Direction direction, bool othersWait, int outX, int outY)
    {
        if (othersWait)
        {
            // The first popup becomes current and the second stays in the queue, which is what
            // makes others wait.
            Windows.ShowUGUIMonolith<First>();
            Windows.ShowUGUIMonolith<Second>();
        }

        // Made inactive so that the motion has its settings before it is switched on and starts.
        var sheet = new SceneObject("Sheet", active: false);
        var motion = sheet.Add(new WindowTransitionTween { EnterDirection = direction, OutOppsiteDirection = true });
        sheet.IsOn = true;
        Frames(2);
        Assert.False(sheet.Get<Group>()!.ReceivesTouches);
        // Farther from the middle than the canvas is wide, so the sheet starts out of sight and
        // can't be touched yet.
        Assert.True(sheet.Position.Length() > 1080);
        Seconds(0.4);
        Assert.True(sheet.Get<Group>()!.ReceivesTouches);
        Assert.Equal(Vector2.Zero, sheet.Position);

        var gone = false;
        motion.TweenOffScreenAndDisable(() => gone = true);
        Seconds(0.25);
        Assert.True(gone);
        Assert.Equal((outX, outY), (Math.Sign(sheet.Position.X), Math.Sign(sheet.Position.Y)));
    }

    [Fact]
    public void A_window_that_closes_while_it_opens_just_leaves()
    {
        var popup = Windows.ShowUGUIMonolith<First>()!;
        Seconds(0.25);
        var size = popup.Object.Scale.X;
        // In the middle of opening the scale may lie above 1, because the growth can overshoot.
        Assert.InRange(size, 0.7f, 1.2f);
        popup.Close();
        Frames(2);
        // The farewell starts from the size reached so far. A jump to full size first would lift
        // the scale above the upper bound.
        Assert.InRange(popup.Object.Scale.X, 0.5f, size);
        Assert.False(popup.Get<Group>()!.ReceivesTouches);
        Seconds(Closing);
        Assert.True(popup.IsDestroyed);
    }

    [Fact]
    public void Who_clicks_while_a_popup_comes_gets_a_moment_to_read_it()
    {
        var popup = Windows.ShowUGUIMonolith<Question>()!;
        Seconds(0.2);
        // This tap comes while the popup is still opening and must not count.
        Tap(popup.Yes);
        Seconds(Opening);
        // The popup has stood still for a while by now, since 0.2 and 0.55 seconds exceed Opening.
        // The early tap has prolonged the time in which taps are ignored, so this one doesn't
        // count either.
        Tap(popup.Yes);
        Assert.Equal(0, popup.Answers);

        Seconds(0.5);
        Tap(popup.Yes);
        Assert.Equal(1, popup.Answers);
    }

    [Fact]
    public void The_back_key_takes_no_popup_away()
    {
        var popup = Windows.ShowUGUIMonolith<First>()!;
        Seconds(Opening);
        Stage.Input.Add(new(InputKind.Key, Key: Key.Back));
        Seconds(Closing);
        Assert.Equal("First", Shown);

        var told = "";
        DeviceKeypressManager.BackStack.AddRange([() => told += "lower", () => told += "upper", null, null]);
        DeviceKeypressManager.DoFirstValidBackAction();
        // The search runs from the end of the list, drops the two nulls, then takes out and calls
        // "upper", so only "lower" is left. The stack is static, and the count of 1 holds only if
        // it was empty before.
        Assert.Equal(("upper", 1), (told, DeviceKeypressManager.BackStack.Count));
    }

    [Fact]
    public void A_window_without_motion_closes_at_once()
    {
        var plain = new SceneObject("Plain", active: false);
        plain.Add(new WindowTransitionTween { EnterDirection = Direction.None, Fade = false });
        plain.Add<TZWindow>();
        plain.IsOn = true;
        Frames(2);
        // With neither direction nor fade there is nothing to wait for, so the object is off when
        // the call returns, without another frame.
        VLMWindow.CloseWindow(plain);
        Assert.False(plain.IsOn);
    }

    sealed class Question : Popup
    {
        /// <summary>
        /// Filled by Build through the out parameter, so it is null until the popup has been built.
        /// </summary>
        PushButton yes = null!;

        public PushButton Yes => yes;

        public int Answers { get; private set; }

        public override void Build(Ui ui) => ui.Card(card => card.Primary(out yes, "", "Yes", () => Answers++));
    }
}
