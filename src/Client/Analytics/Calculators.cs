namespace Glyphora.Client;

/// <summary>
/// A number for the analytics that is stored in the settings, as one record. Make a new object whenever the number is
/// needed; it reads the stored one.
/// </summary>
public abstract class StoredCalculator(string key)
{
    public abstract Dictionary<string, object?> JSONDictionary { get; }

    protected string Name => key;

    /// <summary>The record as it is stored.</summary>
    public override string ToString() => Json.Write(JSONDictionary);

    protected JsonDictionary Load() => new(Json.ReadObject(Stage.Settings.GetString(key)));

    protected void Store() => Stage.Settings.SetString(key, ToString());
}

/// <summary>A running total that is reported and then cleared.</summary>
public sealed class AggregateEventCalculator : StoredCalculator
{
    // This record is read directly, because a JsonDictionary reads fractions only as floats.
    sealed record Stored(decimal Aggregate);

    public AggregateEventCalculator(string name) : base("aggregate_event_calculator_" + name) =>
        Aggregate = Json.Read<Stored>(Stage.Settings.GetString(Name))?.Aggregate ?? Load().GetDecimal("aggregate", 0);

    public decimal Aggregate { get; private set; }

    public override Dictionary<string, object?> JSONDictionary => new() { ["name"] = Name, ["aggregate"] = Aggregate };

    /// <param name="autoFlush">If the total would get too large, it starts again from zero.</param>
    public void Calculate(decimal valueToAggregate, bool autoFlush = false)
    {
        var fits = valueToAggregate >= 0
            ? Aggregate <= decimal.MaxValue - valueToAggregate
            : Aggregate >= decimal.MinValue - valueToAggregate;
        if (!fits && !autoFlush)
        {
            Log.Error($"Won't aggregate {Name} any longer since it's reached max size. Did you forget to flush?");
            return;
        }

        Aggregate = (fits ? Aggregate : 0) + valueToAggregate;
        Store();
    }

    public void Flush()
    {
        Aggregate = 0;
        Store();
    }
}

/// <summary>An average that is updated with each new value.</summary>
public sealed class AverageEventCalculator : StoredCalculator
{
    int total;

    public AverageEventCalculator(string name) : base("average_event_calculator_" + name)
    {
        var stored = Load();
        Average = stored.GetFloat("average");
        total = Math.Max(0, stored.GetInt("total"));
    }

    public float Average { get; private set; }

    public override Dictionary<string, object?> JSONDictionary =>
        new() { ["name"] = Name, ["average"] = Average, ["total"] = total };

    /// <summary>The number of values so far. When it can't grow any more, all of them together count as one.</summary>
    int Weight => total == int.MaxValue ? 1 : total;

    public void Calculate(float valueToAdd)
    {
        (Average, total) = (CalculateCurrent(valueToAdd), Weight + 1);
        Store();
    }

    /// <summary>What the average would be with one more value. It isn't stored.</summary>
    public float CalculateCurrent(float valueToAdd) => (Average * Weight + valueToAdd) / (Weight + 1);
}
