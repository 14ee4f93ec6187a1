using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Glyphora.Engine;

/// <summary>Messages that the desktop shows. SDL offers them, but its binding for C# doesn't yet.</summary>
sealed unsafe partial class DesktopNotices
{
    public const SDL_EventType ActionInvoked = (SDL_EventType)0x1500;

    readonly Dictionary<uint, Action> shown = [];

    [StructLayout(LayoutKind.Sequential)]
    readonly struct NotificationEvent
    {
        public readonly SDL_EventType Type;
        readonly uint reserved;
        readonly ulong timestamp;
        public readonly uint Which;
        readonly byte* actionId;
    }

    /// <summary>
    /// Whether the system shows our messages. Windows and macOS do so only for programs that are registered with them.
    /// </summary>
    static bool IsWelcome => OperatingSystem.IsLinux();

    /// <returns>Null when the desktop doesn't show it.</returns>
    public IDisposable? Show(string title, string text, SKImage picture, Action clicked)
    {
        if (!IsWelcome)
            return null;

        var surface = ToSurface(picture);
        try
        {
            var id = SDL_ShowNotification(title, text, surface, null, 0);
            if (id == 0)
            {
                Log.Note($"The desktop shows no message: {SDL_GetError()}");
                return null;
            }

            shown[id] = clicked;
            return new Notice(this, id);
        }
        catch (EntryPointNotFoundException)
        {
            return null; // an older SDL
        }
        finally
        {
            SDL_DestroySurface(surface);
        }
    }

    public void Hear(in SDL_Event what)
    {
        fixed (SDL_Event* happened = &what)
        {
            if (shown.Remove(((NotificationEvent*)happened)->Which, out var clicked))
                clicked();
        }
    }

    /// <returns>Null when there is no memory for it. The caller has to destroy the surface.</returns>
    public static SDL_Surface* ToSurface(SKImage picture)
    {
        var surface = SDL_CreateSurface(picture.Width, picture.Height, SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888);
        var format = new SKImageInfo(picture.Width, picture.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        if (surface != null)
            picture.ReadPixels(format, surface->pixels, surface->pitch, 0, 0);
        return surface;
    }

    [LibraryImport("SDL3", StringMarshalling = StringMarshalling.Utf8)]
    private static partial uint SDL_ShowNotification(
        string title, string message, SDL_Surface* image, void* actions, int count);

    [LibraryImport("SDL3")]
    private static partial byte SDL_RemoveNotification(uint id);

    sealed class Notice(DesktopNotices owner, uint id) : IDisposable
    {
        public void Dispose()
        {
            if (owner.shown.Remove(id))
                _ = SDL_RemoveNotification(id);
        }
    }
}
