using Glyphora.Client.Features.DailyVerse;

namespace Glyphora.Client.Tests;

sealed class VerseSamples : IPopupSamples
{
    const string Pictures = "content/qotd/Glyphora/original";

    public IEnumerable<Sample> Samples => new[]
    {
        Sample.Of<DailyBibleVersePopup>(popup => popup.UpdateUI(Verses.FreeVerse!, null, notDailyVerse: false)),
        Sample.Of<DailyBibleVerseCollectionPopup>(),
    }.Select(sample => sample with { IsEnglishOnly = true, Before = Receive });

    static DailyBibleVerseManager Verses =>
        DailyBibleVerseManager.Instance ?? new SceneObject("Verses").Add<DailyBibleVerseManager>();

    /// <summary>Every landscape, with the longest verse.</summary>
    static void Receive()
    {
        var longest = Json.ReadList(Stage.Resources.Text("game/features/daily-verse/verses"))!
            .Cast<Dictionary<string, object?>>().MaxBy(verse => $"{verse["quote"]}".Length)!;
        var quotes = new SortedDictionary<string, object>();
        var kept = Directory.CreateDirectory(ImageRequest.StorageImgPath);
        foreach (var (age, file) in Directory.GetFiles(Path.Combine(Assets.Folder, Pictures)).Order().Index())
        {
            var name = Path.GetFileName(file);
            File.Copy(file, Path.Combine(kept.FullName, name), overwrite: true);
            quotes[$"{DateTimeCheat.Today.AddDays(-age):yyyy-MM-dd}"] =
                new[] { new { i = name, q = longest["quote"], t = longest["reference"] } };
        }

        Verses.OnServerDataLoaded(new(Json.ReadObject(Json.Write(new { success = true, quotes }))));
    }
}
