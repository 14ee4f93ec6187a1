using Glyphora.Client.Features.Cup;
using Glyphora.Engine;

namespace Glyphora.Player;

static class CupPupil
{
    /// <summary>The lessons are stored without naming a cup, so they count for all cups that will come.</summary>
    [Lesson(69)]
    static void AllFive()
    {
        Stage.Settings.SetString(
            CupLessons.FtuxKey, """{ "tournament_start": true, "tournament_leaderboard": 3 }""");
        Tournaments2Manager.Instance?.Load();
    }
}
