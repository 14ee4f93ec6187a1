using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Glyphora.Engine;

/// <summary>What a window is painted on.</summary>
abstract class WindowCanvas : IDisposable
{
    SKSurface? surface;
    SKSizeI size;

    public (string Name, string Vendor) Graphics { get; protected init; } = ("", "");

    /// <summary>Whether the surface that was created last can still be painted on.</summary>
    protected virtual bool IsCurrent => true;

    /// <summary>Whether nothing can be shown here any more.</summary>
    protected virtual bool IsLost => false;

    /// <returns>False when nothing can be shown here any more. Whatever was painted is gone then.</returns>
    public bool Show(SKSizeI newSize, Func<SKCanvas, bool> paint)
    {
        if (surface == null || size != newSize || !IsCurrent)
        {
            surface?.Dispose();
            surface = Create(size = newSize);
        }

        if (surface == null)
            return false;

        surface.Canvas.ResetMatrix();
        if (paint(surface.Canvas))
            Present(surface);
        return !IsLost;
    }

    public virtual void Dispose() => surface?.Dispose();

    protected abstract SKSurface? Create(SKSizeI newSize);

    protected abstract void Present(SKSurface painted);
}

/// <summary>Skia draws straight into the window through OpenGL.</summary>
sealed unsafe class OpenGlCanvas : WindowCanvas
{
    const int StencilBits = 8; // Skia clips with it
    const uint Rgba8 = 0x8058;
    const uint VendorName = 0x1F00, RendererName = 0x1F01, VersionName = 0x1F02;

    /// <summary>
    /// Parts of the names of drivers that only imitate a graphics card: the processor does its work. Skia without
    /// OpenGL needs a third of their time for the same picture.
    /// </summary>
    static readonly string[] Imitations =
        ["llvmpipe", "softpipe", "software", "swiftshader", "gdi generic", "basic render"];

    static readonly string[] Devices = ["/dev/dri", "/dev/nvidiactl", "/dev/dxg", "/dev/mali0"];

    readonly SDL_Window* window;
    readonly SDL_GLContextState* context;
    readonly GRContext skia;
    readonly delegate* unmanaged<uint> askForReset; // null where the driver doesn't tell

    OpenGlCanvas(SDL_Window* window, SDL_GLContextState* context, GRContext skia)
    {
        this.window = window;
        this.context = context;
        this.skia = skia;
        Graphics = (Ask(RendererName), Ask(VendorName));
        if (SDL_GL_ExtensionSupported("GL_ARB_robustness"))
            askForReset = (delegate* unmanaged<uint>)SDL_GL_GetProcAddress("glGetGraphicsResetStatusARB");
    }

    /// <summary>
    /// Whether OpenGL is worth a try. Linux lists its graphics cards as devices. If there is none, only an imitation of
    /// OpenGL would be loaded, and its 50 MB would stay in memory for good.
    /// </summary>
    public static bool IsWorthTrying => !OperatingSystem.IsLinux() || Devices.Any(Path.Exists);

    protected override bool IsLost => skia.IsAbandoned || askForReset != null && askForReset() != 0;

    /// <summary>Call this before the window is made.</summary>
    public static void Prepare()
    {
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, StencilBits);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 0);

        // A card that fails while the game runs says so then. Without this, some drivers end the whole program.
        SDL_GL_SetAttribute(
            SDL_GLAttr.SDL_GL_CONTEXT_RESET_NOTIFICATION,
            (int)SDL_GLContextResetNotification.SDL_GL_CONTEXT_RESET_LOSE_CONTEXT);
    }

    /// <param name="window">Null when it could not be made for OpenGL.</param>
    /// <returns>Null where there is no OpenGL worth having.</returns>
    public static OpenGlCanvas? TryOpen(SDL_Window* window)
    {
        if (window == null)
            return null;

        // A Mac has only OpenGL 2.1 for whoever doesn't ask for more. An older card may have 3.0, but no 3.2.
        var context = Open(window, SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE, 3, 2);
        if (context == null)
            context = Open(window, profile: 0, 2, 1);
        if (context == null)
            return null;

        // Some drivers crash when they are asked for functions that only EGL has.
        using var functions = GRGlInterface.Create(name => name.StartsWith("egl") ? 0 : SDL_GL_GetProcAddress(name));
        var skia = functions == null || !IsEnough() || IsImitated() ? null : GRContext.CreateGl(functions);
        if (skia == null)
        {
            SDL_GL_DestroyContext(context);
            return null;
        }

        SDL_GL_SetSwapInterval(1);
        return new(window, context, skia);
    }

    static SDL_GLContextState* Open(SDL_Window* window, SDL_GLProfile profile, int major, int minor)
    {
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)profile);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, major);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, minor);
        return SDL_GL_CreateContext(window);
    }

    /// <summary>With less than OpenGL 3.0, Skia fails for good at the first line that is swept.</summary>
    static bool IsEnough() => Ask(VersionName) is [>= '3', ..];

    static bool IsImitated() =>
        Imitations.Any(name => Ask(RendererName).Contains(name, StringComparison.OrdinalIgnoreCase));

    static string Ask(uint name)
    {
        var read = (delegate* unmanaged<uint, byte*>)SDL_GL_GetProcAddress("glGetString");
        return read == null ? "" : Marshal.PtrToStringUTF8((nint)read(name)) ?? "";
    }

    public override void Dispose()
    {
        base.Dispose();
        skia.AbandonContext(releaseResources: true); // or pictures that are still somewhere would call it later
        skia.Dispose();
        SDL_GL_DestroyContext(context);
    }

    protected override SKSurface? Create(SKSizeI size)
    {
        using var target = new GRBackendRenderTarget(
            size.Width, size.Height, 0, StencilBits, new GRGlFramebufferInfo(0, Rgba8));
        return SKSurface.Create(skia, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888);
    }

    protected override void Present(SKSurface painted)
    {
        skia.Flush();
        SDL_GL_SwapWindow(window);
    }
}

/// <summary>Skia draws into the window's own memory, which the display then copies.</summary>
sealed unsafe class MemoryCanvas : WindowCanvas
{
    readonly SDL_Window* window;
    nint pixels;

    public MemoryCanvas(SDL_Window* window)
    {
        this.window = window;

        // On these systems a window has memory of its own. Without this hint, SDL would still show it through OpenGL,
        // which costs several times as much.
        if (SDL_GetCurrentVideoDriver() is "x11" or "windows")
            SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0"u8);
        _ = Memory; // creates it, or throws before anything is drawn
        SDL_SetWindowSurfaceVSync(window, 1);
    }

    protected override bool IsCurrent => Memory->pixels == pixels;

    /// <summary>The window's own memory. Its address changes when the window or its display does.</summary>
    SDL_Surface* Memory
    {
        get
        {
            var memory = SDL_GetWindowSurface(window);
            return memory != null ? memory : throw new NoWindowException();
        }
    }

    protected override SKSurface Create(SKSizeI size)
    {
        var memory = Memory;
        pixels = memory->pixels;
        var colours = memory->format switch
        {
            SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888 => SKColorType.Rgba8888,
            SDL_PixelFormat.SDL_PIXELFORMAT_XBGR8888 => SKColorType.Rgba8888,
            SDL_PixelFormat.SDL_PIXELFORMAT_RGB565 => SKColorType.Rgb565,
            _ => SKColorType.Bgra8888,
        };
        var info = new SKImageInfo(memory->w, memory->h, colours, SKAlphaType.Opaque);
        return SKSurface.Create(info, pixels, memory->pitch);
    }

    protected override void Present(SKSurface painted) => SDL_UpdateWindowSurface(window);
}
