namespace Glyphora.Client.Features.Alphabet;

/// <summary>
/// The collection's entry in the lobby. It shows how many letters are in the box, and a mark when the prize is ready.
/// </summary>
static class UnlockableUIAlphabet
{
    static GameEcon Econ => App.GetGameEcon();

    static bool FeatureHidden => !Alphabet2Manager.IsOffered || Econ.AlphButtonDisplayLevel < 0;

    public static void Build(LobbySpot spot)
    {
        var button = spot.Button(Chip.Emblem, () => spot.Open<TZAlphabetCollectionPopup>());
        spot.Name("alphabet_upper", "ALPHABET");
        var level = Alphabet2Manager.IsAvailable ? 0 : Econ.AbUnlockLevel;
        spot.Unlock(shownFrom: Math.Min(Econ.AlphButtonDisplayLevel, level), level);
        spot.ShowWhile(() => !FeatureHidden, refresh: () =>
        {
            if (Alphabet2Manager.Available is not { } letters)
                return;

            button.Note = $"{letters.GetCurrentCollectionBox.Count}/{Alphabet2Manager.TilesPerCollectionBox}";
            button.Badge = letters.IsCurrentCollectionComplete ? "!" : "";
        });
    }
}
