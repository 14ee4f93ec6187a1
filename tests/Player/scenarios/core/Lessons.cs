using Glyphora.Client;
using Glyphora.Engine;

namespace Glyphora.Player;

static class CoreLessons
{
    [Lesson(42)]
    static void Wand() => Prefs.SeenMegaHintFTUX = true;

    [Lesson(50)]
    static void ChallengingLevels() => Stage.Settings.SetInt("cl_infoseen", 1);

    [Lesson(105)]
    static void Difficulty()
    {
        var setting = DifficultySetting.Load();
        setting.Prompted = setting.IsFtuxSeen = true;
        setting.Save();
    }
}
