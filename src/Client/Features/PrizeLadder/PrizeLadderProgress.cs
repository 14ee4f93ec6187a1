using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Features.PrizeLadder;

/// <summary>Stores the run of the event, and the rung that the player has reached.</summary>
public sealed class PrizeLadderProgress() : EventProgression(Key)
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
        {
            EventId = stored.EventId;
            LevelsCompleted = stored.LevelsCompleted;
            SavedLanguage = stored.SavedLanguage;
        }
    }

    public override void SaveToJSON() =>
        Write(Key, new { eventId = EventId, levelsCompleted = LevelsCompleted, savedLanguage = SavedLanguage });

    public override void Delete() => DeleteKey(Key);

    /// <summary>Ends the run. The player gets the coins of their rung, which is saved together with the end.</summary>
    public void Settle()
    {
        var win = PrizeLadderEcon.WinOf(LevelsCompleted);
        EventId = 0;
        LevelsCompleted = 0;
        Delete();
        if (win == 0)
            return;

        CurrencyController.CreditBalance(win, PrizeLadderEcon.Source);
    }
}
