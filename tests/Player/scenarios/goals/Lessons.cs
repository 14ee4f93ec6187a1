using Glyphora.Client;
using Glyphora.Client.Features.Goals;

namespace Glyphora.Player;

static class GoalsLessons
{
    [Lesson(25)]
    static void Reminded() => CPlayerPrefs.SetInt(TZChallengeController.LastChallengeReminder, App.Player.Level);
}
