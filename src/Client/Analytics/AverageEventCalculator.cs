namespace Glyphora.Client;

/// <summary>An average over events, kept in the settings under a name of its own.</summary>
public sealed class AverageEventCalculator(string name)
{
    /// <summary>What the average would be with one more value. It isn't stored.</summary>
    public float CalculateCurrent(float value)
    {
        var stored = new JsonDictionary(Json.ReadObject(Stage.Settings.GetString(name)));
        var total = stored.GetFloat("total");
        return (stored.GetFloat("average") * total + value) / (total + 1);
    }
}
