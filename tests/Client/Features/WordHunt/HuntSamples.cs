using Glyphora.Client.Features.WordHunt;

namespace Glyphora.Client.Tests;

sealed class HuntSamples : IPopupSamples
{
    const string Data = """
        { "economy": { "theme": "Vegetables", "picture": "vegetables", "color": "GREEN", "reward": { "coins": 400 },
          "word_list": ["PEA", "BEAN", "CORN", "ONION", "CARROT", "POTATO", "PEPPER", "GARLIC", "CELERY", "SPINACH"] } }
        """;

    public IEnumerable<Sample> Samples => [With(found: 4, hours: 77), With(found: 10, hours: 77), With(7, hours: -1)];

    static Sample With(int found, int hours) =>
        Sample.Of<WordHuntPopup>(popup => popup.Setup(Hunting(found, hours))) with { IsEnglishOnly = true };

    static WordHuntEvent Hunting(int found, int hours)
    {
        var hunt = new WordHuntEvent();
        hunt.Init(new() { Id = found, TimeEnd = DateTimeCheat.UtcNow.AddHours(hours), EventDataJson = Data });
        hunt.Progress.Collected.AddRange(hunt.Hunt.Words.Take(found));
        return hunt;
    }
}
