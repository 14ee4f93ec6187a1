using Glyphora.Client;
using Glyphora.Client.Features.Nimbrel;
using Glyphora.Engine;

namespace Glyphora.Player;

static class NimbrelLessons
{
    [Lesson(5)]
    static void HaveMetCollections()
    {
        if (App.Game == GameNames.Nimbrel)
            Stage.Settings.SetString(NBRCollectionsManager.COLLECTIONS_KEY, """{"ftuxShown":true}""");
    }
}
