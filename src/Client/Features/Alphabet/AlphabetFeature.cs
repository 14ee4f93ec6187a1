/*
 * Connects the letter collection to the rest of the game. Register creates the manager and adds
 * the pictures, the lobby entry, the popup step, the announcement and the reports. The callbacks
 * that it hands over run later and read the manager's state at that moment, so they check for
 * themselves whether the player has the feature or the level has a tile.
 */
using static Glyphora.Client.Features.Alphabet.Alphabet2Manager;

namespace Glyphora.Client.Features.Alphabet;

/// <summary>
/// Puts letter tiles on the board. The tiles that the player collects fill a box, and the letters of full boxes
/// complete a collection of words.
/// </summary>
public sealed class AlphabetFeature : Feature
{
    public override bool IsInProduct => Meta.SupportsAlphabet;

    /// <summary>
    /// Holds only after Register has added the manager.
    /// </summary>
    static Alphabet2Manager Letters => Alphabet2Manager.Instance!;

    protected override void Register()
    {
        AddManager<Alphabet2Manager>();
        Chip.AddPictures();
        Lobby.Add(LobbyEntry.Alphabet, UnlockableUIAlphabet.Build);
        AutoPopups.Add(PopupStep.Alphabet, ShowBoxIfDue);
        // The level is worked out when it is asked for, and is null while the collection isn't
        // offered, for example in a language without words.
        TZTaskController.Add(
            Announced.Alphabet, "unlock_alphabet", "Alphabet",
            () => IsOffered ? App.GetGameEcon().AbUnlockLevel : null);
        GameFlow.Current.OnReportingLevel.Add(ReportLevel);
        GameFlow.Current.OnReportingCoinsSpent.Add(ReportSpend);

        Facts.Tell("tile", () => Letters.TileWord is { } word ? [word] : Array.Empty<string>());
        // Answers of the board's lines that are still hidden, without the word that has the tile.
        Facts.Tell("beside tile", () => WordRegion.Instance?.Lines
            .Where(line => !line.IsShown && line.Answer != Letters.TileWord).Select(line => line.Answer));
        Facts.Tell("box", () => Letters.GetCurrentCollectionBox.Count);
        Facts.Tell("collection", () => Letters.GetCurrentCollection());
        Facts.Tell("collected", () => Letters.GetCurrentCollectionProgress.Sum(entry => entry.Count('1')));
        Facts.Tell("payout", () => Letters.GetCurrentRewardAmount());
    }

    /// <summary>
    /// Tells whether a popup was shown. A full box goes first and alone; otherwise letters won with
    /// keys are tried, and those of a purchase only if that showed nothing.
    /// </summary>
    static bool ShowBoxIfDue()
    {
        if (!IsAvailable || !CanAddGameplayTile)
            return false;

        return Letters.IsCollectionBoxFull
            ? TZWindowManager.Instance?.ShowUGUIMonolith<TZAlphabetCollectionBoxPopup>() != null
            : WonLetters.OfKeys.Show(showNext: false) || WonLetters.OfPurchase.Show(showNext: false);
    }

    static void ReportLevel(Dictionary<string, object?> report)
    {
        // The pattern covers both a missing manager and a level without a tile; the report then
        // stays as it is.
        if (Alphabet2Manager.Instance is not { IsCurrentLevelWithTile: true } letters)
            return;

        var tile = letters.GetLevelTracking();
        report["Alphabet Tile Earned"] = tile["collected"];
        report["Alphabet Tile Rarity"] = tile["rarity"];
    }

    static void ReportSpend(SpendReport spend)
    {
        // IsAvailable also proves that the manager exists, which Letters takes for granted.
        if (IsAvailable)
            spend.Properties["Alphabet Tile Available "] = Letters.CurrentCollectionLetter != "";
    }
}
