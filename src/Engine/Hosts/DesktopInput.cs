using System.Numerics;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Glyphora.Engine;

/// <summary>Turns what the window hears into what the game understands.</summary>
sealed unsafe class DesktopInput(SDL_Window* window)
{
    /// <summary>Where the mouse counts as being once it has left the window.</summary>
    static readonly Vector2 Nowhere = new(-10_000);

    /// <summary>
    /// The shortest time between two presses, in nanoseconds. X11 reports a click twice when another program has sent
    /// it. No hand is so quick, so the second press is left out.
    /// </summary>
    const ulong ShortestPause = 5_000_000;

    readonly List<InputEvent> happened = [];
    readonly List<SDL_FingerID?> fingers = [];
    bool isPressed;
    ulong released; // when the mouse button last went up, in nanoseconds

    /// <summary>
    /// Whether the window has lost the focus with the mouse button down. X11 may not tell that it has gone up then, and
    /// SDL doesn't report the press of a button that it takes for pressed.
    /// </summary>
    bool isUnsure;
    bool hasGoneUp;

    /// <summary>
    /// Whether the window has the focus. This is true until the system says otherwise, because some systems never
    /// report the focus.
    /// </summary>
    public bool HasFocus { get; private set; } = true;

    /// <summary>
    /// Tells SDL not to report a touch as a click too, nor a click as a touch, and to report the click that gives the
    /// window the focus. Call this before SDL starts.
    /// </summary>
    public static void Prepare()
    {
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1"u8);
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0"u8);
        SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0"u8);
    }

    public void HandOver(Input input)
    {
        if (isUnsure)
            LookAtButton();
        foreach (var one in happened)
            input.Add(one);
        happened.Clear();
    }

    public void Type(SKRect? place)
    {
        if (place is not { } box)
        {
            SDL_StopTextInput(window);
            return;
        }

        var density = SDL_GetWindowPixelDensity(window);
        var area = new SDL_Rect
        {
            x = (int)(box.Left / density),
            y = (int)(box.Top / density),
            w = (int)(box.Width / density),
            h = (int)(box.Height / density),
        };
        SDL_SetTextInputArea(window, &area, 0);
        if (!SDL_TextInputActive(window))
            SDL_StartTextInput(window);
    }

    public void Hear(in SDL_Event what)
    {
        switch (what.Type)
        {
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                happened.Add(new(InputKind.Move, Pixels(what.motion.x, what.motion.y)));
                break;

            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when what.button.Button == SDLButton.SDL_BUTTON_LEFT:
                if (what.button.timestamp - released < ShortestPause)
                    break;

                isPressed = true;
                happened.Add(new(InputKind.Down, Pixels(what.button.x, what.button.y)));
                break;

            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when what.button.Button == SDLButton.SDL_BUTTON_LEFT:
                isUnsure = false;
                if (!isPressed)
                    break;

                isPressed = false;
                released = what.button.timestamp;
                happened.Add(new(InputKind.Up, Pixels(what.button.x, what.button.y)));
                break;

            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                var place = Pixels(what.wheel.mouse_x, what.wheel.mouse_y);
                happened.Add(new(InputKind.Wheel, place, Amount: what.wheel.y));
                break;

            case SDL_EventType.SDL_EVENT_WINDOW_MOUSE_LEAVE when !isPressed:
                happened.Add(new(InputKind.Move, Nowhere));
                break;

            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                HasFocus = true;
                break;

            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                isUnsure |= isPressed;
                HasFocus = isPressed = hasGoneUp = false;
                fingers.Clear();
                happened.Add(new(InputKind.Cancel));
                break;

            case >= SDL_EventType.SDL_EVENT_FINGER_DOWN and <= SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                Touch(what.tfinger);
                break;

            case SDL_EventType.SDL_EVENT_KEY_DOWN:
                Press(what.key);
                break;

            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                happened.Add(new(InputKind.Typed, Text: what.text.GetText()));
                break;

            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                happened.Add(new(InputKind.Composing, Text: what.edit.GetText()));
                break;
        }
    }

    /// <summary>Takes note of a press that SDL doesn't report.</summary>
    void LookAtButton()
    {
        float x, y;
        var isDown = (SDL_GetGlobalMouseState(&x, &y) & SDL_MouseButtonFlags.SDL_BUTTON_LMASK) != 0;
        hasGoneUp |= !isDown;
        if (!isDown || !hasGoneUp || isPressed || !HasFocus)
            return;

        isPressed = true;
        SDL_GetMouseState(&x, &y);
        happened.Add(new(InputKind.Down, Pixels(x, y)));
    }

    void Touch(in SDL_TouchFingerEvent touch)
    {
        var place = fingers.IndexOf(touch.fingerID);
        if (touch.type == SDL_EventType.SDL_EVENT_FINGER_DOWN)
        {
            place = fingers.IndexOf(null);
            if (place < 0)
            {
                place = fingers.Count;
                fingers.Add(null);
            }

            fingers[place] = touch.fingerID;
        }
        else if (place < 0)
            return; // this touch was cancelled before

        var kind = touch.type switch
        {
            SDL_EventType.SDL_EVENT_FINGER_DOWN => InputKind.Down,
            SDL_EventType.SDL_EVENT_FINGER_MOTION => InputKind.Move,
            SDL_EventType.SDL_EVENT_FINGER_UP => InputKind.Up,
            _ => InputKind.Cancel,
        };
        if (kind is InputKind.Up or InputKind.Cancel)
            fingers[place] = null;

        int width, height;
        SDL_GetWindowSizeInPixels(window, &width, &height);
        happened.Add(new(kind, new(touch.x * width, touch.y * height), Pointer: place + 1));
    }

    void Press(in SDL_KeyboardEvent press)
    {
        var isCommand = (press.mod & (SDL_Keymod.SDL_KMOD_CTRL | SDL_Keymod.SDL_KMOD_GUI)) != 0;
        var key = press.key switch
        {
            SDL_Keycode.SDLK_ESCAPE or SDL_Keycode.SDLK_AC_BACK when !press.repeat => Key.Back,
            SDL_Keycode.SDLK_RETURN or SDL_Keycode.SDLK_KP_ENTER when !press.repeat => Key.Enter,
            SDL_Keycode.SDLK_SPACE when !press.repeat => Key.Space,
            SDL_Keycode.SDLK_T when !press.repeat => Key.T,
            SDL_Keycode.SDLK_TAB => Key.Tab,
            SDL_Keycode.SDLK_BACKSPACE => Key.Backspace,
            SDL_Keycode.SDLK_DELETE => Key.Delete,
            SDL_Keycode.SDLK_LEFT => Key.Left,
            SDL_Keycode.SDLK_RIGHT => Key.Right,
            SDL_Keycode.SDLK_HOME => Key.Home,
            SDL_Keycode.SDLK_END => Key.End,
            SDL_Keycode.SDLK_A when isCommand => Key.SelectAll,
            SDL_Keycode.SDLK_C when isCommand => Key.Copy,
            SDL_Keycode.SDLK_X when isCommand => Key.Cut,
            SDL_Keycode.SDLK_V when isCommand => Key.Paste,
            SDL_Keycode.SDLK_F1 when !press.repeat => Key.F1,
            SDL_Keycode.SDLK_F12 when !press.repeat => Key.F12,
            _ => Key.None,
        };
        if (key != Key.None)
            happened.Add(new(InputKind.Key, Key: key, Shift: (press.mod & SDL_Keymod.SDL_KMOD_SHIFT) != 0));
    }

    Vector2 Pixels(float x, float y) => new Vector2(x, y) * SDL_GetWindowPixelDensity(window);
}
