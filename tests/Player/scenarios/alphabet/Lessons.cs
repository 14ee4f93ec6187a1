using Glyphora.Client;

namespace Glyphora.Player;

static class AlphabetLessons
{
    [Lesson(65)]
    static void FirstTile() => App.Player.Properties.AbNextLevel = 1;
}
