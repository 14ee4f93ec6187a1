namespace Glyphora.Client;

// This part has what the player's record keeps of the wild weekend.
public sealed partial class PlayerProperties
{
    /// <summary>The run of the event to which the other two belong.</summary>
    [SoftSaved("www_ts", Missing = 0), HardSaved("www_ts", Trusted.Yes)]
    public int WWWServerTimestamp { get; set; } = -1;

    /// <summary>How many levels the player has finished.</summary>
    [SoftSaved("www_prg", Missing = 0), HardSaved("www_prg", Trusted.Yes)]
    public int WWWEventProgress { get; set; } = -1;

    [SoftSaved("www_col"), HardSaved("www_col", Trusted.Yes)]
    public int WWWEventCollectedNumber { get; private set; }

    /// <summary>The award has been paid.</summary>
    public bool WWWEventCollected
    {
        get => WWWEventCollectedNumber == 1;
        set => WWWEventCollectedNumber = value ? 1 : 0;
    }
}
