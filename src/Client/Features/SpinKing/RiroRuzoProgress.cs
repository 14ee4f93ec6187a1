using System.Text.Json.Serialization;
using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Features.SpinKing;

/// <param name="InitialBaseSpins">A run begins with so many.</param>
/// <param name="MaxBankedSpins">Pieces fill the bank up to here; purchases go beyond.</param>
/// <param name="EventMaxSpins">After so many the event is completed.</param>
public sealed record RiroRuzoEcon(int InitialBaseSpins = 5, int MaxBankedSpins = 10, int EventMaxSpins = 250)
{
    /// <summary>A full bank opens the press by itself, at most once in so many levels.</summary>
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

public sealed class RiroRuzoProgress : EventProgression
{
    public const string PREF_KEY_RIRORUZO_PROG = "evt_skmad_prg";

    [JsonPropertyName("eventId")] public int EventId { get; set; }

    [JsonPropertyName("bankedSpins")] public int BankedSpins { get; set; }

    /// <summary>The spins that were played.</summary>
    [JsonPropertyName("span")] public int Span { get; set; }

    /// <summary>The level that the piece was laid on.</summary>
    [JsonPropertyName("lastLevel")] public int LastLevel { get; set; }

    [JsonPropertyName("lastPopupShowLevel")] public int LastPopupShowLevel { get; set; } = -1;

    [JsonPropertyName("spinWordIndex")] public int SpinWordIndex { get; set; } = -1;

    /// <summary>Beyond its word when the piece is lost.</summary>
    [JsonPropertyName("spinLetterIndex")] public int SpinLetterIndex { get; set; } = -1;

    /// <summary>It is collected, and goes into the bank when the level is over.</summary>
    [JsonPropertyName("obtainedSpinPiece")] public bool ObtainedSpinPiece { get; set; }

    [JsonPropertyName("savedLanguage")] public string SavedLanguage { get; set; } = "";

    public static RiroRuzoProgress Load() => Read<RiroRuzoProgress>(PREF_KEY_RIRORUZO_PROG) ?? new();

    public override void SaveToJSON() => Write(PREF_KEY_RIRORUZO_PROG, this);

    public override void Delete() => DeleteKey(PREF_KEY_RIRORUZO_PROG);

    public void ResetLevelPieceData() => (SpinWordIndex, SpinLetterIndex, ObtainedSpinPiece) = (-1, -1, false);

    /// <summary>
    /// Within a run spins are only played or gained, so the server's counts are taken only when they are further on.
    /// </summary>
    /// <param name="server">Empty for a newcomer to the run, who gets the starting spins.</param>
    /// <returns>Whether the server doesn't know the present counts.</returns>
    public bool ParsePlayerProgressFromServer(int run, JsonDictionary server, int startingSpins)
    {
        var isNewRun = run != EventId;
        if (isNewRun)
        {
            (EventId, BankedSpins, Span, LastLevel) = (run, startingSpins, 0, 0);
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
