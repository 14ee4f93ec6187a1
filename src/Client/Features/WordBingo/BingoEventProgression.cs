using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Features.WordBingo;

/// <summary>The player's card and balls.</summary>
public sealed class BingoEventProgression() : EventProgression(Key)
{
    const string Key = "BINGO_EVENT_PROGRESSION";

    public int CurrentEventId { get; set; }

    /// <summary>The numbers on the card, row by row.</summary>
    public int[] CurrentCard { get; private set; } = BingoCard.Deal();

    /// <summary>The numbers that were called on this card, in their order.</summary>
    public List<int> Balls { get; } = [];

    /// <summary>How many balls the player has won that weren't called yet.</summary>
    public int BallsCollected { get; set; }

    /// <summary>
    /// How many balls the player has collected in this level. They are won when the level is finished.
    /// </summary>
    public int CurrentLevelBalls { get; set; }

    /// <summary>How many cards have paid.</summary>
    public int BingoCalls { get; set; }

    public int LastProgressTimestamp { get; set; }

    /// <summary>Whether the stored card belongs to this run.</summary>
    public static bool IsOf(int run) =>
        new JsonDictionary(Json.ReadObject(Stage.Settings.GetString(Key))).GetInt("event") == run;

    public void NewCard()
    {
        CurrentCard = BingoCard.Deal();
        Balls.Clear();
    }

    public override void LoadFromJSON()
    {
        if (Json.ReadObject(Stage.Settings.GetString(Key)) is not { } members)
            return;

        var stored = new JsonDictionary(members);
        CurrentEventId = stored.GetInt("event");
        BingoCalls = stored.GetInt("bingoCalls");
        BallsCollected = stored.GetInt("ballsColl");
        CurrentLevelBalls = stored.GetInt("clBallsColl");
        LastProgressTimestamp = stored.GetInt("lastProgression");
        if (Numbers("card") is var card && !BingoCard.IsSound(card))
        {
            Log.Warning("The stored bingo card can't be read, and a new one is dealt.");
            return;
        }

        CurrentCard = card;
        Balls.AddRange(Numbers("balls").Where(ball => ball is > 0 and <= BingoCard.AvailableBalls).Distinct());

        int[] Numbers(string name) =>
            [.. (stored.GetList(name) ?? []).Select(each => Json.As<int>(each) ?? -1)];
    }

    public override void SaveToJSON() => Write(Key, new Dictionary<string, object?>
    {
        ["event"] = CurrentEventId,
        ["card"] = CurrentCard,
        ["balls"] = Balls,
        ["ballsColl"] = BallsCollected,
        ["clBallsColl"] = CurrentLevelBalls,
        ["bingoCalls"] = BingoCalls,
        ["lastProgression"] = LastProgressTimestamp,
    });

    public override void Delete() => DeleteKey(Key);
}
