namespace Glyphora.Client;

/// <summary>
/// A figure for the analytics that outlives the run, as one record in the settings. The object only reads it: make
/// one whenever it is needed.
/// </summary>
public abstract class StoredCalculator(string key)
{
    public abstract Dictionary<string, object?> JSONDictionary { get; }

    protected string Name => key;

    protected static DateTime UtcNow => Stage.Current.Calendar.GetUtcNow().UtcDateTime;

    /// <summary>What is stored.</summary>
    public override string ToString() => Json.Write(JSONDictionary);

    protected JsonDictionary Load() => new(Json.ReadObject(Stage.Settings.GetString(key)));

    protected void Store() => Stage.Settings.SetString(key, ToString());
}

/// <summary>A running total that is reported and then cleared.</summary>
public sealed class AggregateEventCalculator : StoredCalculator
{
    // Read as a record, since a table's fractions have only a float's digits.
    sealed record Stored(decimal Aggregate);

    public AggregateEventCalculator(string name) : base("aggregate_event_calculator_" + name) =>
        Aggregate = Json.Read<Stored>(Stage.Settings.GetString(Name))?.Aggregate ?? Load().GetDecimal("aggregate", 0);

    public decimal Aggregate { get; private set; }

    public override Dictionary<string, object?> JSONDictionary => new() { ["name"] = Name, ["aggregate"] = Aggregate };

    /// <param name="autoFlush">A total that can't grow any more starts again.</param>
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

/// <summary>A running mean.</summary>
public sealed class AverageEventCalculator : StoredCalculator
{
    int total;

    public AverageEventCalculator(string name) : base("average_event_calculator_" + name)
    {
        var stored = Load();
        (Average, total) = (stored.GetFloat("average"), Math.Max(0, stored.GetInt("total")));
    }

    public float Average { get; private set; }

    public override Dictionary<string, object?> JSONDictionary =>
        new() { ["name"] = Name, ["average"] = Average, ["total"] = total };

    /// <summary>When there are too many values to count, all of them weigh as one.</summary>
    int Weight => total == int.MaxValue ? 1 : total;

    public void Calculate(float valueToAdd)
    {
        (Average, total) = (CalculateCurrent(valueToAdd), Weight + 1);
        Store();
    }

    /// <summary>What the average would be with one more value. It isn't stored.</summary>
    public float CalculateCurrent(float valueToAdd) => (Average * Weight + valueToAdd) / (Weight + 1);
}

/// <summary>Knows whether a sample was taken within the last 24 hours. A new one says that it was.</summary>
public sealed class DailyEventComponent : StoredCalculator
{
    DateTime updatedAt;

    public DailyEventComponent(string name) : base("daily_event_component_" + name)
    {
        if (Stage.Settings.HasKey(Name))
            updatedAt = VLMDateTime.Parse(Load().GetString("updatedAt"), UtcNow);
        else
            Reset();
    }

    public bool IsTracked => (UtcNow - updatedAt).TotalDays < 1;

    public override Dictionary<string, object?> JSONDictionary =>
        new() { ["name"] = Name, ["updatedAt"] = VLMDateTime.SerializeInvariant(updatedAt) };

    public void Reset()
    {
        updatedAt = UtcNow;
        Store();
    }
}

/// <summary>The mean of one value a day.</summary>
public sealed class DailyAverageCalculator(string name)
{
    readonly DailyEventComponent dailyComponent = new(name);
    readonly AverageEventCalculator averageCalculator = new(name);

    public float Average => averageCalculator.Average;

    public bool IsTracked => dailyComponent.IsTracked;

    public void Calculate(float newValue)
    {
        if (IsTracked)
            return;

        averageCalculator.Calculate(newValue);
        dailyComponent.Reset();
    }
}

/// <summary>The mean of each day's total.</summary>
public sealed class DailyAverageAggregateCalculator(string name)
{
    readonly DailyEventComponent dailyComponent = new(name);
    readonly AverageEventCalculator averageCalculator = new(name);
    readonly AggregateEventCalculator aggregateCalculator = new(name);

    /// <summary>As if the day ended now.</summary>
    public float Average => averageCalculator.CalculateCurrent((float)aggregateCalculator.Aggregate);

    public void Calculate(decimal valueToAggregate)
    {
        if (!dailyComponent.IsTracked)
        {
            averageCalculator.Calculate((float)aggregateCalculator.Aggregate);
            aggregateCalculator.Flush();
            dailyComponent.Reset();
        }

        aggregateCalculator.Calculate(valueToAggregate);
        PrefsSerializationManager.SavePlayerPrefs();
    }
}
