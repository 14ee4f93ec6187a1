using Glyphora.Client;

namespace Glyphora.Player;

static class ExtrasLessons
{
    /// <summary>Where another game is promoted, today's has been seen.</summary>
    [Lesson(1)]
    static void GameOfTheDay() => App.Player.Properties.GOTDLastShownTime = DateTimeCheat.UtcNow;
}
