using Glyphora.Client.Features.Jigsaw;
using Glyphora.Engine;

namespace Glyphora.Player;

static class JigsawLessons
{
    /// <summary>The player has met an earlier jigsaw.</summary>
    [Lesson(27)]
    static void Tips()
    {
        Stage.Settings.SetString(JigsawManager.PLAYERPREFS_JIGSAW_PROGRESS, """{ "ftux": true }""");
        JigsawManager.Instance?.Load();
    }
}
