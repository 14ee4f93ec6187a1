using Glyphora.Client;
using Glyphora.Client.Features.BuyAVowel;

namespace Glyphora.Player;

static class VowelLessons
{
    [Lesson(90)]
    static void Shelf()
    {
        CPlayerPrefs.SetInt(TZBuyAVowelManager.PREF_FTUX_SHOWN, 1);
        CPlayerPrefs.SetInt(TZBuyAVowelManager.PREF_POPUP_SHOWN, App.Player.Level);
    }
}
