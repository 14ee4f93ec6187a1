/*
 * Lists the minigame popups to be sampled, each with a Before step that brings about the state it
 * shows: the list of games takes just Fair.Furnish, while the windows are opened on a WordMemory
 * game entered at the given rank and checkpoint.
 */
using Glyphora.Minigames;
using Glyphora.Minigames.Spare;

namespace Glyphora.Client.Tests;

sealed class FairSamples : IPopupSamples
{
    public IEnumerable<Sample> Samples =>
    [
        Sample.Of<MinigamesPopup>() with { Before = Fair.Furnish },
        In<MinigamesCheckpoint_Window>(rank: 0, checkpoint: 25) with { Seconds = 2 },
        In<MinigamesRankup_Window>(rank: 3, checkpoint: 0),
        In<MinigamesContinue_Window>(rank: 2, checkpoint: 35) with { Seconds = 2 },
        In<MinigamesGameOver_Window>(rank: 4, checkpoint: 50),
        In<MinigamesGameOver_Window>(rank: 0, checkpoint: 0),
        In<MinigamesPause_Window>(rank: 0, checkpoint: 0),
        In<MinigamesRedirect_Window>(rank: 0, checkpoint: 0),
    ];

    static Sample In<T>(int rank, int checkpoint) where T : Popup =>
        Sample.Of<T>() with { Before = () => Fair.Enter("WordMemory", rank, checkpoint, unpaid: rank) };
}
