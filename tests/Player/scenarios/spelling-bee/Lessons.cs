using Glyphora.Client.Features.SpellingBee;
using Glyphora.Engine;

namespace Glyphora.Player;

static class SpellingBeeLessons
{
    /// <summary>
    /// The bee counts its levels from the first one that it sees, so it would stand on the sign of every given level. A
    /// script that wants it gives the level after this: "given CorrectSpellingNextPlayGameLevel 37".
    /// </summary>
    [Lesson(1)]
    static void KeepAway() => Stage.Settings.SetInt(CorrectSpellingManager.NextLevelKey, 100_000);
}
