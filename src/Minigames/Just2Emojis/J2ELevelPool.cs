namespace Glyphora.Minigames.Just2Emojis;

/// <summary>The levels that can still be drawn in this visit. When few are left, all come back.</summary>
public sealed class J2ELevelPool
{
    const int FewestLeft = 10;

    readonly List<J2ELevel> levels = [], removedLevels = [];
    readonly List<Entry> entries;
    bool hasAdded;

    /// <param name="levelFile">A JSON list of answers with their pictures. What can't be played is skipped.</param>
    public J2ELevelPool(string levelFile)
    {
        entries = [.. (Json.ReadList(levelFile) ?? []).Select(Read).OfType<Entry>()];
        LoadData();
    }

    /// <summary>Draws a level. If it has too many letters another one is drawn, but not for ever.</summary>
    public J2ELevel Draw(int mostLetters)
    {
        var drawn = levels.Draw();
        for (var redraws = 0; redraws < levels.Count && drawn.LettersSet.Count > mostLetters; redraws++)
            drawn = levels.Draw();

        if (hasAdded)
            removedLevels.Add(drawn);
        hasAdded = true;
        levels.Remove(drawn);
        if (levels.Count < FewestLeft)
            LoadData();
        return drawn;
    }

    /// <summary>Lists the levels for the tester's page.</summary>
    /// <param name="upcoming">The level that was drawn but not played yet.</param>
    public string ReturnWordPool(J2ELevel? upcoming = null) =>
        $"CURRENT J2E LEVEL POOL\n{string.Concat(levels.Select(level => $"Level: {level.Answer}\n"))}\n" +
        "J2E LEVEL GRAVEYARD\n" +
        string.Concat(removedLevels.Where(level => level != upcoming).Select(level => $"Used level: {level.Answer}\n"));

    static Entry? Read(object? element, int index)
    {
        if (element is IDictionary<string, object?> level && level.TryGetValue("answer", out var answer) &&
            level.TryGetValue("emojis", out var emojis) && emojis is List<object?> { Count: >= 2 } keys)
            return new(index, $"{answer}", [.. keys.Select(key => $"{key}")]);

        Log.Error($"Level {index} of Two Pictures needs an answer and two pictures.");
        return null;
    }

    void LoadData()
    {
        levels.Clear();
        levels.AddRange(entries.Select(entry => new J2ELevel(entry.Index, entry.Answer, entry.Emojis)));
    }

    sealed record Entry(int Index, string Answer, string[] Emojis);
}
