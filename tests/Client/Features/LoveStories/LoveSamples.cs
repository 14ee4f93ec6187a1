using Glyphora.Client.Features.LoveStories;

namespace Glyphora.Client.Tests;

sealed class LoveSamples : IPopupSamples
{
    public IEnumerable<Sample> Samples =>
    [
        Sample.Of<TZLoveStoriesPopup>(popup => popup.Handler = With("047")),
        Sample.Of<TZLoveStoriesPopup>(popup =>
        {
            popup.Handler = With("03445");
            popup.Init(new("4", IsDuplicate: true));
        }) with { Seconds = 2 },
        Sample.Of<TZLoveStoriesPopup>(popup => popup.Handler = With("01234578")),
        Sample.Of<TZLoveStoriesPuzzlePopup>(popup => popup.Handler = With("01234578", "01234578", "01234578", "147")),
    ];

    /// <param name="stories">The pieces of each. All but the last are collected.</param>
    static LoveStoriesEventHandler With(params string[] stories)
    {
        var (handler, end) = (new LoveStoriesEventHandler(), DateTimeCheat.UtcNow.AddHours(77));
        new LoveStoriesProgress().Delete();
        handler.Init(new() { Type = LoveStoriesEventHandler.EVENT_ID, TimeEnd = end, TimeExpire = end });
        foreach (var pieces in stories)
        {
            handler.CollectReward();
            foreach (var piece in pieces)
                handler.AddPiece($"{piece}");
        }

        return handler;
    }
}
