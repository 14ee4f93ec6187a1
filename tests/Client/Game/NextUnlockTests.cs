/*
 * Checks which feature TZTaskController.NextUnlockable names for a player's level, language and
 * picker count, with the three features listed in the Features override as candidates.
 */
using Glyphora.Client.Features.Alphabet;
using Glyphora.Client.Features.Goals;

namespace Glyphora.Client.Tests;

public sealed class NextUnlockTests : GuestFixture
{
    protected override IEnumerable<Feature> Features =>
        [new HintsFeature(), new GoalsFeature(), new AlphabetFeature()];

    /// <summary>
    /// At level 3 the picker count decides: with 0 the hint is named, with 1 it is passed over for
    /// Goals.
    /// </summary>
    [Theory]
    [InlineData(2, "en", 0, null)]
    [InlineData(3, "en", 0, "Picker Hint")]
    [InlineData(3, "en", 1, "Goals")]
    [InlineData(25, "en", 1, "Alphabet")]
    [InlineData(100, "en", 1, null)]
    [InlineData(3, "es", 1, "el alfabeto")]
    [InlineData(3, "de", 1, null)]
    public void It_names_the_next_that_this_player_will_get(int level, string language, int pickers, string? next)
    {
        StartManagers();
        (Player.Level, Localization.Instance.CurrentLanguage, Econ.HintPickerEnabled) = (level, language, true);
        Player.CreditPickerHints(pickers);
        Assert.Equal(next, TZTaskController.NextUnlockable?.Name);
    }
}
