using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Features.PrizeLadder;

/// <summary>The rung that the player stands on, and in which run.</summary>
public sealed class PrizeLadderProgress : EventProgression
{
    const string Key = "evt_przlad_prg";

    public int EventId { get; set; }

    public int LevelsCompleted
    {
        get;
        set => field = Math.Clamp(value, 0, PrizeLadderEcon.NumTiers);
    }

    public string SavedLanguage { get; set; } = "";

    public override void LoadFromJSON()
    {
        if (Read<PrizeLadderProgress>(Key) is { } stored)
            (EventId, LevelsCompleted, SavedLanguage) = (stored.EventId, stored.LevelsCompleted, stored.SavedLanguage);
    }

    public override void SaveToJSON() =>
        Write(Key, new { eventId = EventId, levelsCompleted = LevelsCompleted, savedLanguage = SavedLanguage });

    public override void Delete() => DeleteKey(Key);

    /// <summary>The run is over: the player gets what their rung is worth, in the save that forgets it.</summary>
    public void Settle()
    {
        var win = PrizeLadderEcon.WinOf(LevelsCompleted);
        (EventId, LevelsCompleted) = (0, 0);
        Delete();
        if (win == 0)
            return;

        CurrencyController.CreditBalance(win, PrizeLadderEcon.Source);
    }
}
