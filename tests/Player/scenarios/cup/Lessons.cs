using Glyphora.Client.Features.Cup;
using Glyphora.Engine;

namespace Glyphora.Player;

static class CupLessons
{
    /// <summary>Taught for no cup in particular, they are taught for all that will come.</summary>
    [Lesson(69)]
    static void AllFive()
    {
        Stage.Settings.SetString(
            Tournaments2Manager.FtuxKey, """{ "tournament_start": true, "tournament_leaderboard": 3 }""");
        Tournaments2Manager.Instance?.Load();
    }
}
