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

    /// <summary>
    /// The coins that the player has got for their rung when an operator took the run out. If it goes on, a higher rung
    /// pays what it has more.
    /// </summary>
    public int Paid { get; set; }

    public override void LoadFromJSON()
    {
        if (Read<PrizeLadderProgress>(Key) is { } stored)
        {
            EventId = stored.EventId;
            LevelsCompleted = stored.LevelsCompleted;
            SavedLanguage = stored.SavedLanguage;
            Paid = stored.Paid;
        }
    }

    public override void SaveToJSON() => Write(Key, new
    {
        eventId = EventId,
        levelsCompleted = LevelsCompleted,
        savedLanguage = SavedLanguage,
        paid = Paid,
    });

    public override void Delete() => DeleteKey(Key);

    /// <summary>Keeps the progress in a run. Another run begins on the ground.</summary>
    public void Follow(int run)
    {
        if (run != EventId)
            (EventId, LevelsCompleted, Paid) = (run, 0, 0);
        Keep();
    }
}
