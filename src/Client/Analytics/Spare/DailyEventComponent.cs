namespace Glyphora.Client.Spare;

/// <summary>
/// Remembers whether a value was taken within the last 24 hours. When it is first used, it counts as taken.
/// </summary>
public sealed class DailyEventComponent : StoredCalculator
{
    DateTime updatedAt;

    public DailyEventComponent(string name) : base("daily_event_component_" + name)
    {
        if (Stage.Settings.HasKey(Name))
            updatedAt = VLMDateTime.Parse(Load().GetString("updatedAt"), DateTimeCheat.UtcNow);
        else
            Reset();
    }

    public bool IsTracked => (DateTimeCheat.UtcNow - updatedAt).TotalDays < 1;

    public override Dictionary<string, object?> JSONDictionary =>
        new() { ["name"] = Name, ["updatedAt"] = VLMDateTime.SerializeInvariant(updatedAt) };

    public void Reset()
    {
        updatedAt = DateTimeCheat.UtcNow;
        Store();
    }
}

/// <summary>The average of one value for each day.</summary>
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

/// <summary>The average of the daily totals.</summary>
public sealed class DailyAverageAggregateCalculator(string name)
{
    readonly DailyEventComponent dailyComponent = new(name);
    readonly AverageEventCalculator averageCalculator = new(name);
    readonly AggregateEventCalculator aggregateCalculator = new(name);

    /// <summary>The average as if the current day ended now.</summary>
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
    }
}
