using Glyphora.Client;
using Glyphora.Engine;

namespace Glyphora.Player;

static class CoreLessons
{
    [Lesson(4)] // and not 3: at level 4, only who has never used a hint is offered to skip ahead
    static void Hint() => App.Player.Properties.LifetimeFreeHints = 1;

    [Lesson(20)]
    static void Picker() => App.Player.Properties.LifetimeHintPickers = 1;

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
