namespace Glyphora.Client;

/// <summary>Players see more or fewer ads by the segment they belong to.</summary>
static class AdSegmentation
{
    /// <summary>The value for the player's segment, or else the one for everybody.</summary>
    public static object? GetSegementedConfig(string key, IReadOnlyDictionary<string, object?> knobs)
    {
        if (knobs.GetValueOrDefault($"{key}_segment") is Dictionary<string, object?> segments)
        {
            var letter = App.Player.Properties.AdsSegment is { Length: > 0 } name && name[0] != 'o' ? name[..1] : "m";
            if (segments.GetValueOrDefault(letter) is { } value)
                return value;
            Log.Warning($"No segmented knob {key} for segment {letter}");
        }

        return knobs.GetValueOrDefault(key);
    }
}
