using System.Text.Json.Serialization;
using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Features.SpinKing;

/// <param name="InitialBaseSpins">The spins that the player has at the beginning of a run.</param>
/// <param name="MaxBankedSpins">How many spins from levels the bank can have. Purchases can add more.</param>
/// <param name="EventMaxSpins">How many spins can be played in one run.</param>
public sealed record RiroRuzoEcon(int InitialBaseSpins = 5, int MaxBankedSpins = 10, int EventMaxSpins = 250)
{
    /// <summary>A full bank opens the press by itself, but at most once in this many levels.</summary>
    public const int LevelsShowPopup = 5;

    public static RiroRuzoEcon Of(JsonDictionary economy)
    {
        var usual = new RiroRuzoEcon();
        return new(
            economy.Setting("ibs", usual.InitialBaseSpins),
            economy.Setting("mbs", usual.MaxBankedSpins),
            economy.Setting("ems", usual.EventMaxSpins));
    }
}

public sealed class RiroRuzoProgress() : EventProgression(PREF_KEY_RIRORUZO_PROG)
{
    public const string PREF_KEY_RIRORUZO_PROG = "evt_skmad_prg";

    public static readonly BoughtStock BoughtSpins = new("evt_skmad_bought");

    [JsonPropertyName("eventId")] public int EventId { get; set; }

    /// <summary>The spins in the bank that were won, or given at the start.</summary>
    [JsonPropertyName("bankedSpins")] public int WonSpins { get; set; }

    /// <summary>All spins that the player can play.</summary>
    [JsonIgnore]
    public int BankedSpins
    {
        get => WonSpins + BoughtSpins.Count;
        set
        {
            BoughtSpins.KeepAtMost(value);
            WonSpins = value - BoughtSpins.Count;
        }
    }

    /// <summary>How many spins were played.</summary>
    [JsonPropertyName("span")] public int Span { get; set; }

    /// <summary>The level on which the spin was laid.</summary>
    [JsonPropertyName("lastLevel")] public int LastLevel { get; set; }

    [JsonPropertyName("lastPopupShowLevel")] public int LastPopupShowLevel { get; set; } = -1;

    [JsonPropertyName("spinWordIndex")] public int SpinWordIndex { get; set; } = -1;

    /// <summary>The cell of the spin. If the spin is lost, this is beyond the end of the word.</summary>
    [JsonPropertyName("spinLetterIndex")] public int SpinLetterIndex { get; set; } = -1;

    /// <summary>Whether the player has collected the spin. It goes into the bank at the end of the level.</summary>
    [JsonPropertyName("obtainedSpinPiece")] public bool ObtainedSpinPiece { get; set; }

    [JsonPropertyName("savedLanguage")] public string SavedLanguage { get; set; } = "";

    public static RiroRuzoProgress Load() => Read<RiroRuzoProgress>(PREF_KEY_RIRORUZO_PROG) ?? new();

    public override void SaveToJSON() => Write(PREF_KEY_RIRORUZO_PROG, this);

    public override void Delete() => DeleteKey(PREF_KEY_RIRORUZO_PROG);

    public void ResetLevelPieceData()
    {
        SpinWordIndex = -1;
        SpinLetterIndex = -1;
        ObtainedSpinPiece = false;
    }

    /// <summary>
    /// Takes over the server's numbers if they are newer. Within a run, spins are only won or played, so higher numbers
    /// are newer.
    /// </summary>
    /// <param name="server">
    /// The server's numbers; empty if the player is new to this run, and gets the starting spins.
    /// </param>
    /// <returns>Whether the server has to be told the current numbers.</returns>
    public bool ParsePlayerProgressFromServer(int run, JsonDictionary server, int startingSpins)
    {
        var isNewRun = run != EventId;
        if (isNewRun)
        {
            EventId = run;
            WonSpins = startingSpins;
            Span = 0;
            LastLevel = 0;
            ResetLevelPieceData();
        }

        if (!server.Contains("spins"))
            return true;

        var told = (Span: server.GetInt("span", Span), Spins: server.GetInt("spins", BankedSpins));
        if (isNewRun || told.CompareTo((Span, BankedSpins)) > 0)
            (Span, BankedSpins) = told;
        return told != (Span, BankedSpins);
    }
}
