using Glyphora.Client.Features.Meanings;

namespace Glyphora.Player;

static class MeaningsLessons
{
    [Lesson(5)]
    static void TapForAMeaning() => TZDefinitionManager.HasSeenDefFtux = true;
}
