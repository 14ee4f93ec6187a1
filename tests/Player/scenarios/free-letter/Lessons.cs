using Glyphora.Client.Features.FreeLetter;

namespace Glyphora.Player;

static class FreeLetterLessons
{
    [Lesson(33)]
    static void Gift() => FreeLetterRewardManager.HasInteractedWithFeature = true;
}
