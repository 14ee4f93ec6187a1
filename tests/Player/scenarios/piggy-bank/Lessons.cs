using Glyphora.Client;

namespace Glyphora.Player;

static class PiggyBankLessons
{
    [Lesson(48)]
    static void Tour() =>
        (App.Player.PiggyBankV4FTUX, App.Player.PiggyBankV4Tier, App.Player.PiggyBankV4Locked) = (true, "basic", false);
}
