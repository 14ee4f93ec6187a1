/*
 * Lets a tester hurry the letter collection along and look at its state. The buttons call the
 * QAHACK methods of Alphabet2Manager, which do the work; the displays read from that manager or
 * from the player's properties. The page holds nothing itself and has to work while no manager
 * exists.
 */
using Glyphora.Client.Features.Alphabet;

namespace Glyphora.Debug;

[Page("Alphabet2 Hacks")]
public sealed class SROptions_Alphabet : VelmoraSROptionsParent<SROptions_Alphabet>
{
    const string TimeSavers = "Time Savers", Econ = "Econ", Display = "Display";
    /// <summary>
    /// Shared by all options here, so the order number doesn't tell them apart.
    /// </summary>
    const int Order = 10;

    /// <summary>
    /// May be null: buttons then do nothing, the switch reads false and the displays show null or
    /// "None".
    /// </summary>
    static Alphabet2Manager? Letters => Alphabet2Manager.Instance;

    static PlayerProperties Me => App.Player.Properties;

    [Option(TimeSavers, "Collect Displayed Tile", Order)]
    public void GetLetterTile() => Letters?.QAHACK_GetTile();

    [Option(TimeSavers, "Add Tile (empty board only)", Order)]
    public void AddLetterTile() => Letters?.QAHACK_AddTile();

    [Option(TimeSavers, "Fill and Collect Box", Order)]
    public void GetFullBox() => Letters?.QAHACK_FillBoxAndCollect();

    [Option(TimeSavers, "Complete Collection", Order)]
    public void GetFullCollection() => Letters?.QAHACK_CompleteCurrentCollection();

    [Option(Econ, "Sample Tile Draws Until Complete", Order)]
    public void RunSample() => Letters?.QAHACK_SampleTileCollection();

    [Option(Econ, "Always Post-Level Tile", Order)]
    public bool AlwaysPostLevel
    {
        get => Letters?.QAHACK_AlwaysPostLevelTile == true;
        set => Letters?.QAHACK_AlwaysPostLevelTile = value;
    }

    [Option(Display, "Current Displayed Tile", Order)]
    public string CurrentTile
    {
        get
        {
            // A missing manager and a missing letter both become "" and show as " : None". That
            // also makes the "Letters!" below sound, since a letter that isn't empty can only have
            // come from a manager.
            var letter = Letters?.CurrentCollectionLetter ?? "";
            return $"{letter} : {(letter == "" ? "None" : Letters!.GetRarity(letter))}";
        }
    }

    [Option(Display, "Current Box", Order)]
    public string? CurrentBox => Write(Letters?.GetCurrentCollectionBox);

    [Option(Display, "Current Progress", Order)]
    public string? CurrentProg => Write(Letters?.GetCurrentCollectionProgress);

    /// <summary>
    /// This and the index come from the player's properties, so they can be read without a manager.
    /// </summary>
    [Option(Display, "Current Collection Language", Order)]
    public string CurrentLang => Me.AbCurrentLanguage;

    [Option(Display, "Current Collection Index", Order)]
    public int CurrentCollectionIndex => Me.AbCurrentCollectionIndex;

    [Option(Display, "Current Level Tracking", Order)]
    public string? CurrentLevelIndex => Write(Letters?.GetLevelTracking());

    /// <summary>
    /// Null stays null and isn't printed as JSON, so a missing manager leaves no text.
    /// </summary>
    static string? Write(object? value) => value == null ? null : PrettyPrint.PrintJSON(value);
}
