using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.Nimbrel;

/// <summary>What lies behind lobby and level.</summary>
static class NBRView
{
    public static void Add(SceneObject place) =>
        place.Add(new Landscape { Scenery = new(Season.Spring, Hour.Mist) });
}
