using Glyphora.Client.Features.PuzzleTime;

namespace Glyphora.Client.Tests;

sealed class PuzzleSamples : IPopupSamples
{
    public IEnumerable<Sample> Samples =>
    [
        Sample.Of<TZPuzzleProgressPopup>(popup => popup.Handler = With(0, 4, 5, 6, 7)),
        Sample.Of<TZPuzzleCompletePopup>(popup => popup.Handler = With([.. Enumerable.Range(0, 9)])),
        Sample.Of<TZPuzzlePieceCollectedPopup>(popup => popup.Setup(With(0))),
        Sample.Of<TZPuzzlePieceCollectedPopup>(popup => popup.Setup(With(4))),
    ];

    /// <summary>The middle piece has just been rolled.</summary>
    static PuzzleCollectionHandler With(params int[] pieces)
    {
        var handler = new PuzzleCollectionHandler();
        handler.Init(new()
        {
            Type = PuzzleCollectionHandler.PUZZLE_COLLECTION_EVENT_ID,
            ServerTimestamp = pieces.Sum() + 1,
            TimeEnd = DateTimeCheat.UtcNow.AddHours(77),
            EventDataJson =
                """{ "economy": { "puzzles": ["academy"], "revision": { "b_c_rew": 100, "max_rew": 150 } } }""",
        });
        Array.ForEach(pieces, handler.AddNewPieceToPuzzle);
        handler.NewPuzzlePieces = [];
        Stage.Settings.SetInt("pzl_pc_rolled", 4);
        return handler;
    }
}
