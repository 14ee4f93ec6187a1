using System.Text.Json.Serialization;
using Glyphora.Client.Features.LiveEvents;
using SkiaSharp;

namespace Glyphora.Client.Features.LoveStories;

public sealed record LoveStoriesEcon(int RedrawCost, int BaseCoinReward, int DuplicateRewardIncrement)
{
    public static LoveStoriesEcon Read()
    {
        var econ = App.GetGameEcon();
        return new(econ.LsRedrawCost, econ.LsBaseCoinReward, econ.LsDuplicateRewardIncrement);
    }
}

/// <summary>A story, told by a square picture of two animals.</summary>
public sealed record LoveStoriesPuzzleAssets(string ID)
{
    /// <summary>Loads the picture, which the caller has to dispose of. It is decoded when it is drawn.</summary>
    public SKImage? LoadPicture() => SKImage.FromEncodedData(Stage.Resources.Data($"game/features/love-stories/{ID}"));
}

public static class LoveStoriesPuzzleAssetsConfig
{
    public static readonly IReadOnlyList<LoveStoriesPuzzleAssets> AllAssets =
    [
        new("swans"), new("rabbits"), new("hedgehogs"), new("penguins"), new("elephants"),
        new("parrots"), new("flamingos"), new("cats"), new("otters"), new("fish"),
    ];

    public static LoveStoriesPuzzleAssets? GetPuzzleAsset(string? id) =>
        AllAssets.FirstOrDefault(story => story.ID == id);

    public static LoveStoriesPuzzleAssets? GetRandomAssets(IEnumerable<string> excepts) =>
        AllAssets.ExceptBy(excepts, story => story.ID).ToList() is { Count: > 0 } left
            ? left[Stage.Current.Dice.Next(left.Count)]
            : null;
}

/// <summary>What is stored about one run of the event.</summary>
public sealed class LoveStoriesProgress() : EventProgression(Key)
{
    const string Key = "evt_lovestories_prg";

    [JsonPropertyName("eventId")] public int EventId { get; set; }

    /// <summary>When the run began, in minutes. All runs have the same id.</summary>
    [JsonPropertyName("eventTimestamp")] public int EventTimestamp { get; set; }

    [JsonPropertyName("leftHearts")] public int LeftHearts { get; set; } = LoveStoriesEventHandler.HeartMax;

    /// <summary>The level to which the hearts belong.</summary>
    [JsonPropertyName("playingLevel")] public int PlayingLevel { get; set; }

    [JsonPropertyName("workingPieces")] public List<PuzzleProgress> WorkingPieces { get; set; } = [];

    public static int TimestampOf(DateTime start) => (int)(JsonDictionary.TotalSeconds(start) / 60);

    /// <summary>Whether the player has been in the run that began then.</summary>
    public static bool HasBegun(DateTime start) => Of(start) != null;

    /// <summary>Whether a story of the run that began then is complete and not paid.</summary>
    public static bool HasToPay(DateTime start) => Of(start)?.WorkingPieces?.Exists(
        story => story is { Completed: true, CollectedReward: false }) == true;

    public PuzzleProgress? GetProgress(string id) => WorkingPieces.Find(story => story.ID == id);

    public override void LoadFromJSON()
    {
        if (Read<LoveStoriesProgress>(Key) is not { } stored)
            return;

        EventId = stored.EventId;
        EventTimestamp = stored.EventTimestamp;
        PlayingLevel = stored.PlayingLevel;
        LeftHearts = Math.Clamp(stored.LeftHearts, 0, LoveStoriesEventHandler.HeartMax);
        WorkingPieces = stored.WorkingPieces?.FindAll(IsSound) ?? [];

        static bool IsSound(PuzzleProgress? story) =>
            story?.FinishedPieces != null && LoveStoriesPuzzleAssetsConfig.GetPuzzleAsset(story.ID) != null;
    }

    static LoveStoriesProgress? Of(DateTime start) =>
        Read<LoveStoriesProgress>(Key) is { } stored && stored.EventTimestamp == TimestampOf(start) ? stored : null;

    public override void SaveToJSON() => Write(Key, this);

    public override void Delete() => DeleteKey(Key);

    /// <summary>A story that the player has begun.</summary>
    public sealed class PuzzleProgress(string id)
    {
        public string ID => id;

        /// <summary>How often each piece has been won.</summary>
        [JsonPropertyName("finishedPieces")]
        public Dictionary<string, int> FinishedPieces { get; set; } =
            new() { [LoveStoriesEventHandler.FirstOpenPieceIndex] = 1 };

        public bool Completed { get; set; }
        public bool CollectedReward { get; set; }
    }
}
