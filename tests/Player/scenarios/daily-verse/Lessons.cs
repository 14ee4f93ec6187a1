using Glyphora.Client.Features.DailyVerse;

namespace Glyphora.Player;

static class DailyVerseLessons
{
    /// <summary>
    /// Otherwise the verse would open in every script on each of its days. A script that wants it says after its level:
    /// given secret:pref_daily_bible_verse_next_verse_time ""
    /// </summary>
    [Lesson(1)]
    static void KeepAway()
    {
        DailyBibleVerseManager.SeenTodaysVerse = true;
        DailyBibleVerseManager.NextVerseTime = DailyBibleVerseManager.Never;
    }
}
