/*
 * Makes the extras type available project-wide and merges such a dictionary into tracking
 * parameters, changing the caller's dictionary in place.
 */
global using Extras = System.Collections.Generic.IReadOnlyDictionary<string, object?>;

namespace Glyphora.Client;

static class TrackingExtras
{
    /// <summary>Adds the extras, except for keys that exist already.</summary>
    public static Dictionary<string, object?> And(this Dictionary<string, object?> parameters, Extras? extras)
    {
        // Null extras count as empty, so nothing is added.
        foreach (var (key, value) in extras ?? new Dictionary<string, object?>())
            parameters.TryAdd(key, value);
        return parameters;
    }
}
