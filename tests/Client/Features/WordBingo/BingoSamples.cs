using Glyphora.Client.Features.WordBingo;

namespace Glyphora.Client.Tests;

sealed class BingoSamples : IPopupSamples
{
    public IEnumerable<Sample> Samples =>
    [
        With(1, bingo => bingo.Progression.Balls.AddRange(Enumerable.Range(1, 18).Select(i => i * 4))),
        With(2, bingo => bingo.Progression.BallsCollected = 12) with { Seconds = 5.3 },
        With(3, bingo => bingo.HACKGrantBingo()) with { Seconds = 5.5 },
    ];

    static Sample With(int run, Action<BingoEventHandler> play) => Sample.Of<BingoEventPopup>(popup =>
    {
        var (handler, end) = (new BingoEventHandler(), DateTimeCheat.UtcNow.AddHours(77));
        handler.Init(new() { Id = run, TimeEnd = end, TimeExpire = end });
        play(handler);
        popup.Handler = handler;
    });
}
