/*
 * Runs the desktop host with SDL's dummy drivers, so that real SDL events pass through its window
 * code without a display or sound device. Play loads a scene with a Player that fills it, and
 * host.Run then blocks until the Player has pushed the test's events and a quit. What the Player
 * is told lands in the diary, which the tests compare. SDL's state belongs to the process, so
 * these tests don't run in parallel with others, and Dispose has to release the host.
 */
using System.Collections;
using SDL;
using static SDL.SDL3;

namespace Glyphora.Engine.Tests;

/// <summary>The real window's code on a display that only exists for SDL.</summary>
[Collection("SDL"), CollectionDefinition("SDL", DisableParallelization = true)] // a process has only one
public sealed class DesktopHostTests : IDisposable
{
    readonly List<string> diary = [];
    readonly DesktopHost host;
    readonly Stage stage;

    public DesktopHostTests()
    {
        // The hints must be set before the host starts SDL, since the drivers are chosen then.
        SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "dummy"u8);
        SDL_SetHint(SDL_HINT_AUDIO_DRIVER, "dummy"u8);
        host = new("Test");
        stage = new(host);
    }

    public void Dispose() => host.Dispose();

    [Fact]
    public void A_finger_presses_once_and_a_lost_focus_takes_it_away()
    {
        Play(
            Touch(SDL_EventType.SDL_EVENT_FINGER_DOWN), Touch(SDL_EventType.SDL_EVENT_FINGER_UP),
            Touch(SDL_EventType.SDL_EVENT_FINGER_DOWN), Just(SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST),
            Touch(SDL_EventType.SDL_EVENT_FINGER_UP));
        // The lost focus releases the second press without a click, and the finger's later lift
        // finds nothing left to release.
        Assert.Equal(["press", "release", "click", "press", "release"], diary);
    }

    [Fact]
    public void A_short_click_that_is_told_twice_counts_once()
    {
        // SDL counts in nanoseconds, so the second press follows the first release after only 150
        // microseconds, too soon for a hand, and is dropped with its release.
        const ulong now = 1_000_000_000;
        Play(
            Click(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, now),
            Click(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP, now + 50_000),
            Click(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, now + 200_000),
            Click(SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP, now + 250_000));
        Assert.Equal(["press", "release", "click"], diary);
    }

    [Fact]
    public void The_window_is_portrait_shows_the_game_and_plays_its_sounds()
    {
        var size = host.Size;
        Assert.Equal(9 / 16f, (float)size.Width / size.Height, 0.01f);

        var sound = default(Playing);
        stage.Scenes.Add("Sound", _ => sound = Sound.Music.Play("Menu", loops: true));
        stage.Scenes.Load("Sound");
        Play();
        Assert.InRange(stage.Screen.Drawn, 1, 2); // at the start, and perhaps when the display asks for it
        // The Player lets ten frames pass before it quits, so the clock has to go beyond that even
        // though hardly anything was drawn.
        Assert.True(stage.Clock.Frame > 10);
        Assert.False(sound!.IsOver);
    }

    /// <summary>Runs the game, lets things happen in it, and ends it as the player would.</summary>
    void Play(params SDL_Event[] events)
    {
        // The Player covers the whole ground, so an event reaches it wherever it lands.
        stage.Scenes.Add("Test", scene => new SceneObject("all", scene.Ground).Fill().Add(new Player(events, diary)));
        stage.Scenes.Load("Test");
        host.Run(stage);
    }

    static SDL_Event Just(SDL_EventType type) => new() { type = (uint)type };

    /// <summary>
    /// SDL gives touches as fractions of the window, so this is its middle. The finger's id is the
    /// same each time, so that a lift belongs to the press before it.
    /// </summary>
    static SDL_Event Touch(SDL_EventType type) =>
        new() { tfinger = new() { type = type, fingerID = (SDL_FingerID)7, x = 0.5f, y = 0.5f } };

    static SDL_Event Click(SDL_EventType type, ulong when) => new()
    {
        button = new() { type = type, timestamp = when, button = (byte)SDLButton.SDL_BUTTON_LEFT, x = 50, y = 50 },
    };

    sealed class Player(SDL_Event[] events, List<string> diary) : Component, IPress, IClick
    {
        public void OnPress(Pointer pointer) => diary.Add("press");

        public void OnRelease(Pointer pointer) => diary.Add("release");

        public void OnClick(Pointer pointer) => diary.Add("click");

        protected override void OnStart() => Run(Happen());

        /// <summary>
        /// Lets one frame pass before the events, then ten for them to be handled. Without the quit
        /// at the end, host.Run would not return.
        /// </summary>
        IEnumerator Happen()
        {
            yield return null;
            foreach (var happened in events)
                Push(happened);
            for (var i = 0; i < 10; i++)
                yield return null;
            Push(Just(SDL_EventType.SDL_EVENT_QUIT));
        }

        /// <summary>
        /// SDL copies the event into its queue, so the address of the parameter only has to hold
        /// during the call.
        /// </summary>
        static unsafe void Push(SDL_Event happened) => SDL_PushEvent(&happened);
    }
}
