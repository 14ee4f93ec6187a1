namespace Glyphora.Minigames.Whack;

/// <param name="Incorrect">Whether this is the odd word, which has to be whacked.</param>
public sealed record WhackWord(string Word, bool Incorrect)
{
    public override string ToString() => $"word {Word}, incorrect {Incorrect}";
}

public sealed record WhackLevel(int LevelIndex, List<WhackWord> WhackWords)
{
    const float FirstSeconds = 5, TimerPercentage = 0.99758524f;

    public static float TimeRemaining(int playerLevel) => FirstSeconds * MathF.Pow(TimerPercentage, playerLevel);

    public override string ToString() => $"level {LevelIndex}, words {Json.Write(WhackWords)}";
}

/// <summary>Deals the levels. None comes again, in this visit or a later one, before all have been played.</summary>
public sealed class WhackDataParser
{
    List<WhackLevel> levels = [];
    string? language;

    public static WhackDataParser Instance => Stage.One<WhackDataParser>();

    public WhackLevel GetWhackLevel()
    {
        if (levels.Count == 0 || language != MinigameFiles.Language)
            Initialize();

        var place = Stage.Current.Dice.Next(levels.Count);
        var level = levels[place];
        levels.RemoveAt(place);
        return level;
    }

    void Initialize()
    {
        language = MinigameFiles.Language;
        var file = Json.Read<List<Dictionary<string, string[]>>>(MinigameFiles.Read("whack", "levels"))!;
        levels = [.. file.Select((level, index) => new WhackLevel(index, [.. level["words"]
            .Select((word, place) => new WhackWord(word, Incorrect: place == 0)).Where(word => word.Word != "")]))];
    }
}
