using System.Text.Json.Serialization;

namespace Glyphora.Client.Features.DailyVerse;

/// <summary>What is stored about a verse that the player has received.</summary>
public sealed record VerseSave(
    [property: JsonPropertyName("seen")] bool Seen,
    [property: JsonPropertyName("favorited")] bool Favorited,
    [property: JsonPropertyName("timeFavorited")] DateTime TimeFavorited);

// The player's favourite verses.
public sealed partial class DailyBibleVerseManager
{
    public const string PREF_DAILY_VERSE_SAVE = "pref_daily_bible_verse_daily_verse_save";

    /// <summary>
    /// The favourites in the order in which the player chose them, without those that the server no longer sends.
    /// </summary>
    public IReadOnlyList<VerseData> FavoriteVerseDataList =>
    [
        .. VerseSaves.Where(save => save.Value is { Favorited: true }).OrderBy(save => save.Value!.TimeFavorited)
            .Select(save => AllVerseDataList.FirstOrDefault(verse => CreateDateKeyForSave(verse.DateKey) == save.Key))
            .OfType<VerseData>(),
    ];

    /// <summary>
    /// The day of the player's first verse. A server that has met them later would send only those that came since.
    /// </summary>
    string FirstDateKey => VerseSaves.Keys.Min(StringComparer.Ordinal)?.Split('_')[0] ?? TodaysDateKey;

    Dictionary<string, VerseSave?> VerseSaves =>
        field ??= Json.Read<Dictionary<string, VerseSave?>>(CPlayerPrefs.GetString(PREF_DAILY_VERSE_SAVE, "{}")) ?? [];

    /// <summary>
    /// The key under which a verse is stored. The f stands for players without a membership, which is everybody here.
    /// </summary>
    public static string CreateDateKeyForSave(string dateKey) => $"{dateKey}_f";

    public bool GetFavoriteStateFromSave(string dateKey) =>
        VerseSaves.GetValueOrDefault(CreateDateKeyForSave(dateKey)) is { Favorited: true };

    /// <param name="updateFavorite">If false, a verse that is already stored stays as it is.</param>
    public void UpdateVerseSave(string dateString, bool favorite, bool seenToday, bool updateFavorite)
    {
        var key = CreateDateKeyForSave(dateString);
        var save = VerseSaves.GetValueOrDefault(key) ?? new(seenToday, favorite, default);
        if (updateFavorite)
            save = new(save.Seen, favorite, favorite ? DateTimeCheat.Now : save.TimeFavorited);

        VerseSaves[key] = save;
        var first = CreateDateKeyForSave(FirstDateKey);
        foreach (var (old, _) in VerseSaves.Where(other => other.Value is not { Favorited: true }).ToList())
        {
            if (old != first && old != key)
                VerseSaves.Remove(old);
        }

        CPlayerPrefs.SetString(PREF_DAILY_VERSE_SAVE, Json.Write(VerseSaves));
    }
}
