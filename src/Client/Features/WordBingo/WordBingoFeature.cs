using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.WordBingo;

/// <summary>
/// A live event. Balls lie on words of the board. Those that the player wins are called on a bingo card, and a complete
/// line pays coins.
/// </summary>
public sealed class WordBingoFeature : Feature
{
    public override bool IsInProduct => Meta.SupportsEvents;

    static BingoEventHandler? Bingo => BingoEventHandler.Instance;

    protected override void Register()
    {
        TavroEventsController.Add<BingoEventHandler>(BingoEventHandler.EVENT_ID, trackingName: "Bingo");
        EventPrefabsConfig.Add<TZEventButtonV2_WordBingo>(BingoEventHandler.EVENT_ID);
        Pictures.Add(BingoArt.Picture, BingoArt.Emblem);
        GameFlow.Current.OnReportingCoinsSpent.Add(ReportBallLevel);
        Facts.Tell("ball", () => Bingo?.BallWord is { } word ? [word] : Array.Empty<string>());
        Facts.Tell("balls", () => Bingo?.Progression.BallsCollected ?? 0);
        Facts.Tell("called", () => Bingo?.Progression.Balls.Count ?? 0);
        Facts.Tell("bingos", () => Bingo?.Progression.BingoCalls ?? 0);
    }

    static void ReportBallLevel(SpendReport spend)
    {
        if (Bingo != null)
            spend.Properties["Bingo Ball Level"] = Bingo.HasMovingItem;
    }
}
