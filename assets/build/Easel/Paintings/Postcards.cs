namespace Glyphora.Easel;

/// <summary>The books' landscapes, for the verse of the day. Its lines will lie over the lower third.</summary>
static class Postcards
{
    const float Scale = 0.75f;

    public static IEnumerable<Scenery> All => Enumerable.Range(1, Scenery.Count).Select(Scenery.OfBook);

    public static string PathOf(Scenery scenery) =>
        $"content/qotd/Glyphora/original/{$"orchard-{scenery.Season}-{scenery.Hour}".ToLowerInvariant()}.webp";

    public static SKImage Paint(Scenery scenery)
    {
        using var surface = SKSurface.Create(new SKImageInfo((int)(Scene.Width * Scale), (int)(Scene.Bottom * Scale)));
        surface.Canvas.Scale(Scale);
        Orchard.Paint(surface.Canvas, new(new(0, -330, Scene.Width, Scene.Bottom), scenery));
        return surface.Snapshot();
    }
}
