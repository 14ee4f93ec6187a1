using Glyphora.Client;

namespace Glyphora.Player;

static class PiggyBankLessons
{
    [Lesson(48)]
    static void Tour()
    {
        App.Player.PiggyBankV4FTUX = true;
        App.Player.PiggyBankV4Tier = "basic";
        App.Player.PiggyBankV4Locked = false;
    }
}
