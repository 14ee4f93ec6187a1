using System.Text.Json.Serialization;

namespace Glyphora.Client.Features.DailyVerse;

/// <summary>What is kept of a verse that the player has met.</summary>
public sealed record VerseSave(
    [property: JsonPropertyName("seen")] bool Seen,
    [property: JsonPropertyName("favorited")] bool Favorited,
    [property: JsonPropertyName("timeFavorited")] DateTime TimeFavorited);

// The verses that the player has taken to heart.
public sealed partial class DailyBibleVerseManager
{
    public const string PREF_DAILY_VERSE_SAVE = "pref_daily_bible_verse_daily_verse_save";

    /// <summary>In the order in which they were favoured. Those that the server no longer sends are missing.</summary>
    public IReadOnlyList<VerseData> FavoriteVerseDataList =>
    [
        .. VerseSaves.Where(save => save.Value is { Favorited: true }).OrderBy(save => save.Value!.TimeFavorited)
            .Select(save => AllVerseDataList.FirstOrDefault(verse => CreateDateKeyForSave(verse.DateKey) == save.Key))
            .OfType<VerseData>(),
    ];

    Dictionary<string, VerseSave?> VerseSaves =>
        field ??= Json.Read<Dictionary<string, VerseSave?>>(CPlayerPrefs.GetString(PREF_DAILY_VERSE_SAVE, "{}")) ?? [];

    /// <summary>A member's would end in "_m", but this game has no members.</summary>
    public static string CreateDateKeyForSave(string dateKey) => $"{dateKey}_f";

    public bool GetFavoriteStateFromSave(string dateKey) =>
        VerseSaves.GetValueOrDefault(CreateDateKeyForSave(dateKey)) is { Favorited: true };

    /// <param name="updateFavorite">Without it, a verse that is known stays as it is.</param>
    public void UpdateVerseSave(string dateString, bool favorite, bool seenToday, bool updateFavorite)
    {
        var key = CreateDateKeyForSave(dateString);
        var save = VerseSaves.GetValueOrDefault(key) ?? new(seenToday, favorite, default);
        if (updateFavorite)
            save = new(save.Seen, favorite, favorite ? DateTimeCheat.Now : save.TimeFavorited);

        VerseSaves[key] = save;
        CPlayerPrefs.SetString(PREF_DAILY_VERSE_SAVE, Json.Write(VerseSaves));
        CPlayerPrefs.Save();
    }
}
