using Glyphora.Client.Features.DailyChallenge;

namespace Glyphora.Player;

static class DailyChallengeLessons
{
    [Lesson(6)]
    static void Rules() => TZDailyChallengeRulesPopup.MarkSeen();
}
